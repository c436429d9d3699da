using SkiaSharp;
using static Art.Colours;
using static Art.Patch;

namespace Art;

// Grass in the colours of its region, what grows in it, and the cliffs that rise from it.
sealed partial class IslandLand
{
    /// <summary>The height of a cliff's wall, the cells from one terrace to the next, and how many there are at most.</summary>
    const int WallHeight = 56, Terrace = 2, Terraces = 2;

    /// <summary>Below the first of these heights of <see cref="Tone"/> the grass is lush and dark, above the second light.</summary>
    const float Lush = -0.33f, Light = 0.38f;

    static float Tone(float x, float y) => Relief.Noise(x, 1.5f * y, 300, 5) + 0.3f * Relief.Noise(x, 1.7f * y, 76, 6);

    void PaintGrass(Patch patch, Region region, SKPath grass)
    {
        PaintLip(patch.Brush, region, grass);
        if (region.Cover is { } cover) pavings[cover].Paint(patch, grass);
        else PaintTones(patch, region, grass);
    }

    /// <summary>The dark edge by which grass stands above sand and water.</summary>
    public static void PaintLip(Brush brush, Region region, SKPath grass)
    {
        brush.Fill(grass, Shadow, 0.1f, lower: 8);
        brush.Line(grass, 4, region.Shade, lower: 3);
        brush.Fill(grass, region.Shade, lower: 3);
    }

    /// <summary>Grass in three tones.</summary>
    public static void PaintTones(Patch patch, Region region, SKPath grass)
    {
        var tones = patch.Measure(Tone);
        patch.Brush.Fill(grass, Mix(region.Grass, region.Shade, 0.26f));
        patch.Within(grass, () =>
        {
            patch.Fill(tones, Lush, region.Grass);
            patch.Fill(tones, Light, region.Flowers.Length > 0 ? Mix(region.Grass, "#FFFBD0", 0.2f) : Mix(region.Grass, "#FFFFFF", 0.7f));
        });
    }

    /// <summary>Tufts and flowers; where none grow, the marks of the wind.</summary>
    /// <param name="drifts">Where the drawing has flowers.</param>
    public static void PaintGrowth(Patch patch, Relief green, Relief ways, Func<float, float, Region> regionAt, IReadOnlyList<SKPoint> drifts)
    {
        bool IsOpen(float x, float y) => green.At(x, y) > 0.85f && ways.At(x, y) < -16;
        foreach (var (i, j, x, y) in patch.Scatter(50, 32))
        {
            if (!IsOpen(x, y)) continue;
            var (region, luck) = (regionAt(x, y), Luck(i, j, 34));
            bool isLush = Tone(x, y) < Lush, grows = region.Flowers.Length > 0;
            if (!grows && luck < 0.14f) patch.Brush.Stroke(3, region.Shade, 0.8f, x - 14, y, x - 5, y - 5, x + 5, y - 5, x + 14, y);
            else if (grows && isLush && luck < 0.3f) Growth.LongGrass(patch.Brush, x, y, region.Shade, region.Grass);
            else if (grows && luck < (isLush ? 0.6f : 0.2f)) Growth.Tuft(patch.Brush, (x, y), region.Shade);
        }
        PaintFlowers(patch, IsOpen, ways, regionAt, drifts);
    }

    /// <summary>Paints flowers in drifts of one colour: where the drawing has them, and here and there along the roads.</summary>
    static void PaintFlowers(Patch patch, Func<float, float, bool> isOpen, Relief ways, Func<float, float, Region> regionAt,
        IReadOnlyList<SKPoint> drifts)
    {
        const float drift = 84, field = 330;
        SKPoint[] drawn = [.. drifts.Where(SKRect.Inflate(patch.Area, drift, drift).Contains)];
        foreach (var (i, j, x, y) in patch.Scatter(24, 35))
        {
            float dense = Relief.Noise(x, 1.4f * y, 150, 37) - (ways.At(x, y) > -80 ? 0.42f : 0.66f);
            foreach (var at in drawn) dense = MathF.Max(dense, 0.5f - new SKPoint(x - at.X, 1.5f * (y - at.Y)).Length / drift / 2);
            if (Luck(i, j, 38) > 3 * dense || !isOpen(x, y) || regionAt(x, y) is not { Flowers.Length: > 0 } region) continue;
            patch.Brush.Oval(x, y + 3, 9, 8, region.Shade);
            foreach (float side in (ReadOnlySpan<float>)[-7, 7]) patch.Brush.Oval(x + side, y + 9, 6, 3, region.Shade);
            Growth.Flower(patch.Brush, x, y, Pick(region.Flowers, (int)MathF.Floor(x / field), (int)MathF.Floor(y / field), 39), 0.85f + 0.4f * Luck(i, j, 40));
        }
    }

