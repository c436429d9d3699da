using Game.Popups;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>What opens where something on the map is touched.</summary>
static class MapButtons
{
    public static readonly PopButton[] Table =
    [
        On<AreaOpenPop>(AreaOpenPop.BtnOpen, (main, offer) =>
        {
            offer.Close();
            main.UnlockPopSuccess(offer.areaID);
        }),
        On<AreaOpenPop>(AreaOpenPop.BtnClose, (main, offer) =>
        {
            offer.Close();
            main.gameManager.UnlockPopCancel();
        }, GAME_DEF.SE_19_CANSEL),
    ];
}
