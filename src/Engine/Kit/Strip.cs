using System.Numerics;

namespace Engine;

/// <summary>
/// Sets what lies below it side by side, about its middle. A text gets the width that it wants, or is drawn narrower
/// where there is not enough room. A strip that hugs is as wide as its content.
/// </summary>
public sealed class Strip : Arranged
{
    public float Gap { get; set; }

    /// <summary>The margin that stays free, both ends together.</summary>
    public float Room { get; set; }

    /// <summary>The strip's object is as wide as its children need, from <see cref="Least"/> to <see cref="Most"/>.</summary>
    public bool Hugs { get; set; }

    public float Least { get; set; }
    public float Most { get; set; } = float.MaxValue;

    /// <summary>With Left or Right the children begin at that end.</summary>
    public Align Align { get; set; }

    /// <summary>All children get the same width, and fill the strip.</summary>
    public bool Even { get; set; }

    internal override void Arrange()
    {
        float texts = 0, others = 0;
        int count = 0;
        foreach (var child in Object.Below)
        {
            if (!Counts(child)) continue;
            count++;
            if (child.Get<Label>() is { } label) texts += label.Preferred.X;
            else others += WidthOf(child);
        }
        others += Math.Max(0, count - 1) * Gap;
        if (Even) others = Object.Size.X - Room;
        if (Hugs) Object.Size = Object.Size with { X = Math.Clamp(texts + others + Room, Least, Most) };

        float free = Object.Size.X - Room;
        float squeeze = free > 0 && texts + others > free ? Math.Max(0, free - others) / Math.Max(1, texts) : 1;
        float width = texts * squeeze + others;
        float x = Align switch { Align.Left => (Room - Object.Size.X) / 2, Align.Right => (Object.Size.X - Room) / 2 - width, _ => -width / 2 };
        foreach (var child in Object.Below)
        {
            if (!Counts(child)) continue;
            if (Even) child.Size = child.Size with { X = (others - (count - 1) * Gap) / count };
            else if (child.Get<Label>() is { } label) child.Size = child.Size with { X = label.Preferred.X * squeeze };
            float wide = WidthOf(child);
            child.X = x + child.Pivot.X * wide;
            x += wide + Gap;
        }
    }

    /// <summary>Whether a child takes room: it is active, and no empty text.</summary>
    static bool Counts(GameObject o) => o.Active && o.Get<Label>() is not { Text: "" };

    /// <summary>A child's width; a nested strip is laid out first.</summary>
    static float WidthOf(GameObject o)
    {
        if (o.Get<Strip>() is { Hugs: true } inner) inner.Arrange();
        return (o.Size == Vector2.Zero && o.Get<Image>() is { } image ? image.Frame.Size.X : o.Size.X) * o.Scale.X;
    }
}
