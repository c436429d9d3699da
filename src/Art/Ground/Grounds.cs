using System.Globalization;
using SkiaSharp;

namespace Art;

/// <summary>
/// The ground of the island and of every room, cut into squares: "ground/island/3,-4" and "ground/1104/0,0" count them from
/// the map's origin, y upward; with "/surf" behind it what fades in and out over the square when the waves run up, an
/// empty picture inland.
/// Neighbours overlap by a hair, so no gap can show. "ground/island" is all of it in one picture. "planks/6x3" is a
/// bridge of so many cells.
/// </summary>
sealed class Grounds(Func<string, ILand?> find) : IFamily
{
    public const string Island = "island";

    /// <summary>The suffix on the id of a room that gets another wall and floor in the story.</summary>
    public const string Second = "-second";

    const string Prefix = "ground/", Wood = "planks/", Surf = "surf";
    const float Edge = 500, Overlap = 1;

    static readonly Picture empty = new(0, 0, _ => { }) { Pivot = new(0, 0) };

    readonly Dictionary<string, ILand?> lands = [];

    public string Name => "ground";
    public IEnumerable<string> Names => [Prefix + Island];

    public Picture? Find(string name)
    {
        if (name.StartsWith(Wood, StringComparison.Ordinal) && name[Wood.Length..].Split('x') is [var columns, var rows])
            return Planks.Deck(int.Parse(columns, CultureInfo.InvariantCulture), int.Parse(rows, CultureInfo.InvariantCulture));
        if (!name.StartsWith(Prefix, StringComparison.Ordinal)) return null;
        string[] words = name[Prefix.Length..].Split('/');
        if (Land(words[0]) is not { } land) return null;
        if (words.Length == 1) return Part(land, land.Area, surf: false);
        if (words[1].Split(',') is not [var x, var y]) return null;
        float left = int.Parse(x, CultureInfo.InvariantCulture) * Edge, top = -(int.Parse(y, CultureInfo.InvariantCulture) + 1) * Edge;
        var part = new SKRect(left - Overlap, top - Overlap, left + Edge + Overlap, top + Edge + Overlap);
        bool surf = words[^1] == Surf;
        return surf && !land.HasSurf(part) ? empty : Part(land, part, surf) with { Out = Overlap };
    }

    static Picture Part(ILand land, SKRect part, bool surf) => new(part.Width, part.Height, canvas =>
    {
        canvas.Translate(-part.Left, -part.Top);
        if (surf) land.PaintSurf(canvas, part);
        else land.Paint(canvas, part);
    });

    ILand? Land(string map)
    {
        lock (lands)
        {
            if (!lands.TryGetValue(map, out var land)) lands[map] = land = find(map);
            return land;
        }
    }
}
