using System.Numerics;
using Engine;

namespace Game.Shell;

/// <summary>Tweens that circle round a point of the world; angles are in degrees.</summary>
public static class OrbitTweenExtensions
{
    /// <summary>Begins at the right for 0 and goes counter-clockwise.</summary>
    public static Tween DoMoveCircle(this IPlaced o, Vector2 center, float radius, float startDeg, float rotateDeg, float sec) =>
        o.Number(startDeg, startDeg + rotateDeg, sec, angle => o.Object.World = center + Around(angle) * radius);

    /// <summary>Begins at the top for 0 and goes clockwise.</summary>
    public static Tween DOMoveEllipse(this IPlaced o, Vector2 center, Vector2 radius, float startDeg, int rotateCount, float sec) =>
        o.Number(startDeg, startDeg + 360 * rotateCount, sec, angle => o.Object.World = center + Around(90 - angle) * radius);

    static Vector2 Around(float angle) => new(MathF.Cos(float.DegreesToRadians(angle)), MathF.Sin(float.DegreesToRadians(angle)));
}
