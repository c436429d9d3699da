using System.Net.Http.Headers;
using System.Text;
using Engine;

namespace Game.Server;

/// <summary>How a transfer ended.</summary>
public enum TransferResult { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError }

/// <summary>The last transfer as an error report shows it, without the account's secrets.</summary>
public sealed record ApiRequestInfo(DateTime DateTime, string? Method, string? Url, long ResponseCode, string? ResponseData);

/// <summary>Sends one HTTP request at a time, retries it if that was asked for, and reports how it ended.</summary>
public sealed class ApiHelper : Component
{
    const int LettersLogged = 1000;

    // The HTTP client. It bypasses proxies for the built-in server, which they cannot reach. It keeps an idle connection for two minutes,
    // and the server for ten seconds more: a crowded one might let nobody in for a new one.
    static readonly HttpClient client =
        new(new SocketsHttpHandler { UseProxy = !ServerAddresses.Game.IsLoopback, PooledConnectionIdleTimeout = TimeSpan.FromMinutes(2) })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };

    static string? lastReason;

    string _url = "", _method = "GET";
    bool _enableRetry = true;
    int _timeoutSec = 10, _retryCount;
    float _retryDelaySec;
    Func<HttpContent?> _body = () => null;
    CancellationTokenSource? _transfer;
    Routine? _requestCoroutine;
    ApiRequestInfo? _last;

    /// <summary>Raised with the answer's text and bytes.</summary>
    public event Action<string, byte[]>? SuccessHandler;

    /// <summary>Raised after each failed try with the HTTP status, -1 for none, and the count of failed tries before it.</summary>
    public event Action<TransferResult, long, int>? ErrorHandler;

    public string LOG_TAG { get; private set; } = "[API]:";

    public void SetLogTag(string tag) => LOG_TAG = $"{LOG_TAG[..^1]}({tag}){LOG_TAG[^1]}";

    public void SetUrl(string url, string method, bool retry, int timeoutSec, float retryDelaySec)
    {
        (_url, _method, _enableRetry, _timeoutSec, _retryDelaySec) = (url, method, retry, timeoutSec, retryDelaySec);
        _retryCount = 0;
    }

    public void SetUrl(string url, bool retry = true, int timeoutSec = 10, float retryDelaySec = 10) => SetUrl(url, "GET", retry, timeoutSec, retryDelaySec);

    public void SetPostText(string text) => _body = () => Bytes(Encoding.UTF8.GetBytes(text), "text/plain");
    public void SetPostJson(string text) => _body = () => Bytes(Encoding.UTF8.GetBytes(text), "application/json");
    public void SetPostBinary(byte[] bytes) => _body = () => Bytes(bytes, "application/octet-stream");
    public void SetPostFormData(Dictionary<string, string> form) => _body = () => new FormUrlEncodedContent(form);
    public void ClearPostData() => _body = () => null;

    /// <summary>Sends the request in the next step; one under way is dropped.</summary>
    public void SendRequest(bool resetRetryCount)
    {
        if (resetRetryCount) _retryCount = 0;
        ResetRequest();
    }

    /// <summary>For a game that has had its last step: sends at once, and nobody is told how it ended.</summary>
    public Task SendLast() => Transfer(CancellationToken.None);

    public void ResetRequest()
    {
        AbortRequest();
        _requestCoroutine = Run(RequestCoroutine());
    }

    public void AbortRequest()
    {
        _requestCoroutine?.Stop();
        _requestCoroutine = null;
        _transfer?.Cancel();
        _transfer = null;
        _last = null;
    }

    /// <param name="maskUrlDomain">Hides the server's name too.</param>
    public ApiRequestInfo GetLastRequestInfo(bool maskUrlDomain)
    {
        if (_last is null) return new(default, null, null, -1, null);
        return maskUrlDomain ? _last with { Url = _last.Url?.Replace(new Uri(_url).Host, "***") } : _last;
    }

    protected override void OnDestroy()
    {
        AbortRequest();
        ClearPostData();
        SuccessHandler = null;
        ErrorHandler = null;
    }

    IEnumerator<Wait> RequestCoroutine()
    {
        yield return Wait.Step;
        while (true)
        {
            Log.Debug($"{LOG_TAG} Send request. method: {_method}, url: {Secrets.Mask(_url)}");
            _last = new(DateTime.Now, _method, Secrets.Mask(_url), 0, null);
            var transfer = _transfer = new CancellationTokenSource(TimeSpan.FromSeconds(_timeoutSec));
            var task = Transfer(transfer.Token);
            yield return Wait.For(task);
            _transfer = null;
            var (result, status, bytes) = task.Result;

            if (transfer.IsCancellationRequested && result != TransferResult.Success)
            {
                TellWhy($"no answer within {_timeoutSec} seconds");
                if (_enableRetry) continue;
                _last = null;
            }
            if (result == TransferResult.Success)
            {
                string text = Encoding.UTF8.GetString(bytes);
                _last = _last! with { ResponseCode = status, ResponseData = Readable(text) };
                Log.Debug($"{LOG_TAG} Request is done. ResponseCode: {status}, Data: {_last.ResponseData}");
                _retryCount = 0;
                ClearPostData();
                SuccessHandler?.Invoke(text, bytes);
                yield break;
            }

            if (_last is not null) _last = _last with { ResponseCode = status };
            Log.Warn($"{LOG_TAG} Request is error. ResponseCode: {status}, Error: {result}");
            ErrorHandler?.Invoke(result, status, _retryCount);
            if (!_enableRetry) yield break;
            Log.Debug($"{LOG_TAG} Retry waiting... {_retryDelaySec}sec");
            yield return _retryDelaySec;
            _retryCount++;
        }
    }

    async Task<(TransferResult Result, long Status, byte[] Bytes)> Transfer(CancellationToken end)
    {
        try
        {
            using var request = new HttpRequestMessage(new HttpMethod(_method), _url) { Content = _body() };
            using var response = await client.SendAsync(request, end).ConfigureAwait(false);
            byte[] bytes = await response.Content.ReadAsByteArrayAsync(end).ConfigureAwait(false);
            return (response.IsSuccessStatusCode ? TransferResult.Success : TransferResult.ProtocolError, (long)response.StatusCode, bytes);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException)
        {
            if (e is HttpRequestException) TellWhy(e.GetBaseException().Message);
            return (TransferResult.ConnectionError, -1, []);
        }
    }

    /// <summary>
    /// Logs, once, why a server that friends share cannot be reached. The player only reads that he should check his network, and it
    /// may be the certificate. The built-in server speaks plain HTTP, and is expected to be away at times.
    /// </summary>
    static void TellWhy(string reason)
    {
        if (ServerAddresses.Game.Scheme != Uri.UriSchemeHttps || reason == lastReason) return;
        lastReason = reason;
        Log.Error($"{ServerAddresses.Game.Authority} cannot be reached: {reason}");
    }

    // An answer as it may be logged: without backups and the account's secrets.
    static string Readable(string text)
    {
        if (text.Contains('\0')) return $"({text.Length} letters of data)";
        string masked = Secrets.Mask(text);
        return masked.Length > LettersLogged ? masked[..LettersLogged] + "…" : masked;
    }

    static ByteArrayContent Bytes(byte[] bytes, string type) => new(bytes) { Headers = { ContentType = new MediaTypeHeaderValue(type) } };
}
