using System.Numerics;

namespace Engine;

/// <summary>
/// The cells of a map that lie in some shapes, each with the name of its shape: a cell is filled when its centre lies
/// inside. Cell (0, 0) begins at the map's origin; x grows to the right, y upward. Asking costs one array access.
/// </summary>
public sealed class CellGrid
{
    public static readonly CellGrid Empty = new([], 1);

    readonly ushort[] cells = [];       // 0: empty, else the name's number
    readonly List<string> names = [""];

    public CellGrid(IReadOnlyList<MapShape> shapes, float cell)
    {
        var points = shapes.SelectMany(s => s.Outlines).SelectMany(o => o).ToList();
        if (points.Count == 0) return;
        Left = (int)MathF.Floor(points.Min(p => p.X) / cell);
        Low = (int)MathF.Floor(points.Min(p => p.Y) / cell);
        Width = (int)MathF.Ceiling(points.Max(p => p.X) / cell) - Left;
        Height = (int)MathF.Ceiling(points.Max(p => p.Y) / cell) - Low;
        cells = new ushort[Width * Height];
        foreach (var shape in shapes) Fill(shape, cell);
    }

    /// <summary>The bounds of the filled cells.</summary>
    public int Left { get; }
    public int Low { get; }
    public int Width { get; }
    public int Height { get; }

    public bool Has(int x, int y) => Place(x, y) is { } at && cells[at] != 0;

    public string? Name(int x, int y) => Place(x, y) is { } at && cells[at] is var n and not 0 ? names[n] : null;

    /// <summary>All filled cells, row by row from the lowest, x first.</summary>
    public IEnumerable<(int X, int Y)> All()
    {
        for (int i = 0; i < cells.Length; i++)
            if (cells[i] != 0) yield return (Left + i % Width, Low + i / Width);
    }

    /// <summary>Takes a cell away or puts one back, within the filled part.</summary>
    public void Set(int x, int y, bool filled)
    {
        if (Place(x, y) is not { } at) return;
        cells[at] = filled ? (ushort)Math.Max((int)cells[at], 1) : (ushort)0;
        if (filled && names.Count == 1) names.Add("");
    }

    /// <summary>Row by row: between the first and second crossing with the outlines, the third and fourth, and so on.</summary>
    void Fill(MapShape shape, float cell)
    {
        int number = names.IndexOf(shape.Name, 1);
        if (number < 0)
        {
            number = names.Count;
            names.Add(shape.Name);
        }
        var crossings = new List<float>();
        int first = (int)MathF.Floor(shape.Outlines.Min(o => o.Min(p => p.Y)) / cell) - Low;
        int last = (int)MathF.Ceiling(shape.Outlines.Max(o => o.Max(p => p.Y)) / cell) - Low;
        for (int row = first; row < last; row++)
        {
            float y = (Low + row + 0.5f) * cell;
            crossings.Clear();
            foreach (var outline in shape.Outlines)
                for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
                {
                    Vector2 a = outline[i], b = outline[j];
                    if (a.Y > y != b.Y > y) crossings.Add(a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y));
                }
            crossings.Sort();
            for (int i = 0; i + 1 < crossings.Count; i += 2)
            {
                int from = (int)MathF.Ceiling(crossings[i] / cell - 0.5f) - Left, to = (int)MathF.Ceiling(crossings[i + 1] / cell - 0.5f) - Left;
                for (int x = Math.Max(from, 0); x < Math.Min(to, Width); x++) cells[row * Width + x] = (ushort)number;
            }
        }
    }

    int? Place(int x, int y)
    {
        (x, y) = (x - Left, y - Low);
        return x >= 0 && y >= 0 && x < Width && y < Height ? y * Width + x : null;
    }
}
