using Game.Battle;
using Game.Popups.GachaShop.Shops;
using Game.Popups.ItemsMap;
using Game.Save;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Trips to other islands.</summary>
static class IslandButtons
{
    public static readonly PopButton[] Table =
    [
        Leaves<IslandSelectPop>(),
        On<IslandSelectPop>(IslandSelectPop.BtnSelect, (main, list) => main.IslandConfirmPopOpen(list.islandID, retry: false)),
        On<IslandSelectPop>(IslandSelectPop.BtnDetail, (main, list) => ShowFish(main, list.islandID)),
        Opens<IslandSelectPop, FishIslandShopPop>(IslandSelectPop.BtnShop),

        Closes<FishIslandConfirmPop>(),
        On<FishIslandConfirmPop>(FishIslandConfirmPop.BtnGo, (main, trip) =>
        {
            if (User.SelectIsland(trip.islandID, trip.selectTicket)) main.IslandSelectClose(trip.islandID, trip.retryFlag);
        }, sound: ""),
        Opens<FishIslandConfirmPop, FishIslandShopPop>(FishIslandConfirmPop.BtnShop),
        On<TuriResultPop>(TuriResultPop.BtnSelect, (main, _) =>
        {
            main.FishingResultPopClose();
            main.IslandConfirmPopOpen(main.gameManager.GetLastIslandID(), retry: true);
        }),

        Closes<FishIslandDetailPop>(),
        Closes<FishIslandShopPop>(),
        On<FishIslandShopPop>(FishIslandShopPop.BtnBuy, (main, shop) => Buy(main, shop.Chosen), sound: ""),

        Closes<IslandRestartPop>(),
        On<IslandRestartPop>(IslandRestartPop.BtnRestart, (main, offer) =>
        {
            offer.Close();
            main.gameManager.Run(main.gameManager.StartGoIsland());
        }),
        On<IslandRestartPop>(IslandRestartPop.BtnDetail, (main, offer) => ShowFish(main, offer.islandID)),
        Closes<TrialIslandPop>(),
        Closes<TrialTicketPop>(),
    ];

    static UserData User => UserData.Instance;

    static void ShowFish(MainScene main, int islandID) => main.Open<FishIslandDetailPop>().SetInitData(islandID);

    static void Buy(MainScene main, FishIslandPackNode offer)
    {
        if (offer.islandProduct is IslandProduct.DailyRain)
        {
            User.itemData.AddItem(offer.ItemID, 1);
            SoundManager.Instance.playSE(GAME_DEF.SE_11_COIN);
            Taken();
        }
        else
        {
            SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
            main.BuyPopOpen(Ware.Usual(offer.ItemID, max: 1), _ => Taken());
        }

        void Taken()
        {
            User.islandData.SetTicketFlag(offer.islandProduct);
            main.pops.Shown<FishIslandConfirmPop>()?.ResetData();
            main.pops.Shown<IslandSelectPop>()?.ResetData();
        }
    }
}
