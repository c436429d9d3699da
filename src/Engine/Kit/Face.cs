using System.Numerics;

namespace Engine;

/// <summary>
/// What stands on a button: raised by half the lip of its piece, in the colour that goes with it, and as large as
/// the button is high. When its code gives the button another picture, the letters follow.
/// </summary>
public sealed class Face : Arranged
{
    /// <summary>Parts of the letters' size: a sign beside them, which has some room in its file, and the gap between.</summary>
    const float SignSize = 48 / 33f, SignGap = 0.23f;

    static readonly Color ink = Color.Parse("#0F204A");

    Sprite? seen;
    float height;

    /// <summary>Height of the lip below, in units of the piece.</summary>
    public float Lip { get; set; } = 6;

    /// <summary>Size of the letters; 0: by the height.</summary>
    public float TextSize { get; set; }

    /// <summary>Size of a sign or thing, as a part of the height; 0: as goes with the letters.</summary>
    public float SignPart { get; set; }

    [Wired] Strip? content = null;

    internal override void Arrange()
    {
        if (Object.Get<Image>() is not { Sprite: { } piece } || piece == seen && height == Object.Size.Y) return;
        (seen, height) = (piece, Object.Size.Y);
        if (content is null) return;
        content.Object.Y = Lip / 2 * Math.Min(1, height / piece.Size.Y);
        float size = TextSize > 0 ? TextSize : height switch { >= 80 => 30, >= 60 => 26, >= 56 => 24, _ => 22 };
        if (content.Gap == 0) content.Gap = size * SignGap;
        foreach (var drawn in content.Object.All<Drawn>())
        {
            if (drawn is Label label) label.FontSize = size;
            bool isSign = drawn is Image { Sprite: { } picture } && picture.Name.StartsWith("sign-");
            if (drawn is Label || isSign) drawn.Color = piece.Info.Ink ?? ink;
            if (drawn is Image && drawn.Object.Size == Vector2.Zero) drawn.Object.Size = new(SignPart > 0 ? height * SignPart : size * SignSize);
        }
    }
}
