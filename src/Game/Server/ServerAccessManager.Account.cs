using System.Text.Json;
using Engine;
using Game.Save;
using Protocol;

namespace Game.Server;

// The account: what the server hands out at registration, kept in the save.
public sealed partial class ServerAccessManager
{
    internal const string UserHashKey = "AppServer.UserHash", FriendHashKey = "AppServer.FriendHash";

    const string SystemHashKey = "AppServer.SystemHash";
    const string InviteFriendHashKey = "AppServer.InviteFriendHash", PasswordKey = "AppServer.Password";
    const string ApologyFlagKey = "AppServer.Owabi20230623_flag";

    string _dev_hash = "", _apiKey = "";

    /// <summary>The player has agreed to a new account.</summary>
    bool _mayRegister;

    /// <summary>The account's secret: whoever knows it can play as this player.</summary>
    internal string? UserHash { get; private set; }

    /// <summary>The code by which other players find this one.</summary>
    public string FriendHash { get; private set; } = "未登録";

    /// <summary>The transfer id for moving to another device.</summary>
    public string? SystemHash { get; private set; }

    public string? InviteFriendHash { get; private set; }

    /// <summary>The id by which support knows the player; null without an account.</summary>
    public string? HLUserId => HasUserHash ? FriendHash : null;

    public bool HasUserHash => UserHash is not null;
    public bool IsInvite => InviteFriendHash is not null;
    public bool IsRegisteredPassword => So.Get(PasswordKey, 0) == 1;
    public bool IsReadyGameStart { get; private set; }

    /// <summary>Diamonds that the maker gives as an apology.</summary>
    public int ApologyDiaCount { get; private set; }

    /// <summary>The server has given diamonds as an apology, and the player has not heard of it.</summary>
    public bool IsApologyDue => ApologyDiaCount > 0 && So.Get(ApologyFlagKey, 1) == 0;

    public void SetApologyTold()
    {
        So[ApologyFlagKey] = 1;
        UserData.SaveSoon();
    }

    /// <summary>Logs in, or registers a new player. One who has an account on another server is asked first: here he begins without diamonds.</summary>
    /// <param name="develop">Skips the login when the server has answered before.</param>
    public void AppStartRequest(Action? startCallback, Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback, bool develop)
    {
        GetNgWordListRequest();
        if (develop && ServerClock.IsKnown) successCallback?.Invoke(ApiResult.Success);
        else if ((HasUserHash || !_mayRegister) && ServerAccounts.All() is { Count: > 0 } accounts)
            LogIn(accounts, 0, startCallback, result => SettlePurchase(() => successCallback?.Invoke(result), failureCallback), failureCallback);
        else if (ServerAccounts.AreElsewhere && !_mayRegister) failureCallback?.Invoke(ApiResult.UserNotExists);
        else UserRegistrationRequest(null, successCallback, failureCallback);
    }

    /// <summary>Logs in with the first account that the server knows. When it knows none, the first stays.</summary>
    void LogIn(List<SaveRow[]> accounts, int tried, Action? startCallback, Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback)
    {
        if (tried > 0 || !HasUserHash) Choose(tried);
        GetUserDataRequest(startCallback, successCallback, result =>
        {
            if (result is not ApiResult.UserNotExists) failureCallback?.Invoke(result);
            // The request that has failed ends with this step.
            else if (tried + 1 < accounts.Count) After(0, () => LogIn(accounts, tried + 1, null, successCallback, failureCallback));
            else
            {
                if (tried > 0) Choose(0);
                failureCallback?.Invoke(result);
            }
        });

        void Choose(int account)
        {
            ServerAccounts.Choose(accounts, account);
            UserData.SaveSoon();
            RefreshFromSo(forceReloadInfo: true);
        }
    }

    public void UserRegistrationRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        string token = AesCrypto.Encrypt($"{Wire.TokenWord}{Chance.Int(1, Wire.TokenMost)}", Wire.TokenVector, Wire.TokenKey);
        Request(Api.UserRegistration, startCallback, successCallback, failureCallback, [token, _dev_hash, InviteFriendHash], enableErrorPop: true);
    }

    public void GetUserDataRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        Request(Api.GetUserData, startCallback, successCallback, failureCallback, [_dev_hash], enableErrorPop: true);

    /// <summary>Sets the password that guards the backup.</summary>
    public void PasswordRegistrationRequest(string password, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        Request(Api.PasswordRegistration, startCallback, successCallback, failureCallback, [TravellingPassword(password)], enableErrorPop: true);

    public void SetInviteFriendHash(string friendHash)
    {
        InviteFriendHash = friendHash;
        So[InviteFriendHashKey] = friendHash;
        UserData.SaveSoon();
    }

    public void RefreshUserHash()
    {
        UserHash = So.Get<string?>(UserHashKey, null);
        FriendHash = So.Get(FriendHashKey, "未登録");
        SystemHash = So.Get<string?>(SystemHashKey, null);
        InviteFriendHash = So.Get<string?>(InviteFriendHashKey, null);
    }

    /// <summary>Reads the account from the save, as after another save took its place.</summary>
    public void RefreshFromSo(bool forceReloadInfo)
    {
        RefreshUserHash();
        FriendRewardCount = So.Get(FriendRewardCountKey, 0);
        IsAlreadyFriendRewardClear = So.Get(FriendRewardClearKey, false);
        if (forceReloadInfo || !_infoData.IsAttached) _infoData.Initialize(MySqlLiteManager.so);
    }

    public static string MakeHash(string text) => Wire.MakeHash(text);

    public static DateTime FromUnixTime(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).LocalDateTime;

    static string TravellingPassword(string password) => MakeHash(Wire.Salt + password);

    void UserRegistrationProcess(JsonElement answer)
    {
        UpdateApiKey(answer);
        var (user, friend, system) = (answer.Text("user_hash"), answer.Text("friend_hash"), answer.Text("sys_hash"));
        (So[UserHashKey], So[FriendHashKey], So[SystemHashKey], So[PasswordKey]) = (user, friend, system, 0);
        ServerAccounts.Registered();
        _mayRegister = false;
        RefreshUserHash();
        UserData.SaveSoon();
        IsReadyGameStart = true;
    }

    void GetUserDataProcess(JsonElement answer)
    {
        UpdateApiKey(answer);
        var apology = answer.GetProperty("owabi_20230623");
        int password = answer.Int("password");
        StoreDiamonds(answer);
        So[PasswordKey] = password;
        ApologyDiaCount = answer.Int("owabi_20230623");
        if (apology.ValueKind != JsonValueKind.Null && !So.ContainsKey(ApologyFlagKey)) So[ApologyFlagKey] = ApologyDiaCount == 0 ? 1 : 0;
        UserData.SaveSoon();
        IsReadyGameStart = true;
    }

    void PasswordRegistrationProcess()
    {
        So[PasswordKey] = 1;
        UserData.SaveSoon();
    }

    /// <summary>Sets the clock by an answer; the key for the next grant is made from the same time.</summary>
    void UpdateApiKey(JsonElement answer)
    {
        if (!answer.TryGetProperty("time", out _)) throw new FormatException("サーバーから受信したデータに Time パラメータが含まれていなかった。");
        long time = answer.Long("time");
        ServerClock.Set(FromUnixTime(time));
        _apiKey = Wire.RequestKey(time);
        Log.Debug($"{LOG_TAG} UpdateApiKey() @ Server: {ServerTime}");
    }
}
