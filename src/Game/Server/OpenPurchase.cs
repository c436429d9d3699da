using Game.Save;

namespace Game.Server;

/// <summary>
/// A request to take diamonds that has not been answered. It stands in the save from before it is sent until its answer is
/// there, so that the next login can settle it: the player then has the goods or the diamonds.
/// </summary>
/// <param name="Query">The request to the letter: only so does the server know it again.</param>
/// <param name="Balance">The player's diamonds, paid and free, before the purchase.</param>
public sealed record OpenPurchase(DiaUse Reason, int Count, IReadOnlyList<(int Item, int Count)> Goods, string Query = "", int Balance = 0)
{
    const string QueryKey = "AppServer.OpenPurchase", NumbersKey = "AppServer.OpenPurchaseGoods";

    static SaveData So => MySqlLiteManager.so.data;

    internal static OpenPurchase? Saved =>
        So.Get(QueryKey, "") is ['?', ..] query && SavedList.Ints(So, NumbersKey) is [var reason, var count, var balance, .. var goods]
            ? new(DiaUseUtil.FindDiaUseFromID(reason), count, [.. goods.Chunk(2).Select(pair => (pair[0], pair[^1]))], query, balance)
            : null;

    internal void Keep()
    {
        So[QueryKey] = Query;
        So[NumbersKey] = MyUtil.ListToString<int>([Reason.Id(), Count, Balance, .. Goods.SelectMany(good => (int[])[good.Item, good.Count])]);
        UserData.SaveSoon();
    }

    internal static void Forget()
    {
        So.Remove(QueryKey);
        So.Remove(NumbersKey);
        UserData.SaveSoon();
    }
}
