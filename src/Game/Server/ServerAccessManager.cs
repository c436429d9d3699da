using Engine;
using Game.Save;

namespace Game.Server;

/// <summary>
/// The game's only way to the game server. Every operation is one method; it answers through callbacks, in a later
/// step or, where nothing has to be asked, at once. The failure callback always comes before any window.
/// </summary>
public sealed partial class ServerAccessManager : Singleton<ServerAccessManager>
{
    const string LOG_TAG = "[ServerAccessManager]:";

    readonly List<ServerAccessRequest> _requests = [];

    /// <summary>Failed requests that wait for the player's answer to the one error window.</summary>
    readonly List<ServerAccessRequest> _failed = [];

    Connecting? _connecting;
    IServerErrorPop? _errorPop;
    IAppUpdatePop? _updatePop;
    bool _isErrorOpen;

    /// <summary>Where windows and spinner show. Without one every failure ends at once.</summary>
    public static IServerScreen Screen { get; set; } = new NoServerScreen();

    /// <summary>The player's own state. Without one there is nothing to show to others.</summary>
    public static IServerPlayer? Player { get; set; }

    /// <summary>The server's clock, as the player's wall clock shows it.</summary>
    public DateTime ServerTime => ServerClock.Now;

    static SaveData So => MySqlLiteManager.so.data;

    protected override void Awake()
    {
        App.Minimised += OnMinimised;
        App.Closing += SendLastSave;
        Vantrex.Platform.LoadResemaraDetectionIdentifier(id => _dev_hash = id == "" ? "-" : id);
    }

    protected override void OnDestroy()
    {
        App.Minimised -= OnMinimised;
        App.Closing -= SendLastSave;
    }

    /// <summary>Forgets the lists of the last scene and reads the account from the save.</summary>
    public void Initialize()
    {
        NgWords = [];
        (FollowList, FollowerList, RecommendList) = ([], [], []);
        (FollowHashList, FollowerHashList) = ([], []);
        (BaitCountList, FeedPlayerList) = ([], []);
        FoundUser = null;
        _restUntil.Clear();
        RefreshFromSo(false);
    }

    /// <summary>Forgets the account: the next login makes a new one. If the server knows the old one again, that comes back.</summary>
    public void RemoveAllKey()
    {
        Log.Debug($"{LOG_TAG} RemoveAllKey() @ すべてのキーを削除します。");
        ServerAccounts.Retire();
        foreach (string key in (string[])["UserHash", "FriendHash", "SystemHash", "InviteFriendHash", "InfoAllLastNo", "InfoAllNum",
            "InfoOnlyLastNo", "InfoOnlyNum", "OpenedMessageNoList", "ReceivedDiaMessageNoList", "SavedAt"]) So.Remove($"AppServer.{key}");
        ServerAccounts.ResetCounts();
        OpenPurchase.Forget();
        ServerClock.Forget();
        _mayRegister = true;
        _apiKey = "";
        _infoData.Detach();
        Initialize();
    }

    public bool IsRunning(Api api)
    {
        foreach (var request in _requests)      // asked in every step, so without a closure
            if (request.Api == api) return true;
        return false;
    }

    internal bool IsNextWithBalance(ServerAccessRequest request) =>
        _requests.Find(other => other.IsConnecting && Operation.All[other.Api].HasBalance) == request;

    protected override void Step()
    {
        SendSaveDataCheck(force: false);
        if (HasUserHash)        // uploads wait until there is an account
        {
            if (!IsRunning(Api.AddRecommend)) _profileUpload.Check();
            _imageUpload.Check();
        }
        if (_isErrorOpen && _errorPop.Alive() is null) EndFailed();
    }

    /// <param name="isWaitedFor">Covers the screen. False for background uploads, which must not take a tap away from a fight.</param>
    /// <param name="query">A query that was made earlier, in place of a new one from the values.</param>
    void Request(Api api, Action? startCallback, Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback,
        string?[] values, bool enableErrorPop, Action<ApiHelper>? body = null, bool isWaitedFor = true, string? query = null)
    {
        if (IsRunning(api))
        {
            Log.Warn($"{LOG_TAG} 既に同じ API が実行中です。API: {api}");
            failureCallback?.Invoke(ApiResult.InvalidParams);
            return;
        }
        startCallback?.Invoke();
        if (isWaitedFor) ShowServerConnectingPop();
        var request = new GameObject($"{api}", Object).Add<ServerAccessRequest>();
        request.IsWaitedFor = isWaitedFor;
        _requests.Add(request);
        string url = Operation.All[api].Url(query ?? NewQuery(api, values));
        request.Request(this, api, url, values, body, successCallback, failureCallback, enableErrorPop);
    }

    string NewQuery(Api api, string?[] values) => Operation.All[api].Query(MainEngine.AppVersion, UserHash ?? "", _apiKey, values);

    internal void RequestSuccessCallback(ServerAccessRequest request)
    {
        try
        {
            Process(request);
            // In the next step the callback has been called and the save written.
            if (request.Api is Api.UserRegistration || Operation.All[request.Api].HasBalance) After(0, ServerAccounts.Keep);
            // From here on the operation may be asked for again, also by the callback.
            _requests.Remove(request);
            CloseServerConnectingPop();
            if (request.ApiResult == ApiResult.OptionalUpdateRequest) ShowUpdatePop(false, request.SuccessCallback);
            else request.SuccessCallback?.Invoke(request.ApiResult);
            DestroyRequest(request);
        }
        catch (Exception e)
        {
            Log.Error($"{LOG_TAG} {request.Api} @ 受信データの処理でエラーが発生した。{e}");
            request.SetApiResult(ApiResult.RebootRequest);
            RequestErrorCallback(request);
        }
    }

