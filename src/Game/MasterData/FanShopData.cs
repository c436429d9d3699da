namespace Game.MasterData;

/// <param name="Num">How often it can be bought.</param>
/// <param name="DiaUse">The reason that carries its price in diamonds.</param>
public sealed record FanShopState(int ID, int ItemID, int Num, DiaUse DiaUse, int SortNum);

/// <summary>Goods for fans. The first row of an id stays.</summary>
public sealed class FanShopData() : RowTable<FanShopState>("fanShopData", "ファンショップデータが重複しています！：id = {0}", Begins.AtNonZeroId)
{
    protected override bool FirstWins => true;

    protected override FanShopState? Read(int id, Row row)
    {
        FanShopState good = new(id, ItemID: row.Int(2), Num: row.Int(3), DiaUseUtil.FindDiaUseFromID(row.Int(4)), SortNum: row.Int(5));
        return good.ItemID == 0 || good.Num == 0 || good.DiaUse == DiaUse.None || row.IsEmpty(5) ? null : good;
    }

    public FanShopState? GetFanShopParam(int id) => Find(id);

    public List<int> GetIDList() => [.. records.Keys];
}
