namespace Game.MasterData;

/// <param name="percent">Its weight; those of a box need not add up to 100.</param>
public sealed record LostItemRate(int id, float percent);

public sealed record LostItemBoxParam(int id, IReadOnlyList<LostItemRate> boxItemList);

/// <summary>What lost things turn out to be.</summary>
public sealed class LostItemBoxData()
    : Table<LostItemBoxParam>("lostItemBoxData", "落とし物アイテムIDが重複しています！！: id = {0}", Begins.AtFilledId, Continues.WhileIdIsEmptyOrSame)
{
    protected override int? EndColumn => 2;

    protected override LostItemBoxParam Read(int id, IReadOnlyList<Row> rows) => new(id,
        [.. rows.Where(row => row.Int(2) != 0).Select(row => new LostItemRate(row.Int(2), row.Float(4)))]);

    public LostItemBoxParam? GetLostItemBoxData(int id) => Find(id);

    public LostItemRate? GetBoxItemRandom(int id) => Find(id) is { } box ? Lot.Draw(box.boxItemList, rate => rate.percent) : null;
}
