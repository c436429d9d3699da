/*
 * Groups consecutive rows with the same or an empty id into one islander's three lists of items,
 * from which a present's rating is then looked up.
 */
namespace Game.MasterData;

public sealed record NpcFriendParam(int id, IReadOnlyList<int> favoriteItemList, IReadOnlyList<int> likeItemList, IReadOnlyList<int> hateItemList)
{
    /// <summary>
    /// The order of the checks decides: an item in both the favorite and the hate list rates
    /// FAVORITE, and one in no list NORMAL.
    /// </summary>
    public NpcFriendData.NpcFriendItemCategory GetItemFavRating(int item) =>
        favoriteItemList.Contains(item) ? NpcFriendData.NpcFriendItemCategory.FAVORITE
        : likeItemList.Contains(item) ? NpcFriendData.NpcFriendItemCategory.LIKE
        : hateItemList.Contains(item) ? NpcFriendData.NpcFriendItemCategory.HATE
        : NpcFriendData.NpcFriendItemCategory.NORMAL;
}

/// <summary>How islanders take presents.</summary>
public sealed class NpcFriendData()
    : Table<NpcFriendParam>("npcFriendData", "好感度データのNPCIDが重複しています！！: id = {0}", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    public enum NpcFriendItemCategory { FAVORITE = 1, LIKE, HATE, NORMAL }

    /// <summary>
    /// Zeros are not dropped here, so three rows give three entries in each list.
    /// </summary>
    protected override NpcFriendParam Read(int id, IReadOnlyList<Row> rows) => new(id,
        favoriteItemList: [.. rows.Select(row => row.Int(3))],
        likeItemList: [.. rows.Select(row => row.Int(5))],
        hateItemList: [.. rows.Select(row => row.Int(7))]);

    public NpcFriendParam? GetNpcFriendParam(int id) => Find(id);
}
