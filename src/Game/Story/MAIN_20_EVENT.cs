using Game.Event;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 20: everybody has secretly taken a holiday from everybody, on the same beach.</summary>
public sealed class MAIN_20_EVENT : Stage
{
    const int EVENT_TETRA_TALK = 13001, EVENT_UMI_TALK = 13002, EVENT_SIO_TALK = 13003, EVENT_TETRA_REPORT = 13004, EVENT_HL_TALK = 13005;

    /// <summary>Talks on the beach, for which they wear their summer things.</summary>
    const int EVENT_NPC_UMI = 12905, EVENT_NPC_TETRA = 12906, EVENT_NPC_POD = 12907, EVENT_NPC_SIO = 12908, EVENT_NPC_KEN = 12909,
        EVENT_TETRA_WAIT = 13051, EVENT_POD_WAIT = 13052, EVENT_UMI_WAIT = 13053, EVENT_TETRA_SHIP = 13054, EVENT_POD_SHIP = 13055, EVENT_KEN_WAIT = 13056;

    const int EVENT_ICE_SEA_BLOCK = 12099, EVENT_BLACK_BLOCK = 13090, EVENT_CAR_BLOCK = 13092;
    const int ITEM_KAIGARA = 1068, ITEM_NAMAKO = 34;

    /// <summary>What blocks the way from the pier until the ship has left.</summary>
    const int OBSTACLE_PIER = 17;

    /// <summary>The two with the survey, and the two of the town who sit at their tea.</summary>
    const int ANKE = 110, ETO = 111, PURIN = 1210, ZERI = 1214;

    /// <summary>Sio's suits, Monday to Friday.</summary>
    static readonly Actor[] shade =
        [new(14, -7091.1f, -7610.9f), new(13, -7091.1f, -7517), new(15, -6587.7f, -8432.3f), new(16, -6587.7f, -8517.7f), new(17, -6682, -8436)];

    static readonly Actor[] townsfolk =
    [
        new(ZERI, -3965.8f, -8573, UP), new(PURIN, -3903.9f, -8573, UP), new(1184, -3780, -8581.3f, UP),
        new(1212, -3935.9f, -8650.9f, UP), new(1216, -3848.9f, -8618.2f, UP), new(1211, -3780, -8655, UP),
    ];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_NPC_UMI or EVENT_UMI_TALK or EVENT_UMI_WAIT: Skin(UMI_ID, "umi02_"); break;
            case EVENT_NPC_TETRA or EVENT_TETRA_TALK or EVENT_TETRA_REPORT or EVENT_TETRA_WAIT or EVENT_TETRA_SHIP: Skin(TETRA_ID, "tetra03_"); break;
            case EVENT_NPC_POD or EVENT_POD_WAIT or EVENT_POD_SHIP: Skin(POD_ID, "pod02_"); break;
            case EVENT_NPC_KEN or EVENT_KEN_WAIT: Skin(KEN_ID, "ken03_"); break;
            case EVENT_NPC_SIO or EVENT_SIO_TALK:
                Skin(SIO_ID, "sio04_");
                Sit(NpcOf(SIO_ID));
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TETRA_TALK:
                Npc(KEN_ID, -6732, -9061, DOWN);
                Npc(TETRA_ID, -6732, -9817, DOWN);
                PlayerAt(new(-6732, -9917), UP);
                break;
            case EVENT_SIO_TALK:
                Npc(SIO_ID, -7146, -8464, DOWN);
                Crowd(shade);
                PlayerAt(new(-7146, -8564), UP);
                break;
            case EVENT_HL_TALK: PlayerAt(new(-4336, -8614), RIGHT); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_TETRA_REPORT, 0):
                Npc(TETRA_ID, -7220, -7000, DOWN);
                Npc(UMI_ID, -7060, -7130, DOWN);
                Npc(KEN_ID, -6990, -7130, DOWN);
                foreach (int id in (int[])[UMI_ID, TETRA_ID, KEN_ID]) OwnSkin(id);
                CameraTo(new(-7150, -7100), blended: true);
                Face(pig, UP);
                Face(player, UP);
                break;
            case (EVENT_TETRA_REPORT, 1):
                Sound("SE35_ship");
                Point(EventType.OBSTACLE, OBSTACLE_PIER, false);
                world.EventCameraFocusReset(false, true);
                Offstage(TETRA_ID, UMI_ID, KEN_ID);
                break;
            case (EVENT_HL_TALK, 0):
                Npc(ANKE, -3903.9f, -8476.4f, DOWN);
                Npc(ETO, -3850, -8461.9f, DOWN);
                Crowd(townsfolk);
                Sit(NpcOf(PURIN), false);
                Sit(NpcOf(ZERI), false);
                PlayerAt(new(-3895.8f, -8776.1f), UP);
                Npc(POD_ID, -3780.7f, -8776.1f, UP);
                break;
            case (EVENT_HL_TALK, 1):
                Offstage(townsfolk.Select(actor => actor.Npc));
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_ICE_SEA_BLOCK: PlayerAt(player.GetPos(), DOWN, distance: -100); break;
            case EVENT_UMI_TALK: Give(ITEM_KAIGARA); break;
            case EVENT_SIO_TALK: Give(ITEM_NAMAKO); break;
            case EVENT_HL_TALK:
                Sit(NpcOf(PURIN));
                Sit(NpcOf(ZERI));
                break;
            case EVENT_BLACK_BLOCK or EVENT_CAR_BLOCK: PlayerAt(new(-3575, -8920), LEFT); break;
        }
    }
}
