using SkiaSharp;

namespace Art;

/// <summary>How a fish or another sea creature looks: a row of looks/fish.tsv, or the picture of an item.</summary>
sealed record Fish(string Shape, string[] Colours)
{
    public float Height { get; init; } = 1;
    public string? Pattern { get; init; }
    public string Dorsal { get; init; } = "long";
    public string Anal { get; init; } = "anal";
    public string Fins { get; init; } = "mid";
    public string SideFin { get; init; } = "small";
    public Style Tail { get; init; } = Style.Parse("fork");
    public string Eyes { get; init; } = "calm";
    public string Mouth { get; init; } = "smile";
    public string? Bill { get; init; }

    /// <summary>blush, whiskers, lamp, spines; noBelly and noBellyFins leave these out.</summary>
    public string[] Extras { get; init; } = [];

    public static Fish Read(Table.Row row) => new(row["shape"]!, row["colours"]!.Split(' '))
    {
        Height = row.Number("height", 1),
        Pattern = row["pattern"],
        Dorsal = row["dorsal"] ?? "long",
        Anal = row["anal"] ?? "anal",
        Fins = row["fins"] ?? "mid",
        SideFin = row["side"] ?? "small",
        Tail = row.Style("tail") ?? Style.Parse("fork"),
        Eyes = row["eyes"] ?? "calm",
        Mouth = row["mouth"] ?? "smile",
        Bill = row["bill"],
        Extras = row["extras"]?.Split(' ') ?? [],
    };
}

/// <summary>
/// Draws sea life in its own space: a fish looks left, its snout near x −50, the root of its tail near x 40, 48 high when
/// its height is 1. Frames 0, 1 and 2 move tail, fins and arms.
/// </summary>
sealed class FishPainter(Part parts)
{
    public const int Frames = 3;

    const float HalfHeight = 24;

    /// <summary>The creature fitted into a canvas and centred, so that no frame of it is cut.</summary>
    public Picture Fit(Fish fish, int frame, float width, float height, float margin = 5) => new(width, height, canvas =>
    {
        using var sketch = new Sketch();
        Add(sketch, fish, frame, Place(fish, width, height, margin));
        sketch.Draw(canvas);
    });

    SKMatrix Place(Fish fish, float width, float height, float margin)
    {
        var box = SKRect.Empty;
        for (int frame = 0; frame < Frames; frame++)
        {
            using var sketch = new Sketch();
            Add(sketch, fish, frame, SKMatrix.Identity);
            box = frame == 0 ? sketch.Bounds : SKRect.Union(box, sketch.Bounds);
        }
        float scale = MathF.Min((width - 2 * margin) / box.Width, (height - 2 * margin) / box.Height);
        return Shapes.Place(width / 2 - box.MidX * scale, height / 2 - box.MidY * scale, scale);
    }

    public void Add(Sketch sketch, Fish fish, int frame, SKMatrix place)
    {
        var colours = new Colours().With("#4DB8F0", "#2487C6", "#EAFBFF", "#2487C6").With(fish.Colours);
        var body = colours["a"]!.Value;
        if (0.3f * body.Red + 0.59f * body.Green + 0.11f * body.Blue < 0.25f * 255) colours["a"] = body = Colours.Mix(body, new(0x6A, 0x6F, 0xA0), 0.3f);   // or the ink line drowns
        colours["e"] ??= colours["b"];
        colours["lid"] = Colours.Mix(body, Colours.Ink, 0.14f);
        colours["dark"] = Colours.Mix(body, Colours.Ink, 0.6f);
        colours.Set("lips", "#F79AB4");

        if (parts["others", fish.Shape] is { Exists: true } other) AddOther(sketch, fish, other["frames"].List[frame], colours, place);
        else new Bony(parts["fish"], sketch, fish, frame, colours, place).Add();
    }

