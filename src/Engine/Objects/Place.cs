using System.Numerics;

namespace Engine;

/// <summary>Where an object is: units with y up, degrees counter-clockwise.</summary>
public sealed partial class GameObject
{
    Vector2 anchored, scale = Vector2.One, size, pivot = new(0.5f), anchor = new(0.5f);
    float angle;
    bool fits;
    Matrix3x2 toWorld = Matrix3x2.Identity;
    bool moved = true;                  // toWorld is out of date, as are all below

    /// <summary>Distance of its pivot from its anchor in the parent.</summary>
    public Vector2 Anchored
    {
        get => anchored;
        set
        {
            if (anchored == value) return;
            anchored = value;
            MarkMoved();
        }
    }

    public float X
    {
        get => anchored.X;
        set => Anchored = anchored with { X = value };
    }

    public float Y
    {
        get => anchored.Y;
        set => Anchored = anchored with { Y = value };
    }

    /// <summary>Distance of its pivot from the parent's pivot.</summary>
    public Vector2 Local
    {
        get => anchored + Origin;
        set => Anchored = value - Origin;
    }

    public Vector2 World
    {
        get => ToWorld.Translation;
        set => Local = Parent is not null && Matrix3x2.Invert(Parent.ToWorld, out var inverse) ? Vector2.Transform(value, inverse) : value;
    }

    public float Angle
    {
        get => angle;
        set
        {
            if (angle == value) return;
            angle = value;
            MarkMoved();
        }
    }

    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            MarkMoved();
        }
    }

    public Vector2 Size
    {
        get => fits && Parent is not null ? Parent.Size : size;
        set
        {
            if (size == value) return;
            size = value;
            MarkMoved();
        }
    }

    /// <summary>The point of its rectangle at which it is placed and about which it turns; (0, 0) is the lower left.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) return;
            pivot = value;
            MarkMoved();
        }
    }

    /// <summary>The point of the parent's rectangle from which <see cref="Anchored"/> counts.</summary>
    public Vector2 Anchor
    {
        get => anchor;
        set
        {
            if (anchor == value) return;
            anchor = value;
            MarkMoved();
        }
    }

    /// <summary>The object is always as large as its parent, and covers it.</summary>
    public bool Fits
    {
        get => fits;
        set
        {
            if (fits == value) return;
            fits = value;
            MarkMoved();
        }
    }

    /// <summary>The object's upright bounding rectangle in the world.</summary>
    public Rect Bounds => new Rect(-pivot * Size, (Vector2.One - pivot) * Size).By(ToWorld);

    internal float WorldAngle => angle + (Parent?.WorldAngle ?? 0);

    /// <summary>The transform from the object's own space, counted from its pivot, to the world.</summary>
    internal Matrix3x2 ToWorld
    {
        get
        {
            if (!moved) return toWorld;
            toWorld = Matrix3x2.CreateScale(scale);
            if (angle != 0) toWorld *= Matrix3x2.CreateRotation(angle * (MathF.PI / 180));
            toWorld.Translation = Local;
            if (Parent is not null) toWorld *= Parent.ToWorld;
            moved = false;
            return toWorld;
        }
    }

    Vector2 Origin => Parent is null ? Vector2.Zero : ((fits ? pivot : anchor) - Parent.pivot) * Parent.Size;

    void MarkMoved()
    {
        if (moved) return;
        moved = true;
        if (IsMet) Contacts.Moved(this);
        foreach (var child in children) child.MarkMoved();
    }
}
