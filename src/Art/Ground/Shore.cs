using SkiaSharp;

namespace Art;

/// <summary>Where land meets the sea: depths, foam and beach round a set of cells.</summary>
/// <param name="Sea">From deep to shallow, then foam: six colours.</param>
/// <param name="Sand">The beach and its shade.</param>
sealed record Shore(Func<int, int, bool> IsLand, float Cell, string[] Sea, string[] Sand)
{
    public static readonly string[] BlueSea = ["#2487C6", "#2E95D0", "#3AA7DB", "#46B7E2", "#6FD3EE", "#EAFBFF"];
    public static readonly string[] YellowSand = ["#F8E6B4", "#E6CA88"];

    /// <summary>How many cells away land still colours the water.</summary>
    public const int Reach = 3;

    static readonly float[] Depths = [330, 230, 140, 60];

    public CellShape Trace(SKRectI cells) => new(IsLand, SKRectI.Inflate(cells, Reach, Reach), Cell);

    /// <summary>Whether land and water meet in or beside these cells.</summary>
    public bool HasCoast(SKRectI cells)
    {
        bool first = IsLand(cells.Left, cells.Top);
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++)
                if (IsLand(i, j) != first) return true;
        return false;
    }

    public void Paint(Brush brush, CellShape land)
    {
        for (int i = 0; i < Depths.Length; i++) brush.Line(land.Edge, Depths[i], Sea[i + 1]);
        PaintFoam(brush, land, ring: 30, foam: 17);
        PaintBeach(brush, land);
    }

    /// <summary>Paints only the foam, at its widest. The game fades it in and out over the ground, which makes the waves.</summary>
    public void PaintWideFoam(Brush brush, CellShape land)
    {
        PaintFoam(brush, land, ring: 38, foam: 13);
        brush.Erase(land, line: 7);
    }

    public void PaintBeach(Brush brush, CellShape land)
    {
        brush.Line(land.Edge, 7, Sand[1]);
        brush.Fill(land.Fill, Sand[0]);
    }

    void PaintFoam(Brush brush, CellShape land, float ring, float foam)
    {
        brush.Line(land.Edge, ring + 5, Sea[5], 0.55f);
        brush.Line(land.Edge, ring - 1, Sea[4]);
        brush.Line(land.Edge, foam, Sea[5]);
    }
}
