using System.Numerics;
using Engine;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Event;

// The points of the map: what the action button does there, what it is called, and where events take place.
public sealed partial class EventManager
{
    const float Nowhere = 1e-10f;

    /// <summary>The player has entered an area. True: an event begins.</summary>
    public bool AreaEventStart(int pointID)
    {
        if (!CheckTouchEvent(pointID)) return false;
        m_gameManager.EventStart(0);
        return true;
    }

    /// <summary>Starts what the nearest point offers; the action button calls this.</summary>
    public void TouchEventStart()
    {
        switch (m_touchEventManager.nearTarget)
        {
            case { eventType: EventType.AREA or EventType.SHOP or EventType.TRADE or EventType.SELL } point:
                SetReadyEventID(GetObjEventID(point.id, point.eventType));
                m_gameManager.EventStart(0);
                break;
            case { eventType: not (EventType.OBSTACLE or EventType.JUMP_STONE) } point:
                TouchEventStart(point);
                break;
        }
    }

    /// <summary>Whether the action button does something at a point. Some points only wait for an event that aims at them.</summary>
    public bool HasAction(TouchEvent point) => point.eventType switch
    {
        EventType.AREA or EventType.SHOP or EventType.TRADE or EventType.SELL => GetObjEventID(point.id, point.eventType) != -1,
        EventType.JUMP_STONE => false,      // only the map leads there
        _ => true,
    };

    /// <summary>Starts what a point offers.</summary>
    public void TouchEventStart(TouchEvent point)
    {
        AddTouchEvent(point);
        m_gameManager.EventStart(0);
    }

    /// <summary>Queues a point's own action, which is no event of the story and is not saved.</summary>
    public void AddTouchEvent(TouchEvent point) => SetReadyEvent(new(
        name: "", id: point.id, checkText: "", category: EventCategory.INSTANT, type: point.eventType, tag: "", premiseEventIDs: [], deletEventIDs: [],
        loopFlg: false, triggerType: TriggerType.INSTANT, targetID: point.id, count: 0, iconFlg: false, cinemaMode: CinemaMode.NONE, bgm: "",
        areaID: 0, pos: Vector2.Zero, direction: Direction.NONE));

    /// <summary>The action button's caption for a point.</summary>
    public string GetCheckEventName(TouchEvent point)
    {
        var waiting = Events.GetEventData(GetObjEventID(point.id, point.eventType));
        if (waiting is { checkText: not "" }) return waiting.checkText;
        return point.eventType switch
        {
            EventType.AREA or EventType.SHOP or EventType.TRADE or EventType.SELL => waiting?.name ?? "",
            EventType.WARP => GetWarpEvent(point.id)?.targetWarpEvent is { id: not -1 } to ? AreaManager.NameOf(to.GetAreaID()) : "",
            EventType.LOST_ITEM => "落とし物",
            EventType.GACHA => "カプセルマシン",
            EventType.MAP_BOX => "宝箱",
            EventType.CUSTOM => (point as CustomEvent)?.m_eventName ?? "",
            _ => "",
        };
    }

    public TouchEvent? GetNearTarget() => m_touchEventManager.nearTarget;
    public TouchEvent? GetTouchEvent(EventType type, int id) => m_touchEventManager.GetEventArea(type, id);
    public WarpEvent? GetWarpEvent(int id) => m_touchEventManager.GetWarpEvent(id);
    public List<int> GetEventIDList(EventType type) => m_touchEventManager.GetEventIDList(type);
    public void SetTouchEventActive(EventType type, int id, bool isActive) => m_touchEventManager.SetEventActive(type, id, isActive);
    public void SetLostItemActive(bool isActive, float sec) => m_touchEventManager.lostItems.SetActive(isActive, sec);

    public Vector2 GetTouchEventPos(EventType type, int pointID) => GetTouchEvent(type, pointID)?.GetPos() ?? Vector2.Zero;

    /// <summary>Where one has to go for an event; (0, 0): nowhere.</summary>
    public Vector2 GetEventPos(EventParam? param)
    {
        if (param is null)
        {
            Log.Warn("イベントが存在しません！");
            return Vector2.Zero;
        }
        if (param.pos.LengthSquared() >= Nowhere) return param.pos;
        if (param.type is EventType.NPC && GameMasterData.Instance.npcData.GetNpcData(param.targetID) is { } npc) return npc.pos;
        return GetTouchEventPos(param.type, param.targetID);
    }

    /// <summary>The area in which an event takes place; 0: none.</summary>
    public int GetEventAreaID(EventParam param) => param switch
    {
        { areaID: not 0 } => param.areaID,
        { type: EventType.WARP } => GetWarpEvent(param.id)?.GetAreaID() ?? 0,
        { type: EventType.NPC } => GameMasterData.Instance.npcData.GetNpcData(param.targetID)?.areaID ?? 0,
        _ => 0,
    };

    /// <summary>The place at which the story goes on.</summary>
    Vector2 GetQuestPos()
    {
        var quests = UserData.Instance.questData;
        var next = quests.GetQuestHeaderID() is var quest and not -1 ? Events.GetEventData(quests.GetInProgressEventID(quest)) : null;
        return next is null ? Vector2.Zero : QuestPlaces.Of(m_gameManager, next) ?? Vector2.Zero;
    }

    /// <summary>Puts marks over the islanders with whom a quest goes on.</summary>
    public void SetQuestIcon()
    {
        foreach (var (_, step) in QuestPlaces.Marked(m_gameManager))
            if (HasNpc(step)) m_gameManager.GetNPC(step.targetID)?.SetEventIcon(step.category);
    }
}
