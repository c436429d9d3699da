using SkiaSharp;

namespace Art;

/// <summary>How a fish or another sea creature looks: a row of looks/fish.tsv, or the picture of an item.</summary>
/// <param name="Colours">Of body, back, belly, fins and tail; those left out follow from the first.</param>
sealed record Fish(string Body, string[] Colours)
{
    /// <summary>Stretches the body upright. Eyes and what it wears keep their shape.</summary>
    public float Height { get; init; } = 1;

    /// <summary>Patterns, eyes, barbels and hats, each with its colour, from back to front.</summary>
    public Style[] Marks { get; init; } = [];

    public static Fish Read(Table.Row row) => new(row["body"]!, row["colours"]?.Split(' ') ?? [])
    {
        Height = row.Number("height", 1),
        Marks = [.. (row["marks"]?.Split(", ") ?? []).Select(Style.Parse)],
    };
}

/// <summary>
/// Draws sea life from parts/sea: a body, about 100 long and looking left, with the marks of its row in the places that it keeps for
/// them.
/// </summary>
sealed class FishPainter(Part parts)
{
    const int Frames = 3;

    /// <summary>What a place shows when the row has no mark for it.</summary>
    const string Unmarked = "plain";

    /// <summary>Places whose marks stretch and turn with the part that they lie on.</summary>
    static readonly string[] Patterned = ["skin", "tail", "fin"];

    /// <summary>The creature fitted into a canvas and centred, so that no frame of it is cut.</summary>
    public Picture Fit(Fish fish, int frame, float width, float height, float margin = 3.5f) => new(width, height, canvas =>
    {
        float pen = Math.Clamp(width / 180, 0.58f, 1.1f);      // a finer pen for small pictures, or legs and fins drown in ink
        using var sketch = new Sketch { Outline = 2.5f * pen, Contour = 1.5f * pen, ThinLines = pen };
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

    void Add(Sketch sketch, Fish fish, int frame, SKMatrix place)
    {
        var colours = ColoursOf(fish);
        var body = parts["bodies", fish.Body];
        foreach (var piece in (body.List.Count == Frames ? body.List[frame] : body).Pieces)
        {
            var posed = Shapes.Place(0, 0, 1, fish.Height).PreConcat(Pose(piece, frame));
            if (piece is not { Kind: PieceKind.Use, At: [var scaleX, var scaleY, var x, var y] })
            {
                sketch.Add(piece, colours, place.PreConcat(posed));
                continue;
            }
            var spot = posed.MapPoint(x, y);
            var within = Patterned.Contains(piece.Colour)
                ? posed.PreConcat(Shapes.Place(x, y, scaleX, scaleY))
                : Shapes.Place(spot.X, spot.Y, scaleX, scaleY);
            var choice = parts["marks", piece.Colour];
            foreach (var mark in fish.Marks.Where(m => choice[m.Template].Exists).DefaultIfEmpty(new(Unmarked, [])))
                sketch.Add(choice[mark.Template], colours.With($"m={mark.Colour(0) ?? "a-"}"), place.PreConcat(within));
        }
    }

    static Colours ColoursOf(Fish fish)
    {
        var colours = new Colours().With("#4DB8F0").With(fish.Colours);
        colours["b"] ??= colours["a"];
        colours["c"] ??= colours["a+"];
        colours["d"] ??= colours["a-"];
        colours["e"] ??= colours["d"];
        return colours;
    }

    /// <summary>A piece that moves is as drawn in the first frame, and wholly turned and scaled in the last.</summary>
    static SKMatrix Pose(Piece piece, int frame)
    {
        if (piece.Move is not [var x, var y, var degrees, var scaleX, var scaleY]) return SKMatrix.Identity;
        float part = frame / (Frames - 1f);
        return SKMatrix.CreateRotationDegrees(degrees * part, x, y)
            .PreConcat(Shapes.Scale(float.Lerp(1, scaleX, part), float.Lerp(1, scaleY, part), new(x, y)));
    }
}
