using System.Globalization;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>The roads of a map, with soft corners where one ends at another. y runs down.</summary>
sealed class Roads
{
    /// <summary>Length of a corner along both roads, and how far it reaches under them.</summary>
    const float Corner = 62, Under = 5;

    readonly List<Line> lines = [];
    readonly List<SKPath> corners = [];

    public Roads(IReadOnlyList<MapShape> shapes, float cell)
    {
        foreach (var shape in shapes)
            lines.Add(new([.. shape.Outlines[0].Select(p => new SKPoint(p.X, -p.Y))], float.Parse(shape["width"]!, CultureInfo.InvariantCulture) * cell));
        foreach (var line in lines)
            foreach (var other in lines)
            {
                if (line == other) continue;
                Join(line, isEnd: false, other);
                Join(line, isEnd: true, other);
            }
        foreach (var line in lines) line.Draw();
    }

    /// <summary>All of them widened by so much.</summary>
    public void Paint(Brush brush, SKRect part, float wider, string colour, float opacity = 1)
    {
        part.Inflate(wider, wider);
        foreach (var line in lines)
            if (line.Touches(part)) brush.Line(line.Path, line.Width + wider, colour, opacity);
        foreach (var corner in corners)
        {
            if (!corner.Bounds.IntersectsWith(part)) continue;
            if (wider > 0) brush.Line(corner, wider, colour, opacity);
            else brush.Fill(corner, colour, opacity);
        }
    }

    /// <summary>A place lies on a road, or so near beside it.</summary>
    public bool Covers(SKPoint at, float beside) => lines.Exists(line => line.Reaches(at, line.Width / 2 + beside));

    /// <summary>Where a road ends at another, it ends in its middle, and both inner corners are filled.</summary>
    void Join(Line line, bool isEnd, Line other)
    {
        var end = line.End(isEnd);
        var (middle, along, distance) = other.Nearest(end);
        if (distance > other.Width / 2 + 24) return;
        var away = Unit(line.Behind(isEnd, other.Width / 2 + Corner) - end);
        var side = new SKPoint(-along.Y, along.X);
        if (Dot(side, away) < 0) side = new(-side.X, -side.Y);
        if (Dot(side, away) < 0.35f) return;                        // they run on together
        line.SetEnd(isEnd, middle + Times(away, MathF.Max(0, (line.Width - other.Width) / 2 + 2)));

        var across = new SKPoint(-away.Y, away.X);
        foreach (float hand in (ReadOnlySpan<float>)[-1, 1])
        {
            var edge = middle + Times(across, hand * line.Width / 2);
            // where this edge crosses the other road's
            float way = (other.Width / 2 - Dot(edge - middle, side)) / Dot(away, side);
            var corner = edge + Times(away, way);
            var beside = Times(along, Dot(along, across) * hand > 0 ? 1 : -1);
            // both roads bend, so the corner begins and ends on their real edges
            SKPoint from = line.Edge(corner + Times(away, Corner), 0), to = other.Edge(corner + Times(beside, Corner), 0);
            using var shape = new SKPathBuilder();
            shape.MoveTo(from);
            shape.QuadTo(corner, to);
            shape.LineTo(other.Edge(to, -Under));
            shape.LineTo(corner - Times(across, hand * Under) - Times(side, Under));
            shape.LineTo(line.Edge(from, -Under));
            shape.Close();
            var path = shape.Detach();
            _ = path.Bounds;                                        // worked out now: later several threads read it
            corners.Add(path);
        }
    }

    static float Dot(SKPoint a, SKPoint b) => a.X * b.X + a.Y * b.Y;
    static SKPoint Times(SKPoint a, float by) => new(a.X * by, a.Y * by);
    static SKPoint Unit(SKPoint a) => Times(a, 1 / MathF.Max(a.Length, 0.001f));

    sealed class Line(SKPoint[] points, float width)
    {
        SKRect box;

        public float Width => width;
        public SKPath Path { get; private set; } = null!;

        public SKPoint End(bool isEnd) => points[isEnd ? ^1 : 0];
        public void SetEnd(bool isEnd, SKPoint at) => points[isEnd ? ^1 : 0] = at;

        /// <summary>The first of its points that lies so far from an end.</summary>
        public SKPoint Behind(bool isEnd, float distance)
        {
            var end = End(isEnd);
            return (isEnd ? points.Reverse() : points).FirstOrDefault(p => SKPoint.Distance(p, end) >= distance, points[isEnd ? 0 : ^1]);
        }

        public bool Touches(SKRect part) => SKRect.Inflate(box, width / 2, width / 2).IntersectsWith(part);

        /// <summary>Most places are far from most roads, which the box tells at once.</summary>
        public bool Reaches(SKPoint at, float distance) => SKRect.Inflate(box, distance, distance).Contains(at) && Nearest(at).Distance < distance;

        public (SKPoint At, SKPoint Along, float Distance) Nearest(SKPoint from)
        {
            (SKPoint, SKPoint, float Distance) best = (default, default, float.MaxValue);
            for (int i = 1; i < points.Length; i++)
            {
                SKPoint start = points[i - 1], way = points[i] - start;
                var at = start + Times(way, Math.Clamp(Dot(from - start, way) / MathF.Max(way.LengthSquared, 1), 0, 1));
                float distance = SKPoint.Distance(from, at);
                if (distance < best.Distance) best = (at, Unit(way), distance);
            }
            return best;
        }

        /// <summary>The place on its edge that is nearest to another, or so far beside the edge.</summary>
        public SKPoint Edge(SKPoint near, float beside)
        {
            var (at, _, _) = Nearest(near);
            return at + Times(Unit(near - at), width / 2 + beside);
        }

        /// <summary>Through the middles between its points.</summary>
        public void Draw()
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(points[0]);
            for (int i = 1; i < points.Length - 1; i++) builder.QuadTo(points[i], Shapes.Between(points[i], points[i + 1], 0.5f));
            builder.LineTo(points[^1]);
            Path = builder.Detach();
            _ = Path.Bounds;
            box = new(points.Min(p => p.X), points.Min(p => p.Y), points.Max(p => p.X), points.Max(p => p.Y));
        }
    }
}
