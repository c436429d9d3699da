using SkiaSharp;

namespace Art;

/// <summary>"snowy/mart": any picture with snow on whatever is flat enough along its top.</summary>
sealed class Snowy(Func<string, Picture?> look) : IFamily
{
    const string Prefix = "snowy/";

    /// <summary>The top is measured at every so many units; where it rises by more than <see cref="Steep"/> between two of them, nothing lies.</summary>
    const int Step = 3, Steep = 6;

    const int Heap = 6, Deepest = 34, Narrowest = 5;

    public string Name => "snowy";
    public IEnumerable<string> Names => [];

    public Picture? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || look(name[Prefix.Length..]) is not { } bare) return null;
        var ledges = new Lazy<List<Column[]>>(() => [.. Ledges(bare).Where(ledge => ledge.Length >= Narrowest)]);
        return new(bare.Width, bare.Height + Heap, canvas =>
        {
            canvas.Translate(0, Heap);
            canvas.Save();
            bare.Draw(canvas);
            canvas.Restore();
            using var snow = new Sketch { Outline = 2, Contour = 1, ShadeDepth = 4 };
            foreach (var ledge in ledges.Value) snow.Part(Cap(ledge), SKColors.White);
            snow.Draw(canvas);
        })
        { Pivot = bare.Pivot + new SKPoint(0, Heap), Out = bare.Out };
    }

    /// <summary>Where the picture begins, seen from above, and how thick it is there.</summary>
    readonly record struct Column(int X, int Top, int Thick);

    static IEnumerable<Column[]> Ledges(Picture picture)
    {
        using var bitmap = new SKBitmap(new SKImageInfo((int)picture.Width, (int)picture.Height, SKColorType.Alpha8));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            picture.Draw(canvas);
        }
        byte[] alphas = bitmap.Bytes;
        List<Column> ledge = [];
        for (int x = 0; x < bitmap.Width; x += Step)
        {
            bool IsThere(int y) => y < bitmap.Height && alphas[y * bitmap.RowBytes + x] > 200;
            int top = 0, thick = 0;
            while (top < bitmap.Height && !IsThere(top)) top++;
            while (IsThere(top + thick)) thick++;
            if (ledge.Count > 0 && (thick == 0 || Math.Abs(top - ledge[^1].Top) > Steep))
            {
                yield return [.. ledge];
                ledge.Clear();
            }
            if (thick > 0) ledge.Add(new(x, top, thick));
        }
        yield return [.. ledge];
    }

    /// <summary>The outline of the snow on a ledge: a little above it, and hanging over it in tongues.</summary>
    static SKPath Cap(Column[] ledge)
    {
        float deep = MathF.Min(Deepest, ledge.Length * Step / 6f + 2);
        SKPoint Lower(Column at, int i)
        {
            float inside = MathF.Sqrt(MathF.Min(1, (Math.Min(i, ledge.Length - 1 - i) + 0.5f) / 5));
            float tongue = 0.7f + 0.3f * MathF.Abs(MathF.Sin(at.X / 13f + MathF.Sin(at.X / 31f)));
            return new(at.X, at.Top + MathF.Min(at.Thick * 0.5f, deep * inside) * tongue);
        }
        return Paving.Rounded([.. ledge.Where((_, i) => i % 3 == 0).Select(at => new SKPoint(at.X, at.Top - Heap / 2f)),
            .. ledge.Select(Lower).Reverse()], 2 * Step);
    }
}
