using SkiaSharp;

namespace Art;

/// <summary>
/// A set of cells with a soft outline. It is drawn round the corners of the cells, each after the four cells around it,
/// and all pieces meet at the middles of the cells' sides at right angles, so no seam shows. Cells that touch only at
/// a corner stay apart, as they do for whoever walks there. y runs down.
/// </summary>
sealed class CellShape : IDisposable
{
    /// <summary>
    /// For each pattern of the four cells round a corner (1 north-west, 2 north-east, 4 south-east, 8 south-west) the sides
    /// where the edge comes in and goes out, and the cells by which the shape closes.
    /// </summary>
    static readonly (char From, char To, string Close)[][] Patterns =
    [
        [], [('N', 'W', "1")], [('E', 'N', "2")], [('E', 'W', "12")], [('S', 'E', "4")], [('N', 'W', "1"), ('S', 'E', "4")],
        [('S', 'N', "24")], [('S', 'W', "124")],
        [('W', 'S', "8")], [('N', 'S', "81")], [('E', 'N', "2"), ('W', 'S', "8")], [('E', 'S', "812")], [('W', 'E', "48")],
        [('N', 'E', "481")], [('W', 'N', "248")], [],
    ];

    readonly float cell, half;
    readonly bool rough;

    /// <param name="has">Whether a cell belongs to it, by column and row.</param>
    /// <param name="area">The part that is wanted, in cells.</param>
    /// <param name="rough">Makes the edge a little uneven.</param>
    public CellShape(Func<int, int, bool> has, SKRectI area, float cell, bool rough = true)
    {
        (this.cell, half, this.rough) = (cell, cell / 2, rough);
        using SKPathBuilder fill = new(), edge = new();
        for (int j = area.Top; j <= area.Bottom; j++)
            for (int i = area.Left; i <= area.Right; i++)
            {
                int pattern = (has(i - 1, j - 1) ? 1 : 0) + (has(i, j - 1) ? 2 : 0) + (has(i, j) ? 4 : 0) + (has(i - 1, j) ? 8 : 0);
                if (pattern == 15) fill.AddRect(new(i * cell - half, j * cell - half, i * cell + half, j * cell + half));
                foreach (var (from, to, close) in Patterns[pattern]) Add(i, j, from, to, close, fill, edge);
                IsEmpty &= pattern == 0;
            }
        Fill = fill.Detach();
        Edge = edge.Detach();
    }

    public SKPath Fill { get; }

    /// <summary>The outline alone, as open curves.</summary>
    public SKPath Edge { get; }

    public bool IsEmpty { get; } = true;

    public void Dispose()
    {
        Fill.Dispose();
        Edge.Dispose();
    }

    /// <summary>A random-looking number between -1 and 1, always the same for the same arguments.</summary>
    public static float Chance(int i, int j, int what)
    {
        uint hash = (uint)(i * 7349 + j * 9151 + what * 3571) * 2654435761u;
        hash ^= hash >> 15;
        return (hash * 2246822519u >> 8) / (float)(1 << 23) - 1;
    }

    void Add(int i, int j, char from, char to, string close, SKPathBuilder fill, SKPathBuilder edge)
    {
        var ((start, away), (end, back)) = (Side(i, j, from), Side(i, j, to));
        foreach (var path in (ReadOnlySpan<SKPathBuilder>)[fill, edge])
        {
            path.MoveTo(start);
            path.CubicTo(start + away, end + back, end);
        }
        foreach (char corner in close)
            fill.LineTo(i * cell + (corner is '1' or '8' ? -half : half), j * cell + (corner is '1' or '2' ? -half : half));
        fill.Close();
    }

    /// <summary>Where the edge crosses a side of the square round the corner, and the way inward.</summary>
    (SKPoint At, SKPoint Inward) Side(int i, int j, char side)
    {
        float x = i * cell, y = j * cell, pull = half * 0.55f;
        return side switch
        {
            'N' => (new(x + Shift(i, j, 1), y - half), new(0, pull)),
            'S' => (new(x + Shift(i, j + 1, 1), y + half), new(0, -pull)),
            'W' => (new(x - half, y + Shift(i, j, 2)), new(pull, 0)),
            _ => (new(x + half, y + Shift(i + 1, j, 2)), new(-pull, 0)),
        };
    }

    float Shift(int i, int j, int axis) => rough ? 5 * Chance(i, j, axis) : 0;
}
