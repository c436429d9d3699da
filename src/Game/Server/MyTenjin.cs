using Engine;

namespace Game.Server;

/// <summary>Asks the maker's server whether installations are to be attributed, and keeps the answer. Nothing is sent on.</summary>
public sealed class MyTenjin : Singleton<MyTenjin>
{
    const string LOG_TAG = "[MyTenjin]:";
    const float AskAgainSeconds = 10;

    ApiHelper? _apiHelper;

    /// <summary>What the server said; null as long as it has not answered.</summary>
    public bool? IsSwitchedOn { get; private set; }

    public void Connect() => Log.Debug($"{LOG_TAG} Connect() @ 初期化がまだか無効化されているためスキップ。");

    protected override void Awake()
    {
        _apiHelper = Object.Add<ApiHelper>();
        _apiHelper.SetLogTag("Tenjin");
        _apiHelper.SuccessHandler += OnAnswer;
        Ask();
    }

    void Ask()
    {
        _apiHelper!.SetUrl(new Uri(ServerAddresses.Service, $"tenjin/get_tenjin_stat.php?app_id={Device.AppId}&os=android&lang={Device.Language}").AbsoluteUri);
        _apiHelper.SendRequest(resetRetryCount: true);
    }

    void OnAnswer(string text, byte[] bytes)
    {
        if (text is "0" or "1")
        {
            IsSwitchedOn = text == "1";
            return;
        }
        Log.Error($"{LOG_TAG} 受信データが不正");
        After(AskAgainSeconds, Ask);
    }
}
