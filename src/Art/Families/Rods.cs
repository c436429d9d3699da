using SkiaSharp;

namespace Art;

/// <summary>
/// Rods by item id: "3001_a" fishing from the side, "_b" from behind, "_c" from the front, "_d" carried,
/// "_浮き玉" the float and "_イラスト" the illustration. "_a1" to "_a3" bend more and more under a fish. The pivot is the grip.
/// </summary>
sealed class Rods(Part parts, Templates templates, Table rods) : IFamily
{
    const string Float = "浮き玉", Illustration = "イラスト";

    /// <summary>Degrees by which the tip has turned against the grip.</summary>
    static readonly Dictionary<string, float> Bends = new() { ["a1"] = 50, ["a2"] = 80, ["a3"] = 110 };

    /// <summary>The length of a bent rod, and the angle at which it leaves the hands, in degrees from the right.</summary>
    const float BentLength = 136, BentRise = 112;

    static readonly SKPoint BentGrip = new(130, 142);

    readonly Dictionary<string, Table.Row> rows = rods.Rows.ToDictionary(row => row["id"]!);

    public string Name => "rods";

    public IEnumerable<string> Names =>
        from id in rows.Keys from end in (string[])["a", "b", "c", "d", .. Bends.Keys, Float, Illustration] select $"{id}_{end}";

    public Picture? Find(string name)
    {
        if (name.Split('_') is not [var id, var view] || !rows.TryGetValue(id, out var row)) return null;
        if (view == Float) return new(24, 28, canvas => DrawFloat(canvas, row));
        if (Bends.TryGetValue(view, out float bend)) return new(156, 162, canvas => Draw(canvas, row, parts["rods", "a"], bend)) { Pivot = BentGrip };
        var drawing = parts["rods"][view == Illustration ? "illustration" : view];
        if (!drawing.Exists || view == "illustration") return null;
        var size = drawing["size"].Point;
        return new(size.X, size.Y, canvas => Draw(canvas, row, drawing)) { Pivot = drawing["pivot"].Point };
    }

    void Draw(SKCanvas canvas, Table.Row row, Part drawing, float bend = 0)
    {
        var rod = row.Style("rod")!.Value;
        var colours = new Colours().With(rod.Colours);
        using var sketch = new Sketch { Outline = drawing["outline"].Number, Contour = drawing["line"].Number };
        string kind = row["ornament"] is null ? "plain" : "ornate";
        sketch.Add(drawing["floatLine", kind], colours, SKMatrix.Identity);
        sketch.Add(drawing["blank", rod.Template], colours, SKMatrix.Identity);
        if (rod.Colour(3) != null) sketch.Add(drawing["reel"], colours, SKMatrix.Identity);
        if (drawing["floatAt", kind] is { Exists: true, Numbers: [var x, var y, var scale] }) AddFloat(sketch, row, Shapes.Place(x, y, scale));
        if (row.Style("ornament") is { } ornament && drawing["ornament"] is { Exists: true, Numbers: [var right, var down, var size] })
            AddOrnament(sketch, ornament, Shapes.Place(right, down, size));
        if (bend > 0) sketch.Warp(point => Bent(point, drawing, bend));
        sketch.Draw(canvas);
    }

    /// <summary>Where a point of the straight rod lies on the bent one, which is stiff at the grip and gives way toward the tip.</summary>
    static SKPoint Bent(SKPoint point, Part straight, float bend)
    {
        const int steps = 24;
        SKPoint grip = straight["pivot"].Point, axis = new SKPoint(straight["ornament"].Numbers[0], straight["ornament"].Numbers[1]) - grip;
        SKPoint from = point - grip, way = SKPoint.Normalize(axis), at = BentGrip;
        float along = from.X * way.X + from.Y * way.Y, beside = from.Y * way.X - from.X * way.Y;
        float onRod = Math.Clamp(along, 0, axis.Length), part = onRod / axis.Length;
        for (int i = 0; i < steps; i++) Go(part * (i + 0.5f) / steps, part * BentLength / steps, 0);
        Go(part, along - onRod, beside);
        return at;

        void Go(float where, float forward, float aside)
        {
            var (sin, cos) = MathF.SinCos(-float.DegreesToRadians(BentRise + bend * MathF.Pow(where, 1.6f)));
            at += new SKPoint(cos * forward - sin * aside, sin * forward + cos * aside);
        }
    }

    /// <summary>An ornament of the rods' own, drawn round 0,0, or any item.</summary>
    void AddOrnament(Sketch sketch, Style ornament, SKMatrix place)
    {
        const float item = 0.26f;
        if (parts["ornaments", ornament.Template] is { Exists: true } own) sketch.Add(own, new Colours().With(ornament.Colours), place);
        else templates.Add(sketch, ornament, place.PreConcat(Shapes.Place(-Templates.Size / 2 * item, -Templates.Size / 2 * item, item)));
    }

    void DrawFloat(SKCanvas canvas, Table.Row row)
    {
        using var sketch = new Sketch { Outline = 2, Contour = 1.1f };
        AddFloat(sketch, row, Shapes.Place(12, 14.5f));
        sketch.Draw(canvas);
    }

    void AddFloat(Sketch sketch, Table.Row row, SKMatrix place) =>
        sketch.Add(parts["float"], new Colours().With(row.Style("rod")!.Value.Colour(1), row["float"]), place);
}
