using System.Numerics;

namespace Engine;

/// <summary>What a text field shows: its text or hint, the caret while it has the focus, and how many letters are left.</summary>
public sealed class FieldFace : Arranged
{
    const double Blink = 0.5;

    [Wired] Label text = null!;
    [Wired] GameObject caret = null!;
    [Wired] Label? hint = null;
    [Wired] Label? rest = null;

    Sprite? ground;
    float? fullSize;
    string fitted = "";

    /// <summary>The field's ground while it has the focus.</summary>
    public Sprite? FocusSprite { get; set; }

    internal override void Arrange()
    {
        if (Object.Get<TextField>() is not { } field || Object.Get<Image>() is not { } image) return;
        bool focused = TextField.Current == field;
        ground ??= image.Sprite;
        image.Sprite = focused ? FocusSprite ?? ground : ground;
        if (focused || text.Text != field.Text) text.Text = field.Shown;
        if (field.Lines > 1) FitLetters();
        if (hint is not null) hint.Text = focused || field.Text != "" ? "" : field.Hint;
        if (rest is not null) rest.Text = field.Limit > 0 ? Left(field.Limit - field.Text.Length) : "";
        caret.Active = focused && (Clock.Now - field.Touched) % (2 * Blink) < Blink;
        if (focused) caret.Anchored = text.Object.Anchored + Place(field);
    }

    /// <summary>A field does not scroll: a text that outgrows it is set smaller.</summary>
    void FitLetters()
    {
        if (text.Text == fitted) return;
        fitted = text.Text;
        text.FontSize = fullSize ??= text.FontSize;
        while (text.Preferred.Y > text.Object.Size.Y && text.FontSize > fullSize / 2) text.FontSize--;
    }

    Vector2 Place(TextField field)
    {
        if (text.Text != "") return text.CaretAt(field.ShownCaret);
        float half = text.Object.Size.X / 2;
        return new(text.Align is Align.Left or Align.TopLeft ? -half : 0, text.Align is Align.TopLeft ? text.Object.Size.Y / 2 - text.FontSize * 0.7f : 0);
    }

    static string Left(int count) => $"あと{Math.Max(0, count)}文字";
}
