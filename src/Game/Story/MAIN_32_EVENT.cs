using System.Numerics;
using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 32: a town that has always had three o'clock gets its first four o'clock.</summary>
public sealed class MAIN_32_EVENT : Stage
{
    const int EVENT_PART_1 = 14201, EVENT_PART_2 = 14202, EVENT_PART_3 = 14203, EVENT_CHECK1 = 14221, EVENT_CHECK2 = 14223, EVENT_CHECK3 = 14225;
    const int BLOCK_MUKAIKAZE = 14241, NPC_HL1 = ANKE_ID, NPC_HL2 = 2076, NPC_HL3 = 2077, ITEM_PIPO = StoryItem.Pipo;

    /// <summary>The new clock, without and with its poster.</summary>
    const int EVENT_DANCE_BEFORE = 14213, EVENT_DANCE_AFTER = StorySpot.NewClock;

    /// <summary>What shows of the three tables once they have been looked at.</summary>
    static readonly int[] EVENT_CHECKAFTER = [14222, 14224, 14226];

    static readonly Actor[]
        CHECK1_IDS =
        [
            new(2071, -3799, -8491, DOWN), new(2072, -3709, -8531, LEFT), new(2073, -3759, -8596, UP),
            new(2074, -3829, -8596, UP), new(2075, -3879, -8541, RIGHT),
        ],
        CHECK2_IDS = [new(NPC_HL2, -3502.7f, -8966, RIGHT), new(2079, -3402.7f, -8966, LEFT)],
        CHECK3_IDS = [new(NPC_HL3, -4651, -8636, DOWN), new(2080, -4701, -8696, UP), new(2081, -4651, -8696, UP), new(2082, -4601, -8696, UP)],
        everybody = [.. CHECK1_IDS, .. CHECK2_IDS, .. CHECK3_IDS];

    /// <summary>Those who have come to look at the new clock.</summary>
    static readonly Actor[] townsfolk = [new(1210, -4120, -8850, LEFT), new(1212, -4500, -8850, RIGHT), new(1184, -4570, -8890, RIGHT)];

    /// <summary>Where the three groups go when Ken calls them together.</summary>
    static readonly Actor[] meeting =
    [
        new(NPC_HL1, -4230, -8810), new(NPC_HL2, -4160, -8810), new(NPC_HL3, -4090, -8810),
        new(2072, -4480, -8800), new(2074, -4545, -8830), new(2071, -4610, -8800), new(2073, -4250, -8690), new(2075, -4180, -8680),
        new(2079, -4060, -8910, LEFT), new(2080, -4510, -8910, RIGHT), new(2081, -4570, -8925, RIGHT), new(2082, -4630, -8890, RIGHT),
    ];

    static readonly Vector2 Cake = new(-4150, -8990);

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1:
                MakeRoom(new(-4300, -8750));
                Crowd(townsfolk);
                break;
            case EVENT_PART_2:
                PlayerAt(new(-4370, -8850), UP, distance: 100);
                MakeRoom(new(-4300, -8900));
                Npc(KEN_ID, -3700, -8950, LEFT);
                Walk(NpcOf(KEN_ID), new(-4255, -8940), 2);
                Crowd(townsfolk);
                Put("cake-table", Cake);
                CameraAt(new(-4330, -8860));
                break;
            case EVENT_CHECK1:
                Crowd(CHECK1_IDS);
                Spot(EVENT_CHECK1, false);
                PlayerAt(new(-3793, -8600), UP, distance: 100);
                Put("cookie-table", new(-3794, -8590));
                break;
            case EVENT_CHECK2:
                MakeRoom(new(-3480, -8986));
                Crowd(CHECK2_IDS);
                Spot(EVENT_CHECK2, false);
                PlayerAt(new(-3480, -8986), RIGHT, distance: 100);
                Put("snack-cart", new(-3452, -8950));
                break;
            case EVENT_CHECK3:
                Crowd(CHECK3_IDS);
                Spot(EVENT_CHECK3, false);
                PlayerAt(new(-4651, -8676), UP, distance: 100);
                Put("timetable-easel", new(-4740, -8665));
                break;
            case EVENT_PART_3:
                MakeRoom(new(-4300, -8850), 450);
                PlayerAt(new(-4370, -8850), UP, distance: 100);
                Face(player, RIGHT);
                Face(pig, RIGHT);
                Npc(KEN_ID, -4250, -8950, LEFT);
                Npc(NPC_HL1, -3930, -8850, LEFT);
                Crowd(everybody);
                foreach (int point in (int[])[EVENT_CHECK1, EVENT_CHECK2, EVENT_CHECK3, .. EVENT_CHECKAFTER]) Spot(point, false);
                Gather();
                break;
            case BLOCK_MUKAIKAZE: PlayerAt(new(3010, -8070), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART_1, 0): Hide(NpcOf(NPC_HL1)); break;
            case (EVENT_PART_3, 0):
                Skin(NPC_HL1, "hl_04");
                Skin(NPC_HL2, "hl_09");
                Skin(NPC_HL3, "hl_06");
                Spot(EVENT_DANCE_BEFORE, false);
                Spot(EVENT_DANCE_AFTER, true);
                break;
            case (EVENT_PART_3, 1):
                Hide(All(everybody));
                Offstage(NPC_HL1);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        if (cue != "forks") return;
        foreach (var (id, _, _, facing, _) in townsfolk)
            Put("snack-fork", default).CarriedBy(NpcOf(id), new(facing is LEFT ? -20 : 20, 40)).Raised(60);
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1: Give(ITEM_PIPO); break;
            case BLOCK_MUKAIKAZE: PlayerAt(new(3010, -8070), DOWN); break;
        }
    }

    void Gather()
    {
        foreach (var actor in meeting)
        {
            Walk(NpcOf(actor.Npc), new(actor.X, actor.Y), 2);
            NpcOf(actor.Npc)?.SetDirection(actor.Facing, 0);
        }
        Put("cake-table", Cake);
        CameraAt(new(-4330, -8860));
    }
}
