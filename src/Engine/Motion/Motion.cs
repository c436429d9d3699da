/*
 * Builds tweens from a getter, a setter and a rule for the end value, so that one class, Change,
 * can play moves, turns, fades and plain numbers. Nothing is read when a method here is called:
 * Change asks the getter and the end rule when it is first set to a time, and afterwards writes
 * mixes of the two values. Relative moves therefore count from where the object stands at that
 * moment, which matters for tweens that wait in a sequence. Components are looked up again at each
 * write.
 */
using System.Numerics;

namespace Engine;

/// <summary>Ready-made tweens, on objects and components alike.</summary>
public static class Motion
{
    public static Tween MoveTo(this IPlaced o, Vector2 to, float s, Space space = Space.Anchored) =>
        Vector(o, s, () => Position(o, space), v => SetPosition(o, space, v), _ => to);

    /// <summary>
    /// Each write reads the position anew and replaces only X, so a tween of Y can run on the same
    /// object at the same time.
    /// </summary>
    public static Tween MoveXTo(this IPlaced o, float x, float s, Space space = Space.Anchored) =>
        Float(o, s, () => Position(o, space).X, v => SetPosition(o, space, Position(o, space) with { X = v }), _ => x);

    public static Tween MoveYTo(this IPlaced o, float y, float s, Space space = Space.Anchored) =>
        Float(o, s, () => Position(o, space).Y, v => SetPosition(o, space, Position(o, space) with { Y = v }), _ => y);

    /// <summary>
    /// The end is worked out once, from the first start value. A looped tween therefore repeats the
    /// same stretch and does not wander further with each turn.
    /// </summary>
    public static Tween MoveBy(this IPlaced o, Vector2 by, float s) =>
        Vector(o, s, () => o.Object.Anchored, v => o.Object.Anchored = v, from => from + by);

    public static Tween MoveXBy(this IPlaced o, float x, float s) =>
        Float(o, s, () => o.Object.X, v => o.Object.X = v, from => from + x);

    public static Tween MoveYBy(this IPlaced o, float y, float s) =>
        Float(o, s, () => o.Object.Y, v => o.Object.Y = v, from => from + y);

    /// <summary>Turns the shorter way; <paramref name="far"/> goes through all degrees between, past 360 too.</summary>
    public static Tween TurnTo(this IPlaced o, float angle, float s, bool far = false) =>
        Float(o, s, () => o.Object.Angle, v => o.Object.Angle = v, from => far ? angle : from + MathF.IEEERemainder(angle - from, 360));

    /// <summary>
    /// Takes the angle as it is given: 720 goes round twice.
    /// </summary>
    public static Tween TurnBy(this IPlaced o, float angle, float s) =>
        Float(o, s, () => o.Object.Angle, v => o.Object.Angle = v, from => from + angle);

    public static Tween ScaleTo(this IPlaced o, float scale, float s) => ScaleTo(o, new Vector2(scale), s);

    public static Tween ScaleTo(this IPlaced o, Vector2 scale, float s) =>
        Vector(o, s, () => o.Object.Scale, v => o.Object.Scale = v, _ => scale);

    public static Tween SizeTo(this IPlaced o, Vector2 size, float s) =>
        Vector(o, s, () => o.Object.Size, v => o.Object.Size = v, _ => size);

    /// <summary>Fades the object's group with all below it, or else what the object draws.</summary>
    public static Tween FadeTo(this IPlaced o, float alpha, float s) =>
        Float(o, s, () => AlphaOf(o.Object), v => SetAlpha(o.Object, v), _ => alpha);

    /// <summary>
    /// Without a Drawn the getter answers white and the setter does nothing, but the tween still
    /// lasts its full time.
    /// </summary>
    public static Tween ColorTo(this IPlaced o, Color color, float s) =>
        new Change<Color>(o, s, () => o.Object.Get<Drawn>()?.Color ?? Color.White,
            v => { if (o.Object.Get<Drawn>() is { } drawn) drawn.Color = v; }, _ => color, Color.Lerp);

    public static Tween FillTo(this IPlaced o, float amount, float s) =>
        Float(o, s, () => o.Object.Get<Image>()?.Fill ?? 0, v => { if (o.Object.Get<Image>() is { } image) image.Fill = v; }, _ => amount);

    /// <summary>A hop up and down that ends where it began.</summary>
    public static Tween Hop(this IPlaced o, float height, float s)
    {
        // Filled by the getter, which runs once and before the first write. The getter's 0 and the
        // end value 1 make the tweened number plain progress.
        float home = 0;
        // The parabola gives 0 at both ends and the full height at t = 0.5; with height 20, t =
        // 0.25 gives 15. The linear curve keeps the top at half time.
        return Float(o, s, () => { home = o.Object.Y; return 0; }, t => o.Object.Y = home + 4 * height * t * (1 - t), _ => 1).Ease(Ease.Linear);
    }

    /// <summary>Trembles to all sides, less and less; ends where it began.</summary>
    public static Tween Shake(this IPlaced o, float s, float strength, int times)
    {
        var home = Vector2.Zero;
        return Float(o, s, () => { home = o.Object.Anchored; return 0; }, Set, _ => 1).Ease(Ease.Linear);

        void Set(float t)
        {
            // Putting the tween back to its start passes 0, so that too lands on the home place.
            if (t is <= 0 or >= 1)
            {
                o.Object.Anchored = home;
                return;
            }
            int beat = (int)(t * times);
            float turn = beat * 2.4f;               // the golden angle: no two beats point the same way
            // Each beat swings out and back as half a sine, under a reach that shrinks to 0. With
            // strength 8, 10 times and t = 0.25, beat 2 is half done: 8 × 0.75 × 1 = 6.
            float reach = strength * (1 - t) * MathF.Sin((t * times - beat) * MathF.PI);
            o.Object.Anchored = home + new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * reach;
        }
    }

    /// <summary>Tweens a plain number and hands it to a setter, as orbits and paths do.</summary>
    public static Tween Number(this IPlaced owner, float from, float to, float s, Action<float> set) =>
        Float(owner, s, () => from, set, _ => to);

    /// <summary>
    /// The mix is not clamped, so a curve that passes 1, such as OutBack, carries the value past
    /// its end.
    /// </summary>
    static Tween Float(IPlaced o, float s, Func<float> get, Action<float> set, Func<float, float> end) =>
        new Change<float>(o, s, get, set, end, static (a, b, t) => a + (b - a) * t);

    static Tween Vector(IPlaced o, float s, Func<Vector2> get, Action<Vector2> set, Func<Vector2, Vector2> end) =>
        new Change<Vector2>(o, s, get, set, end, Vector2.Lerp);

    static Vector2 Position(IPlaced o, Space space) => space switch
    {
        Space.World => o.Object.World,
        Space.Local => o.Object.Local,
        _ => o.Object.Anchored,
    };

    static void SetPosition(IPlaced o, Space space, Vector2 to)
    {
        if (space is Space.World) o.Object.World = to;
        else if (space is Space.Local) o.Object.Local = to;
        else o.Object.Anchored = to;
    }

    /// <summary>
    /// Must look in the same order as SetAlpha, or a fade would start from the alpha of one
    /// component and write to another.
    /// </summary>
    static float AlphaOf(GameObject o) => o.Get<Group>()?.Alpha ?? o.Get<Drawn>()?.Alpha ?? 1;

    internal static void SetAlpha(GameObject o, float alpha)
    {
        if (o.Get<Group>() is { } group) group.Alpha = alpha;
        else if (o.Get<Drawn>() is { } drawn) drawn.Alpha = alpha;
    }
}
