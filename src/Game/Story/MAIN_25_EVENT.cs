using System.Numerics;
using Engine;
using Game.Event;
using static Game.Story.MAIN_23_EVENT;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 25: Noa, a shipwrecked captain, wakes up and takes the roll. One is missing.</summary>
public sealed class MAIN_25_EVENT : Stage
{
    const int EVENT_POD_OUT = 13501, EVENT_SHIP_FIND = 13502, EVENT_TALK_TETRA = 13503, EVENT_HL_TALK = 13531, POD_CLOTH_FLAG = 13551;
    const int EVENT_WAIT_POD = 13512, EVENT_BLOCK_HOME = 13515, BLOCK_WAKAME = 13592, BLOCK_MUKAIKAZE_NPC = 13593, BLOCK_MUKAIKAZE = 13594;
    const int NPC_HL = ANKE_ID, NPC_MUKAI_ID = 1223, OBJ_DOWN_NOA = 13521, ITEM_PIPO_ID = StoryItem.Pipo;

    /// <summary>Pod's family, as they see him off.</summary>
    static readonly Actor[] NPC_PODF =
        [new(NPC_PODF_1, -787, -9401, UP), new(NPC_PODF_2, -831, -9495, UP), new(NPC_PODF_3, -757, -9495, UP), new(NPC_PODF_4, -683, -9495, UP)];

    /// <summary>At the head of whom he finds; below them lies a picnic.</summary>
    static readonly Vector2 besideCastaway = new(2300, -8790);

    Prop? castaway;

    protected override void OnWait(int eventID)
    {
        if (eventID == POD_CLOTH_FLAG) Skin(POD_ID, Skins.PodOnBeach);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_POD_OUT:
                Area(OUTSIDE);
                PlayerAt(new(330, -9130), DOWN);
                Crowd(NPC_PODF);
                Face(All(NPC_PODF), RIGHT);
                foreach (var actor in NPC_PODF) Run(Wave(Put("waved-sheet", new(actor.X + 24, actor.Y - 10)).Raised(-120)));
                break;
            case EVENT_SHIP_FIND:
                PlayerAt(new(1801, -8954), RIGHT);
                break;
            case EVENT_HL_TALK:
                Area(OUTSIDE);
                PlayerAt(new(-1107.4f, -9678.8f), DOWN);
                Npc(NPC_HL, -1107.4f, -9778.8f, UP);
                break;
            case EVENT_WAIT_POD: Put("thing/pot2", new(2265, -8875)).Scaled(0.7f); break;
            case BLOCK_MUKAIKAZE: PlayerAt(new(3010, -8070), UP); break;
            case BLOCK_WAKAME: PlayerAt(new(-300, -11360), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_SHIP_FIND, 0):
                PlayerAt(besideCastaway, RIGHT);
                CameraAt(new(2425, -8850));
                Put("tiny-vest", new(2540, -8880));
                break;
            case (EVENT_SHIP_FIND, 1):
                Spot(OBJ_DOWN_NOA, false);
                PlayerAt(besideCastaway, RIGHT);
                CameraAt(new(2425, -8850));
                Npc(NOA_ID, 2425, -8833, DOWN);
                castaway?.TakeAway();
                break;
            case (EVENT_TALK_TETRA, 0):
                PlayerAt(new(2425, -8916.5f), UP);
                Npc(NOA_ID, 2585, -8916.5f, UP);
                Npc(TETRA_ID, 2425, -8778, UP);
                Npc(POD_ID, 2210, -8848, RIGHT);
                Face(NpcOf(NOA_ID), LEFT);
                break;
            case (EVENT_TALK_TETRA, 1):
                CameraAt(new(-787, -8906));
                Npc(POD_ID, -215, -8906, LEFT);
                Crowd(NPC_PODF);
                Sit(All(NPC_PODF), false);
                Face(All(NPC_PODF), DOWN);
                Walk(NpcOf(POD_ID), new(-600, -9050), 1.4f);
                Walk(NpcOf(POD_ID), new(-600, -9610), 1.8f);
                Walk(NpcOf(POD_ID), new(-757, -9620), 0.6f);
                NpcOf(POD_ID)?.SetDirection(UP, 0);
                break;
            case (EVENT_HL_TALK, 0): Offstage(NPC_HL); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        if (cue != "handUp") return;
        Spot(OBJ_DOWN_NOA, false);
        castaway = Put("castaway-hand-up", new(2440, -8775));
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TALK_TETRA:
                PlayerAt(new(-1604, -3544), DOWN, distance: 100);
                OwnSkin(POD_ID);
                break;
            case EVENT_BLOCK_HOME: PlayerAt(new(-1107.4f, -9678.8f), DOWN); break;
            case EVENT_HL_TALK: Give(ITEM_PIPO_ID); break;
            case BLOCK_WAKAME: PlayerAt(new(-404, -11381), LEFT); break;
            case BLOCK_MUKAIKAZE:
                user.eventData.AddCount(BLOCK_MUKAIKAZE_NPC, 1);
                NpcOf(NPC_MUKAI_ID)?.SetEventParam();
                goto case BLOCK_MUKAIKAZE_NPC;
            case BLOCK_MUKAIKAZE_NPC: PlayerAt(new(3010, -8070), DOWN); break;
        }
    }

    static IEnumerator<Wait> Wave(Prop sheet)
    {
        for (float sec = 0; sheet.IsAlive; sec += Clock.Delta)
        {
            sheet.Turned(14 * MathF.Sin(4 * sec + sheet.Object.World.X));
            yield return Wait.Step;
        }
    }
}
