using SkiaSharp;

namespace Art;

/// <summary>
/// Rods by item id: "3001_a" fishing to the left, "_b" from behind, "_c" from the front, "_d" carried,
/// "_浮き玉" the float and "_イラスト" the illustration. "_a1" to "_a3" bend more and more under a fish. "_e" and "_f" are "_a" and
/// "_d" to the right: there the shaft is mirrored, but neither ornament nor writing. The pivot is the grip.
/// A shaft is drawn once, upright, with the grip at 0,0 and the tip, where the line begins, at 0,-100; each view turns it its own way.
/// </summary>
sealed class Rods(Part parts, Templates templates, Table rods) : IFamily
{
    const string Float = "浮き玉", Illustration = "イラスト";

    const float ShaftLength = 100, IllustrationSize = 280;

    /// <summary>How far ornaments and broad shafts may reach beyond the size of a picture.</summary>
    const float Beyond = 56;

    /// <summary>The sizes of the rods' own ornaments and of items on a shaft.</summary>
    const float OwnScale = 1.4f, ItemScale = 0.42f;

    /// <summary>The views from the side. In these a rod can bend.</summary>
    const char Left = 'a', Right = 'e';

    /// <summary>Degrees by which the tip has turned against the grip.</summary>
    static readonly Dictionary<char, float> Bends = new() { ['1'] = 50, ['2'] = 80, ['3'] = 110 };

    /// <summary>The length of a bent rod, and the angle at which it leaves the hands to the left, in degrees from the right.</summary>
    const float BentLength = 136, BentRise = 112;

    static readonly SKPoint BentSize = new(156, 162), BentGrip = new(130, 142);

    /// <summary>Turns back what is written on a mirrored shaft, which is drawn to be read where the rod leans to the right by 45 degrees.</summary>
    static readonly SKMatrix WritingTurnedBack = new(0, 1, 0, 1, 0, 0, 0, 0, 1);

    /// <summary>How large an ornament may be on a rod over the shoulder without hiding the face beside it.</summary>
    const float LargestCarried = 64;

    readonly Dictionary<string, Table.Row> rows = rods.By(row => row["id"]!);

    public string Name => "rods";

    public IEnumerable<string> Names =>
        from id in rows.Keys
        from end in (string[])[.. parts["views"].Names, .. Bends.Keys.SelectMany(bend => (string[])[$"{Left}{bend}", $"{Right}{bend}"]), Float, Illustration]
        select $"{id}_{end}";

    public Picture? Find(string name)
    {
        if (name.Split('_') is not [var id, var view] || !rows.TryGetValue(id, out var row) || !IsKnown(row)) return null;
        if (view == Float) return new(24, 28, canvas => DrawFloat(canvas, row));
        if (view == Illustration) return new(IllustrationSize, IllustrationSize, canvas => Illustrate(canvas, row));
        if (view is [Left or Right, var step] && Bends.TryGetValue(step, out float bend))
        {
            var along = SKMatrix.CreateScale(parts["views", view[..1]]["wide"].Number, BentLength / ShaftLength);
            SKPoint Place(SKPoint point) => view[0] == Left ? Bent(point, bend) : Shapes.Mirror(BentSize.X).MapPoint(Bent(new(-point.X, point.Y), bend));
            return InHand(BentSize, Place(default), row, along, Place);
        }
        if (parts["views", view] is not { Exists: true } drawing) return null;
        SKPoint grip = drawing["grip"].Point;
        return InHand(drawing["size"].Point, grip, row, Turned(grip, drawing["tip"].Point, drawing["wide"].Number),
            largest: view is "d" or "f" ? LargestCarried : float.MaxValue);
    }

    /// <summary>Whether what a row names has been drawn. Else the picture counts as missing, and the content check tells it.</summary>
    bool IsKnown(Table.Row row) =>
        parts["shafts", row.Style("rod")!.Value.Template].Exists
        && (row.Style("ornament") is not { Template: var ornament } || parts["ornaments", ornament].Exists || templates.Has(ornament));

