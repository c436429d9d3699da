using Game.Popups.Aquarium;
using Game.Save;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The ponds, and the lists of their fish.</summary>
static class PondButtons
{
    /// <summary>What the first catch is, whom the pig has named; and the scene before which the player sells it.</summary>
    const int Goby = 29, BridgeOpens = 10012;

    public static readonly PopButton[] Table =
    [
        Leaves<AquaPop>(),
        On<AquaPop>(AquaPop.BtnFood, (main, _) => main.Open<IkesuOyatuPop>()),
        On<AquaPop>(AquaPop.BtnRelease, (main, pond) => OfferPond(main, pond.currentIkesu, fromList: false)),
        On<AquaPop>(AquaPop.BtnMove, (main, pond) => OpenList<AquaFishMovePop>(main, pond)),
        On<AquaPop>(AquaPop.BtnSell, (main, pond) => OpenList<AquaFishSellPop>(main, pond)),
        On<AquaPop>(AquaPop.BtnFish, (main, pond) => OpenList<AquaFishListPop>(main, pond)),
        On<AquaPop>(AquaPop.BtnLeft, (_, pond) => pond.AddPage(-1)),
        On<AquaPop>(AquaPop.BtnRight, (_, pond) => pond.AddPage(1)),
        On<AquaPop>(AquaPop.BtnName, (main, pond) => pond.ChangeName(() => main.Refuse(ERROR_TYPE.NGWord)), sound: ""),
        On<AquaPop>(AquaPop.BtnShare, (_, pond) => pond.CaptureIkesu(), sound: ""),
        On<AquaPop>(AquaPop.BtnCaptured, (main, pond) => main.SharePicture(pond.CapturedImage!, GAME_DEF.SHARE_STR[0]), sound: ""),

        .. ListOf<AquaFishListPop>(),
        .. ChoiceListOf<AquaFishSellPop>(),
        On<AquaFishSellPop>(AquaFishPopBase.BtnOk, (main, list) =>
        {
            main.pops.Get<FishSellConfirmPop>().SetInitData(list.GetFishesPrice(), list.selectUIDs);
            main.Open<FishSellConfirmPop>();
            list.Close();
        }),

        .. ChoiceListOf<AquaFishMovePop>(),
        On<AquaFishMovePop>(AquaFishPopBase.BtnOk, (main, list) =>
        {
            main.pops.Get<AquaSelectPop>().SetInitData(list.aquaNo, list.selectUIDs);
            main.Open<AquaSelectPop>();
            list.Close();
        }),

        On<AquaSelectPop>(AquaSelectPop.BtnClose, (main, ponds) =>
        {
            ponds.Close();
            main.pops.Get<AquaFishMovePop>().SetInitData(ponds.sourceAqua, ponds.moveUIDs);
            main.Open<AquaFishMovePop>();
        }, GAME_DEF.SE_19_CANSEL),
        On<AquaSelectPop>(AquaSelectPop.BtnMove, (main, ponds) =>
        {
            ponds.MoveAqua();
            ponds.Close();
            ShowChanges(main);
        }),
        .. PondsOf<AquaSelectPop>(),

        .. PageOf<ListFishScreen>(ListFishScreen.BtnSort, ListFishScreen.BtnDirection),
        .. ChoicePageOf<MoveSellScreen>(),
        On<MoveSellScreen>(IkesuChoiceScreen.BtnAct, (main, page) =>
        {
            foreach (int uid in page.selectUIDs) main.gameManager.CheckFishSellEvent(uid);
            page.SellAction();
            ShowChanges(main);
        }, GAME_DEF.SE_11_COIN),
        .. ChoicePageOf<MoveFishScreen>(),
        On<MoveFishScreen>(IkesuChoiceScreen.BtnAct, (main, page) => main.pops.Get<MoveAquaScreen>().Open(page)),
        Closes<MoveAquaScreen>(),
        .. PondsOf<MoveAquaScreen>(),
        On<MoveAquaScreen>(AquaSelectPop.BtnMove, (main, ponds) =>
        {
            ponds.FishMoveing();
            ponds.Close();
            ShowChanges(main);
        }),

        .. Offers.Of<AquaReleasePop>("AquaAddAd", (main, offer, got) =>
        {
            UserData.Instance.aquaData.AddAqua();
            if (offer.isList) (main.pops.Shown<MoveAquaScreen>() ?? main.pops.Get<AquaSelectPop>()).UpdateNodes();
            else ShowChanges(main);
            got();
        }),
        .. Offers.Of<IkesuOyatuPop>("OyatuAd", (main, _, got) =>
        {
            UserData.Instance.SetRewardFood(main.pops.Get<AquaPop>().currentIkesu);
            got();
        }),

        Closes<SortPop>(),
        .. from type in Enum.GetValues<AquaSortType>()
           select On<SortPop>(SortPop.BtnFirst + (int)type, (main, sort) =>
           {
               sort.SetSortNum(type);
               main.pops.Get<AquaPop>().sortNum = type;
               sort.Close();
           }),

        On<FishSellConfirmPop>(FishSellConfirmPop.BtnSell, Sell, GAME_DEF.SE_11_COIN),
        Closes<FishSellConfirmPop>(),
    ];

