using System.Numerics;
using Game.Event;
using static Game.Save.UserEventData;

namespace Game.Story;

/// <summary>
/// Those who look at the player's picture book before a road. Who has met enough species may pass; the others are told how
/// many are missing, and come again.
/// </summary>
public sealed class BLOCK_EVENT : Stage
{
    /// <summary>A road with its three events: the first meeting, a talk with the gatekeeper, and another try to pass.</summary>
    /// <param name="Talk">0: the first meeting is all there is.</param>
    /// <param name="Keeper">0: nobody stands there.</param>
    sealed record Road(int First, int Talk, int Block, int Species, int Keeper, Vector2 Place, Direction Facing, float Distance = 100)
    {
        public bool Has(int eventID) => eventID == First || eventID == Talk || eventID == Block;
    }

    const int SiokazeFirst = 19301, SiokazeMet = 19335, SiokazeQuest = 3012, SiokazeOji = StoryCast.Raku, UnAreaBlock = 19999;

    static readonly Road[] roads =
    [
        new(SiokazeFirst, 0, 0, 10, SiokazeOji, new(1334.4f, 2861.7f), RIGHT),
        new(19311, 19312, 19313, 60, 107, new(-3599.6f, -1787), LEFT),
        new(19321, 19322, 19323, 90, 108, new(5183.7f, 4779), UP),
        new(19331, 19332, 19333, 130, 109, new(3642.1f, -2037.8f), RIGHT),
        new(13395, 13396, 13397, 180, 129, new(-2240.7f, -9859), DOWN),
        new(14995, 14996, 14997, 280, 154, new(-192, 7368), UP),
        new(15891, 15892, 15893, 330, 0, new(-3234, 9970), UP, Distance: 0),
        new(16191, 16192, 16193, 340, 173, new(6465, 8019), UP),
        new(16591, 16592, 16593, 400, 172, new(-7131.5f, 7055), DOWN),
    ];

    /// <summary>How many species the gatekeeper of an event wants to see; 0 for any other event.</summary>
    public static int SpeciesAskedIn(int eventID) => RoadOf(eventID)?.Species ?? 0;

    static Road? RoadOf(int eventID) => Array.Find(roads, road => road.Has(eventID));

    protected override void OnStart(int eventID)
    {
        if (eventID == SiokazeFirst) Npc(SiokazeOji, 1720.3f, 2875, LEFT);
        if (RoadOf(eventID) is not { } road) return;
        PlayerAt(road.Place, road.Facing, road.Distance);
        PigInFront();
    }

    /// <summary>1: the player has met enough species, and may pass from now on.</summary>
    public override int GetMessageBranch()
    {
        if (RoadOf(m_nowEventID) is not { } road || user.fishData.GetDefaultFishNum() < road.Species) return 2;
        world.IsEventClear = true;
        if (m_nowEventID == road.First && road.Talk != 0)
        {
            State(road.Talk, EventState.COMPLETE);
            State(road.Block, EventState.COMPLETE);
        }
        return 1;
    }

    protected override void OnEnd(int eventID)
    {
        if (m_nowEventID == SiokazeFirst)
        {
            user.eventData.AddCount(SiokazeMet, 1);
            world.CheckChallengeEvent(SiokazeMet, SiokazeQuest);
        }
        else if (RoadOf(m_nowEventID) is { Keeper: not 0 } road && m_nowEventID == road.Block)
        {
            user.eventData.AddCount(road.Talk, 1);
            NpcOf(road.Keeper)?.SetEventParam();
        }
        if (eventID != UnAreaBlock) return;
        Area(OUTSIDE);
        PlayerAt(new(0, -100), DOWN, distance: 100);
    }
}
