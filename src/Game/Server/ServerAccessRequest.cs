/*
 * Carries one API call from sending to its outcome. Request stores the call's data, wires an
 * ApiHelper and sends; the helper later reports through the success or the error handler. That
 * handler settles ApiResult, then hands this object to the manager as a success or a failure.
 * Retry sends again through the same helper, so Request must have run before it.
 */
using System.Text.Json;
using Engine;

namespace Game.Server;

/// <summary>One running request of <see cref="ServerAccessManager"/>: sends it, reads the answer, tells how it ended.</summary>
public sealed class ServerAccessRequest : Component
{
    const string LOG_TAG = "[ServerAccessRequest]:";
    const int TimeoutSec = 20;

    /// <summary>
    /// The sixteen bytes, closing zero included, with which an SQLite database file begins.
    /// </summary>
    static ReadOnlySpan<byte> SaveFileHeader => "SQLite format 3\0"u8;

    ServerAccessManager _manager = null!;
    ApiHelper _apiHelper = null!;
    /// <summary>
    /// True from Send until one of the two handlers runs, so also while the request still waits for
    /// its turn.
    /// </summary>
    bool _isConnecting;

    public Api Api { get; private set; }
    public ApiResult ApiResult { get; private set; }

    /// <summary>Whether a failure shows a window.</summary>
    public bool EnableErrorPop { get; private set; }

    /// <summary>The values that the request sent.</summary>
    internal string?[] ExParams { get; private set; } = [];

    internal bool IsWaitedFor { get; set; }

    internal bool IsConnecting => _isConnecting;

    /// <summary>The downloaded backup.</summary>
    internal byte[]? ResponseRaw { get; private set; }

    /// <summary>
    /// Set only when an answer is an object with a "result"; after any other outcome it keeps what
    /// it held before.
    /// </summary>
    internal JsonElement ResponseJson { get; private set; }

    internal Action<ApiResult>? SuccessCallback { get; private set; }
    internal Action<ApiResult>? FailureCallback { get; private set; }

    internal void Request(ServerAccessManager manager, Api api, string url, string?[] exParams, Action<ApiHelper>? body,
        Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback, bool enableErrorPop)
    {
        (_manager, Api, ExParams, EnableErrorPop) = (manager, api, exParams, enableErrorPop);
        (SuccessCallback, FailureCallback) = (successCallback, failureCallback);
        // The helper is made and its handlers attached only here. Retry reuses it, so an answer is
        // not handled twice.
        _apiHelper = Object.Add<ApiHelper>();
        _apiHelper.SuccessHandler += OnApiSuccessCallback;
        _apiHelper.ErrorHandler += OnApiErrorCallback;
        _apiHelper.SetLogTag("ServerAccessManager");
        _apiHelper.SetUrl(url, Operation.All[api].IsPost ? "POST" : "GET", retry: false, TimeoutSec, retryDelaySec: 10);
        body?.Invoke(_apiHelper);
        Send();
    }

    /// <summary>Sends the very same request again.</summary>
    public void Retry()
    {
        if (_isConnecting) throw new InvalidOperationException($"実行中の API と同じものをリトライしようとした。Api: {Api}");
        Send();
    }

    public void SetApiResult(ApiResult result) => ApiResult = result;

    /// <summary>The last transfer for an error report.</summary>
    public ApiRequestInfo GetLastRequestInfo(bool maskUrlDomain) => _apiHelper.GetLastRequestInfo(maskUrlDomain);

    void Send()
    {
        _isConnecting = true;
        // Retry passes here too, so a repeated request with a balance waits for its turn again.
        if (Operation.All[Api].HasBalance) Run(SendInTurn());
        else _apiHelper.SendRequest(resetRetryCount: true);
    }

    // Requests that answer a balance go one at a time: else an older balance could overwrite a newer one.
    IEnumerator<Wait> SendInTurn()
    {
        yield return Wait.Until(() => _manager.IsNextWithBalance(this));
        _apiHelper.SendRequest(resetRetryCount: true);
    }

    void OnApiSuccessCallback(string text, byte[] bytes)
    {
        _isConnecting = false;
        // The bytes are tested before the text is parsed, because a backup is a database file and
        // no JSON.
        if (Api == Api.GetSaveData && bytes.AsSpan().StartsWith(SaveFileHeader))
        {
            ResponseRaw = bytes;
            ApiResult = ApiResult.Success;
        }
        else
        {
            ApiResult = Read(text);
            // A backup comes as a file, so a plain "OK" is no valid answer.
            if (Api == Api.GetSaveData && ApiResult == ApiResult.Success) ApiResult = ApiResult.InvalidResponse;
        }

        // Must come before the manager is told. It also holds for a later Retry, since only
        // Request sets the value anew.
        if (Api == Api.GetUserData && ApiResult == ApiResult.UserNotExists) EnableErrorPop = false;
        // An answer that arrived and could be read still counts as a failure if the operation does
        // not accept its result.
        if (Operation.All[Api].Accepts(ApiResult)) _manager.RequestSuccessCallback(this);
        else _manager.RequestErrorCallback(this);
    }

    ApiResult Read(string text)
    {
        try
        {
            var answer = JsonDocument.Parse(text).RootElement;
            if (answer.ValueKind != JsonValueKind.Object || !answer.TryGetProperty("result", out var result)) return ApiResult.InvalidResponse;
            // Kept before the result is judged, so an answer with an undefined result can still be
            // looked at.
            ResponseJson = answer;
            // A result that is no string, such as 5, goes on as null.
            var read = Operation.ResultOf(result.ValueKind == JsonValueKind.String ? result.GetString() : null);
            if (read == ApiResult.InvalidResponse) Log.Warn($"{LOG_TAG} OnApiSuccessCallback() @ 未定義の result が指定された。value: {result}");
            return read;
        }
        catch (JsonException) { return ApiResult.InvalidResponse; }
    }

    /// <summary>
    /// Only the kind of transfer failure picks the result: ConnectionError gives NetworkError, for
    /// example. The status code is merely logged.
    /// </summary>
    void OnApiErrorCallback(TransferResult result, long status, int retryCount)
    {
        Log.Warn($"{LOG_TAG} OnApiErrorCallback() @ Result: {result}, StatusCode: {status}");
        _isConnecting = false;
        ApiResult = result switch
        {
            TransferResult.DataProcessingError => ApiResult.InvalidResponse,
            TransferResult.ConnectionError => ApiResult.NetworkError,
            _ => ApiResult.OtherError,
        };
        _manager.RequestErrorCallback(this);
    }
}
