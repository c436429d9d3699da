using Engine;
using Game.World;

namespace Game.MainScreen;

// What the world asks of the main screen. This file goes when the screen itself comes.

public sealed class MainScene : SceneTemplate
{
    [Wired] GameManager _gameManager;
    public ActionsSwitch action = new();
    public GuideMarker guideMarker = new();
    public Controller controller = new();

    public GameManager gameManager => _gameManager;

    public override void _start() => _gameManager._start(this);
    protected override void MoveStep() => _gameManager._fixedUpdate();
    protected override void Step() => _gameManager._update();
    protected override void LateStep() => _gameManager._lateUpdate();

    public void SetUIAble(bool flag) { }
    public void SetHeaderActive(bool flag) { }
    public void SetIkesuBtnInteractable(bool flag) { }
    public void SetFriendHomeUIActive(bool flag, bool isOnce) { }
    public void SetMapActive(bool flag, bool isOnce) { }
    public void UpdateAreaName(string areaName) { }
    public void ChangeQuestData(bool flag) { }
    public void UpdateQuest() { }
    public void SetGuideVisible(bool flag) { }
    public void PlayBgm(string bgmName, float fade) { }
    public void StopBgm(float fade) { }
}

public sealed class ActionsSwitch
{
    public int eventID { get; private set; } = -1;
    public EventData.EventType eventType { get; private set; }
    public bool isActive => eventType != EventData.EventType.NONE;
    public void Init() { }
    public void _update() { }
    public void SetFishingStatus() { }
    public void SetMiningStatus() { }
    public void SetTargetNPC(int eventID, Sprite? sprite) => SetTargetObj(eventID, "", EventData.EventType.NPC);
    public void SetTargetDoor(int eventID, string name) => SetTargetObj(eventID, name, EventData.EventType.WARP);
    public void SetTargetObj(int eventID, string name, EventData.EventType eventType) => (this.eventID, this.eventType) = (eventID, eventType);
    public void SetFishingActive(bool activeFlg, bool tutorial) => SetTargetObj(-1, "", activeFlg ? EventData.EventType.FISHING : EventData.EventType.NONE);
}

public sealed class GuideMarker
{
    public void Init(GameManager gameManager) { }
    public void _update() { }
    public void SetTarget(float x, float y) { }
    public void SetActive(bool flag) { }
}

public sealed class Controller
{
    public void Init(GameManager gameManager) { }
    public void _update() { }
}
