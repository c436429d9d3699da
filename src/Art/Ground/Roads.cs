using System.Globalization;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>The roads and squares of a map, and the aprons before its doors and counters. y runs down.</summary>
sealed class Roads
{
    /// <summary>Where two roads come within this distance, the corner between them is filled.</summary>
    const float Corner = 56;

    /// <summary>Squares and aprons are so much larger than drawn, which rounds their corners.</summary>
    const float Rounding = 24;

    /// <summary>Grass between roads and aprons stays only where a circle of this radius fits in.</summary>
    const float Verge = 30;

    const float ApronDepth = 56, Far = -200;

    /// <param name="Half">So far it reaches beyond its points.</param>
    sealed record Shape(SKPoint[] Points, float Half, bool IsClosed)
    {
        public SKRect Box { get; } = BoxOf(Points);
    }

    /// <summary>Places in two rings round a point, out to <see cref="Verge"/>.</summary>
    static readonly SKPoint[] around =
    [
        .. from k in Enumerable.Range(0, 24)
           let radius = k % 3 == 0 ? Verge / 2 : Verge
           select new SKPoint(radius * MathF.Cos(k * MathF.Tau / 24), radius * MathF.Sin(k * MathF.Tau / 24)),
    ];

    readonly List<Shape> shapes = [];

    /// <param name="cell">World units for each cell of a road's width.</param>
    public Roads(MapDrawing map, float cell)
    {
        foreach (var road in map.Shapes("path")) shapes.Add(new(Points(road), float.Parse(road["width"]!, CultureInfo.InvariantCulture) * cell / 2, false));
        foreach (var square in map.Shapes("paving").Where(square => square["look"] is null)) shapes.Add(new(Points(square), Rounding, true));
        foreach (var front in map.Things("things").Where(thing => thing.Kind is "house" or "building" or "shop" or "sell" or "trade" or "gacha" or "jump"))
        {
            float half = MathF.Min(front.Size.X / 2, 110) - 12, x = front.At.X, foot = front.Size.Y / 2 - front.At.Y;
            shapes.Add(new([new(x - half, foot - 8), new(x + half, foot - 8), new(x + half, foot + ApronDepth), new(x - half, foot + ApronDepth)],
                Rounding, true));
        }
    }

    public static SKPoint[] Points(MapShape shape) => [.. shape.Outlines[0].Select(p => new SKPoint(p.X, -p.Y))];

    public static SKRect BoxOf(SKPoint[] points) => new(points.Min(p => p.X), points.Min(p => p.Y), points.Max(p => p.X), points.Max(p => p.Y));

    /// <summary>The roads alone as plain lines, widened by so much: for charts.</summary>
    public void Paint(Brush brush, float wider, string colour)
    {
        foreach (var road in shapes.Where(shape => !shape.IsClosed))
            brush.Stroke(2 * road.Half + wider, colour, 1, [.. road.Points.SelectMany(p => (float[])[p.X, p.Y])]);
    }

    /// <summary>How far each place of a patch lies inside a road; below 0 outside.</summary>
    public Relief Measure(Patch patch)
    {
        var drawn = AsDrawn(patch with { Area = SKRect.Inflate(patch.Area, Verge, Verge) });
        return patch.Measure((x, y) =>
        {
            float depth = drawn.At(x, y), lowest = depth;
            if (MathF.Abs(depth) > Verge) return depth;
            foreach (var step in around) lowest = MathF.Min(lowest, drawn.At(x + step.X, y + step.Y));
            return MathF.Max(depth, lowest + Verge);
        });
    }

    Relief AsDrawn(Patch patch)
    {
        var near = (from shape in shapes
                    let reach = SKRect.Inflate(patch.Area, shape.Half - Far, shape.Half - Far)
                    where reach.IntersectsWithInclusive(shape.Box)
                    select (Shape: shape, Sides: Sides(shape, reach))).ToArray();
        return patch.Measure((x, y) =>
        {
            float depth = Far;
            foreach (var (shape, sides) in near) depth = Joined(depth, Depth(shape, sides, new(x, y)));
            return depth;
        });
    }

    static (SKPoint From, SKPoint To)[] Sides(Shape shape, SKRect near) =>
    [
        .. shape.Points.Zip(shape.IsClosed ? [.. shape.Points[1..], shape.Points[0]] : shape.Points[1..])
            .Where(side => shape.IsClosed || near.IntersectsWithInclusive(new SKRect(side.First.X, side.First.Y, side.Second.X, side.Second.Y).Standardized)),
    ];

    static float Depth(Shape shape, (SKPoint From, SKPoint To)[] sides, SKPoint at)
    {
        float nearest = float.MaxValue;
        bool isInside = false;
        foreach (var (from, to) in sides)
        {
            SKPoint way = to - from, off = at - from;
            float along = Math.Clamp((off.X * way.X + off.Y * way.Y) / MathF.Max(way.LengthSquared, 1), 0, 1);
            nearest = MathF.Min(nearest, new SKPoint(off.X - way.X * along, off.Y - way.Y * along).LengthSquared);
            if (shape.IsClosed && from.Y > at.Y != to.Y > at.Y && off.X < way.X * off.Y / way.Y) isInside = !isInside;
        }
        return shape.Half + (isInside ? 1 : -1) * MathF.Sqrt(nearest);
    }

    /// <summary>The greater of two depths, and a little more where they are alike.</summary>
    static float Joined(float a, float b)
    {
        float alike = MathF.Max(0, 1 - MathF.Abs(a - b) / Corner);
        return MathF.Max(a, b) + alike * alike * Corner / 4;
    }
}
