using System.Globalization;
using SkiaSharp;

namespace Art;

/// <summary>
/// The looks of a pond, row n of looks/ponds.tsv: view 7000 + n, small as "7001_smn", floor 8000 + n and the thing that
/// stands on it, 6000 + n.
/// </summary>
sealed class Ponds(Part parts, Items items, Table ponds) : IFamily
{
    const int Theme = 6000, View = 7000, Floor = 8000, Bands = 7;
    const string Small = "_smn";

    readonly Dictionary<int, Table.Row> rows = ponds.By(row => int.Parse(row["id"]!, CultureInfo.InvariantCulture));

    public string Name => "ponds";
    public IEnumerable<string> Names =>
        from n in rows.Keys from name in (string[])[$"{Theme + n}", $"{View + n}", $"{View + n}{Small}", $"{Floor + n}"] select name;

    public Picture? Find(string name)
    {
        bool small = name.EndsWith(Small, StringComparison.Ordinal);
        if (!int.TryParse(small ? name[..^Small.Length] : name, NumberStyles.None, CultureInfo.InvariantCulture, out int id)) return null;
        if (!rows.TryGetValue(id % 1000, out var row)) return null;
        return (id - id % 1000, small) switch
        {
            (View, true) => Scene("view", row).Scaled(0.25f),
            (View, false) => Scene("view", row),
            (Floor, false) => Scene("floor", row),
            (Theme, false) => items.Draw(row["theme"]!, 1.6f),
            _ => null,
        };
    }

    Picture Scene(string part, Table.Row row)
    {
        var size = parts[part, "size"].Point;
        return new(size.X, size.Y, canvas =>
        {
            using var sketch = new Sketch();
            sketch.Add(parts[part, "pieces"], Water(row), SKMatrix.Identity);
            sketch.Draw(canvas);
        });
    }

    /// <summary>The bands of water run evenly from the top colour over the middle one to the deep one.</summary>
    static Colours Water(Table.Row row)
    {
        var colours = new Colours();
        foreach (string name in (string[])["top", "middle", "deep", "far", "floor"]) colours.Set(name, row[name]);
        SKColor top = colours["top"]!.Value, middle = colours["middle"]!.Value, deep = colours["deep"]!.Value;
        for (int band = 0; band < Bands; band++)
        {
            float depth = 2f * band / (Bands - 1);
            colours[$"band{band}"] = depth <= 1 ? Colours.Mix(top, middle, depth) : Colours.Mix(middle, deep, depth - 1);
        }
        return colours;
    }
}
