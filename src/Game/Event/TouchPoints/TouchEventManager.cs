using System.Numerics;
using Engine;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>All touch points of the scene; it knows in which of them the player stands, and which is nearest.</summary>
public sealed class TouchEventManager : Component
{
    /// <summary>Custom points with this id are many, and found by contact only.</summary>
    const int SharedCustomID = 1;

    /// <summary>The kinds in the order in which they are registered: the tag of their objects, and the name in the log when an id occurs twice.</summary>
    static readonly (string Tag, EventType Type, string? Name)[] kinds =
    [
        ("EVENT_AREA", EventType.AREA, "イベントエリア"),
        ("EVENT_WARP", EventType.WARP, "ワープイベント"),
        ("EVENT_UNLOCK", EventType.UNLOCK, "開放エリア"),
        ("EVENT_MONEY_TREE", EventType.MONEY_TREE, "金のなる木"),
        ("EVENT_DIA_FOUNTAIN", EventType.DIA_FOUNTAIN, "ダイヤの噴水"),
        ("EVENT_HARVEST", EventType.HARVEST, "収穫"),
        ("EVENT_SHOP", EventType.SHOP, null),
        ("EVENT_TRADE", EventType.TRADE, "交換所"),
        ("EVENT_SELL", EventType.SELL, "売却所"),
        ("EVENT_GACHA", EventType.GACHA, "ガチャ"),
        ("EVENT_CUSTOM", EventType.CUSTOM, "カスタムイベント"),
        ("EVENT_OBSTACLE", EventType.OBSTACLE, "イベント障害物"),
        ("EVENT_MAP_BOX", EventType.MAP_BOX, "宝箱"),
        ("EVENT_JUMP", EventType.JUMP_STONE, "ジャンプ石碑"),
    ];

    readonly Dictionary<EventType, OrderedDictionary<int, TouchEvent>> points =
        kinds.ToDictionary(kind => kind.Type, _ => new OrderedDictionary<int, TouchEvent>());
    readonly List<TouchEvent> m_targetList = [];

    /// <summary>The lost things on the outdoor map.</summary>
    [Wired] LostItemManager m_lostItemManager;

    EventManager m_eventManager = null!;
    TouchEvent? m_nearTarget;

    public EventManager eventManager => m_eventManager;
    public LostItemManager lostItems => m_lostItemManager;

    /// <summary>The point that the action button acts on; null where the player stands in none.</summary>
    public TouchEvent? nearTarget => m_nearTarget;

    /// <summary>The tag by which points of a kind are found. Lost things have none: their manager makes and finds them itself.</summary>
    public static string TagOf(EventType type) => kinds.FirstOrDefault(kind => kind.Type == type).Tag ?? "";

    /// <summary>Registers every point of the scene that is active now.</summary>
    public void Init(EventManager eventManager)
    {
        m_eventManager = eventManager;
        foreach (var (tag, type, name) in kinds)
        {
            foreach (var o in GameObject.Tagged(tag))
            {
                if (o.Get<TouchEvent>() is { } point) Register(point, type, name);
                else o.Active = false;
            }
            if (type == EventType.DIA_FOUNTAIN) m_lostItemManager.Init(this);
            if (type == EventType.WARP) foreach (var warp in points[type].Values.OfType<WarpEvent>()) warp.SetTargetWarpEvent();
        }
    }

    public void _update()
    {
        if (m_targetList.Count == 0) m_nearTarget = null;
        else if (m_nearTarget is not { m_isCheck: false } || !m_targetList.Contains(m_nearTarget))
        {
            var player = eventManager.gameManager.player.GetPos();
            // A door counts where it is, not where one steps out of it.
            m_nearTarget = m_targetList.Where(m_eventManager.HasAction).MinBy(point => Vector2.DistanceSquared(point.Object.World, player));
        }
    }

    /// <summary>Notes that the player has entered a point.</summary>
    public void AddTarget(TouchEvent point)
    {
        if (m_targetList.Contains(point)) return;
        m_targetList.Add(point);
        bool startsAtOnce = point.eventType switch
        {
            EventType.UNLOCK or EventType.MONEY_TREE or EventType.DIA_FOUNTAIN or EventType.HARVEST => true,
            EventType.WARP or EventType.CUSTOM => !point.isCheck,
            _ => false,
        };
        if (startsAtOnce && !m_eventManager.gameManager.IsOperation) return;       // a scene has put him there
        if (startsAtOnce)
        {
            m_nearTarget = point;
            m_eventManager.TouchEventStart(point);
        }
        else if (point.eventType == EventType.AREA && m_eventManager.AreaEventStart(point.id)) m_nearTarget = point;
    }

    /// <summary>Lets the action button offer a point in which the player stands already.</summary>
    public void Offer(TouchEvent point)
    {
        if (!m_targetList.Contains(point)) m_targetList.Add(point);
    }

    /// <summary>Notes that the player has left a point.</summary>
    public void RemoveTarget(TouchEvent point) => m_targetList.Remove(point);

    public TouchEvent? GetEventArea(EventType type, int id) =>
        type is EventType.LOST_ITEM ? m_lostItemManager.GetEvent(id) : points.GetValueOrDefault(type)?.GetValueOrDefault(id);

    public WarpEvent? GetWarpEvent(int id) => GetEventArea(EventType.WARP, id) as WarpEvent;

    public List<int> GetEventIDList(EventType type) => [.. points.GetValueOrDefault(type)?.Keys ?? Enumerable.Empty<int>()];

    public void SetEventActive(EventType type, int id, bool isActive) => GetEventArea(type, id)?.SetActive(isActive);

    /// <summary>Shows these points of a kind, and hides all others.</summary>
    public void ShowOnly(EventType type, HashSet<int> ids)
    {
        foreach (var (id, point) in points[type]) if (point.Active != ids.Contains(id)) point.SetActive(!point.Active);
    }

    public void CustomEventStart(int id) => GetEventArea(EventType.CUSTOM, id)?.EventStart();

    void Register(TouchEvent point, EventType type, string? name)
    {
        point.Init(this);
        if (points[type].TryGetValue(point.id, out var earlier) && name is not null && (type, point.id) != (EventType.CUSTOM, SharedCustomID))
            Log.Warn($"{name}IDが重複しています！！: id = {point.id} {point.Object.Path} {earlier.Object.Path}");
        points[type][point.id] = point;
    }
}
