using Game.Popups.GachaShop.Shops;
using Game.Save;
using Game.Ui;
using static Game.MainScreen.PopButton;
using static Game.Popups.GachaShop.Shops.TicketTradePop;

namespace Game.MainScreen;

/// <summary>Shops, trades and selling. What waits for the things that the player got at a counter begins only when he leaves it.</summary>
static class ShopButtons
{
    public static readonly PopButton[] Table =
    [
        Leaves<ShopPop>(),
        Sells<ShopPop>(),
        On<ShopPop>(ShopPop.BtnWatch, (main, shop) => main.BuyPopOpen(shop.Watch(), shop.Sold)),
        Leaves<ZihankiPop>(),
        Sells<ZihankiPop>(),
        Closes<FanShopPop>(),
        Sells<FanShopPop>(),
        Closes<TicketTradePop>(),
        Sells<TicketTradePop>(),
        On<TicketTradePop>(BtnTicket, (_, exchange) => exchange.SetTab(TICKET_TAB.TICKET)),
        On<TicketTradePop>(BtnCoin, (_, exchange) => exchange.SetTab(TICKET_TAB.COIN)),

        Closes<BuyPop>(),
        .. Counts<BuyPop>(),
        On<BuyPop>(CountPop.BtnOk, (_, question) => question.BuyItem(), sound: ""),
        ShowsLegalNotice<BuyPop>(BuyPop.BtnTokusho),
        Closes<RodKakuninPop>(),
        On<RodKakuninPop>(RodKakuninPop.BtnKisekae, (main, bought) =>
        {
            bought.Close();
            UserData.Instance.systemData.SetRodSkinID(bought.rodID);
            main.gameManager.player.SetRodSkin();
        }),

        Leaves<TradeShopPop>(),
        On<TradeShopPop>(TradeShopPop.BtnSelect, (main, shop) => main.Open<TradePop>().SetInitData(shop.Chosen)),
        Leaves<MiningTradePop>(),
        On<MiningTradePop>(MiningTradePop.BtnSelect, (main, shop) => main.Open<TradePop>().SetInitData(shop.Chosen)),
        Closes<TradePop>(),
        .. Counts<TradePop>(),
        On<TradePop>(CountPop.BtnOk, (main, question) =>
        {
            if (!question.TradeAction()) return;
            question.Close();
            main.pops.Shown<TradeShopPop>()?.Traded();
            main.pops.Shown<MiningTradePop>()?.NodeUpdate();
        }, GAME_DEF.SE_11_COIN),

        Leaves<ItemSellPop>(),
        On<ItemSellPop>(ItemSellPop.BtnSelect, (main, counter) => main.Open<ItemSellNumPop>().SetItemData(counter.Chosen)),
        On<ItemSellPop>(ItemSellPop.BtnSell, (main, counter) => main.Open<ItemSellAttentPop>().SetSale(counter.Sale)),
        On<ItemSellPop>(ItemSellPop.BtnSort, (main, counter) => main.Open<ItemSortPop>().SetSortNum(counter.Sale.Key)),
        On<ItemSellPop>(ItemSellPop.BtnOrder, (_, counter) =>
        {
            counter.Sale.SetOrder();
            counter.UpdateNodes();
        }),
        .. from tab in Enumerable.Range(0, ItemSellPop.BtnOther - ItemSellPop.BtnFishing + 1)
           select On<ItemSellPop>(ItemSellPop.BtnFishing + tab, (_, counter) => counter.SetTagData(tab)),
        .. Counts<ItemSellNumPop>(),
        Answers<ItemSellNumPop>(PopBase.BtnClose, (counter, _) => counter.SetSelNum(0), GAME_DEF.SE_19_CANSEL),
        Answers<ItemSellNumPop>(CountPop.BtnOk, (counter, question) => counter.SetSelNum(question.Count), GAME_DEF.SE_18_OK),
        Closes<ItemSellAttentPop>(),
        Answers<ItemSellAttentPop>(ItemSellAttentPop.BtnSell, (counter, _) => counter.SellAction(), GAME_DEF.SE_11_COIN),
        Answers<ItemSortPop>(PopBase.BtnClose, (counter, sort) =>
        {
            counter.Sale.SetSort(sort.sortNum);
            counter.UpdateNodes();
        }, GAME_DEF.SE_19_CANSEL),
        .. from key in Enum.GetValues<Sale.SortKey>()
           select On<ItemSortPop>(ItemSortPop.BtnID + (int)key, (_, sort) => sort.SetSortNum(key)),
    ];

    static PopButton Sells<T>() where T : WaresPop => On<T>(WaresPop.BtnSelect, (main, shop) => main.BuyPopOpen(shop.Chosen, shop.Sold));

    static PopButton[] Counts<T>() where T : CountPop =>
        [On<T>(CountPop.BtnMinus, (_, question) => question.AddCount(-1)), On<T>(CountPop.BtnPlus, (_, question) => question.AddCount(1))];

    /// <summary>A window over the selling counter tells it something, and closes.</summary>
    static PopButton Answers<T>(int number, Action<ItemSellPop, T> tell, string sound) where T : PopBase => On<T>(number, (main, pop) =>
    {
        tell(main.pops.Get<ItemSellPop>(), pop);
        pop.Close();
    }, sound);
}
