/*
 * Reports named events to the server through a single ApiHelper, so only one request is under way
 * at a time. The send methods put events into a queue, Step takes the next one out when nothing is
 * being sent, and OnSent frees the place and notes events that count once. Store writes whatever
 * is still unsent to the settings when the game is minimised or quits, and Awake loads that list
 * again at the next start.
 */
using System.Text.RegularExpressions;
using Engine;

namespace Game.Server;

/// <summary>Counts milestones on the maker's server, one request at a time, and keeps what could not be sent.</summary>
public sealed partial class MyAnalytics : Singleton<MyAnalytics>
{
    const string LOG_TAG = "[Analytics]: ";
    const string SentUniqueKey = "SentUniqueEvents", SentStageKey = "SentUniqueStageEvents", WaitingKey = "SendWaitingEvents", UserKey = "EventUserKubun";
    const int WaitingMost = 30;
    const char UniqueMark = '*';

    /// <summary>
    /// Holds events in sending order. The one being sent is not in here but in
    /// _currentSendingEvent, so Store has to save both.
    /// </summary>
    readonly Queue<MyAnalyticsEvent> _waitingQueue = [];
    MyAnalyticsEvent? _currentSendingEvent;
    ApiHelper _apiHelper = null!;

    public void SendEvent(string eventName) => Add(eventName, isUnique: false);

    /// <summary>Sends an event that is counted once for each installation.</summary>
    public void SendEventUnique(string eventName) => Add(eventName, isUnique: true);

    /// <summary>Reports a stage's beginning or end, each once for each installation.</summary>
    public void SendStageEvent(int stageNo, bool isClearedEvent) =>
        Add(new MyAnalyticsEvent($"Stage-First-{stageNo:000}-{(isClearedEvent ? "Clear" : "Begin")}", IsUnique: false));

    protected override void Awake()
    {
        _apiHelper = Object.Add<ApiHelper>();
        _apiHelper.SetLogTag("Analytics");
        _apiHelper.SuccessHandler += (_, _) => OnSent();
        // A leading star in the saved text stands for IsUnique. Stage events carry none, as Record
        // knows them by their name.
        foreach (string text in List(WaitingKey)) _waitingQueue.Enqueue(new(text.Replace($"{UniqueMark}", ""), text.Contains(UniqueMark)));
        App.Minimised += OnMinimised;
        App.Quitting += Store;
    }

    protected override void OnDestroy()
    {
        App.Minimised -= OnMinimised;
        App.Quitting -= Store;
    }

    protected override void Step()
    {
        if (_currentSendingEvent is not null || !_waitingQueue.TryDequeue(out var next)) return;
        // A null Record does not match this pattern, so events that count every time go straight
        // on. Checking here rather than in Add also catches a duplicate queued before its twin was
        // sent.
        if (next.Record is var (key, name) && List(key).Contains(name))
        {
            Log.Debug($"{LOG_TAG}SendEventLoop() @ すでに送信済みのユニークイベントのため送信しません。 Event: {next.Name}");
            return;
        }
        _currentSendingEvent = next;
        _apiHelper.SetUrl(Url(next.Name));
        _apiHelper.SendRequest(resetRetryCount: true);
    }

    void Add(string eventName, bool isUnique)
    {
        string name = eventName.Replace('_', '-');
        // Only letters, digits and hyphens pass, so a name cannot contain the comma or the star
        // that the saved lists use as separator and mark.
        if (ValidName().IsMatch(name)) Add(new MyAnalyticsEvent(name, isUnique));
        else Log.Error($"{LOG_TAG}SendEvent() @ 使用不可の文字が含まれているためイベントのため送信しません。 Event: {name}");
    }

    void Add(MyAnalyticsEvent item)
    {
        // When 30 events are waiting, the oldest is dropped to make room for the new one.
        if (_waitingQueue.Count >= WaitingMost) Log.Warn($"{LOG_TAG}未送信イベントがあふれたので捨てます。Event: {_waitingQueue.Dequeue().Name}");
        _waitingQueue.Enqueue(item);
    }

    static string Url(string eventName)
    {
        string user = Settings.HasKey(UserKey)
            ? $"{Settings.Get(UserKey, 0)}&install_date={Settings.Get(MyDB.InstallDateKey, "")}"
            : "0";
        return new Uri(ServerAddresses.Service, $"api_v1/send_event_ver2.php?app_id={Device.AppId}&os=2&lang={Device.Language}&v_no={MainEngine.AppVersion}"
            + $"&event_user_kubun={user}&prefix={Uri.EscapeDataString(eventName)}").AbsoluteUri;
    }

    void OnSent()
    {
        var sent = _currentSendingEvent!;
        _currentSendingEvent = null;
        Log.Debug($"{LOG_TAG}送信完了 @ Event: {sent.Name}");
        if (sent.Record is not var (key, name) || List(key).Contains(name)) return;
        Settings.Set(key, string.Join(',', List(key).Append(name)));
        Settings.Save();
    }

    void OnMinimised(bool away)
    {
        if (away) Store();
    }

    void Store()
    {
        // The request is stopped before the field is cleared, because OnSent expects an event
        // there. The interrupted event goes to the back of the queue and is sent anew.
        _apiHelper.AbortRequest();
        if (_currentSendingEvent is { } current) _waitingQueue.Enqueue(current);
        _currentSendingEvent = null;
        Settings.Set(WaitingKey, string.Join(',', _waitingQueue.Select(item => item.IsUnique ? UniqueMark + item.Name : item.Name)));
        Settings.Save();
    }

    /// <summary>
    /// Dropping empty entries makes an unset key an empty list instead of a list with one empty
    /// name.
    /// </summary>
    static string[] List(string key) => Settings.Get(key, "").Split(',', StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex("^[a-zA-Z0-9-]+$")]
    private static partial Regex ValidName();

    /// <summary>
    /// Stage events are noted in short form: "Stage-First-007-Clear" becomes "F007C" in the stage
    /// list, though their IsUnique is false.
    /// </summary>
    sealed record MyAnalyticsEvent(string Name, bool IsUnique)
    {
        /// <summary>The list in which it is noted once it is sent, and how; null for events that count every time.</summary>
        public (string Key, string Name)? Record =>
            IsUnique ? (SentUniqueKey, Name)
            : Name.StartsWith("Stage-First-", StringComparison.Ordinal)
                ? (SentStageKey, Name.Replace("Stage-First-", "F").Replace("-Begin", "B").Replace("-Clear", "C"))
                : null;
    }
}
