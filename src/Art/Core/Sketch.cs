using SkiaSharp;

namespace Art;

/// <summary>
/// A figure in the making: its pieces, coloured and placed, from back to front. Drawing gives it one ink outline
/// round the whole, thinner contours inside, and a shade at the lower right of every part.
/// </summary>
sealed class Sketch : IDisposable
{
    /// <summary>Width of the line round the whole figure, and of the contours inside.</summary>
    public float Outline = 2.5f, Contour = 1.5f;

    public float ShadeDepth = 2.4f;

    /// <summary>Thin lines are drawn so many times as wide as their pieces say.</summary>
    public float ThinLines = 1;

    static readonly SKColor ColdShade = new(0x1C, 0x1E, 0x66), WarmShade = new(0xC8, 0x50, 0x4A);

    readonly record struct Item(PieceKind Kind, SKPath Path, SKColor Colour, float Width, float Opacity, float Contour, float Shade, bool HasOutline, bool Warm, bool FlatEnds = false);

    readonly List<Item> items = [];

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
        float scale = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
        bool grows = piece.Kind == PieceKind.Limb || piece.Kind == PieceKind.Line && piece.Width > 2.3f;
        float shade = piece.Kind == PieceKind.Limb ? piece.Shade ?? 1 : piece.Shade * scale ?? ShadeDepth * MathF.Min(1, scale);
        items.Add(new(piece.Kind, Shapes.Moved(piece.Path, place), colour, piece.Width * (grows ? scale : ThinLines), piece.Opacity, piece.Contour ?? Contour, shade,
            piece.HasOutline is { } outline ? outline == 1 : piece.Kind != PieceKind.Line, colours.IsWarm(piece.Colour)));
    }

    /// <summary>A closed shape with outline, contour and shade.</summary>
    public void Part(SKPath path, SKColor colour, bool warm = false, bool shade = true) =>
        items.Add(new(PieceKind.Part, path, colour, 0, 1, Contour, shade ? ShadeDepth : 0, true, warm));

    /// <summary>A thick round line with outline and shade.</summary>
    public void Limb(SKPath path, float width, SKColor colour, bool warm = false, bool flatEnds = false) =>
        items.Add(new(PieceKind.Limb, path, colour, width, 1, Contour, 1, true, warm, flatEnds));

    /// <summary>A fill inside the last part.</summary>
    public void Inside(SKPath path, SKColor colour) => items.Add(new(PieceKind.In, path, colour, 0, 1, 0, 0, false, false));

    /// <summary>A line inside the last part.</summary>
    public void InsideLine(SKPath path, SKColor colour, float opacity) => items.Add(new(PieceKind.Inline, path, colour, 1.5f * ThinLines, opacity, 0, 0, false, false));

    /// <summary>A fill without outline.</summary>
    public void Flat(SKPath path, SKColor colour, float opacity = 1) => items.Add(new(PieceKind.Flat, path, colour, 0, opacity, 0, 0, false, false));

    /// <summary>The box round everything.</summary>
    public SKRect Bounds
    {
        get
        {
            var all = SKRect.Empty;
            foreach (var item in items)
            {
                if (item.Kind is PieceKind.In or PieceKind.Inline) continue;
                var box = item.Path.Bounds;
                if (item.Kind is PieceKind.Line or PieceKind.Limb) box.Inflate(item.Width / 2, item.Width / 2);
                all = all.IsEmpty ? box : SKRect.Union(all, box);
            }
            return all;
        }
    }

    public void Draw(SKCanvas canvas)
    {
        using var fill = new SKPaint { IsAntialias = true };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        void Fill(SKPath path, SKColor colour, float opacity = 1)
        {
            fill.Color = colour.WithAlpha((byte)MathF.Round(opacity * 255));
            canvas.DrawPath(path, fill);
        }
        void Line(SKPath path, SKColor colour, float width, float opacity = 1)
        {
            line.Color = colour.WithAlpha((byte)MathF.Round(opacity * 255));
            line.StrokeWidth = width;
            canvas.DrawPath(path, line);
        }

        // the silhouette: one line round the whole
        foreach (var item in items)
        {
            if (!item.HasOutline) continue;
            line.StrokeCap = item.FlatEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
            if (item.Kind == PieceKind.Part) Line(item.Path, Colours.Ink, 2 * Outline - item.Contour);
            else if (item.Kind is PieceKind.Limb or PieceKind.Line) Line(item.Path, Colours.Ink, item.Width + 2 * Outline);
        }

        line.StrokeCap = SKStrokeCap.Round;
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            switch (item.Kind)
            {
                case PieceKind.Part:
                    // what lies inside is drawn on top of the part alone, in a layer: quicker than a soft clip
                    var area = item.Path.Bounds;
                    area.Inflate(1, 1);
                    canvas.SaveLayer(area, null);
                    Fill(item.Path, item.Colour);
                    fill.BlendMode = line.BlendMode = SKBlendMode.SrcATop;
                    for (int j = i + 1; j < items.Count && items[j].Kind != PieceKind.Part; j++)
                    {
                        if (items[j].Kind == PieceKind.In) Fill(items[j].Path, items[j].Colour, items[j].Opacity);
                        if (items[j].Kind == PieceKind.Inline) Line(items[j].Path, items[j].Colour, items[j].Width, items[j].Opacity);
                    }
                    if (item.Shade > 0)
                    {
                        // the part without the same part moved up and left
                        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
                        builder.AddPath(item.Path);
                        builder.AddPath(item.Path, SKMatrix.CreateTranslation(-item.Shade, -item.Shade));
                        using var shade = builder.Detach();
                        Fill(shade, item.Warm ? WarmShade : ColdShade, item.Warm ? 0.25f : 0.17f);
                    }
                    fill.BlendMode = line.BlendMode = SKBlendMode.SrcOver;
                    canvas.Restore();
                    if (item.Contour > 0) Line(item.Path, Colours.Ink, item.Contour);
                    break;
                case PieceKind.Flat:
                    Fill(item.Path, item.Colour, item.Opacity);
                    break;
                case PieceKind.Line:
                    Line(item.Path, item.Colour, item.Width, item.Opacity);
                    break;
                case PieceKind.Limb:
                    line.StrokeCap = item.FlatEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
                    Line(item.Path, Colours.Ink, item.Width + 2 * item.Contour);
                    if (item.Shade > 0)
                    {
                        Line(item.Path, item.Warm ? Colours.Mix(item.Colour, WarmShade, 0.25f) : Colours.Mix(item.Colour, ColdShade, 0.17f), item.Width);
                        canvas.Save();
                        canvas.Translate(-0.14f * item.Width, -0.1f * item.Width);
                        Line(item.Path, item.Colour, 0.72f * item.Width);
                        canvas.Restore();
                    }
                    else Line(item.Path, item.Colour, item.Width);
                    line.StrokeCap = SKStrokeCap.Round;
                    break;
            }
        }
    }

    public void Dispose()
    {
        foreach (var item in items) item.Path.Dispose();
    }
}
