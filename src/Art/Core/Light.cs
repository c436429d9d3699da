using SkiaSharp;

namespace Art;

/// <summary>The light round a lamp: strongest in the middle, and gone at its edge without a line.</summary>
static class Light
{
    const int Steps = 12;

    static readonly float[] places = [.. from step in Enumerable.Range(0, Steps + 1) select step / (float)Steps];

    /// <param name="box">What the light fills, as an ellipse.</param>
    /// <param name="strength">Its opacity in the middle.</param>
    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour, float strength)
    {
        var colours = places.Select(place => colour.WithAlpha((byte)MathF.Round(255 * strength * MathF.Pow(1 - place * place, 1.5f))));
        using var shader = SKShader.CreateRadialGradient(default, 1, [.. colours], places, SKShaderTileMode.Clamp);
        using SKPaint paint = new() { Shader = shader, IsDither = true };
        canvas.Save();
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(box.Width / 2, box.Height / 2);
        canvas.DrawCircle(0, 0, 1, paint);
        canvas.Restore();
    }
}
