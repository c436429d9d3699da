using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.Popups.ItemsMap;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>
/// Gets to a place anywhere in the game: through doors, by jumps over the map, past ways that have to be paid and gatekeepers.
/// Each routine makes one stretch of it. Who is not there afterwards asks again.
/// </summary>
static class Journeys
{
    const int Outside = OutsideArea.OUTSIDE_AREA_ID;

    /// <summary>Pins of the map that the player could not tap.</summary>
    static readonly HashSet<string> hiddenPins = [];

    static (int Key, Func<Vector2, float, bool> Reaches)? survey;

    /// <summary>The points to which the player has found no way.</summary>
    public static HashSet<Component> OutOfReach { get; } = [];

    /// <summary>The barrier that the player means to pay for.</summary>
    public static int Pays { get; private set; }

    /// <summary>The last stretch has brought him to its goal.</summary>
    public static bool HasArrived { get; private set; }

    /// <summary>Where the islander or the point of an event waits, in the world.</summary>
    public static (int Area, Vector2 At) PlaceOf(EventParam param) => (AreaOf(Waiting(param)), Waiting(param).Object.World);

    public static Component Waiting(EventParam param) =>
        (param.type is EventType.NPC ? World.GetNPC(param.targetID) : (Component?)World.m_eventManager.GetTouchEvent(param.type, param.targetID))
        ?? throw new PlayFailed($"nothing waits with event {param.id}");

    public static int AreaOf(Component thing) => thing.Object.Above<AreaBase>()?.m_id ?? (thing is Npc ? World.nowAreaID : Outside);

    /// <summary>Whether he can come so near to a place of the island as things are. He must be outdoors.</summary>
    public static bool Reaches(Vector2 place, float distance)
    {
        var user = UserData.Instance;
        int key = HashCode.Combine(GameMasterData.Instance.eventData.Records.Keys.Count(user.eventData.IsOver), user.fishData.GetDefaultFishNum() / 10,
            GameMasterData.Instance.areaUnlockData.Records.Keys.Count(user.areaUnlockData.IsUnlock));
        if (survey?.Key != key)
        {
            survey = (key, WayFinder.Survey(Jumps()));
            OutOfReach.Clear();
        }
        return survey.Value.Reaches(place, distance);
    }

    /// <summary>Steps into a point that begins by itself, or goes to it or to an islander and presses the large button.</summary>
    public static Doing Visit(Component thing, bool presses)
    {
        yield return GoTo(AreaOf(thing), GoalAt(thing));
        if (HasArrived) yield return Engage(thing, presses);
    }

    /// <param name="isMust">Only then he takes a way with a barrier on it.</param>
    public static Doing GoTo(int area, Goal goal, bool isMust = true)
    {
        HasArrived = false;
        if (area != World.m_areaManager.GetNowArea()!.m_id)
        {
            yield return GoInto(area);
            yield break;
        }
        if (WayFinder.Find(goal, Jumps(), isMust ? null : int.MaxValue) is not { } way)
        {
            if (goal.Point is { } point) OutOfReach.Add(point);
            throw new Hindered($"no way leads from {World.player.GetPos()} to {goal.Point?.Object.Name} at {goal.Toward} in area {area}");
        }
        if (way.Barrier is { Species: > 0 and var species }) Errands.Demanded = (species, 0);
        else if (way.Barrier?.Unpaid is { } unpaid && PriceOf(unpaid) > UserData.Instance.mainData.GetMoney()) Errands.Demanded = (0, PriceOf(unpaid));
        else if (way.Jump is { } pin) yield return Jump(pin);
        else
        {
            if (way.Barrier?.Unpaid is { } toPay) Pays = toPay.id;
            yield return Walking.Follow(way.Points);
            if (way.Barrier is { EventID: not 0 and var closed })
            {
                if (goal.Point is Game.Battle.FishSpawner spot) OutOfReach.Add(spot);
                throw new Hindered($"the way to {goal.Toward} leads through event {closed}");
            }
            if (way.Barrier?.Unpaid is { } sign && Walking.IsFree) yield return Pay(sign);
            HasArrived = way.Barrier is null && Walking.IsFree && Vector2.Distance(World.player.GetPos(), way.Points[^1]) < Terrain.Here.Edge;
        }
    }

    /// <summary>Goes through the next door on the shortest way to an area.</summary>
    public static Doing GoInto(int area)
    {
        if (World.IsMining || CaveManager.IsMining(area)) yield return CaveManager.IsMining(area) ? Mining.GoDown() : Mining.Leave();
        else
        {
            var door = DoorTo(area);
            yield return Visit(door, door.isCheck);
        }
        HasArrived = false;
    }

    public static int PriceOf(AreaUnlock way) => GameMasterData.Instance.areaUnlockData.GetAreaUnlockData(way.id)!.price;

