using Game.Ads;
using Game.Popups;
using Game.Save;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The buttons of windows that offer something for a notice or a ticket.</summary>
static class Offers
{
    /// <param name="notice">What is watched for it.</param>
    /// <param name="take">Gives it, and tells when the player has got it: only then is it paid for.</param>
    /// <param name="leave">The player goes away with nothing.</param>
    public static PopButton[] Of<T>(string notice, Action<MainScene, T, Action> take, Action<MainScene>? leave = null) where T : OfferPop =>
    [
        On<T>(OfferPop.BtnClose, (main, offer) =>
        {
            offer.Close();
            leave?.Invoke(main);
        }, GAME_DEF.SE_19_CANSEL),
        On<T>(OfferPop.BtnWatch, (main, offer) =>
        {
            offer.Close();
            AdManager.Instance.PlayRewardedAd(notice, result => Settle(main, result, () => take(main, offer, CountWatched), () => leave?.Invoke(main)));
        }, sound: ""),
        On<T>(OfferPop.BtnSkip, (main, offer) =>
        {
            offer.Close();
            take(main, offer, MainScene.UseSkipTicket);
        }, sound: ""),
    ];

    /// <summary>Gives or refuses the offer when its notice is over, or could not be shown.</summary>
    /// <param name="take">The player has watched it to its end.</param>
    /// <param name="leave">He has broken it off, or has closed the window that says that there was none.</param>
    public static void Settle(MainScene main, RewardedAdResult result, Action take, Action? leave = null, AdErrorPop.AdState state = AdErrorPop.AdState.None)
    {
        switch (result)
        {
            case RewardedAdResult.Finished:
                take();
                break;
            case RewardedAdResult.Canceled:
                leave?.Invoke();
                break;
            default:
                var trouble = main.pops.Get<AdErrorPop>();
                trouble.SetInitData(state);
                trouble.Open(null, leave);
                break;
        }
    }

    public static void CountWatched() => UserData.Instance.achieveData.AddAchieveCount(AchieveType.REWARD, 1);
}