    void AddOther(Sketch sketch, Fish fish, Part pieces, Colours colours, SKMatrix place)
    {
        foreach (var piece in pieces.Pieces)
        {
            if (piece.Kind != PieceKind.Use) sketch.Add(piece, colours, place);
            else if (fish.Pattern != null && piece.At is [var x, var y, var right, var down])
                sketch.Add(parts["fish", "patterns"][fish.Pattern], colours, place.PreConcat(Shapes.Place(right, down, x, y)));
        }
    }

    /// <summary>A fish with bones, put together from outline, fins, pattern and face.</summary>
    sealed class Bony
    {
        readonly Part parts, outline;
        readonly Sketch sketch;
        readonly Fish fish;
        readonly int frame;
        readonly Colours colours;
        readonly SKMatrix place, tall;

        public Bony(Part parts, Sketch sketch, Fish fish, int frame, Colours colours, SKMatrix place)
        {
            (this.parts, this.sketch, this.fish, this.frame, this.colours, this.place) = (parts, sketch, fish, frame, colours, place);
            outline = parts["outlines", fish.Shape];
            tall = place.PreConcat(Shapes.Place(0, 0, 1, fish.Height));
        }

        public void Add()
        {
            float half = HalfHeight * fish.Height, gill = outline["gill"].Number;
            var mouth = outline["mouth"].Point;
            mouth.Y *= fish.Height;

            float tail = (fish.Tail.Colour(0) is { } size ? float.Parse(size) : Math.Clamp(half * 0.78f, 10, 23)) / 20;
            At(parts["tails", fish.Tail.Template].List[frame], outline["tailRoot"].Number, 0, tail);
            sketch.Add(outline["dorsal", fish.Dorsal][fish.Fins], colours, tall);
            sketch.Add(outline["anal", fish.Anal][fish.Fins], colours, tall);
            if (!Has("noBellyFins")) sketch.Add(outline["belly"], colours, tall);
            if (fish.Bill != null) sketch.Add(parts["bills", fish.Bill], colours, place);
            if (Has("spines")) sketch.Add(outline["spines"], colours, tall);

            sketch.Part(Shapes.Moved(outline["body"].Path, tall), colours["a"]!.Value);
            if (!Has("noBelly")) sketch.Add(parts["patterns", "belly"], colours, tall);
            if (fish.Pattern != null) sketch.Add(parts["patterns", fish.Pattern], colours, tall);
            using (var line = new SKPathBuilder())
            {
                line.MoveTo(gill, -half / 2);
                line.CubicTo(gill + 6, -half * 0.2f, gill + 6, half * 0.25f, gill, half / 2);
                using var curve = line.Detach();
                sketch.InsideLine(Shapes.Moved(curve, place), Colours.Ink, 0.55f);
            }

            if (Has("whiskers")) At(parts["whiskers"], mouth.X + 5, mouth.Y + 4);
            if (fish.SideFin != "none") At(parts["sideFins", fish.SideFin].List[frame], gill + 8, half * 0.22f);
            float eye = Math.Clamp(half / 4, 4.6f, 8.4f), eyeX = gill - 1.25f * eye - 1.5f, eyeY = -0.16f * half;
            At(parts["eyes", fish.Eyes], eyeX, eyeY, eye / 6);
            At(parts["mouths", fish.Mouth], mouth.X, mouth.Y);
            if (Has("blush")) Spot(eyeX + 0.9f * eye, eyeY + 1.7f * eye, 3.6f, 2.2f, new(0xFF, 0x8F, 0x8A));
            if (Has("lamp")) sketch.Add(parts["lamp"], colours, tall);
            Spot(-16, -0.68f * half, 0.3f * half, 0.085f * half, SKColors.White);
        }

        bool Has(string extra) => fish.Extras.Contains(extra);

        void At(Part part, float x, float y, float scale = 1) => sketch.Add(part, colours, place.PreConcat(Shapes.Place(x, y, scale)));

        void Spot(float x, float y, float halfWidth, float halfHeight, SKColor colour)
        {
            using var spot = Shapes.Ellipse(x, y, halfWidth, halfHeight);
            sketch.Flat(Shapes.Moved(spot, place), colour, 0.55f);
        }
    }
}
