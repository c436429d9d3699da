/*
 * Builds one picture, the small map of the island, when Find first asks for it. Draw sets up the
 * canvas so that the painting methods work in world units with y down, then lays sea, ground and
 * things over one another. PaintGround turns the map's shapes into paths through Outline and ends
 * with roads and planks; PaintThing adds trees and houses.
 */
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>
/// "chart/island": the island as the small map shows it, one unit for twenty of the world, placed by the world's middle. What matters for finding one's
/// way is drawn larger than it is: shores, roads, roofs.
/// </summary>
sealed class IslandChart(Func<Table> regions) : IFamily
{
    const string Chart = "chart/" + Grounds.Island;
    /// <summary>
    /// Widths and offsets below are world units: a line of 420 comes out 21 wide on the chart.
    /// </summary>
    const float Scale = 1 / 20f, Cell = 64;

    static readonly string[] roofs = ["#F4695B", "#4DB8F0", "#F9A94B", "#A98BF0"];

    /// <summary>
    /// The result is kept, even a null because no map loaded; the regions are read only once the
    /// map is there.
    /// </summary>
    readonly Lazy<Picture?> picture = new(() => MapDrawing.Load(Grounds.Island) is { } map ? Draw(map, Region.Read(regions())) : null);

    public string Name => "chart";
    public IEnumerable<string> Names => [Chart];

    public Picture? Find(string name) => name == Chart ? picture.Value : null;

    static Picture Draw(MapDrawing map, IReadOnlyDictionary<string, Region> regions)
    {
        var area = ILand.AreaOf(map);
        return new(area.Width * Scale, area.Height * Scale, canvas =>
        {
            canvas.Scale(Scale);
            canvas.Translate(-area.Left, -area.Top);
            using var brush = new Brush(canvas);
            brush.Box(area.Left, area.Top, area.Width, area.Height, Shore.BlueSea[1]);
            PaintGround(brush, map, regions);
            // At.Y runs up, so the northernmost goes first and things further south cover it.
            foreach (var thing in map.Things("things").OrderByDescending(thing => thing.At.Y)) PaintThing(brush, thing);
        })
        { Pivot = new(-area.Left * Scale, -area.Top * Scale) };
    }

    static void PaintGround(Brush brush, MapDrawing map, IReadOnlyDictionary<string, Region> regions)
    {
        using SKPath meadow = Outline(map.Shapes("land")), beaches = Outline(map.Shapes("sand")), coast = meadow.Op(beaches, SKPathOp.Union);
        // From widest to narrowest, so a ring of each wider line stays visible; the sand then
        // hides their landward half.
        foreach (var (width, colour) in (ReadOnlySpan<(float, string)>)[(420, Shore.BlueSea[3]), (260, Shore.BlueSea[4]), (110, Shore.BlueSea[5])])
            brush.Line(coast, width, colour);
        brush.Fill(coast, Shore.YellowSand[0]);
        brush.Fill(meadow, Region.Meadow.Shade, lower: 24);
        brush.Fill(meadow, Region.Meadow.Grass);

        brush.Canvas.Save();
        brush.Canvas.ClipPath(meadow, antialias: true);
        foreach (var area in map.Shapes("areas"))
        {
            if (!regions.TryGetValue(area.Name, out var region)) continue;
            using var own = Outline([area]);
            brush.Fill(own, region.Grass);
        }
        using var cliffs = Outline(map.Shapes("cliff"));
        brush.Fill(cliffs, "#A8805C", 0.8f);
        // Raised by one cell, the green leaves a strip of brown along the southern edge as the
        // cliff's wall.
        brush.Fill(cliffs, "#C8EFA0", 0.8f, lower: -Cell);
        brush.Canvas.Restore();

        brush.Canvas.Save();
        // The clip ends roads at the shore; planks come after Restore because they reach out over
        // water.
        brush.Canvas.ClipPath(coast, antialias: true);
        new Roads(map, Cell).Paint(brush, 20, "#E9CF9C");
        brush.Canvas.Restore();

        PaintPlanks(brush, map);
    }

    /// <summary>Piers, bridges and ladders.</summary>
    public static void PaintPlanks(Brush brush, MapDrawing map)
    {
        foreach (string wood in (string[])["other", "bridge", "ladder"])
        {
            using var planks = Outline(map.Shapes(wood), isRound: false);
            brush.Line(planks, 36, "#8A5630");
            brush.Fill(planks, "#CF9F67");
        }
    }

    public static SKPath Outline(IEnumerable<MapShape> shapes, bool isRound = true)
    {
        // With EvenOdd an outline inside another cuts a hole, whichever way it runs.
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        foreach (var line in shapes.SelectMany(shape => shape.Outlines))
        {
            SKPoint[] points = [.. line.Select(p => new SKPoint(p.X, -p.Y))];
            SKPoint Behind(int i) => isRound ? Shapes.Between(points[i], points[(i + 1) % points.Length], 0.5f) : points[i];
            builder.MoveTo(Behind(points.Length - 1));
            // Corners only pull the curve, which passes through the middles of the sides: for
            // (0,0), (10,0), (10,10), (0,10) it starts at (0,5) and bends past (0,0) to (5,0).
            // When not round, pull and end coincide, which gives straight sides. A line needs at
            // least one point.
            for (int i = 0; i < points.Length; i++) builder.QuadTo(points[i], Behind(i));
            builder.Close();
        }
        return builder.Detach();
    }

    static void PaintThing(Brush brush, MapThing thing)
    {
        var (x, y) = (thing.At.X, -thing.At.Y);
        switch (thing.Kind)
        {
            case "tree":
                brush.Oval(x, y - 30, 62, 58, "#3F9A4A");
                brush.Oval(x - 8, y - 42, 46, 40, "#5CB85A");
                break;
            case "house" or "building" or "shop":
                // The clamp keeps small houses readable: one 100 wide is drawn with walls 220
                // wide, 11 on the chart. Abs keeps the index from going negative west of the
                // origin: x = -200 gives roof 3.
                PaintHouse(brush, x, y, Math.Clamp(thing.Size.X / 2, 110, 260), roofs[(int)MathF.Abs(thing.At.X / 64) % roofs.Length]);
                break;
        }
    }

    /// <summary>Paints a house from the front, with the foot of its wall at the place.</summary>
    static void PaintHouse(Brush brush, float x, float y, float half, string roof)
    {
        brush.Box(x - half, y - half, half * 2, half * 1.1f, "#0F204A", round: 24);
        // Inset by 20 at the sides and foot, it leaves the dark box as an outline; the top needs
        // none, since the roof overlaps the wall there.
        brush.Box(x - half + 20, y - half, half * 2 - 40, half * 1.1f - 20, "#FFF9EA", round: 10);
        brush.Box(x - half * 0.25f, y - half * 0.5f, half * 0.5f, half * 0.5f, "#8A5630");
        using var gable = new SKPathBuilder();
        gable.MoveTo(x - half * 1.25f, y - half * 0.8f);
        gable.LineTo(x - half * 0.75f, y - half * 1.8f);
        gable.LineTo(x + half * 0.75f, y - half * 1.8f);
        gable.LineTo(x + half * 1.25f, y - half * 0.8f);
        gable.Close();
        using var path = gable.Detach();
        brush.Line(path, 40, "#0F204A");
        brush.Fill(path, roof);
    }
}
