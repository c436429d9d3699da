/*
 * Reacts to the life of a quest event: waiting lays out its things and keeps some islanders
 * seated, starting places the figures and sets the scene, a mark seats the player in one event,
 * and ending clears the scene and pays. Steps of a quest differ in the last digit of their event
 * id, so Sitter and the table AreaNpcID are asked by the id of the quest's request. OnStart leads
 * through Meet(eventID), whose cases choose directions and distances; Turn then applies them to
 * the islander and PlayerBefore to the player.
 */
using Game.Event;
using Game.World;
using static Game.Story.SUB_1_EVENT.SubEvent;

namespace Game.Story;

/// <summary>The side quests: small errands for islanders. It seats whoever waits, places him and the player, and pays the rewards.</summary>
public sealed partial class SUB_1_EVENT : Stage
{
    /// <summary>
    /// Some of these serve a second quest too: SIOKAZE_5 uses the islander of SIOKAZE_2, and
    /// ARABURU_7 that of ARABURU_1. Changing such an id moves both quests.
    /// </summary>
    const int
        EVENT_SIOKAZE_2_NPC_ID = 1021, EVENT_SOYOKAZE_2_NPC_ID = StoryCast.Koshikake, EVENT_NAMI_3_NPC_ID = 1046, EVENT_HARBOR_1_NPC_ID = 1060,
        EVENT_KAKIGORI_NPC_ID = 2008, EVENT_HARBOR_3_NPC_ID = 1198, EVENT_ARABURU_1_NPC_ID = 1162, EVENT_HARBOR_4_NPC_ID = 1174,
        EVENT_HINYARI_1_NPC_ID = 1217, EVENT_MOMO_N_2_NPC_ID = 1089, EVENT_OIKAZE_3_NPC_ID = 1151, EVENT_HARBOR_5_NPC_ID = 1067,
        EVENT_GOHAN_1_NPC_ID = 1190, EVENT_OIKAZE_4_NPC_ID = 1120, EVENT_OIKAZE_6_NPC_ID = 1125, EVENT_OIKAZE_7_NPC_ID = 1160;

    const int EVENT_HARBOR_4_AREA_ID = 1503, EVENT_HARBOR_5_AREA_ID = 1222, SCHOOL_AREA_ID = StoryRoom.School, GAME_AREA_ID = StoryRoom.GameCentre;
    const int ARABURU_2_REWARD_ID = 208, ARABURU_2_REWARD_NUM = 3;
    const int HARVEST_COOKIE = 2003, ITEM_COOKIE = 424;

    /// <summary>
    /// Integer division drops the last digit and 1 replaces it: 4123 becomes 412, then 4120, then
    /// 4121. This holds only while a quest keeps its steps within one block of ten and its request
    /// ends in 1.
    /// </summary>
    static SubEvent RequestOf(int eventID) => (SubEvent)(eventID / 10 * 10 + 1);

    /// <summary>Who sits through all steps of a quest; null: nobody.</summary>
    static int? Sitter(int eventID) => RequestOf(eventID) switch
    {
        SIOKAZE_2_START or SIOKAZE_5_START => EVENT_SIOKAZE_2_NPC_ID,
        SOYOKAZE_2_START => EVENT_SOYOKAZE_2_NPC_ID,
        NAMI_3_START => EVENT_NAMI_3_NPC_ID,
        HARBOR_1_START => EVENT_HARBOR_1_NPC_ID,
        MOMO_N_2_START => EVENT_MOMO_N_2_NPC_ID,
        HARBOR_5_START => EVENT_HARBOR_5_NPC_ID,
        OIKAZE_7_START => EVENT_OIKAZE_7_NPC_ID,
        _ => null,
    };

    protected override void OnWait(int eventID)
    {
        SetOutThings(eventID);
        // A step listed here needs its quest in Sitter, because a null there makes Value throw.
        if ((SubEvent)eventID is SIOKAZE_2_PASS or SIOKAZE_5_PASS or NAMI_3_PASS or HARBOR_1_PASS or MOMO_N_2_PASS)
            StaysSeated(Sitter(eventID)!.Value);
    }

