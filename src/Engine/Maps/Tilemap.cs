using System.Numerics;

namespace Engine;

/// <summary>Cells of the map, rasterised from a drawing. Disabled it is not drawn but still answers.</summary>
public sealed class Tilemap : Component
{
    /// <summary>Edge of a cell; cell (i, j) begins at (i, j) × edge from the map's origin.</summary>
    public float Cell { get; internal set; }

    public Color Color { get; set; } = Color.White;

    public bool Has(Vector2 world) => throw new NotImplementedException();

    /// <summary>Centre of the cell at a place.</summary>
    public Vector2 Centre(Vector2 world) => throw new NotImplementedException();

    public string? Name(Vector2 world) => throw new NotImplementedException();

    /// <summary>Centres of the filled cells, row by row, x first.</summary>
    public IEnumerable<Vector2> Cells() => throw new NotImplementedException();

    /// <summary>One picture for all cells of this map.</summary>
    public void Cover(Sprite sprite) => throw new NotImplementedException();
}
