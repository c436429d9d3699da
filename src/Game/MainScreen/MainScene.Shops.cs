using Game.Save;

namespace Game.MainScreen;

// Shops, trades and selling.
public sealed partial class MainScene
{
    public void ShopPopOpen(int shopID) => GoOnWithout($"shop {shopID}");

    /// <summary>Dishes, boats and hammers: the list and the confirmation of all of them.</summary>
    public void TradeShopOpen(int shopID) => GoOnWithout($"trade {shopID}");

    public void ItemSellPopOpen() => GoOnWithout("selling");
    public void FanShopPopOpen() => GoOnWithout("fan shop");

    /// <summary>Prizes for premium tickets and rod coins, over the window that is open.</summary>
    public void TicketTradePopOpen() => Engine.Log.Warn("no window yet: exchange");

    /// <summary>Asks whether and how many. The window takes the price, gives the item, rings the till and closes by itself.</summary>
    /// <param name="max">-1: any number.</param>
    /// <param name="bought">When the player has it.</param>
    public void BuyPopOpen(int itemID, ShopPayCase pay, int max, Action bought) => Engine.Log.Warn($"no window yet: buying {itemID}");
}
