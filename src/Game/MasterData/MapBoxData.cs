namespace Game.MasterData;

public sealed record MapBoxItemParam(int id, int count);

public sealed record MapBoxParam(int id, IReadOnlyList<MapBoxItemParam> mapBoxItem);

/// <summary>Treasure boxes on the map, by their point's id, and in the mine, one for each ten floors.</summary>
public sealed class MapBoxData()
    : Table<MapBoxParam>("mapBoxData", "宝箱IDが重複しています！！: id = {0}", Begins.AtFilledId, Continues.WhileIdIsEmptyOrSame)
{
    /// <summary>The box of the mine's floors 0 to 9; the next ten floors have the next id.</summary>
    public const int MINING_BOX_ID = 1001;

    protected override int? EndColumn => 2;

    protected override MapBoxParam Read(int id, IReadOnlyList<Row> rows) => new(id,
        [.. rows.Where(row => row.Int(2) != 0).Select(row => new MapBoxItemParam(row.Int(2), row.Int(3)))]);

    public MapBoxParam? GetBoxData(int id) => Find(id);
}
