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
            AdManager.Instance.PlayRewardedAd(notice, result =>
            {
                if (result is RewardedAdResult.Finished) take(main, offer, () => UserData.Instance.achieveData.AddAchieveCount(AchieveType.REWARD, 1));
                else if (result is RewardedAdResult.Canceled) leave?.Invoke(main);
                else ShowTrouble(main, leave);
            });
        }, sound: ""),
        On<T>(OfferPop.BtnSkip, (main, offer) =>
        {
            offer.Close();
            take(main, offer, MainScene.UseSkipTicket);
        }, sound: ""),
    ];

    /// <summary>What waits for the offer goes on when the player has read why there was none.</summary>
    static void ShowTrouble(MainScene main, Action<MainScene>? leave)
    {
        var trouble = main.pops.Get<AdErrorPop>();
        trouble.SetInitData(AdErrorPop.AdState.None);
        trouble.Open(null, () => leave?.Invoke(main));
    }
}
