/*
 * Plays the same few scenes on four tower floors, with one table row per floor in place of
 * separate cases. The overrides that need a floor first turn the event number into its row through
 * FloorOf, then compare the number with the row's fields to learn which scene it is. On a floor,
 * the meeting calls up the lord, the boss event opens its spawner, and the parting sends the
 * angler off.
 */
using Engine;
using Game.Event;

namespace Game.Story;

/// <summary>Chapter 40: four floors of a tower, each with a lord, and with an angler who has less time than the one below.</summary>
public sealed class MAIN_40_EVENT : Stage
{
    /// <param name="Meeting">The angler appears and calls up the lord.</param>
    /// <param name="Parting">After the catch he has learnt something, and leaves.</param>
    /// <param name="Talk">With him, between the two.</param>
    /// <param name="Block">At the stairs, until he has left.</param>
    sealed record Floor(int Area, int Meeting, int Parting, int Talk, int FlagBoss, int Block, int NpcHl, int BossID, int BossSpawner)
    {
        /// <summary>
        /// True for any of the row's five event numbers. A new kind of event needs a field here and
        /// a term in this test, or FloorOf won't find its row.
        /// </summary>
        public bool Has(int eventID) => eventID == Meeting || eventID == Parting || eventID == Talk || eventID == FlagBoss || eventID == Block;
    }

    const int RodID = StoryItem.HlRod;

    static readonly Floor[] floors =
    [
        new(Area: 1420, Meeting: 15001, Parting: 15002, Talk: 15021, FlagBoss: 15011, Block: 15031, NpcHl: 201, BossID: 928, BossSpawner: 236),
        new(Area: 1421, Meeting: 15003, Parting: 15004, Talk: 15022, FlagBoss: 15012, Block: 15032, NpcHl: 202, BossID: 929, BossSpawner: 237),
        new(Area: 1422, Meeting: 15005, Parting: 15006, Talk: 15023, FlagBoss: 15013, Block: 15033, NpcHl: 203, BossID: 930, BossSpawner: 238),
        new(Area: 1423, Meeting: 15007, Parting: 15008, Talk: 15024, FlagBoss: 15014, Block: 15034, NpcHl: 204, BossID: 931, BossSpawner: 239),
    ];

    /// <summary>
    /// Event 15012, for instance, is FlagBoss of the second row, so it yields boss 929 and spawner
    /// 237. First throws when no row has the number, so every event sent here must be in the table.
    /// </summary>
    static Floor FloorOf(int eventID) => floors.First(floor => floor.Has(eventID));

    protected override void OnWait(int eventID)
    {
        var floor = FloorOf(eventID);
        if (eventID == floor.Talk) RodImage(NpcOf(floor.NpcHl), RodID);
        if (eventID == floor.FlagBoss) MarkedSpawner(floor.BossSpawner);
    }

    protected override void OnStart(int eventID)
    {
        var floor = FloorOf(eventID);
        // Talk, FlagBoss and Block need no staging.
        if (eventID != floor.Meeting && eventID != floor.Parting) return;
        PlayerAt(In(-68, -260), UP);
        CameraAt(In(-68, -106));
        // At a meeting the angler isn't there yet; mark 0 brings him in. At a parting he is placed
        // at once, without his rod.
        if (eventID == floor.Meeting) return;
        NpcIn(floor.Area, floor.NpcHl, -68, 65, DOWN);
        Rod(NpcOf(floor.NpcHl), false);
    }

    protected override void OnMark(int eventID, int mark)
    {
        var floor = FloorOf(eventID);
        // Any mark of a parting hides him, so the mark numbers below count for meetings alone.
        if (eventID == floor.Parting) Hide(NpcOf(floor.NpcHl));
        else if (mark == 0)
        {
            NpcIn(floor.Area, floor.NpcHl, -68, 316, DOWN);
            RodImage(NpcOf(floor.NpcHl), RodID);
        }
        else if (mark == 1)
        {
            CameraAt(In(-68, -106));
            Run(FishShadowStart(floor.BossID));
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        if (cue == "watches") Put("wrist-watches", In(60, 50));
    }

    protected override void OnEnd(int eventID)
    {
        var floor = FloorOf(eventID);
        if (eventID == floor.Meeting) ShadowGone();
        if (eventID == floor.FlagBoss) Spawner(floor.BossSpawner, INACTIVE);
        if (eventID == floor.Block) PlayerAt(In(-68, 246), DOWN);
    }

    IEnumerator<Wait> FishShadowStart(int fish) => LordSurfaces(fish, In(-71, -106), -90, hold: 1);
}
