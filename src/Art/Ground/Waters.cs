using SkiaSharp;
using static Art.Patch;

namespace Art;

/// <summary>The water round and on the island: its depths, its colours from region to region, and what floats on it.</summary>
sealed class Waters
{
    const string Pond = "pond", Ice = "ice", Dark = "dark";

    /// <summary>Cells over which one sea's colours run into the next one's, and the depth that is not measured further.</summary>
    const int Blend = 4, Deepest = 15;

    /// <summary>Cells from the land at which each colour after the first begins.</summary>
    static readonly float[] depths = [0.98f, 1.6f, 2.3f, 3.2f, 7, 12];

    readonly float size;
    readonly SKRectI cells;
    readonly string[] names;
    readonly SKColor[][] colours;
    readonly float[] fromLand;

    /// <summary>For each kind of water its share of each cell.</summary>
    readonly float[][] shares;

    /// <param name="size">The width of a cell.</param>
    /// <param name="looks">The rows of looks/waters.tsv.</param>
    /// <param name="waterOf">The row that a cell's region names.</param>
    public Waters(SKRect area, float size, Table looks, Func<int, int, bool> isLand, Func<int, int, string> waterOf)
    {
        this.size = size;
        cells = SKRectI.Inflate(ILand.CellsOf(area, size), Deepest, Deepest);
        fromLand = ForCells((i, j) => isLand(i, j) ? 0f : Deepest);
        MeasureDepths();
        // far out, where the slopes from two coasts meet, their ridge would show as corners
        float[] even = Blurred(fromLand);
        for (int at = 0; at < even.Length; at++) fromLand[at] = float.Lerp(fromLand[at], even[at], Math.Clamp((fromLand[at] - 2) / 2, 0, 1));
        string[] own = ForCells(waterOf);
        Table.Row[] kinds = [.. looks.Rows.Where(row => row["name"] is Pond || own.Contains(row["name"]))];
        names = [.. kinds.Select(row => row["name"]!)];
        colours = [.. kinds.Select(row => row["colours"]!.Split(' ').Select(SKColor.Parse).ToArray())];
        shares = [.. names.Select(name => Blurred(Array.ConvertAll(own, water => water == name ? 1f : 0)))];
        foreach (var pond in Ponds())
        {
            string most = pond.CountBy(at => own[at]).MaxBy(water => water.Value).Key, still = most is Ice or Dark ? most : Pond;
            foreach (int at in pond)
                for (int kind = 0; kind < names.Length; kind++) shares[kind][at] = names[kind] == still ? 1 : 0;
        }
    }

    public void Paint(Patch patch)
    {
        var depth = patch.Measure((x, y) => Relief.Smooth(FromLand, size, x, y) * (1 + 0.1f * Relief.Noise(x, y, 260, 1)), step: 32);
        int first = depths.Count(level => level < depth.Lowest);
        for (int band = first; band <= depths.Length && (band == 0 || depths[band - 1] < depth.Highest); band++)
        {
            using var paint = PaintOf(patch, band);
            using var shape = depth.Above(band == 0 ? -1 : depths[band - 1]);
            if (band == first) patch.Brush.Canvas.DrawRect(patch.Area, paint);
            else patch.Brush.Canvas.DrawPath(shape, paint);
        }
        PaintFloating(patch, depth);
    }

    /// <summary>Whether the water at a cell has surf: all but ponds.</summary>
    public bool IsOpen(int i, int j) => Share(Pond, i, j) < 1;

    float FromLand(int i, int j) => fromLand[Place(i, j)];

    float Share(string water, int i, int j) => Array.IndexOf(names, water) is >= 0 and var kind ? shares[kind][Place(i, j)] : 0;

    int Place(int i, int j) => Math.Clamp(j - cells.Top, 0, cells.Height - 1) * cells.Width + Math.Clamp(i - cells.Left, 0, cells.Width - 1);

    T[] ForCells<T>(Func<int, int, T> value) =>
        [.. Enumerable.Range(0, cells.Width * cells.Height).Select(at => value(cells.Left + at % cells.Width, cells.Top + at / cells.Width))];

