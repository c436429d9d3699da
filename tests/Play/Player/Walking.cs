using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>Goes over the map and through doors: the pointer drags, as a hand would.</summary>
static class Walking
{
    /// <summary>Where a finger rests: nothing to press is there.</summary>
    public static readonly Vector2 Rest = new(-60, -200);

    const float LongestWalk = Patience * 4;

    /// <summary>walk X Y: goes there on foot or by boat, in a room from its middle. It waits while a scene plays.</summary>
    public static Doing WalkTo(Line given)
    {
        var (line, seconds) = given.Within(LongestWalk);
        var to = new Vector2(line.Float(0), line.Float(1));
        return WalkTo(World.IsOutSide ? to : to + AreaManager.INSIDE_POS, seconds);
    }

    static Doing WalkTo(Vector2 to, float seconds = LongestWalk, bool stopsForScenes = false, Predicate<Vector2>? isClosed = null)
    {
        var world = World;
        double end = Clock.Now + seconds;
        do
        {
            if (stopsForScenes && !world.IsOperation) yield break;
            while (!world.IsOperation)
            {
                if (Clock.Now > end) throw new PlayFailed($"{world.m_eventManager.nowEventParam?.name ?? "something"} holds the player at {world.player.GetPos()}");
                yield return null;
            }
            var way = new WayFinder(world, isClosed).Find(world.player.GetPos(), to);
            if (way.Count == 0) throw new PlayFailed($"no way leads from {world.player.GetPos()} to {to}");
            to = way[^1];
            foreach (var step in Steps.Of(Follow(world, way)))
            {
                if (Clock.Now > end) throw new PlayFailed($"came only to {world.player.GetPos()} on the way to {to}");
                yield return step;
            }
        }
        while (Vector2.Distance(world.player.GetPos(), to) > 12);
    }

    /// <summary>From point to point, until the last one, until a scene begins, or until something is in the way.</summary>
    public static Doing Follow(GameManager world, List<Vector2> way)
    {
        const float near = 24, there = 8, patience = 2;
        var (place, since) = (world.player.GetPos(), Clock.Now);
        Input.PointerPressed(Rest);
        yield return null;
        for (int next = 0; next < way.Count && world.IsOperation;)
        {
            var left = way[next] - world.player.GetPos();
            if (left.Length() < (next < way.Count - 1 ? near : there)) next++;
            else
            {
                if (Vector2.Distance(world.player.GetPos(), place) > near) (place, since) = (world.player.GetPos(), Clock.Now);
                if (Clock.Now - since > patience) break;
                Input.PointerMoved(Rest + Vector2.Normalize(left) * Math.Min(30, 6 + left.Length() / 2));
                yield return null;
            }
        }
        Input.PointerReleased(Rest);
        yield return null;
    }

    /// <summary>Goes there, or through the next door on the way.</summary>
    public static Doing Visit((int Area, Vector2 At) place, bool presses)
    {
        var door = DoorTo(place.Area);
        yield return GoTo(door?.Object.World ?? place.At);
        if (door is { isCheck: false }) yield return Follow(World, [door.Object.World]);       // it lies in the wall
        else if (door is not null || presses) yield return PressAction();
    }

    static Doing PressAction()
    {
        yield return Pass(0.3f);
        if (!World.IsOperation || Answers.TopWindow() is not null || Sight.Find("target") is not { } button) yield break;
        var middle = Sight.Reach(button.Path);
        yield return Hand.Touch(_ => middle, 0.05f);
    }

    /// <summary>Where the islander or the point of an event waits, in the world.</summary>
    public static (int Area, Vector2 At) PlaceOf(EventParam param)
    {
        Component? waiting = param.type is EventType.NPC ? World.GetNPC(param.targetID) : World.m_eventManager.GetTouchEvent(param.type, param.targetID);
        if (waiting is null) throw new PlayFailed($"nothing waits with event {param.id}");
        return (waiting.Object.Above<AreaBase>()?.m_id ?? World.nowAreaID, waiting.Object.World);
    }

    /// <summary>The first door on the shortest way into an area; none when he is in it.</summary>
    static WarpEvent? DoorTo(int area)
    {
        var doors = World.GetEventIDList(EventType.WARP).Select(World.m_eventManager.GetWarpEvent).OfType<WarpEvent>()
            .Where(door => door is { Active: true, targetWarpEvent: not null }).ToLookup(door => door.areaID);
        var first = new Dictionary<int, WarpEvent?> { [World.nowAreaID] = null };
        for (var next = new Queue<int>([World.nowAreaID]); next.TryDequeue(out int from);)
            foreach (var door in doors[from])
                if (first.TryAdd(door.targetWarpEvent!.areaID, first[from] ?? door)) next.Enqueue(door.targetWarpEvent.areaID);
        return first.TryGetValue(area, out var found) ? found : throw new PlayFailed($"no door leads from area {World.nowAreaID} to {area}");
    }

    /// <summary>Until a scene begins, or he is there. Places at which the story turns people back he goes round.</summary>
    public static Doing GoTo(Vector2 at) => WalkTo(at, stopsForScenes: true, isClosed: Closed());

    public static Predicate<Vector2> Closed()
    {
        var events = World.m_eventManager;
        var closed = events.GetEventIDList(EventType.AREA)
            .Where(id => events.GetTouchEventID(id, EventType.AREA) is var waiting and not -1 && GameMasterData.Instance.eventData.GetEventData(waiting) is { loopFlg: true })
            .Select(id => events.GetTouchEvent(EventType.AREA, id)).OfType<EventArea>().ToList();
        Func<int, int, bool>[] cells = [.. closed.Select(area => area.HasCell).OfType<Func<int, int, bool>>()];
        Rect[] boxes = [.. closed.Where(area => area.HasCell is null).Select(area => area.Object.Get<Collider>()!.Bounds.Grow(40))];
        return at =>
        {
            var (x, y) = OutsideArea.CellOf(at);
            return Array.Exists(cells, has => has(x, y)) || Array.Exists(boxes, box => box.Contains(at));
        };
    }
}