    internal void RequestErrorCallback(ServerAccessRequest request)
    {
        CloseServerConnectingPop();
        try { request.FailureCallback?.Invoke(request.ApiResult); }
        catch (Exception e) { Log.Error($"{LOG_TAG} {request.Api} @ 失敗時の処理でエラーが発生した。{e}"); }

        if (request.EnableErrorPop && request.ApiResult == ApiResult.ForceUpdateRequest) ShowUpdatePop(true, null);
        else if (request.EnableErrorPop) ShowErrorPop(request);
        if (!_failed.Contains(request)) DestroyRequest(request);
    }

    void Process(ServerAccessRequest request)
    {
        var answer = request.ResponseJson;
        switch (request.Api)
        {
            case Api.UserRegistration: UserRegistrationProcess(answer); break;
            case Api.GetUserData: GetUserDataProcess(answer); break;
            case Api.PasswordRegistration: PasswordRegistrationProcess(); break;
            case Api.UseDia: UseDiaProcess(answer); break;
            case Api.AddDia: AddDiaProcess(answer); break;
            case Api.GetSaveData: _saveDataRaw = request.ResponseRaw; break;
            case Api.GetInfo: GetInfoProcess(answer); break;
            case Api.GetInfoDia: GetInfoDiaProcess(answer, request); break;
            case Api.GetFriendList: GetFriendListProcess(answer); break;
            case Api.GetRecommendUserList: GetRecommendUserListProcess(answer); break;
            case Api.FindUser or Api.Follow: FoundUser = UserProfile.Create(answer.GetProperty("profile")); break;
            case Api.FriendRewardClear: FriendRewardClearProcess(); break;
            case Api.GetFriendReward: GetFriendRewardProcess(answer); break;
            case Api.GetFeedingList: GetFeedingListProcess(answer); break;
        }
    }

    void DestroyRequest(ServerAccessRequest request)
    {
        _requests.Remove(request);
        request.Object.Destroy();
    }

    public void ShowServerConnectingPop()
    {
        if (Screen.adLayer is not { } layer) return;
        _connecting = _connecting.Alive() ?? Content.Make(nameof(Connecting))?.Get<Connecting>();
        _connecting?.Open(layer);
    }

    /// <summary>Takes the spinner away once nobody waits any more.</summary>
    public void CloseServerConnectingPop()
    {
        if (!_requests.Exists(request => request is { IsConnecting: true, IsWaitedFor: true })) _connecting.Alive()?.Close();
    }

    /// <summary>
    /// There is one error window. What fails while it is open waits with the others, and the player's answer settles
    /// all of them; a failure that only the title can mend takes the window over from one that could be tried again.
    /// </summary>
    void ShowErrorPop(ServerAccessRequest request, string? debugMessage = null)
    {
        bool canRetry = request.ApiResult == ApiResult.NetworkError;
        bool isWorse = !canRetry && _failed.TrueForAll(other => other.ApiResult == ApiResult.NetworkError);
        _failed.Add(request);
        if (!canRetry) _requests.Remove(request);
        if (_isErrorOpen)
        {
            if (isWorse) _errorPop?.SetRequest(request, debugMessage);
            return;
        }
        _errorPop = _errorPop.Alive() ?? Screen.MakeServerErrorPop();
        if (_errorPop is null)
        {
            EndFailed();
            Screen.ToTitle();
            return;
        }
        _isErrorOpen = true;
        _errorPop.SetCallbacks(OnErrorPopClose, OnErrorPopRetry);
        _errorPop.SetRequest(request, debugMessage);
        _errorPop.Open();
    }

    void OnErrorPopClose(IServerErrorPop pop, ServerAccessRequest? request)
    {
        pop.Close();
        EndFailed();
        Screen.ToTitle();
    }

    void OnErrorPopRetry(IServerErrorPop pop, ServerAccessRequest? request)
    {
        pop.Close();
        _isErrorOpen = false;
        var waiting = _failed.ToArray();
        _failed.Clear();
        foreach (var failed in waiting)
        {
            ShowServerConnectingPop();
            failed.Retry();
        }
    }

    // Ends the failed requests, also when a change of scene has taken their error window with it.
    void EndFailed()
    {
        _isErrorOpen = false;
        foreach (var failed in _failed) DestroyRequest(failed);
        _failed.Clear();
    }

    void ShowUpdatePop(bool isForceUpdate, Action<ApiResult>? updateLaterCallback)
    {
        _updatePop = _updatePop.Alive() ?? Screen.MakeAppUpdatePop();
        if (_updatePop is null)
        {
            if (isForceUpdate) Screen.ToTitle();
            else updateLaterCallback?.Invoke(ApiResult.Success);
            return;
        }
        _updatePop.SetForceOrOptional(isForceUpdate);
        _updatePop.SetUpdateLaterCallback(updateLaterCallback);
        _updatePop.Open();
    }

    void OnMinimised(bool away)
    {
        if (away) SendSaveDataCheck(force: true);
        else if (Scenes.Current == "MainScene") GetInfoRequest();
    }
}