    public static Doing Pay(AreaUnlock way)
    {
        Pays = way.id;
        yield return StepUpTo(way);
    }

    /// <summary>Its window comes when he steps up to it, so he steps back first if he stands there already.</summary>
    public static Doing StepUpTo(TouchEvent point)
    {
        var zone = point.Object.Get<Collider>()!.Bounds.Grow(50);
        if (zone.Contains(World.player.GetPos()) && WayFinder.Find(new(zone.Centre, at => !zone.Grow(30).Contains(at)), most: 2000) is { } back)
            yield return Walking.Follow(back.Points);
        yield return Visit(point, presses: false);
    }

    static Goal GoalAt(Component thing)
    {
        if (thing is EventArea { HasCell: { } hasCell }) return new(thing.Object.World, at => OutsideArea.CellOf(at) is var (x, y) && hasCell(x, y), thing);
        var collider = thing is Npc ? thing.Object.All<TalkZone>()[0].Object.Get<Collider>()! : thing.Object.Get<Collider>()!;
        var zone = collider.Bounds;

        // A door in a wall lies beyond the squares. After a try in vain he comes from another side.
        float slack = thing is Npc ? 5 : (Road.TriesInVain % 2 == 1) == thing is WarpEvent ? 80 : 40;
        var side = Road.TriesInVain < 2 ? default : new Vector2(Chance.Float(-1, 1), Chance.Float(-1, 1)) * zone.Size / 4;
        if (thing is Npc && Road.TriesInVain % 4 == 3) slack += 60;
        return new(zone.Centre, at => Vector2.Dot(at - zone.Centre, side) >= 0 && (collider is Circle
            ? Vector2.Distance(at, zone.Centre) <= zone.Size.X / 2 + slack
            : Vector2.Distance(at, Vector2.Clamp(at, zone.Min, zone.Max)) <= slack), thing);
    }

    static Doing Engage(Component thing, bool presses)
    {
        var middle = thing is Npc ? thing.Object.World : thing.Object.Get<Collider>()?.Bounds.Centre ?? thing.Object.World;
        yield return Walking.Follow([middle], presses ? IsOffered : null);
        if (!presses) yield break;
        yield return Pass(0.2f);
        if (Walking.IsFree && !IsOffered()) throw new Hindered($"the large button does not offer {thing.Object.Path}");
        if (Walking.IsFree) yield return Hand.Tap(World.mainScene.action.Object, "target");

        bool IsOffered() => thing is Npc npc
            ? World.actionsSwitchEvent is EventType.NPC && World.m_npcManager.nearTargetId == npc.id
            : World.actionsSwitchEvent == ((TouchEvent)thing).eventType && World.m_eventManager.GetNearTarget() == thing;
    }

    static WarpEvent DoorTo(int area)
    {
        var doors = World.GetEventIDList(EventType.WARP).Select(World.m_eventManager.GetWarpEvent).OfType<WarpEvent>()
            .Where(door => door is { Active: true, targetWarpEvent: not null }).ToLookup(door => door.areaID);
        var first = new Dictionary<int, WarpEvent?> { [World.nowAreaID] = null };
        for (var next = new Queue<int>([World.nowAreaID]); next.TryDequeue(out int from);)
            foreach (var door in doors[from])
                if (first.TryAdd(door.targetWarpEvent!.areaID, first[from] ?? door)) next.Enqueue(door.targetWarpEvent.areaID);
        return first.GetValueOrDefault(area) ?? throw new Hindered($"no door leads from area {World.nowAreaID} to {area}");
    }

    static List<JumpTarget> Jumps() => World is { IsOutSide: true, IsLimitation: false } && Sight.Find("UILayer/map") is not null
        ? [.. new JumpTargets(World).Open().Where(pin => !hiddenPins.Contains(pin.Name))]
        : [];

    /// <summary>Opens the map, drags it until the pin is in sight, and jumps.</summary>
    static Doing Jump(JumpTarget target)
    {
        const float inSight = 150;
        yield return Hand.TapOnScreen("map/button");
        yield return Answers.Await<MapPop>();
        var pin = Sight.Below(Answers.TopWindow()!.Object, target.Name)!;
        for (int drags = 0; drags < 12 && pin.Bounds.Centre.Length() > inSight; drags++)
        {
            var way = -Vector2.Clamp(pin.Bounds.Centre, new(-400), new(400));
            yield return Hand.Touch(t => way * (Math.Min(1, 1.5f * t) - 0.5f), 0.4f);
        }
        hiddenPins.Add(target.Name);
        yield return Hand.Tap(pin);
        yield return Answers.Await<MapJumpPop>();
        if (((MapJumpPop)Answers.TopWindow()!).areaPos != target.areaPos) throw new Hindered($"another pin lies over {target.Name}");
        hiddenPins.Remove(target.Name);
        yield return Answers.Press<MapJumpPop>("Jump");
        yield return Pass(0.5f);
    }
}
