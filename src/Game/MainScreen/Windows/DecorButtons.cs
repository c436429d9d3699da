using Game.Popups.Aquarium;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Redecorating a pond. The list of decorations and the two ways of arranging accessories take turns over it.</summary>
static class DecorButtons
{
    public static readonly PopButton[] Table =
    [
        On<AquaPop>(AquaPop.BtnMoyougae, (main, pond) =>
        {
            pond.SetModeChange(false);
            OpenList(main);
        }),

        On<MoyougaePop>(MoyougaePop.BtnClose, (main, list) =>
        {
            list.Close();
            Pond(main).SetModeChange(true);
        }, GAME_DEF.SE_19_CANSEL),
        .. Browses<MoyougaePop>(),
        On<MoyougaePop>(MoyougaePop.BtnCell, Choose, sound: ""),
        On<MoyougaePop>(MoyougaePop.BtnMove, (main, list) => Arrange<MovePop>(main, list, AcceState.Move)),
        On<MoyougaePop>(MoyougaePop.BtnRemove, (main, list) => Arrange<RemovePop>(main, list, AcceState.Remove)),
        On<MoyougaePop>(MoyougaePop.BtnUI, (_, list) => list.ChangeVisibleForUI()),
        On<MoyougaePop>(MoyougaePop.BtnShare, (main, _) => Pond(main).CaptureIkesu(), sound: ""),

        On<MovePop>(MovePop.BtnClose, (main, panel) => Finish(main, panel, keep: true), GAME_DEF.SE_19_CANSEL),
        On<RemovePop>(RemovePop.BtnClose, (main, panel) => Finish(main, panel, keep: false), GAME_DEF.SE_19_CANSEL),
        On<RemovePop>(RemovePop.BtnDec, (main, panel) => Finish(main, panel, keep: true)),
    ];

    static AquaPop Pond(MainScene main) => main.pops.Get<AquaPop>();

    static void OpenList(MainScene main) => main.Open<MoyougaePop>().SetAquaData(Pond(main).currentIkesu);

    static void Choose(MainScene main, MoyougaePop list)
    {
        if (MoyougaePop.GetFreeCount(list.selectID) < 1) return;
        SoundManager.Instance.playSE(GAME_DEF.SE_18_OK);
        var pond = Pond(main);
        if (list.category is ItemData.ItemCategory.IKESU_ACCESSORY)
        {
            pond.AddAcce(list.selectID);
            Arrange<MovePop>(main, list, AcceState.Move);
            return;
        }
        pond.SetAquaSprite(list.selectID);
        list.SetAquaData(pond.currentIkesu);
    }

    static void Arrange<T>(MainScene main, MoyougaePop list, AcceState state) where T : PopBase, new()
    {
        list.Close();
        Pond(main).SetAcceState(state);
        main.Open<T>();
    }

    static void Finish(MainScene main, PopBase panel, bool keep)
    {
        if (keep) Pond(main).SaveAcce();
        else Pond(main).SetIkesuVisual();
        panel.Close();
        OpenList(main);
    }
}
