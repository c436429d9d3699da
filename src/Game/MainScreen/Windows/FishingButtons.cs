using Game.Ads;
using Game.Battle;
using Game.Save;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The windows around a fight: the catch, another try, strength for the next one.</summary>
static class FishingButtons
{
    public static readonly PopButton[] Table =
    [
        On<TuriResultPop>(TuriResultPop.BtnClose, (main, _) => main.FishingResultPopClose(), GAME_DEF.SE_19_CANSEL),
        On<TuriResultPop>(TuriResultPop.BtnShare, (main, card) => card.CaptureResult(picture => main.SharePicture(picture, card.GetShareText()))),
        On<TuriResultPop>(TuriResultPop.BtnLock, (_, card) => card.SetLockFlag()),
        On<TuriResultPop>(TuriResultPop.BtnSkip, (_, card) => card.AnimSkip(), sound: ""),
        Closes<TuriTecPop>(sound: ""),
        Closes<TuriMaxPop>(),

        .. Retries.Of<RetryPop>(GiveUp, giveUpSound: ""),
        Retries.InPlaceOfNotice,

        Closes<HpPop>(),
        On<HpPop>(HpPop.BtnDia, (_, pop) =>
        {
            pop.Close();
            Pay(DiaUse.HpRecharge, Recover);
        }),
        On<HpPop>(HpPop.BtnAd, WatchForHP, sound: ""),
        ShowsLegalNotice<HpPop>(HpPop.BtnTokusho),
        On<HpPop>(HpPop.BtnSkip, (_, pop) =>
        {
            pop.Close();
            Recover();
            MainScene.UseSkipTicket();
        }, sound: ""),
    ];

    static UserData User => UserData.Instance;

    static void GiveUp(MainScene main)
    {
        main.gameManager.CanselBattle();
        User.achieveData.AddAchieveCount(AchieveType.RETIRE_COUNT, 1);
    }

    static void WatchForHP(MainScene main, HpPop pop)
    {
        pop.Close();
        AdManager.Instance.PlayRewardedAd("HpRecoveryAd", result => Offers.Settle(main, result, () =>
        {
            Recover();
            Offers.CountWatched();
        }));
    }

    static void Recover()
    {
        User.mainData.SetRechargeHPPer(1);
        SoundManager.Instance.playSE(GAME_DEF.SE_5_USE);
    }

    static void Pay(DiaUse reason, Action success) => User.mainData.UseDia(reason, 1, success);
}
