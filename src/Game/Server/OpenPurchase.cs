using Game.Save;

namespace Game.Server;

/// <summary>
/// A request to take diamonds that has not been answered. It stands in the save from before it is sent until its answer is
/// there, so that the next login can settle it: the player then has the goods or the diamonds.
/// </summary>
/// <param name="Query">The request to the letter: only so does the server know it again.</param>
/// <param name="Balance">The player's diamonds, paid and free, before the purchase.</param>
/// <param name="Day">When it was made, as <see cref="DateOnly.DayNumber"/>: some offers come once a day.</param>
/// <param name="Counts">By how much the purchase raises which counters of achievements.</param>
public sealed record OpenPurchase(DiaUse Reason, int Count, string Query, int Balance, int Day,
    IReadOnlyList<(int Item, int Count)> Goods, IReadOnlyList<(AchieveType Counter, int By)> Counts)
{
    const string QueryKey = "AppServer.OpenPurchase", NumbersKey = "AppServer.OpenPurchaseGoods", CountsKey = "AppServer.OpenPurchaseCounts";

    static SaveData So => MySqlLiteManager.so.data;

    internal static OpenPurchase? Saved
    {
        get
        {
            if (So.Get(QueryKey, "") is not ['?', ..] query) return null;
            if (SavedList.Ints(So, NumbersKey) is not [var reason, var count, var balance, .. var goods]) return null;
            var counted = SavedList.Ints(So, CountsKey);        // none in a purchase of an older game
            return new(DiaUseUtil.FindDiaUseFromID(reason), count, query, balance, counted.FirstOrDefault(), [.. Pairs(goods)],
                [.. Pairs(counted.Skip(1)).Select(pair => ((AchieveType)pair.Item1, pair.Item2))]);
        }
    }

    static IEnumerable<(int, int)> Pairs(IEnumerable<int> numbers) => numbers.Chunk(2).Select(pair => (pair[0], pair[^1]));

    internal void Keep()
    {
        So[QueryKey] = Query;
        So[NumbersKey] = MyUtil.ListToString<int>([Reason.Id(), Count, Balance, .. Goods.SelectMany(good => (int[])[good.Item, good.Count])]);
        So[CountsKey] = MyUtil.ListToString<int>([Day, .. Counts.SelectMany(count => (int[])[(int)count.Counter, count.By])]);
        UserData.SaveSoon();
    }

    internal static void Forget()
    {
        foreach (string key in (string[])[QueryKey, NumbersKey, CountsKey]) So.Remove(key);
        UserData.SaveSoon();
    }
}
