using System.Numerics;

namespace Engine;

/// <summary>
/// Cells of the map, filled from the shapes of a drawing. A cell is filled when its centre lies inside a shape.
/// Disabled it is not drawn but still answers; asking costs one array access.
/// </summary>
public sealed partial class Tilemap : Drawn
{
    ushort[] cells = [];                // 0: empty, else the name's number
    readonly List<string> names = [""];
    int left, low, width, height;       // the filled part, in cells

    /// <summary>Edge of a cell; cell (i, j) begins at (i, j) × edge from the map's origin.</summary>
    public float Cell { get; private set; } = 64;

    /// <summary>The shapes that fill it, for whoever draws them smooth.</summary>
    public IReadOnlyList<MapShape> Shapes { get; private set; } = [];

    internal Sprite? Cloth { get; private set; }

    public bool Has(Vector2 world) => At(world) != 0;

    /// <summary>Centre of the cell at a place.</summary>
    public Vector2 Centre(Vector2 world)
    {
        var p = (world - Object.World) / Cell;
        return Object.World + new Vector2(MathF.Floor(p.X) + 0.5f, MathF.Floor(p.Y) + 0.5f) * Cell;
    }

    public string? Name(Vector2 world) => At(world) is var n and not 0 ? names[n] : null;

    /// <summary>Centres of the filled cells, row by row, x first.</summary>
    public IEnumerable<Vector2> Cells()
    {
        for (int i = 0; i < cells.Length; i++)
            if (cells[i] != 0) yield return Object.World + new Vector2(left + i % width + 0.5f, low + i / width + 0.5f) * Cell;
    }

    /// <summary>One picture for all cells of this map.</summary>
    public void Cover(Sprite sprite) => Cloth = sprite;

    /// <summary>Fills it with the shapes of a drawing's layer, in place of what it had.</summary>
    public void Fill(MapDrawing map, string layer)
    {
        Cell = map.Cell;
        Fill(map.Shapes(layer));
    }

    /// <summary>Takes cells away or puts them back: a bridge that opens.</summary>
    public void Set(Vector2 world, bool filled)
    {
        if (Place(world) is not { } at) return;
        cells[at] = filled ? (ushort)Math.Max((int)cells[at], 1) : (ushort)0;
        if (filled && names.Count == 1) names.Add("");
    }

    void Fill(IReadOnlyList<MapShape> shapes)
    {
        Shapes = shapes;
        cells = [];
        names.RemoveRange(1, names.Count - 1);
        var points = shapes.SelectMany(s => s.Outlines).SelectMany(o => o).ToList();
        if (points.Count == 0) return;
        left = (int)MathF.Floor(points.Min(p => p.X) / Cell);
        low = (int)MathF.Floor(points.Min(p => p.Y) / Cell);
        width = (int)MathF.Ceiling(points.Max(p => p.X) / Cell) - left;
        height = (int)MathF.Ceiling(points.Max(p => p.Y) / Cell) - low;
        cells = new ushort[width * height];
        foreach (var shape in shapes) Fill(shape);
    }

    /// <summary>Row by row: between the first and second crossing with the outlines, the third and fourth, and so on.</summary>
    void Fill(MapShape shape)
    {
        int number = names.IndexOf(shape.Name, 1);
        if (number < 0)
        {
            number = names.Count;
            names.Add(shape.Name);
        }
        var crossings = new List<float>();
        for (int row = 0; row < height; row++)
        {
            float y = (low + row + 0.5f) * Cell;
            crossings.Clear();
            foreach (var outline in shape.Outlines)
                for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
                {
                    var (a, b) = (outline[i], outline[j]);
                    if (a.Y > y != b.Y > y) crossings.Add(a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y));
                }
            crossings.Sort();
            for (int i = 0; i + 1 < crossings.Count; i += 2)
            {
                int from = (int)MathF.Ceiling(crossings[i] / Cell - 0.5f) - left, to = (int)MathF.Ceiling(crossings[i + 1] / Cell - 0.5f) - left;
                for (int x = Math.Max(from, 0); x < Math.Min(to, width); x++) cells[row * width + x] = (ushort)number;
            }
        }
    }

    ushort At(Vector2 world) => Place(world) is { } at ? cells[at] : (ushort)0;

    int? Place(Vector2 world)
    {
        var p = (world - Object.World) / Cell;
        int x = (int)MathF.Floor(p.X) - left, y = (int)MathF.Floor(p.Y) - low;
        return x >= 0 && y >= 0 && x < width && y < height && cells.Length > 0 ? y * width + x : null;
    }
}