    protected override void OnStart(int eventID)
    {
        Meet(eventID);
        // Sitter goes by the quest and not by the step, so this also seats him in steps for which
        // Meet has no case.
        if (Sitter(eventID) is { } sitter) Sit(NpcOf(sitter));
        SetScene(eventID);
    }

    protected override void OnMark(int eventID, int mark)
    {
        if ((SubEvent)eventID is COOKIE) Sit(player);
    }

    protected override void OnEnd(int eventID)
    {
        ClearScene(eventID);
        // Runs before the switch and independently of it: an event with both an entry in Reward
        // and a Give below would pay twice.
        if (Reward.TryGetValue((SubEvent)eventID, out var reward)) Give(reward.Item, reward.Count);
        switch ((SubEvent)eventID)
        {
            case ARABURU_2_CLEAR: Give(ARABURU_2_REWARD_ID, ARABURU_2_REWARD_NUM); break;
            case COOKIE:
                // Undoes the seating from OnMark.
                Sit(player, false);
                if (user.PickupHarvest(HARVEST_COOKIE) is []) Give(ITEM_COOKIE);      // the scene has shown one, also if today's was already eaten
                break;
        }
    }

    /// <summary>How the two stand to each other. Steps that are not named keep the usual places.</summary>
    void Meet(int eventID)
    {
        // All steps of a quest share the entry of its request. Only the cases that pass on area
        // and npc depend on it, so a quest added to those needs an entry in AreaNpcID as well.
        var (area, npc) = AreaNpcID.GetValueOrDefault(RequestOf(eventID));
        switch ((SubEvent)eventID)
        {
            case RADER_GET: Spot(eventID, false); break;
            case SIOKAZE_2_START or SIOKAZE_2_CLEAR or SIOKAZE_5_START or SIOKAZE_5_CLEAR: Meet(OUTSIDE, EVENT_SIOKAZE_2_NPC_ID, LEFT, RIGHT); break;
            case SOYOKAZE_2_START or SOYOKAZE_2_CLEAR: Meet(OUTSIDE, EVENT_SOYOKAZE_2_NPC_ID, DOWN, UP); break;
            case NAMI_3_START or NAMI_3_CLEAR: Meet(OUTSIDE, EVENT_NAMI_3_NPC_ID, DOWN, UP); break;
            case HARBOR_1_START or HARBOR_1_CLEAR: Meet(OUTSIDE, EVENT_HARBOR_1_NPC_ID, RIGHT, LEFT); break;
            // Only the player is placed; the islander keeps the direction he has.
            case HARBOR_3_START or HARBOR_3_CLEAR: PlayerBefore(EVENT_HARBOR_3_NPC_ID, UP, 90); break;
            case ARABURU_1_START or ARABURU_1_CLEAR or ARABURU_7_START or ARABURU_7_CLEAR: Meet(OUTSIDE, EVENT_ARABURU_1_NPC_ID, UP, DOWN); break;
            case HARBOR_4_START or HARBOR_4_CLEAR: Meet(EVENT_HARBOR_4_AREA_ID, EVENT_HARBOR_4_NPC_ID, DOWN, UP); break;
            case HINYARI_1_START or HINYARI_1_CLEAR: Meet(OUTSIDE, EVENT_HINYARI_1_NPC_ID, UP, DOWN); break;
            case OIKAZE_3_START or OIKAZE_3_CLEAR:
                Face(NpcOf(EVENT_OIKAZE_3_NPC_ID), UP);
                PlayerBefore(EVENT_OIKAZE_3_NPC_ID, UP, 80);
                break;
            case HARBOR_5_START or HARBOR_5_CLEAR: Meet(EVENT_HARBOR_5_AREA_ID, EVENT_HARBOR_5_NPC_ID, UP, UP); break;
            case GOHAN_1_START: Meet(OUTSIDE, EVENT_GOHAN_1_NPC_ID, DOWN, DOWN); break;
            case GOHAN_1_CLEAR: Meet(OUTSIDE, EVENT_GOHAN_1_NPC_ID, UP, DOWN); break;
            case OIKAZE_4_START or OIKAZE_4_CLEAR:
                // This islander is not in Sitter, so he is seated for these two steps only.
                Sit(NpcOf(EVENT_OIKAZE_4_NPC_ID));
                Meet(SCHOOL_AREA_ID, EVENT_OIKAZE_4_NPC_ID, RIGHT, LEFT);
                break;
            case KAKIGORI_START: PlayerBefore(EVENT_KAKIGORI_NPC_ID, UP, 130); break;
            case OIKAZE_6_START or OIKAZE_6_CLEAR: Meet(SCHOOL_AREA_ID, EVENT_OIKAZE_6_NPC_ID, LEFT, RIGHT, pig: 58); break;
            case OIKAZE_7_START or OIKAZE_7_CLEAR: Meet(GAME_AREA_ID, EVENT_OIKAZE_7_NPC_ID, DOWN, UP, distance: 90); break;
            case MUKA_4_START or MUKA_4_CLEAR or HL_4_START or HL_4_CLEAR or SUZUKAZE_9_START or SUZUKAZE_9_CLEAR or SUZUKAZE_10_START or SUZUKAZE_10_CLEAR
                or SUZUKAZE_12_START or SUZUKAZE_12_CLEAR or TOKI_3_CLEAR or KOGA_3_START or KOGA_3_CLEAR or SUZUKAZE_6_START or SUZUKAZE_6_CLEAR:
                Meet(area, npc, DOWN, UP);
                break;
            // Both look the same way here, while in TOKI_3_CLEAR above they look in opposite
            // directions.
            case TOKI_3_START: Meet(area, npc, UP, UP); break;
            case PUME_1_START or PUME_1_CLEAR or TOKI_5_START or TOKI_5_CLEAR or SUZUKAZE_11_START or SUZUKAZE_11_CLEAR: Meet(area, npc, LEFT, RIGHT); break;
            case TOROPI_1_START or TOROPI_1_CLEAR or TOROPI_2_START or TOROPI_2_CLEAR or TOROPI_3_START or TOROPI_3_CLEAR or UZU_7_START or UZU_7_CLEAR
                or SUZUKAZE_7_START or SUZUKAZE_7_CLEAR or POK_1_START or POK_1_CLEAR:
                Meet(area, npc, RIGHT, LEFT);
                break;
            case SUZUKAZE_5_START or SUZUKAZE_5_CLEAR or SUZUKAZE_13_START or SUZUKAZE_13_CLEAR or KOGA_2_START or KOGA_2_CLEAR or KOGA_8_START or KOGA_8_CLEAR:
                Meet(area, npc, UP, DOWN, distance: 68);
                break;
            case KOGA_7_START or KOGA_7_CLEAR:
                Turn(area, npc, UP);
                // The player's place is a fixed point of the room, not taken from the islander, so
                // he does not follow if the islander is moved.
                PlayerAt(In(338, 100), DOWN, distance: 68);
                break;
        }
    }

