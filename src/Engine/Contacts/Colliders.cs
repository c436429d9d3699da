using System.Numerics;

namespace Engine;

/// <summary>The shape in which an object makes contacts. Hidden or disabled, it makes none.</summary>
public abstract class Collider : Component
{
    Matrix3x2 place;
    Vector2 size;
    bool known;

    /// <summary>A trigger reports contacts and blocks nobody.</summary>
    public bool Trigger { get; set; }

    /// <summary>The collider's upright bounding rectangle in the world.</summary>
    public Rect Bounds
    {
        get
        {
            Refresh();
            return Shape.Bounds;
        }
    }

    internal Shape Shape { get; } = new();

    /// <summary>The nearest body at or above the collider, looked up when the collider is shown.</summary>
    internal Body? Body { get; private set; }

    internal Rect InGrid;               // the cells in which it is listed
    internal bool IsStirred;            // it is compared with its neighbours in this step
    internal long Seen;                 // so that a search meets it once

    protected override void OnEnable()
    {
        known = false;
        FindBody();
        Contacts.Add(this);
    }

    protected override void OnDisable()
    {
        Body?.Own.Remove(this);
        Contacts.Remove(this);
    }

    internal void FindBody()
    {
        Body?.Own.Remove(this);
        Body = Object.Above<Body>();
        Body?.Own.Add(this);
    }

    /// <summary>Works the shape out again if the collider has moved.</summary>
    internal void Refresh()
    {
        var now = Object.ToWorld;
        if (known && now == place && Object.Size == size) return;
        (known, place, size) = (true, now, Object.Size);
        Fill(Shape, now);
        Shape.Measure();
    }

    private protected void Changed()
    {
        known = false;
        if (IsOn) Contacts.Moved(Object);
    }

    private protected abstract void Fill(Shape shape, Matrix3x2 toWorld);

    private protected static float ScaleOf(Matrix3x2 m) => MathF.Sqrt(MathF.Abs(m.GetDeterminant()));
}

public sealed class Circle : Collider
{
    float radius = 10;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            Changed();
        }
    }

    private protected override void Fill(Shape shape, Matrix3x2 toWorld)
    {
        if (shape.Corners.Length != 1) shape.Corners = new Vector2[1];
        shape.Corners[0] = toWorld.Translation;
        shape.Radius = radius * ScaleOf(toWorld);
    }
}

/// <summary>A collider as large as its object; a round one is a capsule.</summary>
public sealed class Box : Collider
{
    bool round;

    public bool Round
    {
        get => round;
        set
        {
            round = value;
            Changed();
        }
    }

    private protected override void Fill(Shape shape, Matrix3x2 toWorld)
    {
        var low = -Object.Pivot * Object.Size;
        var high = low + Object.Size;
        if (round)
        {
            float r = Math.Min(Object.Size.X, Object.Size.Y) / 2;
            if (shape.Corners.Length != 2) shape.Corners = new Vector2[2];
            shape.Corners[0] = Vector2.Transform(low + new Vector2(r), toWorld);
            shape.Corners[1] = Vector2.Transform(high - new Vector2(r), toWorld);
            shape.Radius = r * ScaleOf(toWorld);
            return;
        }
        if (shape.Corners.Length != 4) shape.Corners = new Vector2[4];
        shape.Corners[0] = Vector2.Transform(low, toWorld);
        shape.Corners[1] = Vector2.Transform(new(high.X, low.Y), toWorld);
        shape.Corners[2] = Vector2.Transform(high, toWorld);
        shape.Corners[3] = Vector2.Transform(new(low.X, high.Y), toWorld);
        shape.Radius = 0;
    }
}

/// <summary>Any closed shape, counted from its object's place; only as a trigger.</summary>
public sealed class Outline : Collider
{
    Vector2[] points = [];

    public Outline() => Trigger = true;

    public Vector2[] Points
    {
        get => points;
        set
        {
            points = value;
            Changed();
        }
    }

    private protected override void Fill(Shape shape, Matrix3x2 toWorld) =>
        shape.Corners = points.Length == 0 ? [toWorld.Translation] : [.. points.Select(p => Vector2.Transform(p, toWorld))];
}

/// <summary>
/// Moves among solids, as a circle. It has no place of its own: it is where its object is, so tweens, parents and
/// scripts move it as well.
/// </summary>
public sealed class Body : Component
{
    Vector2? wish;

    /// <summary>The body passes through solids, but still makes contacts.</summary>
    public bool Kinematic { get; set; }

    /// <summary>Sets where the body wants to be in this step; it is then pushed out of solids and slides along them.</summary>
    public void MoveTo(Vector2 world) => wish = world;

    /// <summary>Where a step from a place would lead, without taking it.</summary>
    public Vector2 Foresee(Vector2 from, Vector2 way) => Contacts.Foresee(this, from, way);

    /// <summary>Drops the place given to <see cref="MoveTo"/>, because something else has placed the body meanwhile.</summary>
    public void Stay() => wish = null;

    /// <summary>The active colliders that belong to this body.</summary>
    internal List<Collider> Own { get; } = [];

    internal Vector2? TakeWish()
    {
        var w = wish;
        wish = null;
        return w;
    }

    protected override void OnEnable()
    {
        foreach (var c in Object.All<Collider>())
        {
            if (!c.IsOn) continue;
            Contacts.Remove(c);
            c.FindBody();
            Contacts.Add(c);
        }
        Contacts.Add(this);
    }

    protected override void OnDisable()
    {
        wish = null;
        Contacts.Remove(this);
    }
}
