using Engine;

namespace Art;

/// <summary>Rows of a picture run down, those of a map's cells up.</summary>
static class CellsFromAbove
{
    public static bool HasAt(this CellGrid grid, int column, int row) => grid.Has(column, -1 - row);

    public static string? NameAt(this CellGrid grid, int column, int row) => grid.Name(column, -1 - row);
}
