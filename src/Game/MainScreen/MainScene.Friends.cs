using Game.Ui;

namespace Game.MainScreen;

// Visits to the islands of friends.
public sealed partial class MainScene
{
    /// <summary>The story is far enough, and the player is free to go.</summary>
    public bool IsFriendSystemAvailable() =>
        User.eventData.IsOver(PHONE_EVENT) && _gameManager.IsOperation
        && !_gameManager.IsEvent && !_gameManager.IsReadyEvent() && !_gameManager.IsBattle && !_gameManager.IsMining;

    /// <param name="callBack">Told whether the way is free.</param>
    public void GoFriendHome(Action<bool>? callBack = null)
    {
        bool isFree = IsFriendSystemAvailable();
        callBack?.Invoke(isFree);
        if (isFree) _gameManager.GoFriendHome();
    }

    /// <summary>To anybody whose fish are hungry.</summary>
    void GoSomewhere() => User.profileData.FoundRandomUser(() => GoFriendHome(isFree =>
    {
        if (!isFree) Refuse(ERROR_TYPE.DisableFriend);
    }));

    /// <summary>A link that opened the game may have named a friend. Where he can't be visited yet, he waits for the next time.</summary>
    void FollowLink()
    {
        if (!User.profileData.HasDeepLinkProfile() || !IsFriendSystemAvailable()) return;
        User.profileData.ChangeDeepLinkProfile();
        MainEngine.Instance.ResetDeepLink();
        GoFriendHome();
    }
}
