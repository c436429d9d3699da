using SkiaSharp;

namespace Art;

/// <summary>How an animal looks: a row of looks/animals.tsv, or the picture of an item.</summary>
sealed record Animal(string Kind, string[] Coat, Style? Pattern = null, Style? Costume = null, Style? Hat = null)
{
    /// <summary>What its face shows from the front, if it has four legs.</summary>
    public string Mood { get; init; } = Calm;

    public const string Calm = "usual";

    /// <summary>Whether a list shows it, where some costumes have more to them.</summary>
    public bool Listed { get; init; }

    public static Animal Read(Table.Row row) => new(row["kind"]!, row["coat"]?.Split(' ') ?? [], row.Style("pattern"), row.Style("costume"), row.Style("hat"));
}

/// <summary>
/// Draws pigs and other four-legged animals from one body, birds and the ghost from theirs. The frames are a side,
/// b side step, c front, d front step, e back, f back step.
/// </summary>
sealed class AnimalPainter(Part parts, Part people)
{
    static readonly SKPoint Soles = new(56, 108);

    public Picture Body(Animal animal, char frame, bool mirrored = false) => new(PersonPainter.Width, PersonPainter.Height, canvas =>
    {
        if (mirrored) canvas.Concat(Shapes.Mirror(PersonPainter.Width));
        Draw(canvas, animal, frame);
    });

    /// <summary>The face in conversations: the front picture, as large as a person's bust, its feet on the lower edge.</summary>
    public Picture Face(Animal animal) => new(152, 156, canvas =>
    {
        const float largest = 3.1f, sunk = 5;
        var seen = new Picture(PersonPainter.Width, PersonPainter.Height, body => Draw(body, animal with { Mood = Animal.Calm }, 'c')).Painted();
        float ground = animal.Kind == "ghost" ? 88 : seen.Bottom - sunk;
        // What a costume has on one side only moves the animal to the other.
        float middle = animal.Costume is null ? Soles.X : seen.MidX;
        float zoom = MathF.Min(largest, MathF.Min(76 / MathF.Max(middle - seen.Left, seen.Right - middle), 155 / (ground - seen.Top)));
        canvas.ClipRect(new(0, 0, 152, 156));
        canvas.Translate(76 - middle * zoom, 156 - ground * zoom);
        canvas.Scale(zoom);
        Draw(canvas, animal, 'c', lines: 1.4f / zoom);
    })
    { Pivot = new(76, 156) };

    /// <summary>The animal as a list shows it: filling its cell, with lines as strong as its neighbours'.</summary>
    public Picture Portrait(Animal animal, float size)
    {
        const float strength = 0.9f;
        var listed = animal with { Listed = true };
        var seen = Standing().Painted();
        return Standing(strength * MathF.Max(seen.Width, seen.Height) / size).Filling(size);

        Picture Standing(float lines = 1) => new(PersonPainter.Width, PersonPainter.Height, canvas => Draw(canvas, listed, 'c', lines));
    }

    /// <summary>Whether such an animal can show this mood.</summary>
    public bool Knows(Animal animal, string mood) =>
        mood != Animal.Calm && parts["kinds"].Names.Contains(animal.Kind) && parts["faces"].Names.Contains(mood);

    /// <summary>An animal from the side, without the room around it. Its third colour is that of its pattern.</summary>
    public Picture Icon(Style style)
    {
        const float left = 20, top = 46, width = 80, height = 64;
        bool bird = style.Template is "bird";
        var animal = new Animal(bird ? "penguin" : style.Template, style.Colours[..Math.Min(style.Colours.Length, bird ? 5 : 2)],
            style.Colour(2) is { } third && !bird ? new Style("plain", [third]) : null);
        return new(width, height, canvas =>
        {
            canvas.Translate(-left, -top);
            Draw(canvas, animal, 'a');
        });
    }

    /// <param name="lines">Outline and contours are so many times as wide as usual.</param>
    void Draw(SKCanvas canvas, Animal animal, char frame, float lines = 1)
    {
        using var sketch = new Sketch();
        (sketch.Outline, sketch.Contour, sketch.ThinLines) = (sketch.Outline * lines, sketch.Contour * lines, MathF.Sqrt(lines));
        switch (animal.Kind)
        {
            case "chick" or "hen" or "penguin": AddBird(sketch, animal, frame); break;
            case "ghost":
                using (var veil = new SKPaint { Color = SKColors.White.WithAlpha((byte)(parts["ghost"]["opacity"].Number * 255)) })
                {
                    sketch.Add(parts["ghost", "frames"][frame.ToString()], Own(parts["ghost"], animal), SKMatrix.Identity);
                    canvas.SaveLayer(veil);
                    sketch.Draw(canvas);
                    canvas.Restore();
                }
                return;
            default: AddFourLegged(sketch, animal, frame); break;
        }
        sketch.Draw(canvas);
    }

