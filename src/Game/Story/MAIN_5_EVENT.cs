/*
 * Stages chapter 5: the meeting with Sio, the shopping trip, the lighthouse room and the mine down
 * to its fifth floor. OnWait and OnStart place people and props, OnMark and OnCue change a running
 * scene, and OnEnd gives items and settles skins. The pig's disguise runs through several events:
 * it goes on at the end of EVENT_SIO, comes off when the shop event starts, returns with the "wig"
 * cue and comes off again while the tower event waits.
 */
using Game.Battle;
using Game.Event;
using Game.Popups.SocialQuest;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 5: Sio buys something by herself while the pig stands in for her. Then the lighthouse, and the first five floors of the mine.</summary>
public sealed class MAIN_5_EVENT : Stage
{
    const int EVENT_KURO = 10501, EVENT_SIO = 10502, EVENT_FUMCY_SHOP = 10503, EVENT_TOWER = 10504, EVENT_KURO_BLOCK = 10543;
    const int EVENT_MINING_CAMEO = 10551, EVENT_MINING_START = 10552, EVENT_MINING_END = 10553, EVENT_5F_BOSS = 10554, EVENT_5F_CLEAR = 10555;
    const int TOUDAI_ROOM_ID = 1504, SHAFT = CaveManager.CAVE_ID, MURAL_FLOOR = 5;
    const int KURO_A_ID = MONDAY_ID, KURO_B_ID = TUESDAY_ID, KURO_C_ID = WEDNESDAY_ID, KURO_D_ID = THURSDAY_ID;
    const int SHITAPPA_A_ID = StoryCast.Tsuru, SHITAPPA_B_ID = StoryCast.Hashi, BOSS_ID = StoryCast.Yofuka;
    const int MENDAKO_ID = 10155, CAMEO_ID = 2001, PEINT_ID = StoryItem.Paint, MINING_SET_ID = 17, HAMMER_ID = 2023;

    /// <summary>Sio's four guards, in the order of their days.</summary>
    static readonly int[] guards = [KURO_A_ID, KURO_B_ID, KURO_C_ID, KURO_D_ID];

    /// <summary>
    /// Drives both the "helmetsOff" cue and the reset at the end of EVENT_5F_CLEAR, so a miner
    /// added here is changed and restored alike.
    /// </summary>
    static readonly (int Npc, string Skin)[] bareheadedMiners = [(SHITAPPA_A_ID, "tsuru01_"), (SHITAPPA_B_ID, "hashi01_"), (BOSS_ID, "yofuka01_")];

