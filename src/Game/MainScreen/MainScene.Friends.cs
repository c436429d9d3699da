using Game.Server;
using Game.Ui;

namespace Game.MainScreen;

// Visits to the islands of friends.
public sealed partial class MainScene
{
    /// <summary>Whether friends can be visited: the story is far enough, and the player is free to go.</summary>
    public bool IsFriendSystemAvailable() =>
        User.eventData.IsOver(PhoneEvent) && _gameManager.IsOperation
        && !_gameManager.IsEvent && !_gameManager.IsReadyEvent() && !_gameManager.IsBattle && !_gameManager.IsMining;

    /// <summary>Visits the player whose profile is current, and closes all windows. False: not now, and the player is told so.</summary>
    /// <param name="host">With whom he stays then.</param>
    public bool GoFriendHome(UserProfile? host)
    {
        if (!IsFriendSystemAvailable())
        {
            User.profileData.SetProfile(host);
            Refuse(ERROR_TYPE.DisableFriend);
            return false;
        }
        pops.CloseAll();
        _gameManager.GoFriendHome();
        return true;
    }

    /// <summary>Tells why another player was not found: there is none, or the server could not be asked.</summary>
    public void TellNotFound(ApiResult result, ERROR_TYPE whenNobody)
    {
        if (result is ApiResult.UserNotExists or ApiResult.ProfileNotRegistered) Refuse(whenNobody);
        else Open<ErrorPop>().SetNetworkErrorMessage();
    }

    /// <summary>Visits a random player whose fish can be fed.</summary>
    void GoSomewhere()
    {
        var host = User.profileData.GetUserProfile();
        User.profileData.FoundRandomUser(() => GoFriendHome(host), () => PassingNote.Show("どこの水そうも、いまは\nまんぷくです。"));
    }

    /// <summary>A friend's link has come while the player is on the island. If he is busy with anything, it is dropped.</summary>
    public override void _active()
    {
        if (MainEngine.Instance.DeepLink is not { } link) return;
        MainEngine.Instance.ResetDeepLink();
        User.profileData.CheckDeepLinkActivate(link.Params.GetValueOrDefault("friend"), _ =>
        {
            if (IsIdle) FollowLink();
            User.profileData.ResetDeepLinkProfile();
        });
    }

    /// <summary>A link that opened the game may have named a friend. Where he can't be visited yet, he waits for the next time.</summary>
    void FollowLink()
    {
        if (!User.profileData.HasDeepLinkProfile() || !IsFriendSystemAvailable()) return;
        User.profileData.ChangeDeepLinkProfile();
        MainEngine.Instance.ResetDeepLink();
        _gameManager.GoFriendHome();
    }
}
