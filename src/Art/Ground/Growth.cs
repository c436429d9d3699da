/*
 * Draws small decorations straight onto the Brush it is handed and keeps no state between calls.
 * The caller picks the place; only the Tuft that takes a cell works it out, through Somewhere.
 * What varies comes from Chance or Luck, called with column, row and a number for that one choice,
 * so a cell turns out alike in neighbouring squares of ground that overlap.
 */
using SkiaSharp;
using static Art.Patch;

namespace Art;

/// <summary>Small things that lie or grow on open ground and on water. Column and row decide how each turns out.</summary>
static class Growth
{
    /// <summary>
    /// Chance lies between -1 and 1, so the place keeps between 0.22 and 0.78 of the cell: in
    /// column 3 of cells of 64, x falls between about 206 and 242.
    /// </summary>
    static (float X, float Y) Somewhere(int i, int j, float cell) =>
        ((i + 0.5f + 0.28f * CellShape.Chance(i, j, 7)) * cell, (j + 0.5f + 0.28f * CellShape.Chance(i, j, 8)) * cell);

    public static void Tuft(Brush brush, int i, int j, float cell, string colour) => Tuft(brush, Somewhere(i, j, cell), colour);

    public static void Tuft(Brush brush, (float X, float Y) at, string colour)
    {
        var (x, y) = at;
        brush.Stroke(2.4f, colour, 1, x - 5, y - 4, x - 2, y + 4);
        brush.Stroke(2.4f, colour, 1, x, y - 7, x, y + 4);
        brush.Stroke(2.4f, colour, 1, x + 5, y - 4, x + 2, y + 4);
    }

    /// <summary>A fan of long blades.</summary>
    public static void LongGrass(Brush brush, float x, float y, string dark, string light)
    {
        using var blades = new SKPathBuilder();
        blades.MoveTo(x - 14, y);
        // One outline runs up and down through all the blades. The feet between them stop 7 above
        // the ground, which keeps the fan joined; only the last, with its tip of 22, comes down to
        // y.
        foreach (var (tip, high, foot) in (ReadOnlySpan<(float, float, float)>)[(-21, 17, -8), (-11, 26, -2), (2, 30, 4), (14, 24, 9), (22, 14, 14)])
        {
            blades.QuadTo(x + foot - 6, y - high / 2, x + tip, y - high);
            blades.QuadTo(x + foot, y - high / 1.5f, x + foot, y - (tip > 20 ? 0 : 7));
        }
        using var path = blades.Detach();
        brush.Fill(path, dark);
        brush.Stroke(2.4f, light, 1, x - 3, y - 2, x - 6, y - 12);
        brush.Stroke(2.4f, light, 1, x + 4, y - 2, x + 6, y - 11);
    }

    public static void Flower(Brush brush, float x, float y, string colour, float size = 1)
    {
        for (int petal = 0; petal < 5; petal++)
            brush.Oval(x + 4.6f * size * MathF.Sin(petal * MathF.Tau / 5), y - 4.2f * size * MathF.Cos(petal * MathF.Tau / 5),
                3.5f * size, 3.4f * size, colour);
        brush.Oval(x, y, 2.5f * size, 2.5f * size, "#F2B632");
    }

    /// <summary>A leaf or a petal, turned by chance.</summary>
    public static void Fallen(Brush brush, float x, float y, float luck, string colour)
    {
        brush.Canvas.Save();
        // A luck of 0.25 turns it by 450 degrees, which looks like 90. Without the Restore,
        // whatever is painted next would turn too.
        brush.Canvas.RotateDegrees(1800 * luck, x, y);
        brush.Oval(x, y, 7, 4, colour);
        brush.Oval(x + 4, y, 5, 2, colour);
        brush.Canvas.Restore();
    }

