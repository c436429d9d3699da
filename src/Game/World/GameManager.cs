using System.Numerics;
using Engine;
using Game.Event;
using Game.MainScreen;
using Game.Save;

namespace Game.World;

/// <summary>
/// The world as the rest of the game sees it. Everything on the map gets to know it at the start and reaches all else
/// through it; scenes and windows ask it for whatever is to happen out there. Its parts stand in files by topic.
/// </summary>
public sealed partial class GameManager : Component
{
    /// <summary>Events of the story during which the player must stay where he is.</summary>
    const int LastExam = 15681, Exam = 14661, LostWorld = 17505, WorldFound = 17703;

    [Wired] public Player m_player;
    [Wired] public NpcManager m_npcManager;
    [Wired] public EventManager m_eventManager;
    [Wired] public DirectionManager m_directionManager;

    bool m_initFlg;

    /// <summary>The player may move and act: no event, warp or fight runs.</summary>
    public bool IsOperation;

    /// <summary>A scene or a warp is about to begin. Whatever the player presses now comes too late.</summary>
    public bool IsCalledAway => !IsOperation && !IsEvent && !IsBattle;

    /// <summary>The fishing button may show. The opening takes it away until fishing has been taught.</summary>
    public bool IsFishing = true;

    public MainScene mainScene { get; private set; }
    public DirectionManager directionManager => m_directionManager;
    public Player player => m_player;
    public Pig pig => m_npcManager.pig;
    public FollowNpc dummy => m_npcManager.dummy;

    public bool IsOutSide => m_areaManager.IsOutSide;
    public bool IsMining => m_areaManager.IsMining;
    public bool IsFriendHome => m_areaManager.IsFriendHouse;
    public int nowAreaID => m_areaManager.nowAreaID;
    public int areaTileSize => m_areaManager.GetTileSize();

    /// <summary>The story keeps the player where he is: no jumps over the map, no windows of their own accord.</summary>
    public bool IsLimitation => Events.IsUnderWay(Exam) || Events.IsUnderWay(LastExam) || IsInLostWorld;

    static bool IsInLostWorld => Events.IsOver(LostWorld) && !Events.IsOver(WorldFound);

    /// <summary>Builds the world. Nothing moves before.</summary>
    public void _start(MainScene mainScene)
    {
        this.mainScene = mainScene;
        MapLayer.Use();
        // The pig is in nobody's way.
        foreach (string layer in (string[])[Player.TAG, Follower.NPC_LAYER, Follower.PIG_LAYER]) Contacts.Apart(Follower.PIG_LAYER, layer);

        m_directionManager.Init(this);
        m_messageControl.Init(this);
        mainScene.guideMarker.Init(this);
        mainScene.controller.Init(this);
        InitFades();
        m_player.Init(this);
        mainScene.action.Init();
        m_eventManager.Init(this);
        m_battleManager.Init(this);
        m_areaManager.Init(this);
        m_npcManager.Init(this);

        PlacePlayer();
        m_areaManager._update();
        m_virtualCamera.Follow = m_areaManager.Watch(m_player.Object);
        InitCameras();
        FightCamera.Init(m_virtualCamera);
        Run(CaretaPreviousStateOff(m_virtualCamera));

        CatchUpChallenges();
        m_eventManager.CheckAllEventState();
        m_eventManager.CheckGetEvent();
        StartQuestClearAnime();
        mainScene.SetGuideVisible(true);
        IsOperation = true;
        if (IsReadyEvent())
        {
            SetEventMode(true);
            EventStart(0);
        }
        UserData.Instance.achieveData.StayHouseEnd();
        m_initFlg = true;
    }

    /// <summary>Called every step, before the main screen looks at its buttons.</summary>
    public void _update()
    {
        if (!m_initFlg) return;
        m_battleManager._update();
        m_npcManager._update();
        m_areaManager._update();
        m_eventManager._update();
        UpdateActionsSwitch();
        mainScene.guideMarker._update();
        mainScene.controller._update();
    }

    /// <summary>Called every step, before bodies move.</summary>
    public void _fixedUpdate()
    {
        if (m_initFlg) m_player._update();
    }

    /// <summary>Called every step, after all else has moved.</summary>
    public void _lateUpdate()
    {
        if (m_initFlg) m_battleManager._lateUpdate();
    }

    public Npc? GetNPC(int id) => m_npcManager.GetNPC(id);

    /// <summary>The figure of an id; -1 is the player.</summary>
    public Character? GetCharacter(int id) => id == NpcData.PLAYER_ID ? m_player : GetNPC(id);

    /// <summary>Places an islander for a scene; outside of the map from the middle of the room.</summary>
    public void SetEventNpc(int id, int areaID, Vector2 pos, Direction direction) => m_npcManager.SetEventNpc(id, areaID, pos.X, pos.Y, direction);

    /// <summary>Sends all islanders whom a scene has placed back.</summary>
    public void SetNpcEventEnd() => m_npcManager.EventEnd();

    protected override void Awake() => App.Quitting += RememberPlace;

    protected override void OnDestroy() => App.Quitting -= RememberPlace;

    /// <summary>Saves the player's place when he leaves the game outdoors. For rooms, the door through which he came has saved it.</summary>
    public void RememberPlace()
    {
        if (m_initFlg && IsOutSide && IsOperation && !IsEvent) UserData.Instance.systemData.SetStartPos(m_player.GetPos().X, m_player.GetPos().Y);
    }

    /// <summary>Puts the player where he was when the game ended, unless the story wants him elsewhere.</summary>
    void PlacePlayer()
    {
        var start = UserData.Instance.systemData.GetStartPos();
        int area = OutsideArea.OUTSIDE_AREA_ID;
        if (Events.IsUnderWay(LastExam)) (area, start) = (1117, AreaManager.INSIDE_POS + new Vector2(0, -2045));
        if (IsInLostWorld) (area, start) = (1704, AreaManager.INSIDE_POS + new Vector2(650, -750));
        if (area != OutsideArea.OUTSIDE_AREA_ID) ChangeArea(area);
        m_player.SetPos(start);
        pig.SetPos(start);
    }

    static UserEventData Events => UserData.Instance.eventData;
}
