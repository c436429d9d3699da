using System.Numerics;

namespace Game.Shell;

public enum Direction { LEFT, UP, DOWN, RIGHT, NONE }

public static partial class GameUtils
{
    /// <summary>Where a vector points; a vector of length 0 points up.</summary>
    public static Direction GetDirection(Vector2 v) =>
        Math.Abs(v.X) > Math.Abs(v.Y) ? v.X > 0 ? Direction.RIGHT : Direction.LEFT
        : v.Y >= 0 ? Direction.UP : Direction.DOWN;

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public static float GetAngle(Vector2 v) => float.RadiansToDegrees(MathF.Atan2(v.Y, v.X));

    public static Vector2 GetDirection(Direction direction) => direction switch
    {
        Direction.LEFT => new(-1, 0),
        Direction.UP => new(0, 1),
        Direction.DOWN => new(0, -1),
        Direction.RIGHT => new(1, 0),
        _ => Vector2.Zero,
    };

    public static Direction Clockwise(Direction direction) => direction switch
    {
        Direction.UP => Direction.RIGHT,
        Direction.RIGHT => Direction.DOWN,
        Direction.DOWN => Direction.LEFT,
        _ => Direction.UP,
    };

    public static Direction CounterCleckwise(Direction direction) => direction switch
    {
        Direction.UP => Direction.LEFT,
        Direction.LEFT => Direction.DOWN,
        Direction.DOWN => Direction.RIGHT,
        _ => Direction.UP,
    };
}
