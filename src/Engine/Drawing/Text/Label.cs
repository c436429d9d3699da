using System.Numerics;

namespace Engine;

public enum Align { Centre, Left, Right, TopLeft, Top, TopRight, BottomLeft, Bottom, BottomRight }

/// <summary>
/// A text, with spans like &lt;color=#0874B7&gt;…&lt;/color&gt; and &lt;size=70%&gt;…&lt;/size&gt;. It wraps at its object's
/// width; where the object is only one line high, it is drawn narrower instead, and at last cut.
/// </summary>
public sealed class Label : Drawn
{
    readonly TextLayout layout = new();
    TextStyle fitted;
    float printed;                      // pixels in a unit for which its letters were painted
    float seen;                         // the same when it was drawn last

    public string Text { get; set; } = "";
    public Align Align { get; set; }

    /// <summary>Em size, in units.</summary>
    public float FontSize { get; set; } = 24;

    /// <summary>500, 700 or 900.</summary>
    public int Weight { get; set; } = 500;

    public float Outline { get; set; }
    public Color OutlineColor { get; set; } = Color.Parse("#0F204A");

    /// <summary>Added between letters.</summary>
    public float Spacing { get; set; }

    /// <summary>Somebody writes in it: each line takes what it can, so that those before the last stay as they are.</summary>
    public bool IsTyped { get; set; }

    /// <summary>Distance of two lines in units; 0: as the letters want it.</summary>
    public float LineSpacing { get; set; }

    /// <summary>
    /// The room its text wants, known in the same step: the width if only its own breaks count, and the height in
    /// the width that it has.
    /// </summary>
    public Vector2 Preferred => Layout.Preferred;

    /// <summary>Makes its object as high as the text likes to be in this width.</summary>
    public void FitHeight()
    {
        if (Style == fitted) return;
        Object.Size = Object.Size with { Y = 0 };       // a height would be a limit
        Object.Size = Object.Size with { Y = Preferred.Y };
        fitted = Style;
    }

    /// <summary>Escapes a player's text, so that tags in it show as letters.</summary>
    public static string Plain(string text) => Markup.Plain(text);

    /// <summary>Where a caret in front of this letter stands, from the middle of the object's rectangle.</summary>
    internal Vector2 CaretAt(int letter) => Layout.Caret(letter);

    TextStyle Style => new(Text ?? "", Weight, FontSize, Spacing, LineSpacing, Object.Size, Align, IsTyped);

    TextLayout Layout
    {
        get
        {
            layout.Set(Style);
            return layout;
        }
    }

    internal override void Draw(Pen pen)
    {
        if (string.IsNullOrEmpty(Text) || pen.Tint(Color, Alpha).A == 0 || Layout is not { Font: { } font } text) return;
        var middle = (new Vector2(0.5f) - Object.Pivot) * Object.Size;
        var reach = Vector2.Max(Object.Size, text.Preferred) / 2 + new Vector2(FontSize);
        if (!pen.Sees(new(middle - reach, middle + reach))) return;

        // Letters are set in pixels, y down, so that those of a text at rest fall on whole ones.
        float scale = PrintScale(pen);
        pen.Place = Matrix3x2.CreateScale(1 / scale, -1 / scale) * Matrix3x2.CreateTranslation(middle) * pen.Place;
        pen.Snap(Vector2.Zero);
        if (Outline > 0) DrawLetters(pen, font, text, scale, Outline * scale);
        DrawLetters(pen, font, text, scale, 0);
    }

    void DrawLetters(Pen pen, Font font, TextLayout text, float scale, float outline)
    {
        var (plain, edge) = (pen.Tint(Color, Alpha), pen.Tint(OutlineColor, Alpha * Color.A));
        foreach (var letter in text.Letters)
        {
            var at = letter.Place * new Vector2(scale, -scale);
            float column = letter.IsWide || outline > 0 ? MathF.Round(at.X) : MathF.Floor(at.X * Glyphs.Shifts + 0.5f) / Glyphs.Shifts;
            int shift = (int)((column - MathF.Floor(column)) * Glyphs.Shifts);
            var glyph = Glyphs.Get(font, letter.Shape.Shape, letter.Size * scale, outline, shift);
            if (glyph.Sheet is null) continue;
            var min = new Vector2(MathF.Floor(column) + glyph.Offset.X * text.Narrow, MathF.Round(at.Y) + glyph.Offset.Y);
            var max = min + glyph.Size * new Vector2(text.Narrow, 1);
            var tint = outline > 0 ? edge : letter.Color is { } own ? pen.Tint(own, Alpha * Color.A) : plain;
            pen.Draw(glyph.Sheet.Patch, min, max, glyph.From with { Y = glyph.From.Y + glyph.Size.Y }, glyph.From + glyph.Size with { Y = 0 }, tint);
        }
    }

    /// <summary>Letters are painted anew for the scale at which a text rests, not for each one through which it passes.</summary>
    float PrintScale(Pen pen)
    {
        float now = pen.Scale;
        bool rests = now == seen;
        seen = now;
        if (rests || printed == 0) printed = now;
        else if (now > printed * 1.5f || now < printed * 0.5f) printed = pen.Rest * MathF.Pow(2, MathF.Round(MathF.Log2(now / pen.Rest)));
        return printed;
    }
}
