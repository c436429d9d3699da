using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;
using Game.World;

namespace Game.Title;

/// <summary>
/// The title. A new player gets here through the prologue; whoever presses start and has accepted the terms is logged
/// in and goes to the island. The island's own pictures and sounds are fetched first, if the player is far enough to
/// need them and this build lacks them.
/// </summary>
public sealed partial class TitleScene : SceneTemplate
{
    public const int OpeningEventID = 10000;

    /// <summary>A player who is past this event needs all pictures and sounds.</summary>
    const int NeedsAllEventID = 10015;

    const string MainSceneName = "MainScene", AgreedTerms = "System.AgreedTerms";
    const float BlinkSeconds = 1.5f, BlinkAlpha = 0.2f;

    [Wired] GameObject ui;
    [Wired] Label appVersionText;
    [Wired] Label userIdText;
    [Wired] GameObject startButton;
    [Wired] Label startWord;
    [Wired] GameObject menuButton;
    [Wired] GameObject shareButton;
    [Wired] GameObject lineButton;
    [Wired] GameObject privacyButton;
    /// <summary>The player in the boat, once there is one.</summary>
    [Wired] GameObject player;
    [Wired] Image pig;
    /// <summary>Who swims beside the boat once the story has been told.</summary>
    [Wired] GameObject companion;
    [Wired] TitleMessageControl messageControl;
    [Wired] TitleOpening opening;

    Pops pops = null!;
    int _onButtonFlag;
    bool _isConnectingServer;

    /// <summary>What the player was about to do when the server did not know him.</summary>
    Action _afterRegistering = () => { };

    /// <summary>Over everything but windows.</summary>
    [Wired] public Fade FadeFront { get; private set; }

    /// <summary>Behind the words of the conversation.</summary>
    [Wired] public Fade FadeBack { get; private set; }

    internal static bool IsOpeningSeen => UserData.Instance.eventData.GetEventState(OpeningEventID) == UserEventData.EventState.COMPLETE;

    /// <summary>Whether the player has accepted the terms.</summary>
    static bool IsAgreedKiyaku => MySqlLiteManager.so.data.Get(AgreedTerms, false);

    public override void _start()
    {
        pops = new(popLayer);
        ServerAccessManager.Instance.Initialize();
        appVersionText.Text = $"Ver: {MainEngine.AppVersion}";
        FadeBack.Init();
        FadeFront.Init();
        ShowPlayer();
        Listen(startButton, BtnStart);
        Listen(menuButton, BtnMenu);
        Listen(shareButton, BtnShare);
        Listen(lineButton, BtnLine);
        Listen(privacyButton, BtnPrivacy);
        startWord.FadeTo(BlinkAlpha, BlinkSeconds).Ease(Ease.Linear).Swing();
        messageControl.ScriptEvent = opening.StartScriptEvent;
        Run(FirstSight.Prepare());

        if (IsOpeningSeen)
        {
            SoundManager.Instance.playBGM(GAME_DEF.BGM_2_MAIN);
            Run(FollowFirstLink());
        }
        else opening.Init(this);
    }

    public override void _active() => CheckDeepLinkActivate();

    public void SetUIActive(bool isActive)
    {
        ui.Active = isActive;
        if (isActive) ShowPlayer();
    }

    public void InvitePopOpen() => pops.Get<InviteCodeInputPop>().Open();

    /// <param name="act">When the last window has gone.</param>
    public void StartMessageEvent(int eventID, Action act)
    {
        messageControl.SetTextData(eventID, act);
        messageControl.Open();
    }

    protected override void Step()
    {
        if (pops is null) return;               // not begun yet
        int button = _onButtonFlag;
        _onButtonFlag = 0;
        if (button != 0) OnButton(button);
        foreach (var (pop, pressed) in pops.TakePressed()) OnPop(pop, pressed);
    }

    void Listen(GameObject button, int flag) => MyClickManager.Instance.addEventListener(button, _ => _onButtonFlag = flag);

    void ShowPlayer()
    {
        player.Active = IsOpeningSeen;
        player.Get<PlayerFigure>()!.Wear(UserData.Instance.systemData.GetBodySkinID());
        pig.Sprite = GameMasterData.Instance.itemData.GetPigSkinSprite(UserData.Instance.systemData.GetPigSkinID());
        companion.Active = UserData.Instance.achieveData.GetAchieveCount(AchieveType.StoryClear) > 0;
        userIdText.Text = $"ID: {ServerAccessManager.Instance.FriendHash}";
    }

    /// <summary>Follows the link that started the game, once the change to this scene is over: it would refuse another.</summary>
    IEnumerator<Wait> FollowFirstLink()
    {
        yield return Wait.Until(() => !SceneController.Instance.IsSceneChanging);
        CheckDeepLinkActivate();
    }

    /// <summary>A friend's link leads straight into the game.</summary>
    void CheckDeepLinkActivate()
    {
        if (opening.IsStart || !IsAgreedKiyaku || !ServerAccessManager.Instance.HasUserHash || MainEngine.Instance.DeepLink is not { } link) return;
        MainEngine.Instance.ResetDeepLink();         // or every later visit to the title would follow it again
        UserData.Instance.profileData.CheckDeepLinkActivate(link.Params.GetValueOrDefault("friend"), isFriend => { if (isFriend) GameStart(); });
    }

    // Into the game

    void SaveAgreedKiyaku()
    {
        MySqlLiteManager.so.data[AgreedTerms] = true;
        UserData.SaveSoon();
    }

    void GameStart()
    {
        if (UserData.Instance.eventData.GetEventState(NeedsAllEventID) < UserEventData.EventState.COMPLETE) EnterMain();
        else InitialAssetsDownloader.Instance.DownloadSizeCheck(OnSize, () => ShowError(null));
    }

    void OnSize(long size)
    {
        if (size == 0) EnterMain();
        else InitialAssetsDownloader.Instance.ShowConfirmPop(size, Download, () => Play(GAME_DEF.SE_19_CANSEL));
    }

    void Download()
    {
        Play(GAME_DEF.SE_18_OK);
        InitialAssetsDownloader.Instance.Download(EnterMain, ShowError);
    }

    void EnterMain() => AppStartApiRequest(force: true, () => SceneController.Instance.toScene(MainSceneName));

    /// <summary>Logs in, or registers a new player, and goes on when that has worked. Other failures show the server's own window.</summary>
    /// <param name="force">Also when there is an account already.</param>
    void AppStartApiRequest(bool force, Action callback)
    {
        if (_isConnectingServer) return;
        if (!force && ServerAccessManager.Instance.HasUserHash)
        {
            callback();
            return;
        }
        _isConnectingServer = true;
        ServerAccessManager.Instance.AppStartRequest(null, _ =>
        {
            _isConnectingServer = false;
            callback();
        }, result =>
        {
            _isConnectingServer = false;
            if (result != ApiResult.UserNotExists) return;
            _afterRegistering = callback;
            pops.Get<AccountLostPop>().Open();
        }, develop: false);
    }

    /// <param name="message">Null: the connection is to blame.</param>
    void ShowError(string? message)
    {
        var pop = pops.Get<ErrorPop>();
        if (message is null) pop.SetNetworkErrorMessage();
        else pop.SetMessage(message);
        pop.Open();
    }

    static void Play(string se) => SoundManager.Instance.playSE(se);
}
