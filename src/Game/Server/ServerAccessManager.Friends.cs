/*
 * Holds the lists of followed players, followers, recommended players and feeders, and sends the
 * requests that fill or change them. The list requests go through RequestUnlessFresh, which
 * answers with NoUpdate while the last answer is still fresh; the others go straight to Request.
 * When an answer arrives, Process picks the matching handler here, which replaces the properties
 * before the success callback runs, so a callback can read them at once. A list handler calls Rest
 * as its last step, and from then on IsFresh holds for that operation until its interval is over.
 */
using System.Text.Json;
using Engine;
using Game.Save;
using Protocol;

namespace Game.Server;

// Friends, invitations and the feeding of display tanks.
public sealed partial class ServerAccessManager
{
    const string FriendRewardCountKey = "AppServer.FriendRewardCount", FriendRewardClearKey = "AppServer.IsAlreadyFriendRewardClear";

    /// <summary>Seconds in which a list counts as fresh: asked again, the last answer stands.</summary>
    const float FriendListInterval = 60, RecommendUserListInterval = 10, FeedingListInterval = 30, GetInfoInterval = 10;

    /// <summary>
    /// Time on Clock.Now up to which an operation rests, by operation; notices use it too.
    /// Initialize clears it together with the lists, or an emptied list would still count as fresh
    /// and stay empty for the rest of its interval.
    /// </summary>
    readonly Dictionary<Api, double> _restUntil = [];

    /// <summary>Players whom this one follows.</summary>
    public List<UserProfile> FollowList { get; private set; } = [];
    /// <summary>
    /// Taken from the answer unfiltered, while FollowList leaves out the player's own profile, so
    /// the two need not match index by index.
    /// </summary>
    public List<string> FollowHashList { get; private set; } = [];

    /// <summary>Players who follow this one.</summary>
    public List<UserProfile> FollowerList { get; private set; } = [];
    public List<string> FollowerHashList { get; private set; } = [];

    /// <summary>
    /// Replaced by two answers, that of GetFriendList and that of GetRecommendUserList; the later
    /// one stands.
    /// </summary>
    public List<UserProfile> RecommendList { get; private set; } = [];

    /// <summary>The profile last found or followed.</summary>
    public UserProfile? FoundUser { get; private set; }

    /// <summary>Invited friends who count towards the rewards.</summary>
    public int FriendRewardCount { get; private set; }
    public bool IsAlreadyFriendRewardClear { get; private set; }

    /// <summary>How often each kind of bait was given to this player's fish.</summary>
    public List<int> BaitCountList { get; private set; } = [];
    public List<FeedPlayerProfile> FeedPlayerList { get; private set; } = [];

    /// <summary>
    /// Within the interval only the success callback runs, with NoUpdate, and the lists stay as
    /// they are.
    /// </summary>
    public void GetFriendListRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        RequestUnlessFresh(Api.GetFriendList, startCallback, successCallback, failureCallback);

