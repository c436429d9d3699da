namespace Art;

/// <summary>Small things that lie or grow on open ground, somewhere in a cell.</summary>
static class Growth
{
    static (float X, float Y) Somewhere(int i, int j, float cell) => ((i + 0.5f + 0.28f * CellShape.Chance(i, j, 7)) * cell, (j + 0.5f + 0.28f * CellShape.Chance(i, j, 8)) * cell);

    public static void Tuft(Brush brush, int i, int j, float cell, string colour)
    {
        var (x, y) = Somewhere(i, j, cell);
        brush.Stroke(2.4f, colour, 1, x - 5, y - 4, x - 2, y + 4);
        brush.Stroke(2.4f, colour, 1, x, y - 7, x, y + 4);
        brush.Stroke(2.4f, colour, 1, x + 5, y - 4, x + 2, y + 4);
    }

    public static void Daisies(Brush brush, int i, int j, float cell, string petal)
    {
        var (x, y) = Somewhere(i, j, cell);
        foreach (var (dx, dy, heart) in (ReadOnlySpan<(float, float, string)>)[(0, 0, "#FFD95A"), (15, 7, "#F9A8BE")])
        {
            for (int leaf = 0; leaf < 4; leaf++) brush.Oval(x + dx + (leaf % 2 * 2 - 1) * 2.3f, y + dy + (leaf / 2 * 2 - 1) * 2.3f, 2.6f, 2.6f, petal);
            brush.Oval(x + dx, y + dy, 1.9f, 1.9f, heart);
        }
    }

    public static void Pebbles(Brush brush, int i, int j, float cell)
    {
        var (x, y) = Somewhere(i, j, cell);
        brush.Oval(x, y, 4.2f, 2.6f, Shore.YellowSand[1]);
        brush.Oval(x + 9, y + 4, 2.4f, 1.6f, Shore.YellowSand[1]);
    }
}