    Picture InHand(SKPoint size, SKPoint grip, Table.Row row, SKMatrix place, Func<SKPoint, SKPoint>? bend = null, float largest = float.MaxValue) =>
        new(size.X + 2 * Beyond, size.Y + 2 * Beyond, canvas =>
        {
            canvas.Translate(Beyond, Beyond);
            using var sketch = new Sketch { Outline = 2, Contour = 1.1f, ThinLines = 0.75f, ShadeDepth = 1.4f };
            AddRod(sketch, row, place, bend, largest);
            sketch.Draw(canvas);
        })
        { Pivot = grip + new SKPoint(Beyond, Beyond), Out = Beyond };

    /// <summary>Draws the rod as large as fits, with its line and float.</summary>
    void Illustrate(SKCanvas canvas, Table.Row row)
    {
        const float scale = 2.73f, margin = 10, lineLength = 106, lineAside = 16;
        var place = Turned(default, new(193, -193), scale);
        var (from, hangs) = Line(row, place, lineLength, margin);
        float bow = MathF.Min(1, hangs / lineLength);
        using var sketch = new Sketch { Outline = 5, Contour = 3, ThinLines = 1.6f, ShadeDepth = 4 };
        sketch.Add(parts["shared", "line"], new(), Shapes.Place(from.X, from.Y, bow, hangs / lineLength));
        AddFloat(sketch, row, Shapes.Place(from.X + lineAside * bow, from.Y + hangs + 28, 2.6f));
        AddRod(sketch, row, place);
        var box = sketch.Bounds;
        box.Inflate(margin, margin);
        canvas.Translate(IllustrationSize / 2, IllustrationSize / 2);
        canvas.Scale(IllustrationSize / MathF.Max(IllustrationSize, MathF.Max(box.Width, box.Height)));
        canvas.Translate(-box.MidX, -box.MidY);
        sketch.Draw(canvas);
    }

    /// <summary>
    /// Where the line of an illustration begins behind the rod, and how far down it reaches: as "lineFrom" tells for the ornament
    /// or else the shaft (x, y, length), else from the tip to below whatever the ornament hides.
    /// </summary>
    (SKPoint From, float Length) Line(Table.Row row, SKMatrix place, float usualLength, float margin)
    {
        var tip = place.MapPoint(0, -ShaftLength);
        float length = usualLength;
        if (row.Style("ornament") is { } ornament)
        {
            var ornamentPlace = OrnamentPlace(row, ornament, place);
            if (Told(ornament.Template, Drawn(ornament, ornamentPlace)) is { } own) return own;
            if (BoxOf(ornament, ornamentPlace) is var hiding && hiding.Right > tip.X) length = MathF.Max(length, hiding.Bottom + margin - tip.Y);
        }
        return Told(row.Style("rod")!.Value.Template, place) ?? (tip, length);

        (SKPoint, float)? Told(string drawing, SKMatrix at) =>
            parts["lineFrom", drawing] is { Exists: true } line ? (at.MapPoint(line.Numbers[0], line.Numbers[1]), at.MapRadius(line.Numbers[2])) : null;
    }

    /// <summary>Turns and stretches an upright shaft so that it reaches from grip to tip; mirrored where it is wide below 0.</summary>
    static SKMatrix Turned(SKPoint grip, SKPoint tip, float wide)
    {
        SKPoint way = tip - grip, side = SKPoint.Normalize(way);
        return new(-side.Y * wide, -way.X / ShaftLength, grip.X, side.X * wide, -way.Y / ShaftLength, grip.Y, 0, 0, 1);
    }