    public void GetRecommendUserListRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null,
        Action<ApiResult>? failureCallback = null) =>
        RequestUnlessFresh(Api.GetRecommendUserList, startCallback, successCallback, failureCallback);

    public void GetFeedingListRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        RequestUnlessFresh(Api.GetFeedingList, startCallback, successCallback, failureCallback);

    /// <summary>
    /// Makes the next request go to the server even within the interval. The lists keep their
    /// content until that answer comes.
    /// </summary>
    public void ResetFriendListInterval() => _restUntil.Remove(Api.GetFriendList);
    public void ResetRecommendUserListInterval() => _restUntil.Remove(Api.GetRecommendUserList);
    public void ResetFeedingListInterval() => _restUntil.Remove(Api.GetFeedingList);
    public void ResetGetInfoInterval() => _restUntil.Remove(Api.GetInfo);

    /// <summary>
    /// The profile is in FoundUser when the success callback runs. A failure opens no window, so
    /// the caller has to show it from the failure callback.
    /// </summary>
    public void FindUserRequest(string friendHash, Action? startCallback = null, Action<ApiResult>? successCallback = null,
        Action<ApiResult>? failureCallback = null) =>
        Request(Api.FindUser, startCallback, successCallback, failureCallback, [friendHash], enableErrorPop: false);

    /// <summary>
    /// Reports through the result alone: Process has no case for it, so FoundUser keeps the profile
    /// of an earlier search.
    /// </summary>
    public void CheckFriendExistsRequest(string friendHash, Action? startCallback = null, Action<ApiResult>? successCallback = null,
        Action<ApiResult>? failureCallback = null) =>
        Request(Api.CheckFriendExists, startCallback, successCallback, failureCallback, [friendHash], enableErrorPop: false);

    /// <summary>
    /// Sets FoundUser from the answer but leaves FollowList and FollowHashList alone. To see the
    /// change within the 60 seconds, call ResetFriendListInterval before asking for the list again.
    /// </summary>
    public void FollowUserRequest(string friendHash, Action? startCallback = null, Action<ApiResult>? successCallback = null,
        Action<ApiResult>? failureCallback = null) =>
        Request(Api.Follow, startCallback, successCallback, failureCallback, [friendHash], enableErrorPop: true);

    /// <summary>
    /// Changes no list and no profile here; as after following, the lists show it only once
    /// GetFriendList has been answered anew.
    /// </summary>
    public void FollowCancelUserRequest(string friendHash, Action? startCallback = null, Action<ApiResult>? successCallback = null,
        Action<ApiResult>? failureCallback = null) =>
        Request(Api.FollowCancel, startCallback, successCallback, failureCallback, [friendHash], enableErrorPop: true);

    /// <summary>Tells the server that this player came by an invitation.</summary>
    public void FriendRewardClearRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        // Thrown before Request is reached, so neither callback runs; InviteFriendHash has to be
        // set before the call.
        if (InviteFriendHash is null) throw new InvalidOperationException($"{LOG_TAG} FriendRewardClearRequest() @ InviteFriendHash がセットされていない。");
        Request(Api.FriendRewardClear, startCallback, successCallback, failureCallback, [InviteFriendHash], enableErrorPop: true);
    }

    public void GetFriendRewardRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        Request(Api.GetFriendReward, startCallback, successCallback, failureCallback, [], enableErrorPop: true);

    /// <param name="wordIDs">At least four: the greeting.</param>
    public void FeedingTankRequest(string friendHash, int baitID, IReadOnlyList<int> wordIDs, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        Request(Api.FeedingTank, startCallback, successCallback, failureCallback,
            [friendHash, $"{baitID}", $"{wordIDs[0]}", $"{wordIDs[1]}", $"{wordIDs[2]}", $"{wordIDs[3]}"], enableErrorPop: true);

    void RequestUnlessFresh(Api api, Action? startCallback, Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback)
    {
        // The start callback is skipped here and no spinner opens, so whatever a caller sets up in
        // it must not be needed by its success callback.
        if (IsFresh(api)) successCallback?.Invoke(ApiResult.NoUpdate);
        else Request(api, startCallback, successCallback, failureCallback, [], enableErrorPop: true);
    }

    /// <summary>
    /// An operation without an entry yields 0 and so counts as stale. With an answer at 100 and an
    /// interval of 60, a call at 130 is fresh, while one at 160 asks again, as the comparison is
    /// strict.
    /// </summary>
    bool IsFresh(Api api) => Clock.Now < _restUntil.GetValueOrDefault(api);

    void Rest(Api api, float seconds) => _restUntil[api] = Clock.Now + seconds;

    /// <summary>
    /// An exception in here reaches RequestSuccessCallback, which turns the request into a failure
    /// with RebootRequest; Rest is then not reached and the list stays stale.
    /// </summary>
    void GetFriendListProcess(JsonElement answer)
    {
        var (follow, followers, recommend) = (answer.List("follow"), answer.List("follower_all"), answer.List("recommend"));
        // Who follows whom has to be known first: profiles look it up while they are read.
        (FollowHashList, FollowerHashList) = (Hashes(follow), Hashes(followers));
        (FollowList, FollowerList, RecommendList) = (Others(follow), Others(followers), Others(recommend));
        // Only the friend list rests. The recommendations that came along start no interval of
        // their own, so a request for them may still go out right away.
        Rest(Api.GetFriendList, FriendListInterval);
    }

    void GetRecommendUserListProcess(JsonElement answer)
    {
        RecommendList = Others(answer.List("recommend"));
        Rest(Api.GetRecommendUserList, RecommendUserListInterval);
    }

    static List<string> Hashes(IEnumerable<JsonElement> profiles) => [.. profiles.Select(profile => profile.Text("FriendHash"))];

    /// <summary>
    /// Leaves out the player's own profile. The spread runs the query at once, so
    /// UserProfile.Create is called here, after the hash lists have been set, and not when the list
    /// is first read.
    /// </summary>
    List<UserProfile> Others(IEnumerable<JsonElement> profiles) =>
        [.. profiles.Where(profile => profile.Text("FriendHash") != FriendHash).Select(UserProfile.Create)];

    void FriendRewardClearProcess()
    {
        // One assignment sets both the property and the save entry, so they cannot differ.
        So[FriendRewardClearKey] = IsAlreadyFriendRewardClear = true;
        UserData.SaveSoon();
    }

    void GetFriendRewardProcess(JsonElement answer)
    {
        // The server sends the total, which replaces the old count: 3 followed by 5 gives 5, not
        // 8.
        So[FriendRewardCountKey] = FriendRewardCount = answer.Int("to_reward_clear_num");
        UserData.SaveSoon();
    }

    void GetFeedingListProcess(JsonElement answer)
    {
        // Without usable data the old lists stay and no rest begins, so the next call asks again.
        // The request itself still ends with its success callback.
        if (FeedData.Create(answer) is not { } feeding) return;
        (BaitCountList, FeedPlayerList) = (feeding.BaitCountList, feeding.FeedingList);
        Rest(Api.GetFeedingList, FeedingListInterval);
    }
}
