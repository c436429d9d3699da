/*
 * Turns a map shape into a smooth path for drawing and keeps its corner points for measuring.
 * Touches is a rough test by bounding box, while Covers measures the distance to the straight
 * lines between the points.
 */
using System.Globalization;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>A road by its middle line. y runs down.</summary>
sealed record Road(SKPath Path, float Width, SKPoint[] Points)
{
    public static Road Read(MapShape shape)
    {
        SKPoint[] points = [.. shape.Outlines[0].Select(p => new SKPoint(p.X, -p.Y))];
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0]);
        // Inner points only pull the curve, which passes through the midpoints: (0,0), (100,0),
        // (100,100) bends to (100,50), then runs straight to the end.
        for (int i = 1; i < points.Length - 1; i++) builder.QuadTo(points[i], Shapes.Between(points[i], points[i + 1], 0.5f));
        builder.LineTo(points[^1]);
        var path = builder.Detach();
        _ = path.Bounds;                // worked out now: later several threads read it
        return new(path, float.Parse(shape["width"]!, CultureInfo.InvariantCulture) * 64, points);
    }

    public bool Touches(SKRectI cells, float cell)
    {
        var box = Path.Bounds;
        // A whole width, though the road reaches only half of it beyond its line: a near miss may
        // count as touching.
        box.Inflate(Width, Width);
        return box.IntersectsWith(new(cells.Left * cell, cells.Top * cell, cells.Right * cell, cells.Bottom * cell));
    }

    /// <summary>A place lies on it, or so near beside it.</summary>
    public bool Covers(SKPoint at, float beside)
    {
        float reach = Width / 2 + beside;
        var box = Path.Bounds;
        // Spares distant places the walk along the sides.
        if (at.X < box.Left - reach || at.X > box.Right + reach || at.Y < box.Top - reach || at.Y > box.Bottom + reach) return false;
        for (int i = 1; i < Points.Length; i++)
        {
            SKPoint from = Points[i - 1], way = Points[i] - from, to = at - from;
            // Clamping keeps the nearest point between the ends of the side. The minimum of 1
            // avoids dividing by zero where two points coincide.
            float part = Math.Clamp((to.X * way.X + to.Y * way.Y) / MathF.Max(way.LengthSquared, 1), 0, 1);
            if (SKPoint.Distance(at, from + new SKPoint(way.X * part, way.Y * part)) < reach) return true;
        }
        return false;
    }
}
