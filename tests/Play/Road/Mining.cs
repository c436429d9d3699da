/*
 * Picks one short act from the state of the world, and keeps nothing between calls, so the caller
 * asks again after each act. GoDown and Leave both end in StepOn, which breaks a stone where no
 * way leads to the exit. What cannot be done throws Hindered, which Road.Pursue catches before it
 * tries anew.
 */
using Engine;
using Game.Battle;
using Game.Event;
using Game.MasterData;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>Goes down the mine from its first floor, and out again.</summary>
static class Mining
{
    /// <summary>The tag of the event at the shaft.</summary>
    const string ShaftTag = "MINING";

    /// <summary>Takes the next step down: to the shaft, to the stone that hides the stairs, or down them.</summary>
    public static Doing GoDown()
    {
        if (!World.IsMining)
        {
            var shaft = GameMasterData.Instance.eventData.Records.Values
                .FirstOrDefault(e => e is { tag: ShaftTag, triggerType: TriggerType.CHECK_OBJ } && World.m_eventManager.GetEvent(e.id) is not null);
            return Journeys.Visit(Journeys.Waiting(shaft ?? throw new Hindered("the mine is not open")), presses: true);
        }
        var stones = Fights.Battle.MineFloor.Stones.ToList();
        // Without a way to the covering stone he breaks the nearest one, and the next call
        // searches again.
        if (stones.Find(stone => stone.Laid.HidesStairs || stone.IsBoss) is { } cover) return Break(WayTo(cover) is null ? Errands.Nearest(stones)! : cover);
        return StepOn(Sight.FindAnywhere("Stairs")?.Get<MiningWarp>() ?? throw new Hindered("there are no stairs"));
    }

    public static Doing Leave() => StepOn(World.m_areaManager.GetNowArea()!.Object.All<CaveExit_1>()[0]);

    static Doing StepOn(TouchEvent point)
    {
        var zone = point.Object.Get<Collider>()!.Bounds;
        // The search may end anywhere in the bounds grown by 40, so the centre is added to bring
        // him onto the point itself.
        if (WayFinder.Find(new(zone.Centre, zone.Grow(40).Contains, point)) is { } way) return Walking.Follow([.. way.Points, zone.Centre]);
        return Break(Errands.Nearest(Fights.Battle.MineFloor.Stones) ?? throw new Hindered($"no way leads to {point.Object.Path}"));
    }

    /// <summary>
    /// The reach grows with the stone: size 30 gives 75.
    /// </summary>
    static Way? WayTo(EnemyStone stone) => WayFinder.Find(Goal.Near(stone.GetPos(), stone.GetSize() + 45));

    static Doing Break(EnemyStone stone)
    {
        // A boss is measured against Fresh, other stones against Tired; if he falls short, this
        // act only recovers.
        if (Errands.IsWeakerThan(stone.IsBoss ? Errands.Fresh : Errands.Tired))
        {
            yield return Errands.Recover();
            yield break;
        }
        var way = WayTo(stone) ?? throw new Hindered($"no way leads to the stone at {stone.GetPos()}");
        yield return Walking.Follow([.. way.Points, stone.GetPos()], () => Fights.Battle.MineFloor.GetTarget == stone);
        yield return Pass(0.2f);
        // If he is not free after the pause, the act ends without a tap.
        if (Walking.IsFree) yield return Hand.Tap(World.mainScene.action.Object, "m_fishingButton");
    }
}
