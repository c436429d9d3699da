using SkiaSharp;

namespace Art;

/// <summary>Paths and places that several painters need.</summary>
static class Shapes
{
    public static SKPath Parse(string outline)
    {
        var path = SKPath.ParseSvgPathData(outline) ?? throw new FormatException($"not a path: {outline}");
        _ = (path.Bounds, path.IsConvex);      // worked out now: later several threads read them, and edges look a little different without
        return path;
    }

    public static SKPath Ellipse(float x, float y, float halfWidth, float halfHeight)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(new(x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight));
        return builder.Detach();
    }

    public static SKPath Line(SKPoint from, SKPoint to)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(from);
        builder.LineTo(to);
        return builder.Detach();
    }

    /// <summary>A closed shape through these points: x, y, x, y, …</summary>
    public static SKPath Polygon(float scale, params ReadOnlySpan<float> points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0] * scale, points[1] * scale);
        for (int i = 2; i + 1 < points.Length; i += 2) builder.LineTo(points[i] * scale, points[i + 1] * scale);
        builder.Close();
        return builder.Detach();
    }

    public static SKPath Curve(SKPoint from, SKPoint over, SKPoint to)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(from);
        builder.QuadTo(over, to);
        return builder.Detach();
    }

    public static SKPath Moved(SKPath path, SKMatrix place)
    {
        var moved = new SKPath();
        path.Transform(place, moved);
        return moved;
    }

    /// <summary>The path cut into short straight steps, with every point moved by the function.</summary>
    public static SKPath Warped(SKPath path, Func<SKPoint, SKPoint> move)
    {
        const float step = 0.7f;
        using var builder = new SKPathBuilder();
        using var measure = new SKPathMeasure(path);
        do
        {
            if (measure.Length == 0) continue;
            builder.MoveTo(move(measure.GetPosition(0)));
            for (float way = step; way < measure.Length + step; way += step) builder.LineTo(move(measure.GetPosition(way)));
            if (measure.IsClosed) builder.Close();
        }
        while (measure.NextContour());
        return builder.Detach();
    }

    public static SKPoint Between(SKPoint from, SKPoint to, float part) => new(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part);

    /// <summary>Scales about a point, then moves.</summary>
    public static SKMatrix Scale(float x, float y, SKPoint about, float right = 0, float down = 0) =>
        new(x, 0, about.X * (1 - x) + right, 0, y, about.Y * (1 - y) + down, 0, 0, 1);

    /// <summary>Left for right, in a picture of this width or about 0.</summary>
    public static SKMatrix Mirror(float width = 0) => Place(width, 0, -1, 1);

    public static SKMatrix Place(float x, float y, float scaleX = 1, float? scaleY = null) => new(scaleX, 0, x, 0, scaleY ?? scaleX, y, 0, 0, 1);
}
