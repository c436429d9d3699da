using System.Numerics;

namespace Engine;

/// <summary>What an object shows: a picture or a text.</summary>
public abstract class Drawn : Component
{
    public Color Color { get; set; } = Color.White;
    public float Alpha { get; set; } = 1;

    /// <summary>The object stops touches, also where it is transparent.</summary>
    public bool Hit
    {
        get;
        set
        {
            field = value;
            if (value) Object?.NoteHits();
        }
    }

    /// <summary>Higher orders lie over lower ones; among equals the order of the tree decides.</summary>
    public int Order { get; set; }

    /// <summary>The rectangle that it fills: its size, and its object's place in it.</summary>
    internal virtual (Vector2 Size, Vector2 Pivot) Frame => (Object.Size, Object.Pivot);

    /// <summary>The part of the world that it fills.</summary>
    public Rect Filled
    {
        get
        {
            var (size, pivot) = Frame;
            return new Rect(-pivot * size, (Vector2.One - pivot) * size).By(Object.ToWorld);
        }
    }

    /// <summary>Its place when it was drawn last. What has not moved since is put on whole pixels.</summary>
    internal Vector2 Seen { get; set; }

    /// <summary>Whether any of it may lie in this part of the world.</summary>
    internal virtual bool IsIn(Rect view) => true;

    internal abstract void Draw(Pen pen);
}

/// <summary>Holds what lies below it together: one alpha, one clipped rectangle. Disabled it draws nothing and takes no hits.</summary>
public sealed class Group : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Fades piece by piece, not as one: while it is half faded, overlapping parts show through each other. This saves a texture
    /// of its own, which costs as much as half a picture of the world, and is hardly seen on what fades quickly.
    /// </summary>
    public bool ByParts { get; set; }

    /// <summary>Clips drawing and touches below it to its rectangle.</summary>
    public bool Clip { get; set; }

    /// <summary>What lies below counts from the canvas centre and stands still when the camera moves.</summary>
    public bool Canvas { get; set; }
}

/// <summary>Puts an object of the map among the others: by layer, order and foot, the lower one in front.</summary>
public sealed class Sort : Component
{
    /// <summary>The sorting layer: one of <see cref="Layers"/>.</summary>
    public string Layer { get; set; } = "";

    public int Order { get; set; }

    /// <summary>Height of the object's ground line over its position; −44 for people.</summary>
    public float Foot { get; set; }

    /// <summary>Nothing that the object shows lies farther from it than this, so that it can be left out when it is out of view. 0: not known.</summary>
    public float Reach { get; set; }

    /// <summary>The game's layers from back to front.</summary>
    public static IReadOnlyList<string> Layers { get; set; } = [];

    /// <summary>Its layer's place in the list; unknown ones lie at the very back.</summary>
    internal int LayerNumber
    {
        get
        {
            for (int i = 0; i < Layers.Count; i++) if (Layers[i] == Layer) return i + 1;
            return 0;
        }
    }
}