    void PaintFallen(Patch patch, Relief dry)
    {
        if (RegionsIn(patch).All(region => region.Fallen.Length == 0)) return;
        foreach (var (i, j, x, y) in patch.Scatter(30, 41))
            if (Luck(i, j, 43) < 0.08f + 0.6f * Relief.Noise(x, y, 170, 44) && dry.At(x, y) > 0.7f
                && RegionAt(CellOf(x), CellOf(y)).Fallen is { Length: > 0 } colours)
                Growth.Fallen(patch.Brush, x, y, Luck(i, j, 45), Pick(colours, i, j, 46));
    }

    /// <summary>
    /// Raised ground with a wall of one cell in the south, and terraces on it where it is wide. The wall's own cells belong to the cliff,
    /// so nobody walks behind it.
    /// </summary>
    void PaintCliffs(Patch patch)
    {
        var around = patch with { Area = SKRect.Inflate(patch.Area, 0, WallHeight) };
        if (around.Grid().Where(at => cliffs.HasAt(at.I, at.J)).Select(at => RegionAt(at.I, at.J)).FirstOrDefault() is not { } region) return;
        for (int terrace = 0; terrace < Terraces; terrace++)
        {
            int inset = terrace * Terrace;
            bool IsTop(int i, int j) =>
                cliffs.HasAt(i, j) && cliffs.HasAt(i, j - terrace) && cliffs.HasAt(i - inset, j + inset + 1) && cliffs.HasAt(i + inset, j + inset + 1)
                && cliffs.HasAt(i - inset, j) && cliffs.HasAt(i + inset, j);
            var top = around.Measure((x, y) => Smooth(IsTop, x, y) + 0.14f * Relief.Noise(x, y, 44, 47));
            if (top.Highest > Edge) PaintTerrace(around, top, region);
        }
    }

    static void PaintTerrace(Patch patch, Relief heights, Region region)
    {
        var brush = patch.Brush;
        using var top = heights.Above(Edge);
        string low = Mix(region.Cliff, Deep, 0.26f), wall = Mix(region.Cliff, Deep, 0.14f), line = Mix(region.Cliff, Deep, 0.6f);
        brush.Fill(top, Shadow, 0.16f, lower: WallHeight + 12);
        for (int lower = WallHeight; lower >= 0; lower -= 7) brush.Line(top, 6, line, lower: lower);
        for (int lower = WallHeight; lower > 0; lower -= 6) brush.Fill(top, lower > 42 ? low : wall, lower: lower);
        foreach (var (i, j, x, y) in patch.Scatter(26, 48))
        {
            if (heights.At(x, y - 12) > Edge || heights.At(x - 10, y - 38) < Edge || heights.At(x + 10, y - 38) < Edge) continue;
            brush.Box(x - 11, y - 12, 20, 24, Luck(i, j, 50) < 0.5f ? region.Cliff : low, round: 6);
            brush.Stroke(2.2f, line, 0.55f, x + 10, y - 10, x + 10, y + 8, x + 4, y + 13);
        }
        string ground = region.Top ?? region.Grass, lip = region.Top is null ? region.Shade : region.Cliff;
        brush.Fill(top, lip, lower: 8);
        brush.Fill(top, ground);
        foreach (var (i, j, x, y) in patch.Scatter(70, 51))
            if (heights.At(x, y) > 0.85f && Luck(i, j, 53) < 0.6f) brush.Stroke(2.6f, lip, 1, x - 14, y, x - 3, y - 5, x + 4, y + 1, x + 15, y - 2);
    }
}
