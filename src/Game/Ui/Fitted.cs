using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A picture in its own shape, as large as its place allows.</summary>
public sealed class Fitted : Component
{
    [Wired] Image picture;

    /// <summary>Colour of what the player does not know yet.</summary>
    public Color Shape { get; set; } = Inks.Shape;

    /// <summary>The picture stands on the lower edge of its place, not in the middle.</summary>
    public bool Stands { get; set; }

    /// <summary>How many times its own size the picture may get.</summary>
    public float Largest { get; set; } = float.MaxValue;

    /// <summary>The size of the picture in its place.</summary>
    public Vector2 Shown => picture.Object.Size;

    /// <param name="isKnown">False: its shape alone.</param>
    public void Show(Sprite? sprite, bool isKnown = true)
    {
        picture.Sprite = sprite;
        picture.Color = isKnown ? Color.White : Shape;
        if (sprite is null) return;
        picture.SetNativeSize();
        Pro.ChangeRectSize(picture.Object, Object, SIZE_CHANGE.BOTH);
        picture.Object.Size *= Math.Min(1, Largest * sprite.Size.X / picture.Object.Size.X);
        if (Stands) picture.Object.Y = (picture.Object.Size.Y - Object.Size.Y) / 2;
    }
}
