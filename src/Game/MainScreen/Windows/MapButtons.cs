using Game.Popups;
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

        .. Offers.Of<CoinTreePop>("CoinTreeReward", (main, tree, got) => main.MoneyTreePopClose(tree, got), main => main.GoOnBehindWindow()),
        .. Offers.Of<DiaFountainPop>("DiaFountainReward", (main, fountain, got) => main.DiaFountainPopClose(fountain, got), main => main.GoOnBehindWindow()),
        .. Offers.Of<BoxPop>("MapBoxReward", (main, _, got) => main.gameManager.MapBoxPopSuccess(got), main => main.GoOnBehindWindow()),

        On<VegetablePop>(VegetablePop.BtnHarvest, (main, field) => main.HarvestPopClose(field)),
        Leaves<VegetablePop>(),
    ];
}
