using System.Net;
using Engine;
using Protocol;

namespace Game.Server;

/// <summary>An operation of the game server.</summary>
public enum Api
{
    None,
    UserRegistration,
    GetUserData,
    UseDia,
    AddDia,
    SendSaveData,
    GetSaveData,
    UseSaveData,
    PasswordRegistration,
    GetInfo,
    GetInfoDia,
    SendMessage,
    SendProfile = 15,
    GetFriendList,
    GetRecommendUserList,
    FindUser,
    Follow,
    FollowCancel,
    CheckFriendExists,
    FriendRewardClear,
    GetFriendReward,
    FeedingTank,
    GetFeedingCount,
    GetFeedingList,
    GetNgWordList,
    SendImage,
    AddRecommend,
}

/// <summary>How an operation ended.</summary>
public enum ApiResult
{
    None,
    NetworkError,
    InvalidResponse,
    OtherError,
    NoUpdate,
    Success,
    InvalidParams,
    InternalConnectionError,
    NotEnoughDia,
    MismatchConsumeDia,
    UserNotExists,
    RebootRequest,
    ForceUpdateRequest,
    SaveDataAlreadyUsed,
    DeletedInfoMessage = 15,
    OptionalUpdateRequest,
    ProfileNotRegistered,
    FollowLimit,
    InviteUserNotExists,
}

/// <param name="Script">What the server calls the operation.</param>
/// <param name="Parameters">Names of the values that the request sends, in order.</param>
sealed record Operation(string Script, string[] Parameters, bool IsPost = false)
{
    /// <summary>Asked for without an account, or with the registration token in its place.</summary>
    public bool IsOpen { get; init; }

    /// <summary>The request carries the key that is made from the server's last time.</summary>
    public bool IsKeyed { get; init; }

    /// <summary>The answer tells the diamonds that are left.</summary>
    public bool HasBalance { get; init; }

    /// <summary>The answer may advise to update the game.</summary>
    public bool MayAdvise { get; init; }

    public static readonly Dictionary<Api, Operation> All = new()
    {
        [Api.UserRegistration] = new("user_regist", ["user_hash", "dev_hash", "friend_hash"]) { IsOpen = true, MayAdvise = true },
        [Api.GetUserData] = new("get_userdata", ["dev_hash"]) { HasBalance = true, MayAdvise = true },
        [Api.UseDia] = new("daiya_use", ["daiya_use_id", "num", "daiya"]) { HasBalance = true },
        [Api.AddDia] = new("daiya_add", ["daiya_add_id", "sub_no"]) { HasBalance = true, IsKeyed = true },
        [Api.SendSaveData] = new("send_so", ["type"], IsPost: true),
        [Api.GetSaveData] = new("get_so2", ["sys_hash", "password"]) { IsOpen = true },
        [Api.UseSaveData] = new("use_so", ["sys_hash"]) { IsOpen = true },
        [Api.PasswordRegistration] = new("password_regist", ["password"]),
        [Api.GetInfo] = new("get_info", ["info_all_last_no", "info_only_last_no", "install_date"]),
        [Api.GetInfoDia] = new("daiya_add_info", ["info_no", "info_div", "info_date"]) { HasBalance = true, IsKeyed = true },
        [Api.SendMessage] = new("send_msg", ["category", "dev_hash"], IsPost: true),
        [Api.SendProfile] = new("send_profile", ["name", "body_skin"], IsPost: true),
        [Api.GetFriendList] = new("get_friend_list", []),
        [Api.GetRecommendUserList] = new("get_recommend_user_list", []),
        [Api.FindUser] = new("find_user", ["friend_hash"]),
        [Api.Follow] = new("follow_user", ["friend_hash"]),
        [Api.FollowCancel] = new("follow_cancel_user", ["friend_hash"]),
        [Api.CheckFriendExists] = new("check_friend_exists", ["friend_hash"]) { IsOpen = true },
        [Api.FriendRewardClear] = new("friend_reward_clear", ["friend_hash"]),
        [Api.GetFriendReward] = new("get_friend_reward", []),
        [Api.FeedingTank] = new("feeding_tank", ["friend_hash", "bait_id", "msg_id1", "msg_id2", "msg_id3", "msg_id4"]),
        [Api.GetFeedingList] = new("get_feeding_list", []),
        [Api.SendImage] = new("send_house_img", [], IsPost: true),
        [Api.AddRecommend] = new("add_recommend", [], IsPost: true),
    };

    static readonly Dictionary<string, ApiResult> results = new()
    {
        [Code.Ok] = ApiResult.Success,
        [Code.BadParameters] = ApiResult.InvalidParams,
        [Code.Internal] = ApiResult.InternalConnectionError,
        [Code.TooFewDiamonds] = ApiResult.NotEnoughDia,
        [Code.OtherPrice] = ApiResult.MismatchConsumeDia,
        [Code.NoSuchUser] = ApiResult.UserNotExists,
        [Code.Restart] = ApiResult.RebootRequest,
        [Code.ForcedUpdate] = ApiResult.ForceUpdateRequest,
        [Code.BackupGone] = ApiResult.SaveDataAlreadyUsed,
        [Code.NoticeGone] = ApiResult.DeletedInfoMessage,
        [Code.OptionalUpdate] = ApiResult.OptionalUpdateRequest,
        [Code.NoProfile] = ApiResult.ProfileNotRegistered,
        [Code.FollowLimit] = ApiResult.FollowLimit,
        [Code.NoInviter] = ApiResult.InviteUserNotExists,
    };

    /// <summary>What an answer's "result" means; a code that nobody knows is no valid answer.</summary>
    public static ApiResult ResultOf(string? code) => results.GetValueOrDefault(code ?? "", ApiResult.InvalidResponse);

    public bool Accepts(ApiResult result) =>
        result is ApiResult.Success or ApiResult.DeletedInfoMessage || MayAdvise && result is ApiResult.OptionalUpdateRequest;

    /// <summary>The request's address. A value that is null is left out with its name; every other one is escaped.</summary>
    public string Url(string version, string userHash, string apiKey, IEnumerable<string?> values) => Url(Query(version, userHash, apiKey, values));

    public string Url(string query) => new Uri(ServerAddresses.Game, $"v1/{Script}.php").AbsoluteUri + query;

    /// <summary>The query with its question mark. No two are alike, so the server can tell a retry from a new request.</summary>
    public string Query(string version, string userHash, string apiKey, IEnumerable<string?> values)
    {
        var query = new List<(string Name, string? Value)> { ("appVer", "1"), ("v_no", version), ("os", "2"), ("xram", $"{Chance.Int(1, 99999)}") };
        if (!IsOpen) query.Add(("user_hash", userHash));
        if (IsKeyed) query.Add(("key", apiKey));
        query.AddRange(Parameters.Zip(values));
        return '?' + string.Join('&', query.Where(part => part.Value is not null).Select(part => $"{part.Name}={WebUtility.UrlEncode(part.Value)}"));
    }
}
