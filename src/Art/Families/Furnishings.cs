using SkiaSharp;

namespace Art;

/// <summary>
/// What one buys for the house, by item id. Its category in the table of items chooses the template, its series the
/// colours. Walls are strips of 68 × 204 and floors tiles of 68 × 68 that repeat without a seam; with "_sample" behind
/// their id they are a framed piece of several. Figures, trophies and things for the table have no template: each is a drawing.
/// </summary>
sealed class Furnishings : IFamily
{
    const float Cell = 68, WallHeight = 204;
    const string SampleEnd = "_sample";

    static readonly Dictionary<string, string> Kinds = new()
    {
        ["WINDOW"] = "window", ["LIGHT"] = "light", ["MATTE_L"] = "matL", ["MATTE_S"] = "matS", ["TABLE"] = "table",
        ["FISH_TANK"] = "tank", ["TROPHY_SHELF"] = "shelf", ["PARTITION"] = "screen",
    };

    readonly Dictionary<string, (string Category, string Series)> rows;
    readonly Dictionary<string, Table.Row> series;
    readonly Part parts;
    readonly Func<string, Picture?> look;

    public Furnishings(Part parts, Table allItems, Table series, Func<string, Picture?> look)
    {
        (this.parts, this.look) = (parts, look);
        this.series = series.Rows.ToDictionary(row => row["id"]!);
        rows = allItems.Rows.Where(row => row["category"] is "WALL" or "FLOOR_H" || Kinds.ContainsKey(row["category"]!))
            .ToDictionary(row => row["id"]!, row => (row["category"]!, row["series"] ?? "2"));
    }

    public string Name => "furniture";
    public IEnumerable<string> Names => rows.Keys;

    public Picture? Find(string name)
    {
        if (name.EndsWith(SampleEnd, StringComparison.Ordinal)) return Find(name[..^SampleEnd.Length]) is { } tile ? Sample(tile) : null;
        if (!rows.TryGetValue(name, out var item)) return null;
        var look = series.GetValueOrDefault(item.Series) ?? series["2"];
        return item.Category switch
        {
            "WALL" => Tile("walls", look.Style("wall")!.Value, WallHeight),
            "FLOOR_H" => Tile("floors", look.Style("floor")!.Value, Cell),
            _ => this.look($"thing/{Kinds[item.Category]} {item.Series}"),
        };
    }

    static Picture Sample(Picture tile) => new(WallHeight, WallHeight, canvas =>
    {
        using var edge = new SKRoundRect(SKRect.Create(3, 3, WallHeight - 6, WallHeight - 6), 24);
        canvas.Save();
        canvas.ClipRoundRect(edge, antialias: true);
        for (float y = 0; y < WallHeight; y += tile.Height - 1)             // a hair over each other: no seam shows
            for (float x = 0; x < WallHeight; x += tile.Width - 1)
            {
                canvas.Save();
                canvas.Translate(x, y);
                tile.Draw(canvas);
                canvas.Restore();
            }
        canvas.Restore();
        using var ink = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4.5f, Color = Colours.Ink };
        canvas.DrawRoundRect(edge, ink);
    });

    /// <summary>No outlines reach the edge, so tiles join.</summary>
    Picture Tile(string kind, Style style, float height) => new(Cell, height, canvas =>
    {
        using var sketch = new Sketch();
        sketch.Add(parts[kind, style.Template], new Colours().With(style.Colours), SKMatrix.Identity);
        sketch.Draw(canvas);
    });
}
