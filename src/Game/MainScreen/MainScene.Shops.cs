using Game.Popups.GachaShop.Shops;
using static Game.MasterData.ShopData;

namespace Game.MainScreen;

// Shops, trades and selling. A counter of the map ends its event when its window closes, and at once if it has none.
public sealed partial class MainScene
{
    public void ShopPopOpen(int shopID)
    {
        switch (Master.shopData.GetShopData(shopID))
        {
            case { category: ShopCategory.VENDING_MACHINE } machine:
                OpenCounter<ZihankiPop>().SetShopData(machine);
                break;
            case { category: ShopCategory.TURI or ShopCategory.FANCY or ShopCategory.HOUSE or ShopCategory.TICKET } shop:
                OpenCounter<ShopPop>().SetShopInitData(shop);
                break;
            default:
                GoOnBehindWindow();
                break;
        }
    }

    /// <summary>Dishes, boats and hammers: the list and the confirmation of all of them.</summary>
    public void TradeShopOpen(int shopID)
    {
        if (Master.tradeShopData.GetTradeShopData(shopID) is { } shop) OpenCounter<TradeShopPop>().SetShopData(shop);
        else GoOnBehindWindow();
    }

    public void ItemSellPopOpen(int counterID) => OpenCounter<ItemSellPop>().SetCounter(counterID);

    public void FanShopPopOpen() => Open<FanShopPop>();

    /// <summary>Prizes for premium tickets and rod coins, over the window that is open.</summary>
    public void TicketTradePopOpen() => Open<TicketTradePop>().SetTab(TicketTradePop.TICKET_TAB.TICKET);

    /// <summary>Asks whether and how many. The window takes the price, gives the item, rings the till and closes by itself.</summary>
    /// <param name="bought">Is told how many, when the player has them.</param>
    public void BuyPopOpen(Ware ware, Action<int> bought) => Open<BuyPop>().SetWare(ware, count =>
    {
        bought(count);
        if (ware.IsRod) Open<RodKakuninPop>().SetRod(ware.Item);
    });

    T OpenCounter<T>() where T : Ui.PopBase, new()
    {
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        return Open<T>();
    }
}
