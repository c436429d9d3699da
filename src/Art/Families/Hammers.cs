using SkiaSharp;

namespace Art;

/// <summary>
/// Hammers by item id: "2023_a" to the left, "_e" up, "_f" down, "_g" right; b, c, d, h the same for the strike. The pivot is the grip.
/// "2023" is the icon.
/// </summary>
sealed class Hammers(Part parts, Templates templates, Table hammers) : IFamily
{
    /// <summary>Width of the hammer's head by facing: from up or down it is narrow.</summary>
    static readonly Dictionary<string, float> HeadWidths = new()
    {
        ["a"] = 1, ["b"] = 1, ["c"] = 0.52f, ["d"] = 0.52f, ["e"] = 0.52f, ["f"] = 0.52f, ["g"] = 1, ["h"] = 1,
    };

    readonly Dictionary<string, Table.Row> rows = hammers.By(row => row["id"]!);

    public string Name => "hammers";

    public IEnumerable<string> Names => from id in rows.Keys from view in HeadWidths.Keys.Select(view => "_" + view).Prepend("") select id + view;

    public Picture? Find(string name)
    {
        if (rows.TryGetValue(name, out var row)) return templates.Icon(new Style("hammer", [.. row.Style("head")!.Value.Colours, row["grip"]!]));
        if (name.Split('_') is not [var id, var view] || !rows.TryGetValue(id, out row) || !HeadWidths.TryGetValue(view, out float width)) return null;
        var size = parts["size"].Point;
        return new(size.X, size.Y, canvas =>
        {
            var head = row.Style("head")!.Value;
            var colours = new Colours().With(head.Colours);
            colours.Set("handle", "#BC7E48");
            colours.Set("grip", row["grip"]);
            var at = parts["headAt"].Point;
            using var sketch = new Sketch();
            sketch.Add(parts["handle"], colours, SKMatrix.Identity);
            sketch.Add(parts["heads", head.Template], colours, Shapes.Place(at.X, at.Y, width, 1));
            sketch.Draw(canvas);
        })
        { Pivot = parts["pivot"].Point };
    }
}
