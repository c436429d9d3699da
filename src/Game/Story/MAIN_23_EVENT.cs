using System.Numerics;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 23: Pod's family, so loud that the bowls walk across the table.</summary>
public sealed class MAIN_23_EVENT : Stage
{
    const int EVENT_ARRIVAL = 13301, EVENT_POD_HOUSE1 = 13302, EVENT_POD_HOUSE2 = 13303, EVENT_OUT_HOUSE = 13304, EVENT_FISH_FLAG = 13391;
    const int TALK_POD = 13415, TALK_PODF_2 = 13412, TALK_PODF_3 = 13413, TALK_PODF_4 = 13414, TALK_TETRA1 = 13331, TALK_TETRA2 = 13341;
    const int EVENT_PARIPI_BLOCK = 13393, EVENT_PARIPI_BLOCK_NPC = 13394, EVENT_BLOCK_WAKAME = 13381;
    const int PARIPI_ID = StoryCast.Wei, SPAWNER_ID = 231, EventFish = 13305;

    /// <summary>Mother, father, sister and grandfather, and where they live.</summary>
    internal const int NPC_PODF_1 = StoryCast.Dora, NPC_PODF_2 = 115, NPC_PODF_3 = 116, NPC_PODF_4 = 117, AREA_POD_HOUSE = StoryRoom.Pod;

    /// <summary>The fish with the most bones.</summary>
    internal const int PikeConger = 283;

    internal const string Bowl = "rice-bowl";

    /// <summary>Height of a bowl above the table's feet.</summary>
    internal const float TABLE = 110;

    /// <summary>Where the family sits at dinner.</summary>
    internal static readonly Actor[] dinner =
    [
        new(POD_ID, 33.5f, 473.8f), new(NPC_PODF_1, 170.3f, 473.8f), new(NPC_PODF_2, 190, 236.9f, UP),
        new(NPC_PODF_3, -68.3f, 372.8f, RIGHT), new(NPC_PODF_4, 271.2f, 378.6f, LEFT),
    ];

    Prop? window, bowl;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_POD_HOUSE2: Sit(NpcOf(POD_ID)); break;
            case TALK_POD: StaysSeated(POD_ID); break;
            case TALK_TETRA1 or TALK_TETRA2: StaysSeated(TETRA_ID); break;
            case TALK_PODF_2: StaysSeated(NPC_PODF_2); break;
            case TALK_PODF_3: StaysSeated(NPC_PODF_3); break;
            case TALK_PODF_4: StaysSeated(NPC_PODF_4); break;
            case EVENT_FISH_FLAG:
                MarkedSpawner(SPAWNER_ID);
                if (IsOver(EventFish)) MarkUntilCaught(PikeConger, SPAWNER_ID);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_ARRIVAL:
                PlayerAt(new(-1086, -8925), RIGHT);
                Npc(POD_ID, -1022.9f, -8908.9f, RIGHT);
                foreach (float x in (float[])[-1192, -1060, -803, -925]) window = Put("cracked-shutter", new(x, -8645)).Scaled(0.98f).Raised(145);
                break;
            case EVENT_POD_HOUSE2:
                PlayerAt(In(67.5f, 236.9f), UP);
                Sit(player);
                PigAt(In(350.1f, 368.5f), LEFT);
                CrowdIn(AREA_POD_HOUSE, dinner);
                Sit(All(dinner));
                Face(NpcOf(NPC_PODF_4), RIGHT);
                bowl = Put(Bowl, In(95, 345)).Raised(TABLE);
                Put(Bowl, In(34, 390)).Raised(TABLE + 45);
                CameraAt(In(125, 330));
                break;
            case EVENT_OUT_HOUSE:
                Area(OUTSIDE);
                PlayerAt(new(-1107.4f, -9678.8f), DOWN);
                Npc(TETRA_ID, -650, -9680, LEFT);
                break;
            case EVENT_PARIPI_BLOCK:
                MakeRoom(new(-2240, -9650), 100);
                PlayerAt(new(-2240, -9650), DOWN);
                CameraAt(new(-2240, -9800));
                break;
            case EVENT_BLOCK_WAKAME: PlayerAt(new(1170, -9082), RIGHT); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        if ((eventID, mark) is not (EVENT_POD_HOUSE1, 0)) return;
        Area(AREA_POD_HOUSE);
        PlayerAt(In(203.1f, 94.7f), UP);
        NpcIn(AREA_POD_HOUSE, POD_ID, 202.7f, 172, UP);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_1, 376, 555.9f, UP);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_2, 33.5f, 473.8f, DOWN);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_3, -68.3f, 372.8f, RIGHT);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_4, 271.2f, 378.6f, LEFT);
        CameraAt(In(202.7f, 172));
        Walk(NpcOf(NPC_PODF_1), In(330, 260), 0.7f);
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "windowFalls": window?.Turned(20).Rise(-150, 0.3f); break;
            case "bowlWalks": bowl?.Move(bowl.Object.World + new Vector2(35, 0), 0.4f); break;
            case "bowlArrives": bowl?.Move(In(218, 360), 0.5f); break;
            case "fishJumps":
                Run(Put("thing/fish", new(-1680, -9800)).Scaled(0.5f).OnLayer(MapLayer.FRONT).Toss(new(-1600, -9810), 90, 0.9f));
                break;
            case "bowlEaten": bowl?.TakeAway(); break;
            case "chopsticks": Put("laid-chopsticks", In(34, 358)).Raised(TABLE + 30); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_ARRIVAL: Place(NpcOf(POD_ID), new(-1108.1f, -9584)); break;
            case EVENT_POD_HOUSE2:
                Sit(player, false);
                Face(NpcOf(NPC_PODF_4), LEFT);
                break;
            case EVENT_BLOCK_WAKAME: Place(player, new(1120, -9082), LEFT); break;
            case EVENT_FISH_FLAG: Spawner(SPAWNER_ID, INACTIVE); break;
            case EVENT_PARIPI_BLOCK or EVENT_PARIPI_BLOCK_NPC:
                user.eventData.AddCount(EVENT_PARIPI_BLOCK_NPC, 1);
                NpcOf(PARIPI_ID)?.SetEventParam();
                PlayerAt(new(-2240, -9650), UP);
                break;
        }
    }
}