    static void OpenList<T>(MainScene main, AquaPop pond) where T : AquaFishPopBase, new()
    {
        main.pops.Get<T>().SetInitData(pond.currentIkesu);
        main.Open<T>();
    }

    static void OfferPond(MainScene main, int slot, bool fromList)
    {
        main.pops.Get<AquaReleasePop>().SetInitData(slot, fromList);
        main.Open<AquaReleasePop>();
    }

    static PopButton[] ListOf<T>() where T : AquaFishPopBase =>
    [
        Closes<T>(),
        On<T>(AquaFishPopBase.BtnOrder, (main, list) =>
        {
            var sort = main.pops.Get<SortPop>();
            sort.Open(() => list.SetSortType(sort.sortNum), null);
        }),
        On<T>(AquaFishPopBase.BtnDir, (_, list) => list.SetOrderDir()),
        On<T>(AquaFishPopBase.BtnLock, (_, list) => list.LockFish()),
    ];

    static PopButton[] ChoiceListOf<T>() where T : AquaFishChoicePop =>
    [
        .. ListOf<T>(),
        On<T>(AquaFishPopBase.BtnAllSel, (_, list) => list.AllSelect()),
        On<T>(AquaFishPopBase.BtnSelect, (_, list) => list.SelectFish()),
    ];

    static PopButton[] PondsOf<T>() where T : AquaSelectPop =>
    [
        On<T>(AquaSelectPop.BtnRight, (_, ponds) => ponds.PageRight()),
        On<T>(AquaSelectPop.BtnLeft, (_, ponds) => ponds.PageLeft()),
        On<T>(AquaSelectPop.BtnSelect, (_, ponds) => ponds.SelectNode()),
        On<T>(AquaSelectPop.BtnLock, (main, ponds) => OfferPond(main, ponds.onButtonNo, fromList: true)),
    ];

    /// <summary>A page takes its order from the pond, so these buttons change the pond's.</summary>
    static PopButton[] PageOf<T>(int sort, int direction) where T : IkesuScreen =>
    [
        Closes<T>(),
        Opens<T, SortPop>(sort),
        On<T>(direction, (_, page) => page.ikesuPop.orderNum ^= 1),
        On<T>(AquaFishPopBase.BtnLock, (_, page) => page.LockFish()),
    ];

    static PopButton[] ChoicePageOf<T>() where T : IkesuChoiceScreen =>
    [
        .. PageOf<T>(IkesuChoiceScreen.BtnSort, IkesuChoiceScreen.BtnDirection),
        On<T>(IkesuChoiceScreen.BtnAll, (_, page) => page.AllSelect()),
        On<T>(AquaFishPopBase.BtnSelect, (_, page) => page.SelectFish()),
    ];

    /// <summary>Sells the chosen fish; the story is told of each before it goes.</summary>
    static void Sell(MainScene main, FishSellConfirmPop sale)
    {
        var user = UserData.Instance;
        bool isSnack = !user.eventData.IsOver(BridgeOpens) && sale.sellUIDs.Any(uid => user.fishItemData.GetFishItem(uid)?.m_id == Goby);
        int before = user.mainData.GetMoney();
        foreach (int uid in sale.sellUIDs) main.gameManager.CheckFishSellEvent(uid);
        sale.SellFish();
        sale.Close();
        ShowChanges(main);
        string coins = MyUtil.numberFormat(user.mainData.GetMoney() - before);
        PassingNote.Show(isSnack ? $"「おやつ」は、町へ行きました。\n{coins}コインを、のこして。" : $"{coins}コインになりました。");
    }

    /// <summary>Renews the windows after fish have left or entered the pond.</summary>
    static void ShowChanges(MainScene main)
    {
        var pond = main.pops.Get<AquaPop>();
        pond.ResetIkesu();
        pond.SetFishVisual();
    }
}
