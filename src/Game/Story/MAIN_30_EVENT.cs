using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 30: Noa rehearses coming home, and news comes from the farm.</summary>
public sealed class MAIN_30_EVENT : Stage
{
    const int EVENT_PART1 = 14001, EVENT_PART2 = 14002, EVENT_SHIP = 5009, NPC_MOB = 130;

    /// <summary>They would stand in the picture at the pier.</summary>
    const int NPC_BASAN = 1059, NPC_BOY = 1187;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1:
                PlayerAt(new(-4846, -5327.1f), DOWN);
                Npc(POD_ID, -4880, -5414.3f, UP);
                Npc(PELU_ID, -4812, -5414.3f, UP);
                Npc(TETRA_ID, -5669, -5327, RIGHT);
                Npc(NOA_ID, -5613.2f, -5326.2f, RIGHT);
                ShowBystanders(false);
                Spot(EVENT_SHIP, false);
                break;
            case EVENT_PART2:
                PlayerAt(new(-4506, -5312.7f), DOWN, distance: 70, pig: -BESIDE);
                Npc(TETRA_ID, -4506, -5312.7f, UP);
                Npc(POD_ID, -4506, -5381.8f, UP);
                Npc(NPC_MOB, -4358, -4794, DOWN);
                ShowBystanders(false);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        if ((eventID, mark) is (EVENT_PART1, 0)) Spot(EVENT_SHIP, true);
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID is EVENT_PART1 or EVENT_PART2) ShowBystanders(true);
    }

    void ShowBystanders(bool areShown)
    {
        Show(NpcOf(NPC_BASAN), areShown);
        Show(NpcOf(NPC_BOY), areShown);
    }
}