    /// <summary>One colour, or where waters meet a picture with one pixel for each cell.</summary>
    SKPaint PaintOf(Patch patch, int band)
    {
        var part = ILand.CellsOf(patch.Area, size);
        var pixels = new SKColor[part.Width * part.Height];
        for (int at = 0; at < pixels.Length; at++) pixels[at] = ColourAt(Place(part.Left + at % part.Width, part.Top + at / part.Width), band);
        var paint = new SKPaint { IsAntialias = true, Color = pixels[0] };
        if (Array.TrueForAll(pixels, pixel => pixel == pixels[0])) return paint;
        using var picture = new SKBitmap(part.Width, part.Height, isOpaque: true) { Pixels = pixels };
        var place = SKMatrix.CreateScaleTranslation(size, size, part.Left * size, part.Top * size);
        using var shader = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), place);
        paint.Shader = shader;
        return paint;
    }

    SKColor ColourAt(int at, int band)
    {
        float red = 0.5f, green = 0.5f, blue = 0.5f;
        for (int kind = 0; kind < names.Length; kind++)
        {
            var (share, colour) = (shares[kind][at], colours[kind][band]);
            (red, green, blue) = (red + share * colour.Red, green + share * colour.Green, blue + share * colour.Blue);
        }
        return new((byte)red, (byte)green, (byte)blue);
    }

    /// <summary>Lily pads along the banks of ponds, floes on the cold sea, stones and weed under shallow water.</summary>
    void PaintFloating(Patch patch, Relief depth)
    {
        var brush = patch.Brush;
        foreach (var (i, j, x, y) in (patch with { Area = SKRect.Inflate(patch.Area, 20, 20) }).Scatter(120, 20))
        {
            var (column, row, luck) = ((int)MathF.Floor(x / size), (int)MathF.Floor(y / size), Luck(i, j, 22));
            float deep = Relief.Smooth(FromLand, size, x, y);
            if (deep < 0.95f) continue;
            if (Share(Pond, column, row) > 0.9f)
            {
                if (deep < 2.2f && luck < 0.6f) Growth.LilyPads(brush, x, y, i, j);
            }
            else if (luck < Share(Ice, column, row) * (0.5f + 0.6f * Relief.Noise(x, y, 420, 23)))
            {
                if (deep > 1.3f) Growth.Floe(brush, x, y, i, j);
            }
            else if (luck > 0.7f && deep is > 1.2f and < 3 && depth.Lowest < 3) Growth.Sunken(brush, x, y, i, j);
        }
    }

    /// <summary>Two sweeps over all cells; the knight's moves among the steps make distances round.</summary>
    void MeasureDepths()
    {
        (int Back, float Length)[] steps =
        [
            .. from j in Enumerable.Range(0, 3)
               from i in Enumerable.Range(-2, 5)
               where j > 0 || i > 0
               select (j * cells.Width + i, MathF.Sqrt(i * i + j * j)),
        ];
        int edge = 2 * cells.Width + 2;
        for (int at = edge; at < fromLand.Length; at++)
            foreach (var (back, length) in steps) fromLand[at] = MathF.Min(fromLand[at], fromLand[at - back] + length);
        for (int at = fromLand.Length - 1 - edge; at >= 0; at--)
            foreach (var (back, length) in steps) fromLand[at] = MathF.Min(fromLand[at], fromLand[at + back] + length);
    }

    float[] Blurred(float[] values)
    {
        foreach (int step in (ReadOnlySpan<int>)[1, cells.Width, 1, cells.Width])
        {
            float[] blurred = [.. values];
            for (int at = Blend * step; at < values.Length - Blend * step; at++)
            {
                float sum = 0;
                for (int k = -Blend; k <= Blend; k++) sum += values[at + k * step];
                blurred[at] = sum / (2 * Blend + 1);
            }
            values = blurred;
        }
        return values;
    }

    /// <summary>The cells of each water that the sea does not reach, with its banks.</summary>
    IEnumerable<List<int>> Ponds()
    {
        var isFound = new bool[fromLand.Length];
        for (int first = 0; first < isFound.Length; first++)
        {
            if (isFound[first] || fromLand[first] == 0) continue;
            List<int> water = [first];
            for (int next = 0; next < water.Count; next++)
                foreach (int step in (ReadOnlySpan<int>)[1, -1, cells.Width, -cells.Width])
                {
                    int to = water[next] + step;
                    if (to < 0 || to >= isFound.Length || isFound[to] || fromLand[to] == 0) continue;
                    isFound[to] = true;
                    water.Add(to);
                }
            // the first is the sea
            if (first > 0) yield return [.. water.SelectMany(at => Enumerable.Range(0, 9).Select(k => at + k % 3 - 1 + (k / 3 - 1) * cells.Width))];
        }
    }
}
