using Engine;
using Game.Save;
using Game.Server;

namespace Game.Shell;

/// <summary>The game as an application: what has to stand before the first scene, and what happens when the player is away.</summary>
public sealed class MainEngine : Singleton<MainEngine>
{
    public const string TitleSceneName = "TitleScene";

    /// <summary>After so long in the background the game begins at the title again.</summary>
    const double RebootMinute = 15;

    const string LOG_TAG = "[MainEngine]: ";

    /// <summary>When the game went to the background; null while it is in front.</summary>
    double? deactiveTime;
    double idleSince;
    int idleMinutes;

    /// <summary>The version that is shown to players and told to the servers.</summary>
    public static string AppVersion { get; } = typeof(MainEngine).Assembly.GetName().Version!.ToString(3);

    /// <summary>The link that opened the game, until somebody has dealt with it.</summary>
    public DeepLink? DeepLink { get; private set; }

    /// <summary>Why the save is not open; then the stores hold a blank player.</summary>
    public SaveTrouble Trouble { get; internal set; }

    internal string FirstScene { get; set; } = TitleSceneName;

    public void ResetDeepLink() => DeepLink = null;

    /// <summary>Applies the player's saved volumes.</summary>
    public void LoadMuteSettings()
    {
        var (sound, saved) = (SoundManager.Instance, UserData.Instance.systemData);
        (sound.volumeBGM.vol, sound.volumeBGM.mute) = (saved.GetBGMVolume(), saved.GetBGMMute());
        (sound.volumeSE.vol, sound.volumeSE.mute) = (saved.GetSEVolume(), saved.GetSEMute());
    }

    protected override void Awake()
    {
        if (!string.IsNullOrEmpty(App.Link)) DeepLink = DeepLink.Parse(App.Link);
        Vantrex.MainThreadDispatcher.Initialize();
        ServerAccessManager.Screen = new ServerScreen();
        App.Minimised += OnMinimised;
        App.Linked += OnDeepLinkActivated;
    }

    protected override void OnDestroy()
    {
        App.Minimised -= OnMinimised;
        App.Linked -= OnDeepLinkActivated;
    }

    protected override void Start()
    {
        Begin(Trouble);
        SoundManager.Instance.LoadSE();
    }

    /// <summary>Lets all stores read the save, then starts the first scene.</summary>
    internal void Begin(SaveTrouble trouble)
    {
        Trouble = trouble;
        if (trouble is SaveTrouble.None) TellServices();
        ServerAccessManager.Instance.RefreshFromSo(forceReloadInfo: true);
        ServerAccessManager.Instance.Initialize();
        LoadMuteSettings();
        SceneController.Instance.toScene(trouble is SaveTrouble.None ? FirstScene : nameof(Title.SaveTroubleScene));
    }

    protected override void Step()
    {
        if (!Input.IsQuiet) (idleSince, idleMinutes) = (Clock.Now, 0);
        int minutes = (int)((Clock.Now - idleSince) / 60);
        if (minutes == idleMinutes) return;
        idleMinutes = minutes;
        UserData.Instance.achieveData.UpdateAchieveMaxCount(AchieveType.AFK, minutes, true);
    }

    void TellServices()
    {
        // Counted as new until the maker's server has heard of this installation.
        if (Settings.Get("install", 0) == 0)
        {
            Settings.Set("EventUserKubun", 1);
            Settings.Save();
        }
        Object.Add<MyDB>().install();
        MyFirebase.Instance.OnInitializeComplete += MyPushNotifications.Instance.Initialize;
        MyFirebase.Instance.Initialize();
        MyOptIn.Instance.OnOptInCompleted += MyTenjin.Instance.Connect;
        MyOptIn.Instance.Initialize();
    }

    /// <summary>Takes a link: the present scene hears of it as on a return from the background; a coming one finds it waiting.</summary>
    void OnDeepLinkActivated(string url)
    {
        DeepLink = DeepLink.Parse(url);
        if (!SceneController.Instance.IsSceneChanging) SceneController.Instance.currentScene?._active();
    }

    void OnMinimised(bool away)
    {
        if (away) OnDeactivate();
        else if (deactiveTime is { } since) OnActivate((Clock.Real - since) / 60);
    }

    void OnDeactivate()
    {
        deactiveTime = Clock.Real;
        SoundManager.Instance.chudan();
        UserData.Instance.systemData.PausePlayTime();
        if (!SceneController.Instance.IsSceneChanging) SceneController.Instance.currentScene?._deactive();
    }

    void OnActivate(double minutesAway)
    {
        deactiveTime = null;
        SoundManager.Instance.fukki();
        UserData.Instance.systemData.RestartPlayTime();
        if (SceneController.Instance.IsSceneChanging) return;
        if (minutesAway >= RebootMinute && !Ads.AdManager.Instance.IsPlayingVideoAd) OnReboot();
        else SceneController.Instance.currentScene?._active();
    }

    /// <summary>Returns to the title after a long time in the background, since much may have changed on the island.</summary>
    static void OnReboot()
    {
        Log.Debug($"{LOG_TAG}OnReboot() @ ゲームを再起動します。");
        SoundManager.Instance.stopBGM();
        SoundManager.Instance.stopSEAll();
        ServerAccessManager.Instance.SendSaveDataRequest(delay: false);
        SceneController.Instance.toScene(TitleSceneName);
    }
}
