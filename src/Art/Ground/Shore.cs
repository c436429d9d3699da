using SkiaSharp;

namespace Art;

/// <summary>
/// The smooth edge of a set of cells. It runs round the corners of the cells: each corner looks at the four cells around
/// it, and all 16 cases meet in the middles of the cells' sides, at right angles. So squares painted apart still join.
/// </summary>
static class Shore
{
    public const float Cell = 64;

    /// <summary>
    /// For each corner, which of its cells are filled (1 north-west, 2 north-east, 4 south-east, 8 south-west): the sides
    /// from and to which the edge runs, and the corners that close the filled side.
    /// </summary>
    static readonly (char From, char To, string Close)[][] Cases =
    [
        [], [('N', 'W', "1")], [('E', 'N', "2")], [('E', 'W', "12")], [('S', 'E', "4")], [('N', 'W', "1"), ('S', 'E', "4")], [('S', 'N', "24")], [('S', 'W', "124")],
        [('W', 'S', "8")], [('N', 'S', "81")], [('E', 'N', "2"), ('W', 'S', "8")], [('E', 'S', "812")], [('W', 'E', "48")], [('N', 'E', "481")], [('W', 'N', "248")], [],
    ];

    /// <summary>Traces all corners of an area of cells. The fill is closed, the edge is open where the area ends.</summary>
    /// <param name="rough">Takes the ruler out of the coast; rooms are straight.</param>
    public static (SKPath Fill, SKPath Edge) Trace(Func<int, int, bool> has, SKRectI area, bool rough = true)
    {
        using SKPathBuilder fill = new(), edge = new();
        for (int row = area.Top; row <= area.Bottom; row++)
            for (int column = area.Left; column <= area.Right; column++)
            {
                int filled = (has(column - 1, row - 1) ? 1 : 0) + (has(column, row - 1) ? 2 : 0) + (has(column, row) ? 4 : 0) + (has(column - 1, row) ? 8 : 0);
                if (filled == 15) fill.AddRect(SKRect.Create((column - 0.5f) * Cell, (row - 0.5f) * Cell, Cell, Cell));
                foreach (var (from, to, close) in Cases[filled])
                {
                    var (start, out1) = Side(from, column, row, rough);
                    var (end, out2) = Side(to, column, row, rough);
                    foreach (var path in (SKPathBuilder[])[fill, edge])
                    {
                        path.MoveTo(start);
                        path.CubicTo(start + out1, end + out2, end);
                    }
                    foreach (char corner in close) fill.LineTo(Corner(corner, column, row));
                    fill.Close();
                }
            }
        return (fill.Detach(), edge.Detach());
    }

    /// <summary>A fixed number from 0 to 1 for a place.</summary>
    public static float Chance(int column, int row, int kind)
    {
        uint n = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77 ^ (uint)kind * 0xC2B2AE3D;
        n = (n ^ (n >> 15)) * 0x2C1B3C6D;
        n = (n ^ (n >> 12)) * 0x297A2D39;
        return (n ^ (n >> 15)) / (uint.MaxValue + 1f);
    }

    /// <summary>Where the edge crosses a side of the square round a corner, and the way inwards.</summary>
    static (SKPoint At, SKPoint Inwards) Side(char side, int column, int row, bool rough)
    {
        const float half = Cell / 2, pull = half * 0.55f;
        float x = column * Cell, y = row * Cell;
        float Shift(int c, int r, int kind) => rough ? Chance(c, r, kind) * 10 - 5 : 0;
        return side switch
        {
            'N' => (new(x + Shift(column, row, 1), y - half), new(0, pull)),
            'S' => (new(x + Shift(column, row + 1, 1), y + half), new(0, -pull)),
            'W' => (new(x - half, y + Shift(column, row, 2)), new(pull, 0)),
            _ => (new(x + half, y + Shift(column + 1, row, 2)), new(-pull, 0)),
        };
    }

    static SKPoint Corner(char corner, int column, int row)
    {
        const float half = Cell / 2;
        float x = column * Cell, y = row * Cell;
        return corner switch { '1' => new(x - half, y - half), '2' => new(x + half, y - half), '4' => new(x + half, y + half), _ => new(x - half, y + half) };
    }
}
