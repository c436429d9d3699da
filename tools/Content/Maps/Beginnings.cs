/*
 * Builds a new player's world once and holds each event against it. Check sorts the events by
 * trigger and type: OfPoint looks at those begun at a place, OfIslander at those that need an
 * islander, and each answers the first fault it finds, or null. Both ask WalkedIn how far the
 * player gets in an area. It walks an area when first asked and keeps the result in footings for
 * later events.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.World;
using static Game.MasterData.EventData;

namespace ContentTool;

/// <summary>An event that waits for the player has its point or its islander in the world, and one gets there.</summary>
sealed class Beginnings : IContentRule
{
    /// <summary>From an islander's middle to that of the player who can talk to him.</summary>
    const float Talks = 88 + Player.WalkerRadius;

    /// <summary>So near to where a door sets the player down, they would stand in each other.</summary>
    const float Crowded = 45;

    /// <summary>
    /// One finished walk for each area asked about; the areas belong to the world that Check
    /// builds, so the entries are of use only within that visit.
    /// </summary>
    readonly Dictionary<AreaBase, Footing> footings = [];

    static GameMasterData Data => GameMasterData.Instance;

    public string About => "every event that waits for the player has its point or its islander, and one gets there";

    public IEnumerable<Problem> Check()
    {
        var problems = new List<Problem>();
        // Visit throws if an error was logged while the world was built, so an empty list does
        // mean that the events were looked at.
        NewWorld.Visit(areas =>
        {
            var points = GameObject.First<TouchEventManager>()!;
            foreach (var e in Data.eventData.Records.Values)
            {
                // The first arm that fits decides: an event of type NPC with a TOUCH trigger is
                // judged by its point, not by its islander.
                string? fault = e switch
                {
                    { triggerType: TriggerType.TOUCH or TriggerType.CHECK_OBJ } => OfPoint(e, points.GetEventArea(e.type, e.targetID)),
                    { triggerType: TriggerType.CHECK_NPC } or { type: EventType.NPC } => OfIslander(e, areas),
                    _ => null,
                };
                if (fault is not null) problems.Add(Data.eventData.At(e.id, $"{e.name}: {fault}"));
            }
        });
        return problems;
    }

    string? OfPoint(EventParam e, TouchEvent? point)
    {
        string name = $"{e.type} {e.targetID}";
        if (point?.Object.Above<AreaBase>() is not { } area) return $"there is no point {name}";
        // Area 0 in the event fits any area, and events in cinema mode may play elsewhere than
        // where their point lies.
        if (e.areaID != 0 && e.areaID != area.m_id && !Data.eventData.IsCinemaMode(e.id)) return $"plays in area {e.areaID}, but {name} lies in {area.m_id}";
        // The guide leads to the event's own position or, where that is zero, to the point's. That
        // cell must belong to the point; looping events are not held to this.
        if (!e.loopFlg && point is EventArea { HasCell: { } holds } && OutsideArea.CellOf(e.pos == Vector2.Zero ? point.GetPos() : e.pos) is var led
            && !holds(led.X, led.Y))
            return $"the guide leads to a place outside of {name}";
        if (e.triggerType is TriggerType.CHECK_OBJ && area is OutsideArea && WalkedIn(area).Surface(point.GetPos()) is TileTag.SEA)
            return $"{name} lies in the water";
        // A point made of cells is reached when one place of the walk falls into one of them; any
        // other must come within the player's radius of its collider.
        bool isReached = point is EventArea { HasCell: { } has }
            ? WalkedIn(area).Reached.Select(OutsideArea.CellOf).Any(cell => has(cell.X, cell.Y))
            : WalkedIn(area).IsReached(point.Object.Get<Collider>()!.Bounds);
        return isReached ? null : $"nobody gets to {name} in area {area.m_id}";
    }

    string? OfIslander(EventParam e, AreaManager areas)
    {
        if (Data.npcData.GetNpcData(e.targetID) is not { } own) return $"there is no islander {e.targetID}";
        if (e.triggerType is not TriggerType.CHECK_NPC) return null;            // it begins without the player coming
        var (areaID, at) = Npc.PlaceOf(own, e);
        // A zero position means "nowhere" only outside or in area 0. In a room it is a real place,
        // since room positions are counted from INSIDE_POS.
        if (at == Vector2.Zero && areaID is 0 or OutsideArea.OUTSIDE_AREA_ID || areas.GetArea(areaID) is not { } area) return $"{own.name} stands nowhere";
        var place = area is OutsideArea ? at : at + AreaManager.INSIDE_POS;
        string where = $"at ({at.X:0}, {at.Y:0}) in area {areaID}";
        if (area is InsideArea && area.GetAreaTag(place.X, place.Y) is TileTag.SEA or TileTag.BLOCK) return $"{own.name} stands beside the floor {where}";
        if (area is InsideArea && area.Object.All<WarpEvent>().Any(door => Vector2.Distance(door.GetPos(), place) < Crowded))
            return $"{own.name} stands in a doorway {where}";
        // An islander who blocks the way keeps the player's middle 28 (his 20 and 8 of elbow room)
        // plus WalkerRadius away. Talks reaches 88 plus WalkerRadius, which leaves a ring 60 wide
        // to talk from.
        return WalkedIn(area).IsReachedWithin(place, Talks) ? null : $"nobody gets to {own.name} {where}";
    }

    Footing WalkedIn(AreaBase area)
    {
        if (footings.TryGetValue(area, out var footing)) return footing;
        // Footing passes over solids that are not active, so a room must be switched on before it
        // is measured. Afterwards only the outside stays on.
        area.Active = true;
        footing = new Footing(area).WithIslanders();
        // Without an entrance nothing is walked, and whatever is asked about in that area counts
        // as out of reach.
        if (Ways.Entrance(area) is { } entrance) footing.Walk(entrance);
        area.Active = area is OutsideArea;
        return footings[area] = footing;
    }
}
