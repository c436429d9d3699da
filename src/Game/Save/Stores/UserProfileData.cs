using Game.Server;

namespace Game.Save;

public enum LIST_TYPE { FOLLOW, FOLLOWER, RECOMMEND, NONE }

/// <summary>Other players as the game server last described them. Nothing of it is saved.</summary>
public sealed class UserProfileData : UserDataStateBase
{
    readonly Dictionary<LIST_TYPE, List<UserProfile>> m_profileData = [];
    LIST_TYPE m_currentType = LIST_TYPE.FOLLOW;
    UserProfile? m_deepLinkProfile;

    /// <summary>Whose card, house or tank is looked at.</summary>
    public UserProfile? m_currentProfile { get; private set; }

    static ServerAccessManager Server => ServerAccessManager.Instance;

    public override void Load()
    {
        m_profileData.Clear();
        m_currentProfile = m_deepLinkProfile = null;
    }

    public UserProfile? GetUserProfile() => m_currentProfile;

    public void SetProfile(UserProfile? profile) => m_currentProfile = profile;

    public List<UserProfile> GetUserProfileList() => GetUserProfileList(m_currentType);
    public List<UserProfile> GetUserProfileList(LIST_TYPE type) => m_profileData.GetValueOrDefault(type) ?? [];

    /// <summary>Fetches a list and makes it the current one.</summary>
    /// <param name="verDiff">Somebody in it plays a newer version than this one. A fetch that fails tells so itself, and may be tried again.</param>
    public void SetProfileList(LIST_TYPE type, Action? success = null, Action? verDiff = null)
    {
        m_currentType = type;
        if (type == LIST_TYPE.RECOMMEND) Server.GetRecommendUserListRequest(null, _ =>
        {
            m_profileData[LIST_TYPE.RECOMMEND] = Server.RecommendList;
            Answer(GetUserProfileList(LIST_TYPE.RECOMMEND));
        });
        else Server.GetFriendListRequest(null, _ =>
        {
            TakeLists();
            Answer(m_profileData.Values.SelectMany(list => list));
        });

        void Answer(IEnumerable<UserProfile> profiles) => (profiles.All(CheckVersion) ? success : verDiff)?.Invoke();
    }

    void TakeLists()
    {
        m_profileData[LIST_TYPE.FOLLOW] = Server.FollowList;
        m_profileData[LIST_TYPE.FOLLOWER] = Server.FollowerList;
        m_profileData[LIST_TYPE.RECOMMEND] = Server.RecommendList;
    }

    /// <summary>Looks a player up by friend code.</summary>
    /// <param name="failure">Told whether there is no such player or the server could not be asked.</param>
    /// <param name="match">It is the player's own.</param>
    /// <param name="verDiff">That player's game is newer.</param>
    public void FoundUser(string hash, Action? success = null, Action<ApiResult>? failure = null, Action? match = null, Action? verDiff = null)
    {
        if (!FriendCode.IsValid(hash))
        {
            failure?.Invoke(ApiResult.UserNotExists);
            return;
        }
        Server.CheckFriendExistsRequest(hash, null, _ =>
        {
            if (hash == Server.FriendHash) match?.Invoke();
            else Find(hash, profile =>
            {
                m_currentProfile = profile;
                success?.Invoke();
            }, failure, verDiff);
        }, failure);
    }

    static void Find(string hash, Action<UserProfile> found, Action<ApiResult>? failure, Action? verDiff) =>
        Server.FindUserRequest(hash, null, _ =>
        {
            if (Server.FoundUser is { } profile && CheckVersion(profile)) found(profile);
            else verDiff?.Invoke();
        }, failure);

    /// <summary>Follows the current player, or stops it. Nothing happens when that is so already.</summary>
    public void FollowUser(bool followFlag, LIST_TYPE type, Action? success = null)
    {
        if (m_currentProfile is not { } current || current.IsFollow == followFlag) return;
        m_currentType = type;
        if (followFlag) Server.FollowUserRequest(current.FriendHash, null, _ => Refresh());
        else Server.FollowCancelUserRequest(current.FriendHash, null, _ => Refresh());

        void Refresh()
        {
            Server.ResetRecommendUserListInterval();
            Server.ResetFriendListInterval();
            Server.GetFriendListRequest(null, _ => Server.FindUserRequest(current.FriendHash, null, _ =>
            {
                m_currentProfile = Server.FoundUser;
                TakeLists();
                success?.Invoke();
            }));
        }
    }

    /// <summary>Picks somebody whose tank can be fed now.</summary>
    /// <param name="nobody">There is none.</param>
    public void FoundRandomUser(Action? success = null, Action? nobody = null)
    {
        Server.ResetRecommendUserListInterval();
        SetProfileList(LIST_TYPE.RECOMMEND, () =>
        {
            List<UserProfile> hungry =
            [
                .. new[] { LIST_TYPE.FOLLOW, LIST_TYPE.FOLLOWER, LIST_TYPE.RECOMMEND }.SelectMany(GetUserProfileList)
                    .Where(profile => User.tankData.CanFeeding(profile.FriendHash)),
            ];
            if (hungry.Count == 0)
            {
                nobody?.Invoke();
                return;
            }
            m_currentProfile = hungry[MyUtil.xGetRandom(0, hungry.Count - 1)];
            success?.Invoke();
        });
    }

    // A link that opened the game can name a friend

    /// <param name="friend">The friend code of the link; null when it has none.</param>
    /// <param name="checkedCallback">Told whether that friend's profile waits now.</param>
    public void CheckDeepLinkActivate(string? friend, Action<bool>? checkedCallback = null)
    {
        m_deepLinkProfile = null;
        if (!FriendCode.IsValid(friend) || friend == Server.FriendHash) checkedCallback?.Invoke(false);
        else Find(friend, profile =>
        {
            m_deepLinkProfile = profile;
            checkedCallback?.Invoke(true);
        }, _ => checkedCallback?.Invoke(false), () => checkedCallback?.Invoke(false));
    }

    public bool HasDeepLinkProfile() => m_deepLinkProfile is not null;

    public void ChangeDeepLinkProfile()
    {
        if (m_deepLinkProfile is null) return;
        m_currentProfile = m_deepLinkProfile;
        ResetDeepLinkProfile();
    }

    public void ResetDeepLinkProfile() => m_deepLinkProfile = null;

    // Versions

    /// <summary>Whether this version can show a profile; a newer one may own unknown things. The version's last figure is ignored.</summary>
    public static bool CheckVersion(UserProfile? profile) => profile is null || CheckVersion(profile.AppVer ?? "1.0.0");

    public static bool CheckVersion(string ver)
    {
        var own = typeof(UserProfileData).Assembly.GetName().Version!;
        return (own.Major, own.Minor).CompareTo(MajorMinor(ver)) >= 0;
    }

    static (int, int) MajorMinor(string ver)
    {
        var parts = ver.Split('.');
        return (Part(0), Part(1));

        int Part(int index) => int.TryParse(parts.ElementAtOrDefault(index), out int number) ? number : 0;
    }
}
