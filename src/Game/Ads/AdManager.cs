using Engine;

namespace Game.Ads;

public enum RewardedAdResult { Finished, Canceled, Failed, Timeout }

/// <summary>
/// What the player looks at for a reward. The island has no advertisers, so its people put up their own notices.
/// </summary>
public sealed class AdManager : Singleton<AdManager>
{
    const string LOG_TAG = "[AdManager]: ";

    NoticeCard? card;

    /// <summary>Forces the outcome of the next notices, which then are not shown; null: they run as usual. For tests and plays.</summary>
    public RewardedAdResult? Outcome { get; set; }

    public bool IsPlayingVideoAd => card.Alive() is { IsWatched: true };

    /// <param name="eventName">What it is watched for, such as "HpRecoveryAd".</param>
    /// <param name="callback">Told once how it ended.</param>
    public void PlayRewardedAd(string eventName, Action<RewardedAdResult> callback)
    {
        if (IsPlayingVideoAd)
        {
            Log.Warn($"{LOG_TAG}{eventName} @ 既に再生中です。");
            return;
        }
        var layer = SceneController.Instance.currentScene?.adLayer;
        if (Outcome is null && layer is not null) card = Content.Make(nameof(NoticeCard), layer)?.Get<NoticeCard>();
        if (card.Alive() is { } shown) shown.Show(callback);
        else After(0, () => callback(Outcome ?? RewardedAdResult.Failed));
    }
}
