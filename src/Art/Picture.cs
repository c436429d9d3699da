using System.Numerics;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>One picture: its size in picture units, and how to draw it. y runs down, 0,0 is the top left corner.</summary>
/// <param name="Size">Worked out when it is first asked for: many figures never show.</param>
sealed record Picture(Lazy<SKSize> Size, Action<SKCanvas> Draw)
{
    readonly SKPoint? pivot;

    public Picture(float width, float height, Action<SKCanvas> draw) : this(new Lazy<SKSize>(new SKSize(width, height)), draw) { }

    public float Width => Size.Value.Width;
    public float Height => Size.Value.Height;

    /// <summary>The point by which the picture is placed.</summary>
    public SKPoint Pivot { get => pivot ?? new(Width / 2, Height / 2); init => pivot = value; }

    public Edges? Slice { get; init; }

    /// <summary>The outermost units on every side that hold only the soft shadow.</summary>
    public float Out { get; init; }

    /// <summary>Colour of letters and signs on it, where that is not the usual one.</summary>
    public Color? Ink { get; init; }

    public PictureInfo Info
    {
        get
        {
            var size = new Vector2(Width - 2 * Out, Height - 2 * Out);
            return new(size, new((Pivot.X - Out) / size.X, 1 - (Pivot.Y - Out) / size.Y), Slice, Out, Ink);
        }
    }

    public Picture Scaled(float scale) => scale == 1 ? this : new(Width * scale, Height * scale, canvas =>
    {
        canvas.Scale(scale);
        Draw(canvas);
    })
    { Pivot = new(Pivot.X * scale, Pivot.Y * scale) };

    /// <summary>The same picture as large as fits, in the middle of a canvas.</summary>
    public Picture Within(float width, float height, float largest = float.MaxValue)
    {
        float scale = MathF.Min(largest, MathF.Min(width / Width, height / Height));
        return new(width, height, canvas =>
        {
            canvas.Translate((width - Width * scale) / 2, (height - Height * scale) / 2);
            canvas.Scale(scale);
            Draw(canvas);
        });
    }

    /// <summary>The box round all that is painted; empty where nothing is.</summary>
    public SKRectI Painted()
    {
        using var bitmap = new SKBitmap(new SKImageInfo((int)Width, (int)Height, SKColorType.Alpha8));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            Draw(canvas);
        }
        var (left, top, right, bottom) = (bitmap.Width, bitmap.Height, 0, 0);
        var alphas = bitmap.GetPixelSpan();
        for (int y = 0; y < bitmap.Height; y++)
        {
            var row = alphas.Slice(y * bitmap.RowBytes, bitmap.Width);
            if (row.IndexOfAnyExcept((byte)0) is not (>= 0 and var first)) continue;
            (left, top, right, bottom) = (Math.Min(left, first), Math.Min(top, y), Math.Max(right, row.LastIndexOfAnyExcept((byte)0) + 1), y + 1);
        }
        return right == 0 ? SKRectI.Empty : new(left, top, right, bottom);
    }

    /// <summary>The same picture without its empty margins.</summary>
    public Picture Trimmed() => Painted() is { IsEmpty: false } box ? new(box.Width, box.Height, canvas =>
    {
        canvas.Translate(-box.Left, -box.Top);
        Draw(canvas);
    }) : this;

    /// <summary>As large as fits on a square, with a thin margin: for a cell of a list.</summary>
    public Picture Filling(float size) => Trimmed().Within(size - 4, size - 4).Within(size, size, 1);

    /// <summary>
    /// The same piece in another size (its soft shadow not counted). A nine-slice keeps its edges; lower than its own
    /// height they shrink with it.
    /// </summary>
    public Picture Stretched(float width, float height)
    {
        float ownWidth = Width - 2 * Out, ownHeight = Height - 2 * Out;
        if (Slice is not { } edges)
        {
            float x = width / ownWidth, y = height / ownHeight;
            return new Picture(Width * x, Height * y, canvas => { canvas.Scale(x, y); Draw(canvas); }) { Out = Out * MathF.Min(x, y), Ink = Ink };
        }
        float scale = MathF.Min(1, height / ownHeight), edge = Out * scale;
        var columns = Cuts(edges.Left, edges.Right, Width, width, scale);
        var rows = Cuts(edges.Top, edges.Bottom, Height, height, scale);
        return new Picture(width + 2 * edge, height + 2 * edge, canvas =>
        {
            foreach (var (left, right, fromLeft, fromRight) in columns)
                foreach (var (top, bottom, fromTop, fromBottom) in rows)
                {
                    if (right <= left || bottom <= top || fromRight <= fromLeft || fromBottom <= fromTop) continue;
                    canvas.Save();
                    canvas.ClipRect(new(left, top, right, bottom));
                    canvas.Translate(left, top);
                    canvas.Scale((right - left) / (fromRight - fromLeft), (bottom - top) / (fromBottom - fromTop));
                    canvas.Translate(-fromLeft, -fromTop);
                    Draw(canvas);
                    canvas.Restore();
                }
        })
        { Slice = new Edges(edges.Left * scale, edges.Top * scale, edges.Right * scale, edges.Bottom * scale), Out = edge, Ink = Ink };
    }

    /// <summary>The three parts along one axis: where they lie, and where they come from.</summary>
    (float From, float To, float OwnFrom, float OwnTo)[] Cuts(float before, float after, float own, float size, float scale)
    {
        if (before + after == 0) return [(0, size + 2 * Out * scale, 0, own)];
        float whole = size + 2 * Out * scale, fit = MathF.Min(scale, size / (before + after));
        float start = before * fit + Out * scale, end = whole - after * fit - Out * scale;
        return [(0, start, 0, before + Out), (start, end, before + Out, own - after - Out), (end, whole, own - after - Out, own)];
    }
}

/// <summary>Pictures that are composed from parts, as the rows of a table say.</summary>
interface IFamily
{
    /// <summary>The folder of this family's pictures; null when their names already begin with one.</summary>
    string? Name { get; }

    /// <summary>Every name that this family answers.</summary>
    IEnumerable<string> Names { get; }

    Picture? Find(string name);
}