    void AddBird(Sketch sketch, Animal animal, char frame)
    {
        var bird = parts["bird"];
        float scale = animal.Kind == "chick" ? 0.8f : 1;
        var place = Shapes.Scale(scale, scale, Soles);
        var colours = Own(bird, animal);
        if (animal.Kind == "hen") sketch.Add(bird["comb"][Facing(frame)], colours, place);
        sketch.Add(bird["frames"][frame.ToString()], colours, place);
        if (animal.Hat is { } hat) AddHat(sketch, hat, frame, place, -7);
    }

    void AddFourLegged(Sketch sketch, Animal animal, char frame)
    {
        string facing = Facing(frame);
        var colours = new Colours("a", "b", "legs", "coat", "snout");
        colours.Set("cheek", "#FF8F8A");
        colours = colours.With("#FFB9B4").With(animal.Coat);
        var coat = colours["a"]!.Value;
        colours["b"] ??= Colours.Mix(coat, new(0xF0, 0x7F, 0x7A), 0.45f);
        colours["hooves"] ??= Colours.Mix(coat, new(0x8A, 0x4A, 0x50), 0.45f);
        colours["legs"] ??= coat;
        // A costume has an a and b of its own.
        (colours["coat"], colours["snout"]) = (coat, colours["b"]);
        colours.Set("pattern", animal.Pattern?.Colour(0));

        var costume = parts["costumes", animal.Costume?.Template ?? "none"];
        var dyes = colours.With("#5CC28A", "#FFCB3A").With(animal.Costume?.Colours ?? []);
        float scale = parts["scale"].Number;
        var body = Shapes.Scale(scale, scale, Soles);
        if (animal.Listed) body = body.PreConcat(SKMatrix.CreateTranslation(0, -costume["list", "lift"].Number));
        if (animal.Listed && costume["list", "figure"] is { Exists: true } figure)
        {
            sketch.Add(figure, dyes, body);
            return;
        }
        foreach (var piece in parts["frames"][frame.ToString()].Pieces)
        {
            if (piece.Kind != PieceKind.Use)
            {
                sketch.Add(piece, colours, body);
                continue;
            }
            var place = body.PreConcat(piece.At is [var x, var y] ? SKMatrix.CreateTranslation(x, y) : SKMatrix.CreateTranslation(0, piece.Down));
            if (Layer(costume, facing, piece.Colour, animal) is { Exists: true } layer)
            {
                sketch.Add(layer, dyes, place);
                continue;
            }
            switch (piece.Colour)
            {
                case "pattern" when animal.Pattern is { } pattern:
                    sketch.Add(parts["patterns", pattern.Template][facing], colours.With(pattern.Colours), place);
                    break;
                case "hat" when animal.Hat is { } hat: AddHat(sketch, hat, frame, body, piece.Down); break;
                case "face": sketch.Add(facing == "L" ? parts["faceFromSide"] : parts["faces"][animal.Mood], colours, place); break;
                case "mouth": sketch.Add(parts["mouths"][animal.Mood], colours, place); break;
                case "ears" when animal.Mood is "sad" or "spent" && parts["kinds", animal.Kind][facing, "low ears"] is { Exists: true } low:
                    sketch.Add(low, colours, place);
                    break;
                default: sketch.Add(parts["kinds", animal.Kind][facing, piece.Colour], colours, place); break;
            }
        }
    }

    /// <summary>What a costume has at one of the places of a frame, if anything. A costume that is one list of pieces lies on the body.</summary>
    static Part Layer(Part costume, string facing, string place, Animal animal)
    {
        if (place == "face" && animal.Mood != Animal.Calm) return costume["none"];
        if (animal.Listed && costume["list", place] is { Exists: true } shown) return shown;
        return place == "on" && costume[facing].Pieces.Count > 0 ? costume[facing] : costume[facing, place];
    }

    /// <summary>Adds one of the people's hats, scaled down to sit on the animal's head.</summary>
    void AddHat(Sketch sketch, Style hat, char frame, SKMatrix body, float down)
    {
        string facing = Facing(frame);
        SKPoint crown = parts["hat", "crownPoint"].Point, top = parts["hat", facing == "L" ? "side" : "front"].Point;
        float scale = parts["hat", "scale"].Number;
        // A hood goes round the face, which is wider than a person's.
        float wide = scale * (people["hats", hat.Template]["coversHair"].Number == 2 && facing != "L" ? 1.5f : 1);
        var place = body.PreConcat(Shapes.Place(top.X - crown.X * wide, top.Y + down - crown.Y * scale, wide, scale));
        sketch.Add(people["hats", hat.Template][facing], new Colours().With("#F4695B", "#FFFFFF").With(hat.Colours), place);
    }

    static Colours Own(Part family, Animal animal)
    {
        var colours = new Colours("a", "b");
        colours.Set("cheek", "#FF8F8A");
        return colours.With([.. family["colours"].Names.Select(name => family["colours"][name].Text)]).With(animal.Coat);
    }

    static string Facing(char frame) => frame switch { 'a' or 'b' => "L", 'c' or 'd' => "D", _ => "U" };
}
