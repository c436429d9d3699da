/*
 * Paints the floor of one cell per call. Lay clips the canvas to the cell, picks a painter by the
 * first word of the look, and leaves kinds without a painter to the tile cloth. The painters work
 * in map coordinates: a board or slab that spans several cells is painted whole by each cell it
 * touches, and the clip keeps that cell's share. The cells therefore agree only as long as
 * position, tone and marks of a piece come from the numbers of the piece and not from those of the
 * cell. CellShape.Chance supplies this variation, with a different last number for each use.
 */
using SkiaSharp;

namespace Art;

/// <summary>Floors whose boards, slabs and mats are larger than a cell and differ from each other. All other kinds are tiles that repeat.</summary>
static class RoomFloors
{
    /// <summary>
    /// Neighbouring cells overlap by twice Hair, so that no seam shows between two clips: cell 0 is
    /// painted from -0.4 to 68.4.
    /// </summary>
    const float Cell = 68, Hair = 0.4f;
    const string White = "#FFFFFF";

    /// <param name="look">A kind and its two colours.</param>
    public static void Lay(Brush brush, TileCloth cloth, string look, int i, int j)
    {
        // Both colours are read before the kind is looked at, so a look of fewer than three words
        // throws, even for a kind that goes to the cloth.
        string[] words = look.Split(' ');
        var (a, b) = (words[1], words[2]);
        brush.Canvas.Save();
        brush.Canvas.ClipRect(SKRect.Create(i * Cell - Hair, j * Cell - Hair, Cell + 2 * Hair, Cell + 2 * Hair));
        switch (words[0])
        {
            case "wood" or "deck": Boards(brush, a, b, i, j); break;
            case "stone": Flags(brush, a, b, i, j); break;
            case "tile": Tile(brush, a, b, i, j); break;
            case "marble": Marble(brush, a, b, i, j); break;
            case "parquet": Parquet(brush, a, b, i, j); break;
            case "plates": Plate(brush, a, b, i, j); break;
            case "tatami": Tatami(brush, a, b, i, j); break;
            case "bath": Ripples(brush, a, b, i, j); break;
            default: cloth.Lay("floors", look, i * Cell, j * Cell); break;
        }
        brush.Canvas.Restore();
    }

