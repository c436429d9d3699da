/*
 * Turns rows of a table into pictures, put together from parts that share one coordinate system,
 * with x = 130 as the middle of the door. Find picks a row by name and returns either a whole
 * house or its door alone. House runs Add twice, first to measure and then to draw, and Add layers
 * the pieces from back to front. AddDoor serves both pictures, so a separate door matches one that
 * is drawn in.
 */
using SkiaSharp;

namespace Art;

/// <summary>
/// Houses put together from walls, roof, windows and signs as looks/houses.tsv says. The player's exteriors, "house-1",
/// show a dark doorway for their door, "door-1", which stands 2 above the ground line; all others have it drawn in.
/// Most exteriors are finished drawings: their rows only name the door.
/// </summary>
sealed class Houses(Part parts, Part ornaments, Table houses) : IFamily
{
    const float GroundLine = 242, DoorWidth = 60, DoorHeight = 84, DoorFoot = 78;
    const string Exterior = "house-", Door = "door-";
    static readonly SKPoint DoorAt = new(130, 240);
    static readonly SKColor Dark = new(0x3A, 0x2A, 0x36);

    readonly Dictionary<string, Table.Row> rows = houses.By(row => row["name"]!);

    public string Name => "houses";

    /// <summary>
    /// Rows without a wall are listed too, though Find gives null for them; their doors can still
    /// be drawn.
    /// </summary>
    public IEnumerable<string> Names =>
        rows.Keys.SelectMany(name => name.StartsWith(Exterior, StringComparison.Ordinal) ? (string[])[name, Door + name[Exterior.Length..]] : [name]);

    public Picture? Find(string name)
    {
        if (rows.TryGetValue(name, out var row)) return row["wall"] is null ? null : House(row, open: name.StartsWith(Exterior, StringComparison.Ordinal));
        // A door borrows the row of its exterior, "door-1" that of "house-1", and needs only the
        // door cell, not a wall.
        if (!name.StartsWith(Door, StringComparison.Ordinal) || !rows.TryGetValue(Exterior + name[Door.Length..], out row)) return null;
        return new(DoorWidth, DoorHeight, canvas =>
        {
            using var sketch = new Sketch();
            // Moves the door by (-100, -162), so that its foot at (130, 240) lands on the pivot
            // (30, 78).
            AddDoor(sketch, row, SKMatrix.CreateTranslation(DoorWidth / 2 - DoorAt.X, DoorFoot - DoorAt.Y));
            sketch.Draw(canvas);
        })
        { Pivot = new(DoorWidth / 2, DoorFoot) };
    }

    Picture House(Table.Row row, bool open)
    {
        using var whole = new Sketch();
        Add(whole, row, open);
        // Keeps 4 free above the highest piece: a top at -10 gives 14, which heightens the canvas
        // and lowers drawing and pivot alike.
        float above = MathF.Max(0, 4 - whole.Bounds.Top);
        var size = parts["size"].Point;
        return new(size.X, size.Y + above, canvas =>
        {
            canvas.Translate(0, above);
            using var sketch = new Sketch();
            Add(sketch, row, open);
            sketch.Draw(canvas);
        })
        { Pivot = new(size.X / 2, GroundLine + above) };
    }

    void Add(Sketch sketch, Table.Row row, bool open)
    {
        sketch.Add(parts["shadow"], new Colours(), SKMatrix.Identity);
        if (row["chimney"] != null) sketch.Add(parts["chimney"], new Colours(), SKMatrix.Identity);
        if (row["storeys"] == "2") AddStorey(sketch, row, Shapes.Place(130 * 0.38f, 78 - GroundLine * 0.62f, 0.62f));
        AddStorey(sketch, row, SKMatrix.Identity);

        sketch.Add(parts["step"], new Colours(), SKMatrix.Identity);
        // The doorway is the path of the door template's first piece, so that piece must be the
        // door's full shape.
        if (open) sketch.Part(Shapes.Moved(parts["doors", row.Style("door")!.Value.Template].Pieces[0].Path, SKMatrix.Identity), Dark, shade: false);
        else AddDoor(sketch, row, SKMatrix.Identity);
        if (row.Style("sign") is { } sign && parts["plateOrnament"].Numbers is [var x, var y, var scale])
        {
            sketch.Add(parts["plate"], new Colours(), SKMatrix.Identity);
            sketch.Add(ornaments[sign.Template], new Colours().With(sign.Colours), Shapes.Place(x, y, scale));
        }
    }

    void AddStorey(Sketch sketch, Table.Row row, SKMatrix place)
    {
        Style wall = row.Style("wall")!.Value, roof = row.Style("roof")!.Value;
        sketch.Add(parts["walls", wall.Template], Named("wt", wall), place);
        var colours = new Colours();
        colours.Set("v", row["shutters"]);
        colours.Set("z", row["flowers"]);
        foreach (var window in parts["windowAt"].List)
        {
            var at = place.PreConcat(SKMatrix.CreateTranslation(window.Point.X, window.Point.Y));
            sketch.Add(parts["window"], colours, at);
            if (row["flowers"] != null) sketch.Add(parts["flowerBox"], colours, at);
        }
        // Comes after the windows, so the roof lies over them and the wall.
        sketch.Add(parts["roofs", roof.Template], Named("r", roof), place);
    }

    void AddDoor(Sketch sketch, Table.Row row, SKMatrix place) =>
        sketch.Add(parts["doors", row.Style("door")!.Value.Template], Named("d", row.Style("door")!.Value), place);

    /// <summary>The colours of a style under these single letters.</summary>
    static Colours Named(string letters, Style style)
    {
        var colours = new Colours();
        // The first letter takes the first colour: with "wt", w gets colour 0 and t colour 1.
        for (int i = 0; i < letters.Length; i++) colours.Set(letters[i].ToString(), style.Colour(i));
        return colours;
    }
}
