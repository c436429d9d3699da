using SkiaSharp;

namespace Art;

/// <summary>Piers and bridges, cell by cell.</summary>
static class Planks
{
    const string Wood = "#D9AE78", Gap = "#8A5630", Shade = "#BC7E48", Ink = "#0F204A";
    const int Boards = 4;

    /// <summary>Width of an outline round the planks that covers piles and front boards.</summary>
    public const float Beside = 26;

    /// <summary>A bridge from west to east that stands alone, with its front board and edges; its middle is that of its cells.</summary>
    public static Picture Deck(int columns, int rows)
    {
        const float cell = 64, margin = 16;
        return new(columns * cell + 2 * margin, rows * cell + 2 * margin, canvas =>
        {
            using var brush = new Brush(canvas);
            canvas.Translate(margin, margin);
            for (int i = 0; i < columns; i++) Underside(brush, i, rows - 1, cell);
            for (int j = 0; j < rows; j++)
                for (int i = 0; i < columns; i++) Board(brush, i, j, cell, across: true);
            for (int i = 0; i < columns; i++)
            {
                Edges(brush, i, 0, cell, false, false, true, false);
                Edges(brush, i, rows - 1, cell, false, false, false, true);
            }
        });
    }

    /// <summary>Piers and fixed bridges: boards across the way, a dark edge, piles; and the ladders on them.</summary>
    public static void Paint(Brush brush, SKRectI cells, float cell, Func<int, int, bool> isWood, Func<int, int, bool> isLand,
        Func<int, int, bool>? isLadder = null)
    {
        bool IsWater(int i, int j) => !isWood(i, j) && !isLand(i, j);
        ILand.ForEach(cells, (i, j) => { if (EndsOverWater(i, j)) Underside(brush, i, j, cell); });
        ILand.ForEach(cells, (i, j) => { if (isWood(i, j)) Board(brush, i, j, cell, RunsAcross(i, j)); });
        ILand.ForEach(cells, (i, j) =>
        {
            if (isWood(i, j)) Edges(brush, i, j, cell, IsWater(i - 1, j), IsWater(i + 1, j), IsWater(i, j - 1), EndsOverWater(i, j));
            if (isLadder?.Invoke(i, j) == true) Ladder(brush, i, j, cell);
        });
        ILand.ForEach(SKRectI.Inflate(cells, 1, 1), (i, j) => { if (isWood(i, j)) Piles(brush, i, j, cell, RunsAcross(i, j), isWood); });

        // whether the planks end here, and anywhere along this end there is water below: a front board runs from side to side
        bool EndsOverWater(int i, int j)
        {
            if (!Ends(i, j)) return false;
            bool isWet = IsWater(i, j + 1);
            for (int way = -1; way <= 1; way += 2)
                for (int k = i + way; !isWet && Ends(k, j) && Math.Abs(k - i) < 8; k += way) isWet = IsWater(k, j + 1);
            return isWet;
        }

        bool Ends(int i, int j) => isWood(i, j) && !isWood(i, j + 1);

        // whether the way leads from west to east
        bool RunsAcross(int i, int j) => Run(i, j, 1, 0) > Run(i, j, 0, 1);

        int Run(int i, int j, int dx, int dy)
        {
            int length = 0;
            for (int way = -1; way <= 1; way += 2)
                for (int k = 1; k < 8 && isWood(i + dx * k * way, j + dy * k * way); k++) length++;
            return length;
        }
    }

    /// <summary>Four boards across the way, each with its shade and two nails.</summary>
    public static void Board(Brush brush, int i, int j, float cell, bool across)
    {
        float x = i * cell, y = j * cell, width = cell / Boards;
        brush.Box(x, y, cell, cell, Gap);
        for (int board = 0; board < Boards; board++)
        {
            float at = board * width + 0.8f;
            if (across)
            {
                brush.Box(x + at, y, width - 1.6f, cell, Wood);
                brush.Box(x + at + width - 5, y, 3.4f, cell, Shade, 0.5f);
                foreach (float nail in (ReadOnlySpan<float>)[6, cell - 6]) brush.Oval(x + at + 5, y + nail, 1.3f, 1.3f, Ink, 0.55f);
            }
            else
            {
                brush.Box(x, y + at, cell, width - 1.6f, Wood);
                brush.Box(x, y + at + width - 5, cell, 3.4f, Shade, 0.5f);
                foreach (float nail in (ReadOnlySpan<float>)[6, cell - 6]) brush.Oval(x + nail, y + at + 5, 1.3f, 1.3f, Ink, 0.55f);
            }
        }
    }

    /// <summary>The front board and its shadow on the water, under a cell with nothing below.</summary>
    public static void Underside(Brush brush, int i, int j, float cell)
    {
        float x = i * cell, y = (j + 1) * cell;
        brush.Box(x, y + 8, cell, 14, "#123A3A", 0.18f);
        brush.Box(x, y - 1, cell, 12, Gap);
        brush.Stroke(2, Ink, 1, x, y + 11, x + cell, y + 11);
    }

    public static void Edges(Brush brush, int i, int j, float cell, bool west, bool east, bool north, bool south)
    {
        float x = i * cell, y = j * cell;
        if (west) brush.Stroke(2, Ink, 1, x, y, x, y + cell);
        if (east) brush.Stroke(2, Ink, 1, x + cell, y, x + cell, y + cell);
        if (north) brush.Stroke(2, Ink, 1, x, y, x + cell, y);
        if (south) brush.Stroke(2, Ink, 1, x, y + cell, x + cell, y + cell);
    }

    /// <summary>Posts on both sides of the way, at every second cell.</summary>
    public static void Piles(Brush brush, int i, int j, float cell, bool across, Func<int, int, bool> isWood)
    {
        if ((across ? i : j) % 2 != 0) return;
        float x = i * cell, y = j * cell;
        if (across)
        {
            if (!isWood(i, j - 1)) Pile(brush, x + cell / 2, y);
            if (!isWood(i, j + 1)) Pile(brush, x + cell / 2, y + cell + 6);
        }
        else
        {
            if (!isWood(i - 1, j)) Pile(brush, x - 2, y + cell / 2);
            if (!isWood(i + 1, j)) Pile(brush, x + cell + 2, y + cell / 2);
        }
    }

    /// <summary>Steps down into the water: here boats are boarded.</summary>
    public static void Ladder(Brush brush, int i, int j, float cell)
    {
        float x = i * cell, y = j * cell;
        foreach (float side in (ReadOnlySpan<float>)[12, cell - 12])
        {
            brush.Stroke(9, Ink, 1, x + side, y, x + side, y + cell);
            brush.Stroke(5, Shade, 1, x + side, y, x + side, y + cell);
        }
        for (float rung = 8; rung < cell; rung += 16)
        {
            brush.Stroke(9, Ink, 1, x + 12, y + rung, x + cell - 12, y + rung);
            brush.Stroke(5, Wood, 1, x + 12, y + rung, x + cell - 12, y + rung);
        }
    }

    static void Pile(Brush brush, float x, float foot)
    {
        brush.Box(x - 9.5f, foot - 26, 19, 40, Ink, round: 6);
        brush.Box(x - 7, foot - 22, 14, 33.5f, Shade, round: 4);
        brush.Box(x + 1.5f, foot - 18, 5.5f, 29, Gap, 0.55f, 3);
        brush.Oval(x, foot - 20, 7, 4.2f, Wood);
    }
}
