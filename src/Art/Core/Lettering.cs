using SkiaSharp;

namespace Art;

/// <summary>Words in pictures: one heavy typeface, often with a thick outline.</summary>
sealed class Lettering(string file)
{
    readonly Lazy<SKTypeface> face = new(() => SKTypeface.FromFile(file));

    /// <param name="y">The middle of the letters.</param>
    /// <param name="width">Longer words are set smaller.</param>
    public void Draw(SKCanvas canvas, string text, float x, float y, float size, SKColor colour, float outline = 0,
        SKColor? outlineColour = null, float width = float.MaxValue, SKTextAlign align = SKTextAlign.Center)
    {
        using var font = new SKFont(face.Value, size) { Subpixel = true, Edging = SKFontEdging.Antialias };
        float wide = font.MeasureText(text);
        if (wide > width) font.Size = size *= width / wide;
        float baseline = y + 0.365f * size;
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round,
            StrokeWidth = outline, Color = outlineColour ?? Colours.Ink };
        if (outline > 0) canvas.DrawText(text, x, baseline, align, font, paint);
        paint.Style = SKPaintStyle.Fill;
        paint.Color = colour;
        canvas.DrawText(text, x, baseline, align, font, paint);
    }
}
