using System.Numerics;

namespace Game.MasterData;

/// <param name="checkText">Caption of the action button; empty: by the kind of the event's object.</param>
/// <param name="tag">The event's script is the class of this name with "_EVENT"; empty: none.</param>
/// <param name="premiseEventIDs">All must be complete before this event becomes ready.</param>
/// <param name="deletEventIDs">Deleted once this event is over.</param>
/// <param name="loopFlg">Counted at its end in place of completed.</param>
/// <param name="targetID">Islander, map object, item, fish or area, as the trigger says.</param>
/// <param name="count">How often the trigger must happen.</param>
/// <param name="bgm">Music at the start; empty keeps what plays, "BGM_NONE" stops it.</param>
/// <param name="pos">Place on the map; (0, 0) for an islander: the islander's own.</param>
public sealed record EventParam(
    string name,
    int id,
    string checkText,
    EventData.EventCategory category,
    EventData.EventType type,
    string tag,
    IReadOnlyList<int> premiseEventIDs,
    IReadOnlyList<int> deletEventIDs,
    bool loopFlg,
    EventData.TriggerType triggerType,
    int targetID,
    int count,
    bool iconFlg,
    EventData.CinemaMode cinemaMode,
    string bgm,
    int areaID,
    Vector2 pos,
    Direction direction)
{
    /// <summary>Whether a chapter's script plays it.</summary>
    public bool IsOfChapter => tag.StartsWith("MAIN_");
}

/// <summary>Everything that can happen in the story and on the map.</summary>
public sealed class EventData() : RowTable<EventParam>("eventData_1", "イベントIDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    public enum EventCategory { MAIN, SUB, LIMITED, SPECIAL, ALWAYS, INSTANT }

    public enum EventType
    {
        NONE, MESSAGE, NPC, AREA, WARP, UNLOCK, MONEY_TREE, DIA_FOUNTAIN, LOST_ITEM, HARVEST, SHOP, TRADE, SELL, GACHA,
        FISHING, SCRIPT, CUSTOM, END, OBSTACLE, MAP_BOX, JUMP_STONE, MAX,
    }

    public enum TriggerType { NONE, TOUCH, CHECK_NPC, CHECK_OBJ, GET, BATTLE, SCRIPT, INSTANT, AREA_BATTLE, MAX_BATTLE, MIN_BATTLE, FISH_SELL, MAX }

    public enum CinemaMode { NONE, START, END, START_END }

    protected override IEnumerable<string> Assets =>
        ["eventData_1", "eventData_2", "eventData_3", "eventData_4", "eventData_season", "eventData_time"];

    protected override EventParam Read(int id, Row row) => new(
        id: id,
        category: (EventCategory)row.Strict(2),
        name: row.Text(3),
        checkText: row.Text(4),
        type: (EventType)row.Strict(5),
        tag: row.Text(7),
        premiseEventIDs: [.. row.Ints(8).Where(premise => premise != 0)],
        deletEventIDs: [.. row.Ints(9).Where(deleted => deleted != 0)],
        loopFlg: row.Flag(10),
        triggerType: (TriggerType)row.Strict(11),
        targetID: row.Int(12),
        count: row.Int(13),
        iconFlg: row.Flag(14),
        cinemaMode: (CinemaMode)row.Strict(15),
        bgm: row.Text(16),
        areaID: row.Int(17),
        pos: row.IsEmpty(18) ? Vector2.Zero : new(row.Float(18), row.Float(19)),
        direction: (Direction)row.Int(20, empty: (int)Direction.NONE));

    protected override void WarnTwice(int id, EventParam earlier, EventParam later, TextAsset asset)
    {
        foreach (var record in (ReadOnlySpan<EventParam>)[later, earlier]) Warn($"イベントIDが重複しています！！: id = {id} {record.name}");
    }

    public EventParam? GetEventData(int id) => Find(id);

    /// <summary>All event ids, ascending.</summary>
    public List<int> GetEventIDList() => [.. records.Keys.Order()];

    /// <summary>An event, then those that must be over before it, the nearest first.</summary>
    public IEnumerable<EventParam> Backwards(EventParam from)
    {
        var met = new HashSet<int>();
        for (var behind = new Queue<EventParam>([from]); behind.TryDequeue(out var e);)
        {
            yield return e;
            foreach (int premise in e.premiseEventIDs.Reverse())
                if (met.Add(premise) && Find(premise) is { } before) behind.Enqueue(before);
        }
    }

    /// <summary>Whether an event waits at a point for the action button.</summary>
    public bool IsLookedAt(int pointID) => LooksAt(pointID).Any();

    /// <summary>Whether one with an icon does.</summary>
    public bool IsWorthALook(int pointID) => LooksAt(pointID).Any(e => e.iconFlg);

    IEnumerable<EventParam> LooksAt(int pointID) =>
        records.Values.Where(e => e.targetID == pointID && e is { type: EventType.AREA, triggerType: TriggerType.CHECK_OBJ });

    /// <summary>Whether the event begins with a fade into the letterboxed view.</summary>
    public bool IsCinemaMode(int id) => Find(id)?.cinemaMode is CinemaMode.START or CinemaMode.START_END;

    /// <summary>Whether an event ends with a fade.</summary>
    public bool IsEndFade(int id) => Find(id)?.cinemaMode is CinemaMode.END or CinemaMode.START_END;
}
