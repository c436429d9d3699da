using SkiaSharp;

namespace Art;

/// <summary>
/// Boats by item id: "4001_a" to the right, "_b" away, "_c" towards the viewer, "_d" to the left. The same with "_near" is
/// the part that lies in front of the rider, who stands on the pivot. "4001_icon" is for lists.
/// </summary>
sealed class Boats(Part parts, Table boats) : IFamily
{
    const string Near = "near", IconEnd = "_icon";

    /// <summary>Room for the outlines of hulls that fill their canvas.</summary>
    const float Edge = 4;

    /// <summary>How far bows and sterns may reach beyond the size of a picture.</summary>
    const float Beyond = 16;

    const float IconSize = 120;

    static readonly Dictionary<string, (string View, bool Mirrored)> Views =
        new() { ["a"] = ("S", false), ["b"] = ("U", false), ["c"] = ("D", false), ["d"] = ("S", true) };

    readonly Dictionary<string, Table.Row> rows = boats.By(row => row["id"]!);

    public string Name => "boats";

    public IEnumerable<string> Names =>
    [
        .. from id in rows.Keys from view in Views.Keys from part in (string[])["", "_" + Near] select $"{id}_{view}{part}",
        .. from id in rows.Keys select id + IconEnd,
    ];

    public Picture? Find(string name)
    {
        if (name.EndsWith(IconEnd, StringComparison.Ordinal)) return Icon(name[..^IconEnd.Length]);
        if (name.Split('_') is not [var id, var letter, .. var rest] || !rows.TryGetValue(id, out var row) || !Views.TryGetValue(letter, out var view))
            return null;
        var hull = row.Style("hull")!.Value;
        var shape = parts["hulls", hull.Template];
        if (rest is not ([] or [Near]) || !shape.Exists) return null;
        var size = parts["size"].Point;
        const float margin = Edge + Beyond;
        return new(size.X + 2 * margin, size.Y + 2 * margin, canvas =>
        {
            canvas.Translate(margin, margin);
            if (view.Mirrored) canvas.Concat(Shapes.Mirror(size.X));
            using var sketch = new Sketch();
            Add(sketch, shape[view.View], new Colours().With(hull.Colours), view.Mirrored, whole: rest is []);
            sketch.Draw(canvas);
        })
        { Out = Beyond };
    }

    /// <summary>A boat's icon: tilted and stretched a little upright, so that it fills a square; a hull that is "level" stays as it is.</summary>
    Picture? Icon(string id)
    {
        if (Find(id + "_a") is not { } side) return null;
        bool level = parts["hulls", rows[id].Style("hull")!.Value.Template]["level"].Exists;
        return new Picture(side.Width * 1.2f, side.Width * 1.2f, canvas =>
        {
            const float rise = -20, taller = 1.2f;
            canvas.Translate(side.Width * 0.6f, side.Width * 0.6f);
            if (!level)
            {
                canvas.RotateDegrees(rise);
                canvas.Scale(1, taller);
            }
            canvas.Translate(-side.Pivot.X, -side.Pivot.Y);
            side.Draw(canvas);
        }).Filling(IconSize);
    }

    /// <summary>Adds a hull seen from one side: whole, or only what lies in front of the rider.</summary>
    static void Add(Sketch sketch, Part hull, Colours colours, bool mirrored, bool whole)
    {
        if (whole) sketch.Add(hull["far"], colours, SKMatrix.Identity);
        sketch.Add(hull[Near], colours, SKMatrix.Identity);
        sketch.AddWriting(hull["writing"], colours, SKMatrix.Identity, mirrored ? Shapes.Mirror() : SKMatrix.Identity);
    }
}
