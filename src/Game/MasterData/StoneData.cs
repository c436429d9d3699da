namespace Game.MasterData;

/// <param name="itemID">What the rock yields.</param>
public sealed record StoneParam(int id, int itemID, int lv, int hp, float power, float agility, int exp, int rank);

/// <summary>The rocks of the mine.</summary>
public sealed class StoneData() : RowTable<StoneParam>("stoneData", "鉱石IDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    /// <summary>
    /// Ids stand in the first column here, not in the second as the base class assumes.
    /// </summary>
    protected override int IdColumn => 0;

    protected override StoneParam Read(int id, Row row) => new(
        id: id,
        itemID: row.Int(1),
        lv: row.Int(3),
        hp: row.Int(4),
        power: row.Float(5),
        agility: row.Float(6),
        exp: row.Int(7),
        rank: row.Int(8));

    public StoneParam? GetStoneData(int id) => Find(id);

    /// <summary>
    /// The level grows with depth, three for every four floors, and the cast cuts the fraction:
    /// base level 10 on floor 5 gives 10 + 3 = 13. A negative sum becomes 200; an unknown rock has
    /// level 1.
    /// </summary>
    public int GetStoneLv(int id, int floor)
    {
        if (Find(id) is not { } stone) return 1;
        int lv = stone.lv + (int)(floor * 0.75f);
        return lv < 0 ? 200 : lv;
    }

    public int GetStoneHP(int id, int lv) => Find(id) is { } stone ? stone.hp + 5 * lv : 10;
}
