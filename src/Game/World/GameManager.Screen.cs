/*
 * Tells the main screen that no event or fight runs, reads event states from the user's save data,
 * and at the start hands this world to the screen's marker and controller.
 */
using System.Numerics;
using Engine;
using Game.MainScreen;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

// First shape of what the main screen asks of the world.
public sealed partial class GameManager
{
    /// <summary>
    /// Null until _start stores the screen, which it does before any Init receives this world.
    /// </summary>
    public MainScene mainScene { get; private set; } = null!;
    public bool IsEvent => false;
    public bool IsBattle => false;
    static Save.UserEventData.EventState StateOf(int id) => Save.UserData.Instance.eventData.GetEventState(id);

    public void _start(MainScene mainScene)
    {
        this.mainScene = mainScene;
        mainScene.action.Init();
        mainScene.guideMarker.Init(this);
        mainScene.controller.Init(this);
        _start();
    }

    public void TargetEventStart() { }
    public void StartBattle() { }
    public List<int> GetEventIDList(EventType type) => [];
    /// <summary>
    /// Answers (0, 0) whatever the type and id.
    /// </summary>
    public Vector2 GetTouchEventPos(EventType type, int id) => default;
    public Vector2 GetEventPos(EventParam e) => e.pos;
}
