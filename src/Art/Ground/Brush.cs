using SkiaSharp;

namespace Art;

/// <summary>Flat fills and round lines on a canvas, each perhaps a little lower than its path.</summary>
sealed class Brush(SKCanvas canvas) : IDisposable
{
    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    public SKCanvas Canvas => canvas;

    /// <summary>Takes away what is there instead of painting.</summary>
    public bool Erase
    {
        set => fill.BlendMode = line.BlendMode = value ? SKBlendMode.DstOut : SKBlendMode.SrcOver;
    }

    /// <summary>Lines take their corners in a curve of this size.</summary>
    public float Bend
    {
        set
        {
            line.PathEffect?.Dispose();
            line.PathEffect = value > 0 ? SKPathEffect.CreateCorner(value) : null;
        }
    }

    public void Fill(SKPath path, SKColor colour, float opacity = 1, float down = 0) => Draw(path, fill, colour, opacity, down);

    public void Line(SKPath path, float width, SKColor colour, float opacity = 1, float down = 0)
    {
        line.StrokeWidth = width;
        Draw(path, line, colour, opacity, down);
    }

    public void Rectangle(float x, float y, float width, float height, SKColor colour)
    {
        fill.Color = colour;
        canvas.DrawRect(x, y, width, height, fill);
    }

    public void Dot(float x, float y, float radius, SKColor colour)
    {
        fill.Color = colour;
        canvas.DrawCircle(x, y, radius, fill);
    }

    void Draw(SKPath path, SKPaint paint, SKColor colour, float opacity, float down)
    {
        paint.Color = colour.WithAlpha((byte)MathF.Round(opacity * 255));
        canvas.Translate(0, down);
        canvas.DrawPath(path, paint);
        canvas.Translate(0, -down);
    }

    public void Dispose()
    {
        fill.Dispose();
        line.Dispose();
    }
}
