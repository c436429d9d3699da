using SkiaSharp;

namespace Art;

/// <summary>
/// Boats by item id: "4001_a" to the right, "_b" away, "_c" towards the viewer, "_d" to the left. The same with "_near" is
/// the part that lies in front of the rider, who stands on the pivot. "4001_icon" is for lists.
/// </summary>
sealed class Boats(Part parts, Part ornaments, Templates templates, Table boats) : IFamily
{
    const string Near = "near", IconEnd = "_icon";

    /// <summary>Room for the outlines of hulls that fill their canvas.</summary>
    const float Edge = 4;

    /// <summary>How far bows and sterns may reach beyond the size of a picture.</summary>
    const float Beyond = 16;

    const float IconSize = 120;

    /// <summary>How much larger than an item an ornament is drawn that stands round 0,0.</summary>
    const float OwnScale = 2.5f;

    static readonly Dictionary<string, (string View, bool Mirrored)> Views =
        new() { ["a"] = ("S", false), ["b"] = ("U", false), ["c"] = ("D", false), ["d"] = ("S", true) };

    readonly Dictionary<string, Table.Row> rows = boats.Rows.ToDictionary(row => row["id"]!);

    public string Name => "boats";

    public IEnumerable<string> Names =>
    [
        .. from id in rows.Keys from view in Views.Keys from part in (string[])["", "_" + Near] select $"{id}_{view}{part}",
        .. from id in rows.Keys select id + IconEnd,
    ];

    public Picture? Find(string name)
    {
        if (name.EndsWith(IconEnd, StringComparison.Ordinal)) return Find(name[..^IconEnd.Length] + "_a") is { } side ? Icon(side) : null;
        if (name.Split('_') is not [var id, var letter, .. var rest] || !rows.TryGetValue(id, out var row) || !Views.TryGetValue(letter, out var view))
            return null;
        if (rest is not ([] or [Near]) || !IsKnown(row)) return null;
        var size = parts["size"].Point;
        const float margin = Edge + Beyond;
        return new(size.X + 2 * margin, size.Y + 2 * margin, canvas =>
        {
            canvas.Translate(margin, margin);
            if (view.Mirrored) canvas.Concat(Shapes.Place(size.X, 0, -1, 1));
            using var sketch = new Sketch();
            Add(sketch, row.Style("hull")!.Value, row.Style("bow"), view, whole: rest is []);
            sketch.Draw(canvas);
        })
        { Out = Beyond };
    }

    /// <summary>Whether what a row names has been drawn. Else the picture counts as missing, and the content check tells it.</summary>
    bool IsKnown(Table.Row row) =>
        parts["hulls", row.Style("hull")!.Value.Template].Exists
        && (row.Style("bow") is not { Template: var bow } || parts["bows", bow].Exists || ornaments[bow].Exists || templates.Has(bow));

    /// <summary>A boat's icon: tilted and stretched a little upright, so that it fills a square.</summary>
    static Picture Icon(Picture side) => new Picture(side.Width * 1.2f, side.Width * 1.2f, canvas =>
    {
        const float rise = -20, taller = 1.2f;
        canvas.Translate(side.Width * 0.6f, side.Width * 0.6f);
        canvas.RotateDegrees(rise);
        canvas.Scale(1, taller);
        canvas.Translate(-side.Pivot.X, -side.Pivot.Y);
        side.Draw(canvas);
    }).Filling(IconSize);

    /// <summary>Adds hull and bow ornament in the order in which they hide each other in this view.</summary>
    void Add(Sketch sketch, Style hull, Style? bow, (string View, bool Mirrored) seen, bool whole)
    {
        string view = seen.View;
        var shape = parts["hulls", hull.Template];
        var colours = new Colours().With(hull.Colours);
        string hiddenBy = view switch { "U" => "hull", "S" => "wall", _ => "nothing" };

        if (whole)
        {
            if (hiddenBy == "hull") AddBow(sketch, shape, hull, bow, view);
            sketch.Add(shape[view, "far"], colours, SKMatrix.Identity);
            if (hiddenBy == "wall") AddBow(sketch, shape, hull, bow, view);
        }
        sketch.Add(shape[view, Near], colours, SKMatrix.Identity);
        AddWriting(sketch, shape[view, "writing"], colours, seen.Mirrored);
        if (hiddenBy == "nothing") AddBow(sketch, shape, hull, bow, view);
    }

    /// <summary>Adds what is written on the hull, turned back where the whole picture is mirrored.</summary>
    static void AddWriting(Sketch sketch, Part writing, Colours colours, bool mirrored)
    {
        using var alone = new Sketch();
        alone.Add(writing, colours, SKMatrix.Identity);
        sketch.Add(writing, colours, mirrored ? Shapes.Place(2 * alone.Bounds.MidX, 0, -1, 1) : SKMatrix.Identity);
    }

    void AddBow(Sketch sketch, Part shape, Style hull, Style? bow, string view)
    {
        if (bow is not { } ornament) return;
        if (parts["bows", ornament.Template] is not { Exists: true } own) own = ornaments[ornament.Template];
        var colours = new Colours().With(ornament.Colours);
        if (own[view] is { Exists: true } turned)
        {
            sketch.Add(turned, colours, SKMatrix.Identity);
            return;
        }
        string places = shape["ornament"].Exists ? shape["ornament"].Text : hull.Template;
        if (parts["ornamentAt", places][view].Numbers is not [var x, var y, var scale]) return;
        if (own.Exists) sketch.Add(own, colours, Shapes.Place(x, y, scale * OwnScale));
        else templates.Add(sketch, ornament, Shapes.Place(x - Templates.Size / 2 * scale, y - Templates.Size / 2 * scale, scale));
    }
}
