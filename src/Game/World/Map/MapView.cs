using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>What the camera shows of the world.</summary>
public static class MapView
{
    static readonly Vector2 half = new(320, 560);

    public static Rect Seen => new(Camera.Main.ToWorld(-half), Camera.Main.ToWorld(half));
}