    /// <summary>A shell, a starfish, or the marks of the wind.</summary>
    public static void Strand(Brush brush, float x, float y, int i, int j, string shade, bool hasShells)
    {
        // One number decides: below 0.06 a starfish, to 0.11 a white shell, to 0.16 a pink one, to
        // 0.4 wind marks, to 0.62 two small spots, above that nothing. Without shells the lowest
        // band stays bare.
        float luck = Luck(i, j, 31);
        if (luck < 0.16f && !hasShells) return;     // snow covers them
        if (luck < 0.06f)
            for (int arm = 0; arm < 5; arm++)
                brush.Stroke(5, "#F59B78", 1, x, y, x + 8 * MathF.Sin(arm * MathF.Tau / 5 + i), y + 7 * MathF.Cos(arm * MathF.Tau / 5 + i));
        else if (luck < 0.16f)
        {
            brush.Oval(x, y + 2, 9, 7, shade);
            brush.Oval(x, y, 8, 6.5f, luck < 0.11f ? "#FFFFFF" : "#F9C4CC");
            for (int rib = -1; rib <= 1; rib++) brush.Stroke(1.2f, "#D9A58C", 1, x, y + 5, x + rib * 4.5f, y - 3);
        }
        else if (luck < 0.4f)
            for (int row = 0; row < 2; row++)
                brush.Stroke(2.6f, shade, 0.7f, x - 18 + row * 12, y + row * 9, x - 6 + row * 12, y - 3 + row * 9, x + 10 + row * 12, y + row * 9);
        else if (luck < 0.62f)
        {
            brush.Oval(x, y, 4.2f, 2.6f, shade);
            brush.Oval(x + 9, y + 4, 2.4f, 1.6f, shade);
        }
    }

    public static void LilyPads(Brush brush, float x, float y, int i, int j)
    {
        foreach (var (dx, dy, size) in (ReadOnlySpan<(float, float, float)>)[(0, 0, 19), (28 * MathF.Sign(CellShape.Chance(i, j, 24)), 14, 12), (-8, -21, 9)])
        {
            using var pad = new SKPathBuilder();
            pad.MoveTo(x + dx, y + dy);
            // Sweeping 322 degrees from the middle leaves a notch of 38. With forceMoveTo the arc
            // would start a piece of its own, and the notch would lose its point.
            pad.ArcTo(new(x + dx - size, y + dy - size * 0.7f, x + dx + size, y + dy + size * 0.7f), 360 * Luck(i, j, (int)size), 322, forceMoveTo: false);
            pad.Close();
            using var path = pad.Detach();
            brush.Fill(path, "#2F8467", lower: 3);
            brush.Fill(path, size > 15 ? "#8FD672" : "#74C468");
        }
        if (Luck(i, j, 25) < 0.35f) Flower(brush, x + 3, y - 4, "#FFC4D6", 1.3f);
    }

    public static void Floe(Brush brush, float x, float y, int i, int j)
    {
        // Squaring makes small floes commoner: luck 0.5 gives 27, and only luck above about 0.56
        // passes 30, where the line across the top appears.
        float size = 15 + 48 * MathF.Pow(Luck(i, j, 26), 2);
        SKPoint Corner(int k)
        {
            // Corners stand 60 degrees apart and stray by at most 18, so neighbours keep at least
            // 24 between them and the outline cannot cross itself.
            float angle = (k + 0.3f * CellShape.Chance(i, j, 40 + k)) * MathF.Tau / 6 + i, far = size * (0.8f + 0.3f * Luck(i, j, 50 + k));
            return new(x + far * MathF.Cos(angle), y + 0.66f * far * MathF.Sin(angle));
        }
        using var floe = Paving.Rounded([.. Enumerable.Range(0, 6).Select(Corner)], 5);
        brush.Line(floe, 12, "#D8F0FA", 0.3f, lower: 7);
        brush.Fill(floe, "#9CCBE8", lower: 7);
        brush.Fill(floe, "#F4FAFF");
        if (size > 30) brush.Stroke(2, "#C4DCEE", 1, x - size / 2, y - 4, x - 4, y + 2, x + size / 4, y - 7);
    }

    /// <summary>Stones and weed, seen through the water.</summary>
    public static void Sunken(Brush brush, float x, float y, int i, int j)
    {
        const string dim = "#0F4A7A";
        if (Luck(i, j, 27) < 0.5f)
            for (int blade = -1; blade <= 1; blade++) brush.Oval(x + blade * 8, y - 4 + 4 * Math.Abs(blade), 3.4f, 13 - 3 * Math.Abs(blade), dim, 0.12f);
        else
            for (int stone = 0; stone < 3; stone++) brush.Oval(x + stone * 15, y + stone % 2 * 12, 10 - 2.5f * stone, 6 - 1.3f * stone, dim, 0.1f);
    }
}
