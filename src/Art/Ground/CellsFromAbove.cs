using Engine;

namespace Art;

/// <summary>Converts between the rows of a picture, which run down, and those of a map's cells, which run up.</summary>
static class CellsFromAbove
{
    public static bool HasAt(this CellGrid grid, int column, int row) => grid.Has(column, -1 - row);

    public static string? NameAt(this CellGrid grid, int column, int row) => grid.Name(column, -1 - row);
}
