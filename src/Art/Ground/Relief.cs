using SkiaSharp;

namespace Art;

/// <summary>
/// A height for every place in a part of a map, and the soft outlines of all that lies above some level: coasts, depths, roads, patches of grass.
/// It is measured on a grid that is the same for all parts, so their outlines meet. At the part's border the outlines close.
/// </summary>
sealed class Relief
{
    readonly float[] heights;
    readonly int left, top, width, height;
    readonly float step;

    public Relief(SKRect part, float step, Func<float, float, float> heightAt)
    {
        this.step = step;
        (left, top) = ((int)MathF.Floor(part.Left / step) - 2, (int)MathF.Floor(part.Top / step) - 2);
        (width, height) = ((int)MathF.Ceiling(part.Right / step) + 3 - left, (int)MathF.Ceiling(part.Bottom / step) + 3 - top);
        heights = new float[width * height];
        Array.Fill(heights, -1e6f);
        for (int j = 1; j < height - 1; j++)
            for (int i = 1; i < width - 1; i++)
            {
                float here = heights[j * width + i] = heightAt((left + i) * step, (top + j) * step);
                (Lowest, Highest) = (MathF.Min(Lowest, here), MathF.Max(Highest, here));
            }
    }

    public float Lowest { get; } = float.MaxValue;
    public float Highest { get; } = float.MinValue;

    /// <summary>The height at a place within the part.</summary>
    public float At(float x, float y)
    {
        (x, y) = (Math.Clamp(x / step - left, 1, width - 2.01f), Math.Clamp(y / step - top, 1, height - 2.01f));
        int at = (int)y * width + (int)x;
        return float.Lerp(float.Lerp(heights[at], heights[at + 1], x % 1), float.Lerp(heights[at + width], heights[at + width + 1], x % 1), y % 1);
    }

    public SKPath Above(float level)
    {
        using var path = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        if (Highest <= level) return path.Detach();
        var next = Crossings(level);
        List<SKPoint> loop = [];
        while (next.Count > 0)
        {
            loop.Clear();
            for (int side = next.Keys.First(); next.Remove(side, out int following); side = following) loop.Add(Crossing(side, level));
            path.MoveTo(Shapes.Between(loop[^1], loop[0], 0.5f));
            for (int i = 0; i < loop.Count; i++) path.QuadTo(loop[i], Shapes.Between(loop[i], loop[(i + 1) % loop.Count], 0.5f));
            path.Close();
        }
        return path.Detach();
    }

    /// <summary>Values of cells as a smooth surface: steps become slopes.</summary>
    public static float Smooth(Func<int, int, float> ofCell, float cell, float x, float y)
    {
        int i = (int)MathF.Floor(x / cell), j = (int)MathF.Floor(y / cell);
        float u = x / cell - i, v = y / cell - j;
        return Blend(Row(j - 1), Row(j), Row(j + 1), v);

        float Row(int row) => Blend(ofCell(i - 1, row), ofCell(i, row), ofCell(i + 1, row), u);
        static float Blend(float before, float own, float after, float t) => own + (before - own) * (1 - t) * (1 - t) / 2 + (after - own) * t * t / 2;
    }

    /// <summary>Hills and hollows between -1 and 1, about so wide, always the same.</summary>
    public static float Noise(float x, float y, float wide, int what)
    {
        (x, y) = ((0.9f * x + 0.44f * y) / wide, (0.9f * y - 0.44f * x) / wide);        // turned, so that the grid does not show
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(y);
        float u = Eased(x - i), v = Eased(y - j);
        return float.Lerp(Row(j), Row(j + 1), v);

        float Row(int row) => float.Lerp(CellShape.Chance(i, row, what), CellShape.Chance(i + 1, row, what), u);
        static float Eased(float t) => t * t * (3 - 2 * t);
    }

    /// <summary>
    /// For each side of a square of the grid at which an outline comes in, the side at which it leaves. The side that leads east from
    /// a point has twice its number, the one that leads south one more.
    /// </summary>
    Dictionary<int, int> Crossings(float level)
    {
        Dictionary<int, int> next = [];
        for (int j = 0; j < height - 1; j++)
            for (int i = 0; i < width - 1; i++)
            {
                int at = j * width + i;
                ReadOnlySpan<bool> inside = [heights[at] > level, heights[at + 1] > level, heights[at + width + 1] > level, heights[at + width] > level];
                if (inside[0] == inside[1] && inside[1] == inside[2] && inside[2] == inside[3]) continue;
                ReadOnlySpan<int> sides = [2 * at, 2 * (at + 1) + 1, 2 * (at + width), 2 * at + 1];
                for (int side = 0; side < 4; side++)
                {
                    if (inside[side] || !inside[(side + 1) % 4]) continue;
                    int leaves = side + 1;
                    while (inside[(leaves + 1) % 4]) leaves++;
                    next[sides[side]] = sides[leaves % 4];
                }
            }
        return next;
    }

    SKPoint Crossing(int side, float level)
    {
        int at = side / 2, south = side % 2;
        float way = (level - heights[at]) / (heights[at + (south == 1 ? width : 1)] - heights[at]);
        return new((left + at % width + way * (1 - south)) * step, (top + at / width + way * south) * step);
    }
}
