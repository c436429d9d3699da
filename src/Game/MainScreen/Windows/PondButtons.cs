using Game.Popups.Aquarium;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The ponds, and the lists of their fish.</summary>
static class PondButtons
{
    public static readonly PopButton[] Table =
    [
        On<AquaPop>(AquaPop.BtnClose, (main, pond) =>
        {
            pond.Close();
            main.GoOnBehindWindow();
        }, GAME_DEF.SE_19_CANSEL),
        On<AquaPop>(AquaPop.BtnSell, (main, pond) => OpenList<AquaFishSellPop>(main, pond)),
        On<AquaPop>(AquaPop.BtnFish, (main, pond) => OpenList<AquaFishListPop>(main, pond)),
        On<AquaPop>(AquaPop.BtnLeft, (_, pond) => pond.AddPage(-1)),
        On<AquaPop>(AquaPop.BtnRight, (_, pond) => pond.AddPage(1)),

        .. ListOf<AquaFishListPop>(),
        .. ListOf<AquaFishSellPop>(),
        On<AquaFishSellPop>(AquaFishPopBase.BtnOk, (main, list) =>
        {
            main.pops.Get<FishSellConfirmPop>().SetInitData(list.GetFishesPrice(), list.selectUIDs);
            main.Open<FishSellConfirmPop>();
            list.Close();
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

    static PopButton[] ListOf<T>() where T : AquaFishPopBase =>
    [
        Closes<T>(),
        On<T>(AquaFishPopBase.BtnAllSel, (_, list) => list.AllSelect()),
        On<T>(AquaFishPopBase.BtnOrder, (main, list) =>
        {
            var sort = main.pops.Get<SortPop>();
            sort.Open(() => list.SetSortType(sort.sortNum), null);
        }),
        On<T>(AquaFishPopBase.BtnDir, (_, list) => list.SetOrderDir()),
        On<T>(AquaFishPopBase.BtnSelect, (_, list) => list.SelectFish()),
        On<T>(AquaFishPopBase.BtnLock, (_, list) => list.LockFish()),
    ];

    /// <summary>The story looks at each fish before it has gone.</summary>
    static void Sell(MainScene main, FishSellConfirmPop sale)
    {
        foreach (int uid in sale.sellUIDs) main.gameManager.CheckFishSellEvent(uid);
        sale.SellFish();
        sale.Close();
        var pond = main.pops.Get<AquaPop>();
        pond.ResetIkesu();
        pond.SetFishVisual();
    }
}
