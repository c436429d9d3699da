using Game.Ads;
using Game.Battle;
using Game.Save;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The buttons of windows that offer to go on with a lost fight: for diamonds, a notice or a ticket.</summary>
static class Retries
{
    /// <summary>No notice could be shown: the window that says so offers it for diamonds.</summary>
    public static readonly PopButton InPlaceOfNotice = On<AdErrorPop>((int)AdErrorPop.BtnState.Dia, (main, trouble) =>
    {
        if ((main.pops.Shown<RetryPop>() ?? main.pops.Shown<MiningRetryPop>()) is { } retry) Pay(main, retry, trouble.Close);
    }, sound: "");

    /// <param name="giveUp">The player does not want to; the window has begun to close.</param>
    public static PopButton[] Of<T>(Action<MainScene> giveUp, string giveUpSound) where T : RetryPop =>
    [
        On<T>(RetryPop.BtnClose, (main, pop) =>
        {
            if (pop.adFlag) return;
            pop.Close();
            giveUp(main);
        }, giveUpSound),
        On<T>(RetryPop.BtnDia, (main, pop) => Pay(main, pop), sound: ""),
        On<T>(RetryPop.BtnAd, Watch, sound: ""),
        ShowsLegalNotice<T>(RetryPop.BtnTokusho),
        On<T>(RetryPop.BtnSkip, (main, pop) =>
        {
            if (pop.adFlag) return;
            MainScene.UseSkipTicket();
            GoOn(main, pop);
        }, sound: ""),
    ];

    static void Pay(MainScene main, RetryPop pop, Action? paid = null)
    {
        if (pop.adFlag) return;
        UserData.Instance.mainData.UseDia(pop.Terms.Price, 1, () =>
        {
            paid?.Invoke();
            GoOn(main, pop);
        });
    }

    /// <summary>Plays a notice for another try; the window waits until it is over.</summary>
    static void Watch(MainScene main, RetryPop pop)
    {
        if (pop.adFlag) return;
        pop.adFlag = true;
        AdManager.Instance.PlayRewardedAd(pop.Terms.Notice, result =>
        {
            pop.adFlag = false;
            Offers.Settle(main, result, () =>
            {
                GoOn(main, pop);
                Offers.CountWatched();
            }, state: pop.Terms.Fight);
        });
    }

    static void GoOn(MainScene main, RetryPop pop)
    {
        if (pop is MiningRetryPop) main.gameManager.MiningRetryPopSuccess();
        else main.gameManager.FishingRetryPopSuccess();
        pop.Close();
    }
}
