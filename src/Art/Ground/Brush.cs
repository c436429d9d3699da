/*
 * Draws fills, lines and boxes on a canvas from colour strings, with two paints that are used
 * again and again. Set gives the paint its colour and opacity before each drawing, so nothing of
 * these carries over to the next call. Dispose frees the paints and leaves the canvas to its
 * owner.
 */
using SkiaSharp;

namespace Art;

/// <summary>Fills and lines without ink, as ground is painted.</summary>
sealed class Brush(SKCanvas canvas) : IDisposable
{
    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    public SKCanvas Canvas => canvas;

    public void Fill(SKPath path, string colour, float opacity = 1, float lower = 0) => Draw(path, Set(fill, colour, opacity), lower);

    public void Line(SKPath path, float width, string colour, float opacity = 1, float lower = 0)
    {
        line.StrokeWidth = width;
        Draw(path, Set(line, colour, opacity), lower);
    }

    public void Box(float x, float y, float width, float height, string colour, float opacity = 1, float round = 0) =>
        canvas.DrawRoundRect(x, y, width, height, round, round, Set(fill, colour, opacity));

    public void Oval(float x, float y, float halfWidth, float halfHeight, string colour, float opacity = 1) =>
        canvas.DrawOval(x, y, halfWidth, halfHeight, Set(fill, colour, opacity));

    /// <summary>The pool of light under a lamp.</summary>
    public void Glow(float x, float y, float halfWidth, float halfHeight, string colour, float strength) =>
        Light.Draw(canvas, new(x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight), SKColor.Parse(colour), strength);

    /// <summary>Lines through these points: x, y, x, y, …</summary>
    public void Stroke(float width, string colour, float opacity, params ReadOnlySpan<float> points)
    {
        line.StrokeWidth = width;
        Set(line, colour, opacity);
        // Six numbers give two lines. They are drawn one by one, so translucent ones are denser
        // where their round ends meet. Fewer than four numbers draw nothing.
        for (int i = 2; i + 1 < points.Length; i += 2) canvas.DrawLine(points[i - 2], points[i - 1], points[i], points[i + 1], line);
    }

    /// <summary>Takes away what lies under a shape and a line round it.</summary>
    public void Erase(CellShape shape, float line)
    {
        // With this mode the alpha of the paint decides what is removed, so opaque black clears
        // fully and its colour does not show. Both paints are shared, so the mode must be set back
        // afterwards.
        fill.BlendMode = this.line.BlendMode = SKBlendMode.DstOut;
        Fill(shape.Fill, "#000000");
        Line(shape.Edge, line, "#000000");
        fill.BlendMode = this.line.BlendMode = SKBlendMode.SrcOver;
    }

    public void Dispose()
    {
        fill.Dispose();
        line.Dispose();
    }

    void Draw(SKPath path, SKPaint paint, float lower)
    {
        // Moves the canvas instead of the path, along the canvas's own axis if it is turned.
        if (lower != 0) canvas.Translate(0, lower);
        canvas.DrawPath(path, paint);
        if (lower != 0) canvas.Translate(0, -lower);
    }

    static SKPaint Set(SKPaint paint, string colour, float opacity)
    {
        // Opacity runs from 0 to 1 and replaces any alpha in the colour: 0.25 becomes 64.
        paint.Color = SKColor.Parse(colour).WithAlpha((byte)MathF.Round(opacity * 255));
        return paint;
    }
}
