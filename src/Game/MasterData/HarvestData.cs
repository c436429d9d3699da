namespace Game.MasterData;

/// <param name="rangeX">Columns of plants on the map; <paramref name="rangeY"/> their rows. Read from the first item only.</param>
public sealed record HarvestItemParam(int id, int count, int rangeX, int rangeY);

public sealed record HarvestParam(int id, HarvestData.HarvestCategory category, IReadOnlyList<HarvestItemParam> harvestItem);

/// <summary>Fields, trees and people that give something again and again.</summary>
public sealed class HarvestData()
    : Table<HarvestParam>("harvestData", "収穫IDが重複しています！！: id = {0}", Begins.AtFilledId, Continues.WhileIdIsEmptyOrSame)
{
    public enum HarvestCategory { FARM = 1, TREE, TALK }

    protected override int? EndColumn => 3;

    protected override HarvestParam Read(int id, IReadOnlyList<Row> rows) => new(id, (HarvestCategory)rows[0].Strict(2),
    [
        .. from row in rows
        where row.Int(3) != 0
        select new HarvestItemParam(row.Int(3), row.Int(5), row.Int(6), row.Int(7)),
    ]);

    public HarvestParam? GetHarvestData(int id) => Find(id);
}
