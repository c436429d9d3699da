using System.Globalization;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>
/// "chart/wall": the island as a picture map on paper, with its own houses and trees, placed by the world's middle.
/// "chart/wall/0" to "/19" are its pieces, placed by the same point: what is looked at closely is painted piece by piece.
/// "chart/wall/640,-128" is a card that shows it around that place of the world.
/// </summary>
sealed partial class WallChart : IFamily
{
    const string Chart = "chart/wall";
    const int Columns = 4, Rows = 5;

    /// <summary>World units in a unit of the chart.</summary>
    const float Scale = 10.5f;

    /// <summary>Paper around the island's drawing, and how far neighbouring pieces lie over each other.</summary>
    const float Margin = 58 * Scale, Overlap = 6 * Scale;

    const float Cell = 64, ViewWidth = 496, ViewHeight = 250, ViewZoom = 2;
    const string Ink = "#0F204A", Paper = "#FFF9EA", Sea = "#A5DEE6", SeaLine = "#3F9DB8", Sepia = "#8A5630";

    readonly Func<string, Picture?> look;
    readonly Lazy<MapDrawing?> island = new(() => MapDrawing.Load(Grounds.Island));

    /// <summary>The whole chart, recorded once. Each piece replays the strokes that touch it.</summary>
    readonly Lazy<SKPicture> strokes;

    public WallChart(Func<Table> regions, Func<string, Picture?> look)
    {
        this.look = look;
        strokes = new(() => Record(island.Value!, Region.Read(regions())));
    }

    public string Name => "chart";
    public IEnumerable<string> Names => [Chart];

    public Picture? Find(string name)
    {
        if (!name.StartsWith(Chart, StringComparison.Ordinal) || island.Value is not { } map) return null;
        var sheet = SheetOf(map);
        if (name == Chart) return Part(sheet);
        string which = name[(Chart.Length + 1)..];
        if (which.Contains(',')) return View(Collages.Pair(which));
        if (!int.TryParse(which, CultureInfo.InvariantCulture, out int piece) || piece >= Columns * Rows) return null;
        var (width, height) = (sheet.Width / Columns, sheet.Height / Rows);
        var own = SKRect.Create(sheet.Left + piece % Columns * width, sheet.Top + piece / Columns * height, width + Overlap, height + Overlap);
        return Part(SKRect.Intersect(own, sheet));
    }

    static SKRect SheetOf(MapDrawing map) => SKRect.Inflate(ILand.AreaOf(map), Margin, Margin);

    Picture Part(SKRect part) => new(part.Width / Scale, part.Height / Scale, canvas =>
    {
        canvas.Scale(1 / Scale);
        canvas.Translate(-part.Left, -part.Top);
        canvas.DrawPicture(strokes.Value);
    })
    { Pivot = new(-part.Left / Scale, -part.Top / Scale) };

    /// <summary>The place lies a little below the middle: its pin stands over it.</summary>
    Picture View(SKPoint at) => new(ViewWidth, ViewHeight, canvas =>
    {
        canvas.Translate(ViewWidth / 2, ViewHeight * 0.6f);
        canvas.Scale(ViewZoom / Scale);
        canvas.Translate(-at.X, at.Y);
        canvas.DrawPicture(strokes.Value);
    });

    SKPicture Record(MapDrawing map, IReadOnlyDictionary<string, Region> regions)
    {
        using var recorder = new SKPictureRecorder();
        using var brush = new Brush(recorder.BeginRecording(SheetOf(map), useRTree: true));
        using SKPath meadow = IslandChart.Outline(map.Shapes("land")), beaches = IslandChart.Outline(map.Shapes("sand"));
        using var coast = meadow.Op(beaches, SKPathOp.Union);
        PaintSea(brush, map, coast);
        brush.Line(coast, 64, Sepia, lower: 8);
        brush.Line(coast, 30, Shore.YellowSand[0]);       // also closes the cracks between meadow and beach
        brush.Fill(coast, Shore.YellowSand[0]);
        PaintLand(brush, map, meadow, regions);
        IslandChart.PaintPlanks(brush, map);
        PaintThings(brush.Canvas, map);
        PaintBorder(brush, SheetOf(map));
        foreach (var ornament in map.Things("ornaments"))
            if (look("chart-" + ornament.Kind) is { } picture) Put(brush.Canvas, picture, ornament.At.X, -ornament.At.Y, ornament.Size.X / picture.Width);
        return recorder.EndRecording();
    }

    static void PaintLand(Brush brush, MapDrawing map, SKPath meadow, IReadOnlyDictionary<string, Region> regions)
    {
        brush.Fill(meadow, Region.Meadow.Grass);
        brush.Canvas.Save();
        brush.Canvas.ClipPath(meadow, antialias: true);
        foreach (var area in map.Shapes("areas"))
        {
            if (!regions.TryGetValue(area.Name, out var region)) continue;
            // A wash of water colour: it runs out into its neighbours.
            using var own = IslandChart.Outline([area], isRound: false);
            foreach (float width in (ReadOnlySpan<float>)[320, 240, 160, 80]) brush.Line(own, width, region.Grass, 0.3f);
            brush.Fill(own, region.Grass);
        }
        brush.Line(meadow, 130, Paper, 0.3f);
        using var cliffs = IslandChart.Outline(map.Shapes("cliff"));
        brush.Line(cliffs, 28, Sepia);
        brush.Fill(cliffs, "#8B94A6");
        brush.Fill(cliffs, "#B9C0CC", lower: -Cell);
        var roads = new Roads(map, Cell * 0.55f);
        roads.Paint(brush, 26, "#CF9F67");
        roads.Paint(brush, 0, Shore.YellowSand[0]);
        brush.Canvas.Restore();
    }

    /// <summary>Paints houses and trees larger than they are, as on every picture map.</summary>
    void PaintThings(SKCanvas canvas, MapDrawing map)
    {
        foreach (var thing in map.Things("things").OrderBy(thing => thing.Kind != "tree").ThenByDescending(thing => thing.At.Y))
        {
            float larger = thing.Kind switch { "tree" => 1.25f, "building" or "ride" => 1.45f, _ => 1.3f };
            if (PictureOf(thing) is { } picture) Put(canvas, picture, thing.At.X, -thing.At.Y + (thing.IsRound ? 0 : thing.Size.Y / 2), larger);
        }
    }

    Picture? PictureOf(MapThing thing) => thing.Kind switch
    {
        "tree" or "house" or "building" or "landmark" => look(thing["picture"]!),
        "ride" => look(thing["look"]!.Replace(' ', '-')),
        "shop" => look("mart"),
        _ => null,
    };

    static void Put(SKCanvas canvas, Picture picture, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.Translate(-picture.Pivot.X, -picture.Pivot.Y);
        picture.Draw(canvas);
        canvas.Restore();
    }
}
