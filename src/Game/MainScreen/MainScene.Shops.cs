namespace Game.MainScreen;

// Shops, trades and selling.
public sealed partial class MainScene
{
    public void ShopPopOpen(int shopID) => GoOnWithout($"shop {shopID}");
    public void TradeShopOpen(int shopID) => GoOnWithout($"trade {shopID}");
    public void ItemSellPopOpen() => GoOnWithout("selling");
    public void FanShopPopOpen() => GoOnWithout("fan shop");
}
