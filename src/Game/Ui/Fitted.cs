using Engine;

namespace Game.Ui;

/// <summary>A picture in its own shape, as large as its place allows.</summary>
public sealed class Fitted : Component
{
    [Wired] Image picture;

    /// <summary>Colour of what the player does not know yet.</summary>
    public Color Shape { get; set; } = Inks.Shape;

    /// <param name="isKnown">False: its shape alone.</param>
    public void Show(Sprite? sprite, bool isKnown = true)
    {
        picture.Sprite = sprite;
        picture.Color = isKnown ? Color.White : Shape;
        if (sprite is null) return;
        picture.SetNativeSize();
        Pro.ChangeRectSize(picture.Object, Object, SIZE_CHANGE.BOTH);
    }
}
