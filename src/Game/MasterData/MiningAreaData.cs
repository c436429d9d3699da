namespace Game.MasterData;

/// <summary>A rock that can appear, and how many pieces it breaks into.</summary>
/// <param name="percent">Its weight among the rocks of the area.</param>
public sealed record AreaStone(int id, int min, int max, float percent);

public sealed record MiningAreaParam(int id, IReadOnlyList<AreaStone> areaStones);

/// <summary>The rocks of each mining area.</summary>
public sealed class MiningAreaData()
    : Table<MiningAreaParam>("miningAreaData", "鉱脈エリアIDが重複しています！！: id = {0}", Begins.AtFilledId, Continues.WhileIdIsEmpty)
{
    protected override MiningAreaParam Read(int id, IReadOnlyList<Row> rows) => new(id,
    [
        .. from row in rows
        where !row.IsEmpty(2)
        select new AreaStone(row.Int(2), row.Int(4), row.Int(5), row.Float(6)),
    ]);

    public MiningAreaParam? GetAreaStonesData(int id) => Find(id);
}