    /// <summary>Adds shaft, reel and ornament. The ornament stays upright, however the shaft is turned or bent.</summary>
    /// <param name="largest">The longest edge that the ornament may have.</param>
    void AddRod(Sketch sketch, Table.Row row, SKMatrix place, Func<SKPoint, SKPoint>? bend = null, float largest = float.MaxValue)
    {
        var rod = row.Style("rod")!.Value;
        var colours = new Colours().With(rod.Colours);
        foreach (var piece in parts["shafts", rod.Template].Pieces)
            if (piece.Kind == PieceKind.Use) sketch.Add(parts["shared", piece.Colour], colours, place);
            else sketch.Add(piece, colours, place);
        bool isMirrored = place.ScaleX * place.ScaleY < place.SkewX * place.SkewY;
        sketch.AddWriting(parts["writing", rod.Template], colours, place, isMirrored ? WritingTurnedBack : SKMatrix.Identity);
        if (rod.Colour(3) != null) sketch.Add(parts["shared", "reel"], colours, place);
        if (bend != null) sketch.Warp(bend);
        if (row.Style("ornament") is { } ornament) AddOrnament(sketch, ornament, OrnamentPlace(row, ornament, place, bend, largest));
    }

    SKMatrix OrnamentPlace(Table.Row row, Style ornament, SKMatrix place, Func<SKPoint, SKPoint>? bend = null, float largest = float.MaxValue)
    {
        float[] at = parts["ornamentAt", row.Style("rod")!.Value.Template] is { Exists: true } own ? own.Numbers : parts["ornamentAt", "usual"].Numbers;
        var middle = place.MapPoint(at[0], at[1]);
        if (bend != null) middle = bend(middle);
        float scale = at[2] * new SKPoint(place.ScaleX, place.SkewY).Length;
        if (largest < float.MaxValue)
        {
            var box = BoxOf(ornament, SKMatrix.CreateScale(scale, scale));
            scale *= MathF.Min(1, largest / MathF.Max(box.Width, box.Height));
        }
        return Shapes.Place(middle.X, middle.Y, scale);
    }

    SKRect BoxOf(Style ornament, SKMatrix place)
    {
        using var alone = new Sketch();
        AddOrnament(alone, ornament, place);
        return alone.Bounds;
    }

    /// <summary>Where a point of a straight upright rod lies on the bent one, which is stiff at the grip and gives way toward the tip.</summary>
    static SKPoint Bent(SKPoint point, float bend)
    {
        const int steps = 24;
        SKPoint at = BentGrip;
        float onRod = Math.Clamp(-point.Y, 0, BentLength), part = onRod / BentLength;
        for (int i = 0; i < steps; i++) Go(part * (i + 0.5f) / steps, onRod / steps, 0);
        Go(part, -point.Y - onRod, point.X);
        return at;

        void Go(float where, float forward, float aside)
        {
            var (sin, cos) = MathF.SinCos(-float.DegreesToRadians(BentRise + bend * MathF.Pow(where, 1.6f)));
            at += new SKPoint(cos * forward - sin * aside, sin * forward + cos * aside);
        }
    }

    /// <summary>Adds an ornament of the rods' own or any item.</summary>
    void AddOrnament(Sketch sketch, Style ornament, SKMatrix place)
    {
        if (parts["ornaments", ornament.Template] is { Exists: true } own)
            sketch.Add(own, new Colours().With(ornament.Colours), Drawn(ornament, place));
        else templates.Add(sketch, ornament, Drawn(ornament, place));
    }

    /// <summary>Takes the drawing of an ornament to its place: the rods' own are drawn round 0,0, an item in its square.</summary>
    SKMatrix Drawn(Style ornament, SKMatrix place) => place.PreConcat(parts["ornaments", ornament.Template].Exists
        ? SKMatrix.CreateScale(OwnScale, OwnScale)
        : Shapes.Place(-Templates.Size / 2 * ItemScale, -Templates.Size / 2 * ItemScale, ItemScale));

    void DrawFloat(SKCanvas canvas, Table.Row row)
    {
        using var sketch = new Sketch { Outline = 2, Contour = 1.1f };
        AddFloat(sketch, row, Shapes.Place(12, 14.5f));
        sketch.Draw(canvas);
    }

    void AddFloat(Sketch sketch, Table.Row row, SKMatrix place) =>
        sketch.Add(parts["float"], new Colours().With(row.Style("rod")!.Value.Colour(1) ?? "white", row["float"]), place);
}
