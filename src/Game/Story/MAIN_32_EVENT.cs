using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 32: a town that has always had three o'clock gets its first four o'clock.</summary>
public sealed class MAIN_32_EVENT : Stage
{
    const int EVENT_PART_1 = 14201, EVENT_PART_2 = 14202, EVENT_PART_3 = 14203, EVENT_CHECK1 = 14221, EVENT_CHECK2 = 14223, EVENT_CHECK3 = 14225;
    const int BLOCK_MUKAIKAZE = 14241, NPC_HL1 = 110, NPC_HL2 = 2076, NPC_HL3 = 2077, ITEM_PIPO = 42;

    /// <summary>The new clock, without and with its poster.</summary>
    const int EVENT_DANCE_BEFORE = 14213, EVENT_DANCE_AFTER = 14234;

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

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_2:
                PlayerAt(new(-4370, -8850), UP, distance: 100);
                Npc(KEN_ID, -3700, -8950, LEFT);
                break;
            case EVENT_CHECK1:
                Crowd(CHECK1_IDS);
                Spot(EVENT_CHECK1, false);
                PlayerAt(new(-3793, -8600), UP, distance: 100);
                break;
            case EVENT_CHECK2:
                Crowd(CHECK2_IDS);
                Spot(EVENT_CHECK2, false);
                PlayerAt(new(-3480, -8986), RIGHT, distance: 100);
                break;
            case EVENT_CHECK3:
                Crowd(CHECK3_IDS);
                Spot(EVENT_CHECK3, false);
                PlayerAt(new(-4651, -8676), UP, distance: 100);
                break;
            case EVENT_PART_3:
                PlayerAt(new(-4370, -8850), UP, distance: 100);
                Face(player, RIGHT);
                Face(pig, RIGHT);
                Npc(KEN_ID, -4250, -8950, LEFT);
                Npc(NPC_HL1, -3930, -8850, LEFT);
                Crowd(everybody);
                foreach (int point in (int[])[EVENT_CHECK1, EVENT_CHECK2, EVENT_CHECK3, .. EVENT_CHECKAFTER]) Spot(point, false);
                break;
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
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART_1: Give(ITEM_PIPO); break;
            case BLOCK_MUKAIKAZE: PlayerAt(new(3010, -8070), DOWN); break;
        }
    }
}