    /// <summary>The net of light on the bottom of clear water.</summary>
    public static void Glitter(Brush brush, int i, int j, string colour, float opacity)
    {
        // The knot of a cell lies between 0.2 and 0.8 of its width and height, because the chance
        // from -1 to 1 moves it by at most 0.3 from the middle. It depends on the cell's numbers
        // alone, so both cells at the ends of a thread find it in the same place.
        SKPoint Knot(int x, int y) => new((x + 0.5f + 0.3f * CellShape.Chance(x, y, 21)) * Cell, (y + 0.5f + 0.3f * CellShape.Chance(x, y, 22)) * Cell);
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(i - 1, j), (i + 1, j), (i, j - 1), (i, j + 1)])
        {
            // The sums are the same from either end, so both cells bend their common thread alike:
            // (2, 5) and (3, 5) each ask for 5 and 10. With i and j alone the thread would break
            // at the edge.
            var bend = new SKPoint(14 * CellShape.Chance(i + x, j + y, 23), 14 * CellShape.Chance(i + x, j + y, 24));
            using var thread = Shapes.Curve(Knot(i, j), Shapes.Between(Knot(i, j), Knot(x, y), 0.5f) + bend, Knot(x, y));
            brush.Line(thread, 3.5f, colour, opacity);
        }
    }

    static void Boards(Brush brush, string a, string b, int i, int j)
    {
        Under(brush, b, i, j);
        // Three rows to a cell, and boards of 238, which is three and a half cells.
        Courses(i, j, 3, 238, (board, luck) =>
        {
            brush.Box(board.Left + 0.8f, board.Top + 0.7f, board.Width - 1.6f, board.Height - 1.4f, Tone(a, b, luck, 0.4f));
            // The sine scatters the grain along the board. It strays at most 70 + 30 = 100 from
            // the middle, which stays within the half length of 119.
            float x = board.MidX + 70 * MathF.Sin(luck * 40), y = board.MidY + 4 * luck;
            brush.Stroke(1.3f, b, 0.55f, x - 26, y, x + 14, y);
            brush.Stroke(1.3f, b, 0.4f, x - 6, y + 5, x + 30, y + 5);
        });
    }

    static void Flags(Brush brush, string a, string b, int i, int j)
    {
        Under(brush, b, i, j);
        Courses(i, j, 1, 96, (slab, luck) =>
        {
            brush.Box(slab.Left + 1.6f, slab.Top + 1.6f, slab.Width - 3.2f, slab.Height - 3.2f, Tone(a, b, luck, 0.5f), round: 9);
            brush.Stroke(2.5f, White, 0.2f, slab.Left + 12, slab.Top + 7, slab.Left + 44, slab.Top + 7);
            if (luck > 0.7f) brush.Stroke(1.6f, b, 1, slab.MidX, slab.Bottom - 2, slab.MidX + 7, slab.Bottom - 16, slab.MidX + 2, slab.Bottom - 27);
        });
    }

    static void Tile(Brush brush, string a, string b, int i, int j)
    {
        float x = i * Cell, y = j * Cell, luck = CellShape.Chance(i, j, 11);
        Under(brush, b, i, j);
        // Even cells take 0 to 0.2 of the second colour and odd ones 0.3 to 0.5. The ranges do not
        // meet, so the chequers stay visible whatever the luck.
        brush.Box(x + 1, y + 1, Cell - 2, Cell - 2, Colours.Mix(a, b, ((i + j) & 1) * 0.3f + 0.1f * (1 + luck)), round: 3);
        if (luck < 0.3f) return;
        brush.Stroke(3, White, 0.3f, x + 10, y + 26, x + 26, y + 10);
        brush.Stroke(2, White, 0.3f, x + 11, y + 35, x + 19, y + 27);
    }

    /// <summary>Slabs of two cells, set on their corners.</summary>
    static void Marble(Brush brush, string a, string b, int i, int j)
    {
        // Rounds to the nearest even corner, which is one of the cell's own four: i = 1 and i = 2
        // both give 2. The slab around it fills half of the cell, and the first colour left in the
        // other half forms the slabs between.
        float x = ((i + 1) & ~1) * Cell, y = ((j + 1) & ~1) * Cell, luck = CellShape.Chance(i, j, 12);
        Under(brush, a, i, j);
        using var slab = Shapes.Polygon(1, x - Cell, y, x, y - Cell, x + Cell, y, x, y + Cell);
        brush.Fill(slab, b);
        brush.Line(slab, 1.6f, Colours.Mix(b, "#0F204A", 0.12f));
        // The vein goes by the cell and not by the slab, so it has to stay within the cell: from
        // 10 to 56 across and from 6 to 54 down.
        float left = i * Cell + 10, top = j * Cell + 30 + 14 * luck;
        if (MathF.Abs(luck) > 0.4f) brush.Stroke(1.6f, White, 0.4f, left, top + 10, left + 16, top + 2, left + 25, top + 5, left + 46, top - 10);
    }

    static void Parquet(Brush brush, string a, string b, int i, int j)
    {
        const float slat = Cell / 3;
        Under(brush, b, i, j);
        for (int n = 0; n < 3; n++)
        {
            string tone = Tone(a, b, CellShape.Chance(i, j, 13 + n), 0.4f);
            // Slats lie in even cells and stand in odd ones, so each cell crosses its four
            // neighbours.
            if (((i + j) & 1) == 0) brush.Box(i * Cell + 0.7f, j * Cell + n * slat + 0.7f, Cell - 1.4f, slat - 1.4f, tone);
            else brush.Box(i * Cell + n * slat + 0.7f, j * Cell + 0.7f, slat - 1.4f, Cell - 1.4f, Colours.Mix(tone, b, 0.25f));
        }
    }

    /// <summary>Steel, two cells square, with a rivet in each corner; one in six is a grating.</summary>
    static void Plate(Brush brush, string a, string b, int i, int j)
    {
        const float edge = 2 * Cell;
        // Clearing the lowest bit rounds down to an even number, below zero too (-1 becomes -2),
        // so all four cells of a plate get the same corner and luck.
        float x = (i & ~1) * Cell, y = (j & ~1) * Cell, luck = CellShape.Chance(i & ~1, j & ~1, 16);
        Under(brush, b, i, j);
        brush.Box(x + 1.5f, y + 1.5f, edge - 3, edge - 3, Tone(a, b, luck, 0.35f), round: 5);
        brush.Stroke(2, White, 0.2f, x + 8, y + 5, x + edge - 8, y + 5);
        // Each cell paints only the rivet in its own corner of the plate: 13 from the left edge
        // for an even i, 123 for an odd one.
        float rivetX = x + 13 + (i & 1) * (edge - 26), rivetY = y + 14 + (j & 1) * (edge - 27);
        brush.Oval(rivetX, rivetY, 3.6f, 3.6f, b);
        brush.Oval(rivetX - 0.8f, rivetY - 0.8f, 1.6f, 1.6f, White, 0.45f);
        if (luck < 0.66f) return;
        for (float slot = 34; slot < edge - 34; slot += 13) brush.Box(x + 32, y + slot, edge - 64, 5, b, round: 2.5f);
    }

    /// <summary>Mats of two cells in pairs, each pair across its neighbours, with cloth along their long sides.</summary>
    static void Tatami(Brush brush, string straw, string hem, int i, int j)
    {
        // Blocks of two by two cells take turns: cells 0 and 1 hold two upright mats side by side,
        // cells 2 and 3 of the same rows two lying ones. The shift rounds down for negative cells
        // as well.
        bool upright = (((i >> 1) + (j >> 1)) & 1) == 0;
        var mat = upright ? SKRect.Create(i * Cell, (j & ~1) * Cell, Cell, 2 * Cell) : SKRect.Create((i & ~1) * Cell, j * Cell, 2 * Cell, Cell);
        // The long sides draw in by 3 and let the hem colour beneath show as cloth; the short ones
        // leave only a thin joint.
        var inner = SKRect.Inflate(mat, upright ? -3 : -0.7f, upright ? -0.7f : -3);
        Under(brush, hem, i, j);
        brush.Box(inner.Left, inner.Top, inner.Width, inner.Height, Colours.Mix(straw, hem, upright ? 0.1f : 0));
        for (float at = 8.5f; at < Cell - 4; at += 8.5f)
            if (upright) brush.Box(mat.Left + at, mat.Top, 1, mat.Height, hem, 0.16f);
            else brush.Box(mat.Left, mat.Top + at, mat.Width, 1, hem, 0.16f);
    }

    static void Ripples(Brush brush, string water, string light, int i, int j)
    {
        Under(brush, water, i, j);
        Glitter(brush, i, j, Colours.Mix(water, light, 0.6f), 1);
    }

    /// <summary>Calls for the pieces that reach into a cell when they lie in shifted rows, each with a number between -1 and 1 of its own.</summary>
    static void Courses(int i, int j, int rows, float length, Action<SKRect, float> lay)
    {
        for (int row = j * rows; row < (j + 1) * rows; row++)
        {
            // Each row starts 0.41 of a length further than the last, give or take 0.1, so that
            // joints do not line up. The shift depends on the row only, which makes all cells
            // along it agree.
            float shift = (row * 0.41f + 0.1f * CellShape.Chance(row, 0, 9)) * length;
            // Starts with the piece that holds the cell's left edge and stops at the first that
            // begins beyond its right one. With length 96 and shift 0, cell 2 spans 136 to 204 and
            // gets pieces 1 (96 to 192) and 2 (192 to 288).
            for (int n = (int)MathF.Floor((i * Cell - shift) / length); n * length + shift < (i + 1) * Cell; n++)
                lay(SKRect.Create(n * length + shift, row * Cell / rows, length, Cell / rows), CellShape.Chance(n, row, 10));
        }
    }

    /// <summary>
    /// Reaches 2 beyond the cell, more than the clip lets through, so the ground fills the clip to
    /// its edge.
    /// </summary>
    static void Under(Brush brush, string colour, int i, int j) => brush.Box(i * Cell - 2, j * Cell - 2, Cell + 4, Cell + 4, colour);

    /// <summary>
    /// Luck above 0 mixes in the second colour, up to depth; otherwise white, up to 0.07. Luck 0.5
    /// at depth 0.4 gives 0.2 of b.
    /// </summary>
    static string Tone(string a, string b, float luck, float depth) => luck > 0 ? Colours.Mix(a, b, luck * depth) : Colours.Mix(a, White, -luck * 0.07f);
}
