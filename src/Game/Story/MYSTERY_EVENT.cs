using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Game.Story;

/// <summary>The start of a trip: the captain waits at the end of the pier, all go aboard, the ship leaves, and they are there.</summary>
public sealed class MYSTERY_EVENT : Stage
{
    const int EVENT_START_SENTYOU = 5007, EVENT_START_NOA = 5010, EVENT_START_HALLOWEEN = 5012, EVENT_START_WINTER = 5013;
    const int NPC_SENCHOU_ID = 2045;

    /// <summary>The boy who stands at the end of the pier, and Noa's ship, which lies there: both make room.</summary>
    const int PierBoy = 1065, MooredShip = StorySpot.NoasShip;

    /// <summary>So far west the ship is out of sight.</summary>
    const float OutAtSea = -6099;

    static readonly Vector2 pier = new(-5599, -5292.3f), gangway = new(-5599, -5366), berth = new(-5732.3f, -5461.1f);

    /// <summary>By event: who sails, with which ship, and in what clothes.</summary>
    static readonly Dictionary<int, (int Captain, string Ship, string? Skin)> npcList = new()
    {
        [EVENT_START_SENTYOU] = (NPC_SENCHOU_ID, "ship01", null),
        [EVENT_START_NOA] = (NpcManager.NOA_ID, "ship02", null),
        [EVENT_START_HALLOWEEN] = (NPC_SENCHOU_ID, "ship01", "5235"),
        [EVENT_START_WINTER] = (NPC_SENCHOU_ID, "ship01", "5241"),
    };

    EventShip? eventShip;

    /// <summary>At last everybody knows what sank the captain's ferry; then he is no longer asked.</summary>
    const int Reunion = 17703;

    public override int GetMessageBranch() => IsOver(Reunion) ? 2 : 1;

    protected override void OnStart(int eventID)
    {
        if (!npcList.TryGetValue(eventID, out var trip)) return;
        if (trip.Skin is not null) Skin(trip.Captain, $"{trip.Captain}:{trip.Skin}");
        PlayerAt(pier, LEFT, 100);
        PigInFront();
        Npc(trip.Captain, pier.X, pier.Y, RIGHT);
        Npc(PierBoy, -5370, -5236, LEFT);
        Point(EventData.EventType.AREA, MooredShip, false);
        eventShip ??= Content.Make(nameof(EventShip), Object)!.Get<EventShip>()!;
        eventShip.Active = true;
        eventShip.Object.World = berth;
        eventShip.SetSprite(trip.Ship);
    }

    protected override void OnMark(int eventID, int mark)
    {
        if (npcList.TryGetValue(eventID, out var trip))
            Run(mark switch { 0 => GoOnTheBoatAnim(Who(trip.Captain)), 1 => MoveShipAnim(eventShip!), _ => GoIsland() });
    }

    protected override void OnEnd(int eventID)
    {
        if (!npcList.TryGetValue(eventID, out var trip)) return;
        if (trip.Skin is not null) OwnSkin(trip.Captain);
        Show(Who(trip.Captain));
        Point(EventData.EventType.AREA, MooredShip, m_eventManager.GetEvent(MooredShip) is not null);
    }

    /// <summary>The captain first, then the player, then the pig.</summary>
    IEnumerator<Wait> GoOnTheBoatAnim(Character? captain)
    {
        var follower = pig.isNpcMode ? null : pig;
        var aside = new Vector2(0, follower is null ? 0 : BESIDE / 2);
        Walk(captain, gangway, 1);
        yield return 1f;
        Hide(captain);
        Walk(player, pier + aside, 1);
        Walk(follower, pier - aside, 1);
        yield return 1f;
        float step = follower is null ? 0.5f : 0.3f;
        Walk(player, gangway, step);
        Face(follower, DOWN);
        yield return step;
        Hide(player);
        if (follower is not null)
        {
            Walk(follower, gangway, 0.8f);
            yield return 0.8f;
            Hide(follower);
        }
        yield return 1f;
        Resume();
    }

    IEnumerator<Wait> MoveShipAnim(EventShip ship)
    {
        Sound(GAME_DEF.SE_35_SHIP);
        yield return 0.2f;
        yield return ship.MoveXTo(OutAtSea, 2, Space.World).Ease(Ease.InExpo);
        ship.Active = false;
        Resume();
    }

    IEnumerator<Wait> GoIsland()
    {
        yield return Run(world.GoIsland());
        Resume();
    }
}
