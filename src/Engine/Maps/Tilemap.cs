using System.Numerics;

namespace Engine;

/// <summary>
/// Cells of the map, filled from the shapes of a drawing. Disabled it is not drawn but still answers; asking costs
/// one array access.
/// </summary>
public sealed partial class Tilemap : Drawn
{
    CellGrid cells = CellGrid.Empty;

    /// <summary>Edge of a cell; cell (i, j) begins at (i, j) × edge from the map's origin.</summary>
    public float Cell { get; private set; } = 64;

    internal Sprite? Cloth { get; private set; }

    public bool Has(Vector2 world)
    {
        var (x, y) = At(world);
        return cells.Has(x, y);
    }

    /// <summary>Centre of the cell at a place.</summary>
    public Vector2 Centre(Vector2 world)
    {
        var (x, y) = At(world);
        return CentreOf(x, y);
    }

    public string? Name(Vector2 world)
    {
        var (x, y) = At(world);
        return cells.Name(x, y);
    }

    /// <summary>Centres of the filled cells, row by row, x first.</summary>
    public IEnumerable<Vector2> Cells() => cells.All().Select(cell => CentreOf(cell.X, cell.Y));

    /// <summary>One picture for all cells of this map.</summary>
    public void Cover(Sprite sprite) => Cloth = sprite;

    /// <summary>Fills it with the shapes of a drawing's layer, in place of what it had.</summary>
    public void Fill(MapDrawing map, string layer)
    {
        Cell = map.Cell;
        cells = new(map.Shapes(layer), Cell);
    }

    /// <summary>Takes cells away or puts them back: a bridge that opens.</summary>
    public void Set(Vector2 world, bool filled)
    {
        var (x, y) = At(world);
        cells.Set(x, y, filled);
    }

    Vector2 CentreOf(int x, int y) => Object.World + new Vector2(x + 0.5f, y + 0.5f) * Cell;

    (int X, int Y) At(Vector2 world)
    {
        var p = (world - Object.World) / Cell;
        return ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y));
    }
}
