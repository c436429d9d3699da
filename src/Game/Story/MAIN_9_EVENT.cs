using Game.Event;
using static Game.MasterData.EventData;

namespace Game.Story;

/// <summary>Chapter 9: three bottles of milk, a cow called Soon and a dog called Wait.</summary>
public sealed class MAIN_9_EVENT : Stage
{
    const int EVENT_MILK_START = 10901, EVENT_MILK_1 = 10911, EVENT_MILK_2 = 10913, EVENT_MILK_3 = 10931;
    const int EVENT_BLACK = 10921, EVENT_MILK_END = 10941, EVENT_MILK_REPORT = 10951;
    const int NPC_BOY_ID = 21, NPC_UNC_ID = 22, NPC_MILK_ID = 1073, NPC_BLACK_1 = 13, NPC_BLACK_2 = 14;
    const int NPC_MILK_1 = 1074, NPC_MILK_2 = 1069, NPC_MILK_3 = 1077;
    const int EVENT_MILK_ID = 30, ITEM_MILK_ID = 1013, ITEM_CHEESE_ID = 1014, ITEM_BUTTER_ID = 1015;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_MILK_1: NpcOf(NPC_MILK_1)?.SetEventIcon(EventCategory.MAIN); break;
            case EVENT_MILK_2: NpcOf(NPC_MILK_2)?.SetEventIcon(EventCategory.MAIN); break;
            case EVENT_MILK_3: NpcOf(NPC_MILK_3)?.SetEventIcon(EventCategory.MAIN); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_MILK_START:
                PlayerAt(new(5598.027f, 2178), UP);
                PigAt(new(5665, 2178), UP);
                Npc(NPC_BOY_ID, 4794, 2825.032f, DOWN);
                Npc(NPC_UNC_ID, 5056, 2641, DOWN);
                break;
            case EVENT_MILK_1 or EVENT_MILK_2 or EVENT_MILK_3:
                if (user.itemData.GetItemCount(EVENT_MILK_ID) == 0) Give(EVENT_MILK_ID);
                break;
            case EVENT_BLACK:
                PlayerAt(new(4980, 90), RIGHT, pig: 0);
                PigAt(new(4980, 20), RIGHT);
                Npc(NPC_BLACK_1, 5200, 90, DOWN);
                Npc(NPC_BLACK_2, 5200, 20, UP);
                break;
            case EVENT_MILK_END:
                PlayerAt(new(5155, 3250), RIGHT, pig: 0);
                PigAt(new(5222, 3250), LEFT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_MILK_START, 0):
                PlayerAt(new(4840, 2927), DOWN, pig: 0);
                PigAt(new(4761.027f, 2927), DOWN);
                break;
            case (EVENT_MILK_START, 1):
                NpcsBack();
                Npc(NPC_MILK_ID, 5250, 2927, DOWN);
                Npc(NPC_UNC_ID, 5056, 2641, DOWN);
                break;
            case (EVENT_MILK_START, 2) or (EVENT_BLACK, _): NpcsBack(); break;
            case (EVENT_MILK_REPORT, _):
                Npc(NPC_MILK_ID, 5820, 3337, DOWN);
                PlayerAt(new(5787.027f, 3248.968f), UP, pig: 0);
                PigAt(new(5854, 3248.968f), UP);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_MILK_START:
                Give(EVENT_MILK_ID, 3);
                NpcsBack();
                break;
            case EVENT_MILK_REPORT:
                Give(ITEM_MILK_ID, 3);
                Give(ITEM_CHEESE_ID, 3);
                Give(ITEM_BUTTER_ID, 3);
                break;
        }
    }
}
