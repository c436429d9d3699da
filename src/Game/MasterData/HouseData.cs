using Engine;

namespace Game.MasterData;

/// <param name="itemIDs">Three materials of a rebuild, 0 for none; <paramref name="itemCounts"/> says how many of each.</param>
/// <param name="receip">Blueprint that one must own, 0 for none.</param>
/// <param name="order">Place in the catalogue.</param>
public sealed record HouseParam(
    int id,
    string name,
    string houseSprite,
    string doorSprite,
    IReadOnlyList<int> itemIDs,
    IReadOnlyList<int> itemCounts,
    int coin,
    int receip,
    int tag,
    int order);

/// <summary>How the player's house can look from outside.</summary>
public sealed class HouseData() : RowTable<HouseParam>("houseData", "外観IDが重複しています！！:id = {0}", Begins.AtNonZeroId)
{
    protected override HouseParam Read(int id, Row row) => new(
        id: id,
        name: row.Lines(2),
        houseSprite: row.Lines(3),
        doorSprite: row.Lines(4),
        itemIDs: [row.Strict(5), row.Strict(7), row.Strict(9)],
        itemCounts: [row.Strict(6), row.Strict(8), row.Strict(10)],
        coin: row.Strict(11),
        receip: row.Strict(12),
        tag: row.Strict(13),
        order: row.Strict(14));

    public HouseParam? GetHouseData(int id) => Find(id);

    public int GetHouseNum() => Count;

    /// <summary>The house at a place in the catalogue.</summary>
    public HouseParam? GetHouseDataByIndex(int index) => records.Values.OrderBy(house => house.order).ElementAtOrDefault(index);

    /// <summary>The house that needs this item, or -1.</summary>
    public int GetHouseIDFromPresentID(int itemID) => records.Values.FirstOrDefault(house => house.itemIDs.Contains(itemID))?.id ?? -1;

    public Sprite? GetHouseExteriorSprite(int id) => Find(id) is { } house ? Content.Sprite(house.houseSprite) : null;

    public Sprite? GetDoorSprite(int id) => Find(id) is { } house ? Content.Sprite(house.doorSprite) : null;
}
