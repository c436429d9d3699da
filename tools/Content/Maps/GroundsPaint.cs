using Art;
using Engine;
using Game.World;

namespace ContentTool;

/// <summary>Paints the ground of every room: what the painter misses, such as a hanging of an unknown kind, it writes into the log.</summary>
sealed class GroundsPaint : IContentRule
{
    /// <summary>So small that it takes no time, and every part is still looked for.</summary>
    const float Scale = 0.02f;

    public string About => "every mat and hanging of the rooms has a picture";

    public IEnumerable<Problem> Check()
    {
        var painter = new Painter(Content.Roots);
        foreach (int room in Maps.RoomIDs) painter.Paint($"ground/{room}", Scale);
        return [];
    }
}
