using Engine;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Server;
using Game.Ui;
using Game.World;

namespace Game.MainScreen;

/// <summary>
/// The scene in which the game is played. It builds the world, moves it on every step, and owns what lies over it: the
/// buttons and counters of the screen and all windows. Its parts stand in files by topic.
/// </summary>
public sealed partial class MainScene : SceneTemplate, IPopOwner
{
    /// <summary>Events of the story after which parts of the screen are there.</summary>
    const int PondEvent = 10005, PhoneEvent = 10015, MoyougaeEvent = 10203, CapsuleEvent = 10303, InviteEvent = 10801;

    /// <summary>Players who are there in these days remember the first birthday of the game.</summary>
    static readonly (DateTime First, DateTime Last) firstAnniversary = (new(2024, 2, 18, 15, 0, 0), new(2024, 3, 20, 23, 59, 59));

    [Wired] GameManager _gameManager;

    SeasonEventState curState;
    bool _initFlag;

    public GameManager gameManager => _gameManager;

    /// <summary>Another scene is on its way: what would begin now begins there.</summary>
    public bool isLeaving { get; private set; }

    /// <summary>The season's event has begun, and nobody has told the player yet.</summary>
    public bool seasonNewsFlag { get; private set; }

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;
    static ServerAccessManager Server => ServerAccessManager.Instance;
    static SoundManager Sound => SoundManager.Instance;

    public static bool IsGachaUIDisplay() => User.eventData.IsOver(CapsuleEvent);
    public static bool IsInviteUIDisplay() => User.eventData.IsOver(InviteEvent);

    /// <summary>A season that is fished for, while there is something to do or to fetch.</summary>
    public bool IsSeasonEvent() =>
        Master.SeasonalFishData.GetSeasonFishingData(Master.seasonalEventData.currentEventID) is not null
        && User.eventData.IsOver(InviteEvent) && curState is SeasonEventState.START or SeasonEventState.END;

    public override void _start()
    {
        base._start();
        ListenToButtons();
        map.Init(_gameManager);
        _gameManager._start(this);
        User.systemData.SetLastDate();
        Server.AppStartRequest(null, _ => OnServerKnown(), null, develop: true);
        ShowWhatIsUnlocked();
        if (!_gameManager.IsEvent) SetUIAble(true);
        UILayer.Active = true;
        IslandRestartFlag = IsOnTrip;
        _initFlag = true;
        FollowLink();
    }

    public override void _remove()
    {
        isLeaving = true;
        Sound.stopSEAll();
        base._remove();
    }

    protected override void Start()
    {
        GrowAndRecover();
        Sound.volumeBGM.vol = User.systemData.GetBGMVolume();
    }

    /// <summary>Called once the server has told the date, and with it what the season brings.</summary>
    void OnServerKnown()
    {
        _gameManager.UpdateSeasonalEvent();
        _gameManager.UpdateTimeEvent();
        curState = Master.seasonalEventData.GetCurrentState();
        seasonNewsFlag = curState == SeasonEventState.START
            && User.seasonalData.GetSeasonalState(Master.seasonalEventData.currentEventID).m_newsFlag == 0;
        SetEventBtnActive(IsSeasonEvent(), false);
        if (sumapo.Object.Active) SetEventBtnActive(IsSeasonEvent(), true);         // a late answer finds the screen shown already
        if (MyUtil.GetDateState(firstAnniversary.First, firstAnniversary.Last) == DATE_STATE.MIDDLE)
            User.achieveData.UpdateAchieveMaxCount(AchieveType.FIRST_ANNI, 1, true);
        Server.SendProfileRequest();
        Server.GetInfoRequest(null, _ => UpdateSumapoNotice(SumapoPop.IconAll));
        Server.GetFeedingListRequest(null, _ => OnFeedingsKnown());
        User.profileData.SetProfileList(LIST_TYPE.NONE);
    }

    /// <summary>Lets fish grow and HP recover, also for the time that the player was away.</summary>
    static void GrowAndRecover()
    {
        User.aquaData.GrowAllFish(false);
        User.mainData.AutoRechargeHP();
    }
}
