using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// Where the world's camera looks: at the player, but not past the walls of a room more than it must. A room that fits the
/// view stands still in its middle.
/// </summary>
public sealed class CameraTarget : Component
{
    /// <summary>Half of what the world's camera shows.</summary>
    public static readonly Vector2 View = new(320, GameManager.CameraSize);

    /// <summary>How much of the dark may show round a large room.</summary>
    static readonly Vector2 margin = new(40, 150);

    public GameObject? Watched { get; set; }
    public AreaManager? Areas { get; set; }

    /// <summary>An offset by which the camera looks beyond the player, also past walls.</summary>
    public Vector2 Lead { get; set; }

    protected override void LateStep()
    {
        if (Watched.Alive() is not { } watched) return;
        var area = Areas?.GetNowArea();
        Object.World = Lead == default ? Inside(area?.Frame, watched.World) + new Vector2(0, area?.LookUp ?? 0) : watched.World + Lead;
    }

    /// <summary>Where the camera looks for somebody at a place, in a room with such walls or without any.</summary>
    public static Vector2 Inside(Rect? walls, Vector2 at)
    {
        if (walls is not { } room) return at;
        Vector2 low = room.Min - margin + View, high = room.Max + margin - View;
        return new(Within(at.X, low.X, high.X), Within(at.Y, low.Y, high.Y));
    }

    static float Within(float at, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(at, low, high);
}
