using SkiaSharp;

namespace Art;

/// <summary>
/// A figure in the making: its pieces, coloured and placed, from back to front. Drawing gives it one ink outline
/// round the whole, thinner contours inside, and a shade at the lower right of every part.
/// </summary>
sealed partial class Sketch : IDisposable
{
    /// <summary>Width of the line round the whole figure, and of the contours inside.</summary>
    public float Outline = 2.5f, Contour = 1.5f;

    public float ShadeDepth = 2.4f;

    /// <summary>The factor on the width of thin lines.</summary>
    public float ThinLines = 1;

    sealed record Item(PieceKind Kind, SKPath Path, SKColor Colour, float Width, float Opacity, float Contour,
        float Shade, bool HasOutline, bool Warm, bool FlatEnds = false);

    readonly List<Item> items = [];

    /// <summary>Only the space of drawn pieces is taken down, which is many times quicker. Such a sketch cannot be drawn.</summary>
    public bool OnlyMeasures { get; init; }

    /// <summary>How everything that is added from now on is turned and moved, like somebody who bows.</summary>
    public SKMatrix Stance { get; set; } = SKMatrix.Identity;

    SKRect measured;

    /// <summary>Adds all pieces of a part. Lines keep their widths when the place is scaled; limbs and wide lines grow.</summary>
    public void Add(Part part, Colours colours, SKMatrix place) => Add(part.Pieces, colours, place);

    public void Add(IEnumerable<Piece> pieces, Colours colours, SKMatrix place)
    {
        foreach (var piece in pieces)
            if (piece.Kind != PieceKind.Use) Add(piece, colours, place);
    }

    public void Add(Piece piece, Colours colours, SKMatrix place)
    {
        if (colours[piece.Colour] is not { } colour) return;
        place = Stance.PreConcat(place);
        float scale = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
        bool grows = piece.Kind == PieceKind.Limb || piece.Kind == PieceKind.Line && piece.Width > 2.3f;
        if (OnlyMeasures)
        {
            measured = Include(measured, piece.Kind, place.MapRect(piece.Path.Bounds), piece.Width * (grows ? scale : ThinLines));
            return;
        }
        float shade = piece.Kind == PieceKind.Limb ? piece.Shade ?? 1 : piece.Shade * scale ?? ShadeDepth * MathF.Min(1, scale);
        items.Add(new(piece.Kind, Shapes.Moved(piece.Path, place), colour, piece.Width * (grows ? scale : ThinLines), piece.Opacity,
            piece.Contour ?? Contour, shade, piece.HasOutline is { } outline ? outline == 1 : piece.Kind != PieceKind.Line, colours.IsWarm(piece.Colour)));
    }

    /// <summary>Adds what is written, one word or a list of them, so that it can be read although the picture is mirrored.</summary>
    /// <param name="turnedBack">Undoes the mirroring, about the middle of each word; the identity where there is none.</param>
    public void AddWriting(Part writing, Colours colours, SKMatrix place, SKMatrix turnedBack)
    {
        foreach (var word in writing.List is [] ? [writing] : writing.List)
        {
            using var alone = new Sketch { OnlyMeasures = true };
            alone.Add(word, colours, SKMatrix.Identity);
            var (x, y) = (alone.Bounds.MidX, alone.Bounds.MidY);
            Add(word, colours, place.PreConcat(Shapes.Place(x, y)).PreConcat(turnedBack).PreConcat(Shapes.Place(-x, -y)));
        }
    }

    /// <summary>A closed shape with outline, contour and shade.</summary>
    public void Part(SKPath path, SKColor colour, bool warm = false, bool shade = true) =>
        items.Add(new(PieceKind.Part, Standing(path), colour, 0, 1, Contour, shade ? ShadeDepth : 0, true, warm));

    /// <summary>A thick round line with outline and shade.</summary>
    public void Limb(SKPath path, float width, SKColor colour, bool warm = false, bool flatEnds = false) =>
        items.Add(new(PieceKind.Limb, Standing(path), colour, width, 1, Contour, 1, true, warm, flatEnds));

    /// <summary>A fill inside the last part.</summary>
    public void Inside(SKPath path, SKColor colour) => items.Add(new(PieceKind.In, Standing(path), colour, 0, 1, 0, 0, false, false));

    /// <summary>A fill without outline.</summary>
    public void Flat(SKPath path, SKColor colour, float opacity = 1) => items.Add(new(PieceKind.Flat, Standing(path), colour, 0, opacity, 0, 0, false, false));

    SKPath Standing(SKPath path)
    {
        path.Transform(Stance);
        return path;
    }

    /// <summary>Moves every point of what has been added, so that straight pieces can become curved ones.</summary>
    public void Warp(Func<SKPoint, SKPoint> move)
    {
        for (int i = 0; i < items.Count; i++)
        {
            using var straight = items[i].Path;
            items[i] = items[i] with { Path = Shapes.Warped(straight, move) };
        }
    }

    /// <summary>The bounding box of all pieces.</summary>
    public SKRect Bounds => items.Aggregate(measured, (all, item) => Include(all, item.Kind, item.Path.Bounds, item.Width));

    static SKRect Include(SKRect all, PieceKind kind, SKRect box, float lineWidth)
    {
        if (kind is PieceKind.In or PieceKind.Inline) return all;
        if (kind is PieceKind.Line or PieceKind.Limb) box.Inflate(lineWidth / 2, lineWidth / 2);
        return all.IsEmpty ? box : SKRect.Union(all, box);
    }

    public void Draw(SKCanvas canvas)
    {
        using var pen = new Pen(canvas);
        int figure = items.TakeWhile(item => item.Kind is PieceKind.Flat or PieceKind.Light).Count();      // a sky or a glow behind it leaves its outline whole
        for (int i = 0; i < items.Count; i++)
        {
            if (i == figure) items.FindAll(item => item.HasOutline).ForEach(item => pen.Silhouette(item, Outline));
            switch (items[i].Kind)
            {
                case PieceKind.Part: pen.Part(items[i], items.Skip(i + 1).TakeWhile(inner => inner.Kind != PieceKind.Part)); break;
                case PieceKind.Flat: pen.Fill(items[i].Path, items[i].Colour, items[i].Opacity); break;
                case PieceKind.Light: Light.Draw(canvas, items[i].Path.Bounds, items[i].Colour, items[i].Opacity); break;
                case PieceKind.Line: pen.Line(items[i].Path, items[i].Colour, items[i].Width, items[i].Opacity); break;
                case PieceKind.Limb: pen.Limb(items[i]); break;
            }
        }
    }

    public void Dispose()
    {
        foreach (var item in items) item.Path.Dispose();
    }
}