    Prop? boat, pipe;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_SIO: boat = PutIn(OUTSIDE, "small-upturned-boat", new(-4420, -6338)); break;
            // The end of EVENT_SIO sets the same skin. Repeating it here makes the wait
            // independent of whether that ending has just run.
            case EVENT_FUMCY_SHOP: pig.SetBodySkinSio(); break;
            case EVENT_TOWER:
                pig.SetDefaultBodySkin();
                pipe = PutIn(TOUDAI_ROOM_ID, "speaking-pipe", In(110, -60));
                break;
            case EVENT_MINING_START: MinersWait(bossY: 485); break;
            case EVENT_MINING_END: NpcIn(SHAFT, BOSS_ID, 0, 422, DOWN); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_KURO:
                Npc(KURO_A_ID, -3973, -3707, RIGHT);
                PlayerAt(new(-3495, -3707), LEFT, distance: 100);
                PigAt(new(-3325, -3750), LEFT);
                break;
            case EVENT_SIO: MeetSio(); break;
            case EVENT_FUMCY_SHOP:
                pig.SetDefaultBodySkin();
                PlayerAt(new(-3966, -3664), UP);
                Npc(SIO_ID, -3966, -3388, UP);
                CameraTo(new(-3966, -3388), blended: true);
                Npc(NAT_ID, -3572, -3577, LEFT);
                // The guards stand two by two, and the pig at (-3966, -4580) is midway in front of
                // the first pair, 59 above it.
                Npc(KURO_A_ID, -3999, -4639, UP);
                Npc(KURO_B_ID, -3932, -4639, UP);
                Npc(KURO_C_ID, -3999, -4703, UP);
                Npc(KURO_D_ID, -3932, -4703, UP);
                PigAt(new(-3966, -4580), UP);      // it is with the guards until they bring it back
                break;
            case EVENT_TOWER:
                PlayerAt(In(-127.5f, -34), UP, pig: 0);
                Place(pig, In(-16.5f, -34));
                NpcIn(TOUDAI_ROOM_ID, PELU_ID, AWAY, AWAY, UP);
                // Has the last word on direction: PlayerAt gave UP, but both end up looking RIGHT.
                Face([player, pig], RIGHT);
                CameraAt(In(-20, 20));
                break;
            case EVENT_KURO_BLOCK:
                // Index pairs each guard with its position from 0, which gives x -5086, -5022,
                // -4958 and -4894. The middle of that row is -4990, the player's x.
                foreach (var (i, guard) in guards.Index()) Npc(guard, -5086 + 64 * i, -4530, DOWN);
                PlayerAt(new(-4990, -4650), UP);
                break;
            case EVENT_MINING_CAMEO: Npc(SHITAPPA_B_ID, -4336, 1330, DOWN); break;
            case EVENT_MINING_START:
                PlayerAt(In(0, -25), UP);
                // Repeats the waiting scene with the boss at 1000 instead of 485, so he is 515
                // further up while the other two keep their places.
                MinersWait(bossY: 1000);
                break;
            case EVENT_MINING_END:
                NpcIn(SHAFT, BOSS_ID, 0, 422, DOWN);
                Offstage(SHITAPPA_A_ID, SHITAPPA_B_ID);
                PlayerAt(In(0, 374), UP, distance: 60);
                break;
            case EVENT_5F_BOSS:
                world.ChangeMiningArea(MURAL_FLOOR);
                PlayerAt(In(2, -50), UP);
                // Player and pig part to both sides of x 2, 34 each way, and arrive together after
                // 2 seconds.
                Walk(player, In(-32, 88), 2);
                Walk(pig, In(36, 88), 2);
                break;
            case EVENT_5F_CLEAR:
                world.ChangeMiningArea(MURAL_FLOOR);
                // Stays inactive until this event's mark sets NONE, so its script has to send a
                // mark.
                Spawner(MiningSpawnerManager.SPAWNER_ID, INACTIVE);
                PlayerAt(In(2, 88), UP);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        // Looks at the event and not at the mark number. A second mark in one event would repeat
        // its case, for instance StartMining(1).
        switch (eventID)
        {
            case EVENT_FUMCY_SHOP: NpcsBack(); break;
            case EVENT_MINING_START: world.StartMining(1); break;
            case EVENT_5F_CLEAR:
                Spawner(MiningSpawnerManager.SPAWNER_ID, NONE);
                Area(SHAFT);
                NpcIn(SHAFT, SHITAPPA_A_ID, -58, 274, DOWN);
                NpcIn(SHAFT, SHITAPPA_B_ID, 58, 274, DOWN);
                NpcIn(SHAFT, BOSS_ID, 0, 274, DOWN);
                PlayerAt(In(2, 150), UP);
                CameraTo(In(0, 220));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "wig": pig.SetBodySkinSio(); break;
            // Starts lifted by 40 and slides 60 to the left and 53 down in 0.4 seconds.
            case "sandwich": Put("paint-sandwich", In(110, -52)).Raised(40).Move(In(50, -105), 0.4f); break;
            case "inBed": Put("asleep", In(-362, 96)).OnLayer(MapLayer.FRONT); break;
            case "helmetsOff":
                foreach (var (miner, bareheaded) in bareheadedMiners) Skin(miner, bareheaded);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_SIO:
                pig.SetBodySkinSio();
                // Repeats the opening positions, so the scene ends where it began, except for the
                // pig's skin.
                MeetSio();
                break;
            case EVENT_FUMCY_SHOP:
                Give(MENDAKO_ID);
                Give(CAMEO_ID);
                break;
            case EVENT_TOWER:
                Give(PEINT_ID);
                Befriend(PELU_ID);
                break;
            // The same point as at the start, but turned away from the guards, who stand 120
            // above.
            case EVENT_KURO_BLOCK: PlayerAt(new(-4990, -4650), DOWN); break;
            case EVENT_MINING_START:
                Give(MINING_SET_ID);
                Give(HAMMER_ID);
                world.SetEventEndTutrialPop((int)TutorialType.MINING);
                break;
            case EVENT_5F_CLEAR:
                foreach (var (miner, _) in bareheadedMiners) OwnSkin(miner);
                break;
        }
    }

    /// <summary>
    /// The player is given Sio's own point plus a distance of 84, so moving Sio means changing both
    /// lines.
    /// </summary>
    void MeetSio()
    {
        Npc(SIO_ID, -4391, -6283, RIGHT);
        PlayerAt(new(-4391, -6283), LEFT, distance: 84);
        PigAt(new(-4235, -6325), LEFT);
    }

    void MinersWait(float bossY)
    {
        NpcIn(SHAFT, SHITAPPA_A_ID, -34, 366, RIGHT);
        NpcIn(SHAFT, SHITAPPA_B_ID, 34, 366, LEFT);
        NpcIn(SHAFT, BOSS_ID, 0, bossY, DOWN);
    }
}
