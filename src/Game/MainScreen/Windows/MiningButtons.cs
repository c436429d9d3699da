using Game.Battle;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The windows of the mine, from the choice of a floor to what was brought out.</summary>
static class MiningButtons
{
    const string Cancel = GAME_DEF.SE_19_CANSEL;

    public static readonly PopButton[] Table =
    [
        Leaves<MiningStartPop>(),
        On<MiningStartPop>(MiningStartPop.BtnFloor, (main, list) =>
        {
            list.Close();
            main.gameManager.StartMining(list.onButtonNo);
        }),

        On<MiningQuitPop>(MiningQuitPop.BtnClose, (main, question) =>
        {
            question.Close();
            main.gameManager.Run(main.gameManager.MiningQuitPopCancel());
        }, Cancel),
        On<MiningQuitPop>(MiningQuitPop.BtnLeave, (main, question) =>
        {
            question.Close();
            main.gameManager.MiningQuitPopSuccess();
        }, Cancel),

        .. Retries.Of<MiningRetryPop>(main => main.Open<MiningQuitKakuninPop>().SetInitData(main.gameManager.caveFloorNum), Cancel),
        On<MiningQuitKakuninPop>(MiningQuitKakuninPop.BtnClose, (main, question) =>
        {
            question.Close();
            main.Open<MiningRetryPop>();
        }, Cancel),
        On<MiningQuitKakuninPop>(MiningQuitKakuninPop.BtnLeave, (main, question) =>
        {
            question.Close();
            main.gameManager.Run(main.gameManager.MiningQuit2Success());
        }, Cancel),

        On<MiningResultPop>(MiningResultPop.BtnDetail, (main, result) => main.Open<MiningResultDetailPop>().SetResultData(result.itemDatas)),
        On<MiningResultPop>(MiningResultPop.BtnShare, (main, result) => result.CaptureResult(picture => main.SharePicture(picture, result.GetShareText()))),
        On<MiningResultPop>(MiningResultPop.BtnClose, (main, result) =>
        {
            result.Close();
            main.gameManager.MiningResultPopClose();
        }),
        Closes<MiningResultDetailPop>(),

        On<MiningHpUpPop>(MiningHpUpPop.BtnClose, (main, pop) =>
        {
            pop.Close();
            main.gameManager.MiningHpUpPopClose();
        }, Cancel),
    ];
}