    /// <summary>
    /// Places the islander first and then measures the player's place from where he stands. The pig
    /// keeps its usual place, BESIDE, unless a case gives another value.
    /// </summary>
    void Meet(int area, int npc, Direction npcFacing, Direction playerFacing, float distance = 100, float pig = BESIDE)
    {
        Turn(area, npc, npcFacing);
        PlayerBefore(npc, playerFacing, distance, pig);
    }

    /// <summary>Turns an islander by placing him where he stands, so that the event's end turns him back.</summary>
    void Turn(int area, int npc, Direction facing)
    {
        // GetPos counts from the world's origin, but NpcIn is given a place within the area, so
        // INSIDE_POS comes off for a room and nothing for OUTSIDE. The area must therefore be the
        // one he is in, or he would jump by that offset. Without the islander the whole expression
        // is null and nothing happens.
        if (NpcOf(npc)?.GetPos() - (area == OUTSIDE ? default : AreaManager.INSIDE_POS) is { } at) NpcIn(area, npc, at.X, at.Y, facing);
    }

    void PlayerBefore(int npc, Direction facing, float distance, float pig = BESIDE)
    {
        // The position goes on unconverted, since PlayerAt takes world coordinates, as the use of
        // In for KOGA_7 shows. If the islander is missing, the player is not placed at all.
        if (NpcOf(npc) is { } giver) PlayerAt(giver.GetPos(), facing, distance, pig);
    }
}
