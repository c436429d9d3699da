using Game.Popups.Aquarium;
using Game.Popups.Aquarium.Tank;
using Game.Save;
using Game.Server;
using Game.Ui;
using static Game.MainScreen.PopButton;
using static Game.Popups.Aquarium.Tank.TankFishSelectPop;

namespace Game.MainScreen;

/// <summary>The tank: who swims in it, and how it looks.</summary>
static class TankButtons
{
    const string Cancel = GAME_DEF.SE_19_CANSEL;

    public static readonly PopButton[] Table =
    [
        On<TankPop>(TankPop.BtnClose, Leave, Cancel),
        On<TankPop>(TankPop.BtnUI, (_, tank) => tank.SwitchUI()),
        On<TankPop>(TankPop.BtnList, (main, tank) =>
        {
            main.pops.Get<TankFishListPop>().SetInitData(tank.IsTutorial());
            main.Open<TankFishListPop>();
        }),
        On<TankPop>(TankPop.BtnShare, (_, tank) => tank.ScreenShotTank()),
        On<TankPop>(TankPop.BtnDeepLink, (_, tank) => tank.CaptureForDeepLink()),
        On<TankPop>(TankPop.BtnCaptured, (main, tank) => main.SharePicture(tank.CapturedImage!, GAME_DEF.SHARE_STR[0]), sound: ""),
        On<TankPop>(TankPop.BtnCapturedDL, (main, tank) => main.Open<SharePop>().SetDeepLinkImageData(tank.CapturedImage!, ""), sound: ""),
        Leaves<TankPop>(TankPop.BtnSent, sound: ""),

        Closes<TankFishListPop>(),
        On<TankFishListPop>(TankFishListPop.BtnOk, Confirm),
        On<TankFishListPop>(TankFishListPop.BtnMainChange, (main, list) => Choose(main, list, StateMain)),
        On<TankFishListPop>(TankFishListPop.BtnBatchChange, (main, list) => Choose(main, list, StateBatch)),
        On<TankFishListPop>(TankFishListPop.BtnCell, (main, list) => Choose(main, list, StateSub, list.selIndex)),
        On<TankFishListPop>(TankFishListPop.BtnShuffle, (_, list) => list.SetRandumList()),
        .. Turns<TankFishListPop>(),

        On<TankFishSelectPop>(TankFishSelectPop.BtnClose, BackToList, Cancel),
        On<TankFishSelectPop>(BtnOk, (main, kinds) =>
        {
            if (kinds.state is StateMain) main.pops.Get<TankFishListPop>().SetTempData(kinds.mainTempID);
            BackToList(main, kinds);
        }),
        .. Turns<TankFishSelectPop>(),
        On<TankFishSelectPop>(BtnRemove, (_, kinds) => kinds.SubListRemove()),
        On<TankFishSelectPop>(TankFishSelectPop.BtnCell, Select),

        On<TankFishNumPop>(TankFishNumPop.BtnMinus, (_, count) => count.AddNum(-1)),
        On<TankFishNumPop>(TankFishNumPop.BtnPlus, (_, count) => count.AddNum(1)),
        On<TankFishNumPop>(TankFishNumPop.BtnClose, (main, count) =>
        {
            main.pops.Get<TankFishSelectPop>().SetSubFishNum(count.selectNum);
            count.Close();
        }, Cancel),

        Closes<MainFishWarningPop>(),
        On<MainFishWarningPop>(MainFishWarningPop.BtnOk, (main, warning) =>
        {
            UserData.Instance.tankData.UpdateFeedPoint();
            SaveFish(main, main.pops.Get<TankFishListPop>());
            warning.Close();
        }),

        On<TankPop>(TankPop.BtnDesign, (main, tank) =>
        {
            tank.SetFooterVisible(false);
            main.Open<TankRemodelPop>();
        }),
        On<TankRemodelPop>(TankRemodelPop.BtnClose, (main, list) =>
        {
            list.Close();
            main.pops.Get<TankPop>().SetFooterVisible(true);
        }, Cancel),
        .. Browses<TankRemodelPop>(),
        On<TankRemodelPop>(TankRemodelPop.BtnCell, (main, list) =>
        {
            list.SetTankVisual();
            main.pops.Get<TankPop>().TankVisualUpdate();
            if (list.category is ItemData.ItemCategory.IKESU_ACCESSORY) Arrange<TankAcceMovePop>(main, list, AcceState.Move);
        }),
        On<TankRemodelPop>(TankRemodelPop.BtnMove, (main, list) => Arrange<TankAcceMovePop>(main, list, AcceState.Move)),
        On<TankRemodelPop>(TankRemodelPop.BtnRemove, (main, list) => Arrange<TankAcceRemovePop>(main, list, AcceState.Remove)),
        On<TankAcceMovePop>(TankAcceMovePop.BtnClose, (main, panel) => EndArranging(main, panel, keep: true), Cancel),
        On<TankAcceRemovePop>(TankAcceRemovePop.BtnClose, (main, panel) => EndArranging(main, panel, keep: false), Cancel),
        On<TankAcceRemovePop>(TankAcceRemovePop.BtnOk, (main, panel) => EndArranging(main, panel, keep: true)),
    ];

    /// <summary>Closes a tank; the player's own closes once its picture has been taken.</summary>
    static void Leave(MainScene main, TankPop tank)
    {
        main.gameManager.UpdateTankIcon();
        if (tank.IsFriend()) tank.Close();
        else tank.ScreenShot();
    }

    static void Choose(MainScene main, TankFishListPop list, int state, int slot = -1)
    {
        var kinds = main.pops.Get<TankFishSelectPop>();
        kinds.SetInitState(state, slot);
        kinds.SetInitData(list.mainTempID, list.subTempIDs, state is StateMain && main.pops.Get<TankPop>().IsTutorial());
        kinds.Open();
        list.Close();
    }

    static void Select(MainScene main, TankFishSelectPop kinds)
    {
        switch (kinds.state)
        {
            case StateMain: kinds.SetMainFish(); break;
            case StateSub: kinds.SetSubFish(); break;
            default: main.Open<TankFishNumPop>().SetInitData(kinds.GetSelectFishID(), kinds.GetSelectFishNum(), kinds.GetMaxNum()); break;
        }
    }

    static void BackToList(MainScene main, TankFishSelectPop kinds)
    {
        kinds.Close();
        main.Open<TankFishListPop>();
    }

    /// <summary>Saves the chosen fish. Another main fish costs what friends have fed so far, so the player is warned first.</summary>
    static void Confirm(MainScene main, TankFishListPop list)
    {
        if (!list.IsMainChange)
        {
            SaveFish(main, list);
            return;
        }
        ServerAccessManager.Instance.ResetFeedingListInterval();
        ServerAccessManager.Instance.GetFeedingListRequest(null, _ => main.Open<MainFishWarningPop>(), _ => list.Close());
    }

    static void SaveFish(MainScene main, TankFishListPop list)
    {
        var tank = main.pops.Get<TankPop>();
        list.SaveTempData(tank.UpdateGage);
        list.Close();
        tank.ReUpdateData();
        tank.SetTutorialFlag();
    }

    static void Arrange<T>(MainScene main, TankRemodelPop list, AcceState state) where T : PopBase, new()
    {
        list.Close();
        main.pops.Get<TankPop>().SetAcceState(state);
        main.Open<T>();
    }

    static void EndArranging(MainScene main, PopBase panel, bool keep)
    {
        var tank = main.pops.Get<TankPop>();
        if (keep) tank.SaveAcce();
        else tank.TankVisualUpdate();
        panel.Close();
        main.Open<TankRemodelPop>();
    }
}
