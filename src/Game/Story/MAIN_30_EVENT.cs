using System.Numerics;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 30: Noa rehearses coming home, and news comes from the farm.</summary>
public sealed class MAIN_30_EVENT : Stage
{
    const int EVENT_PART1 = 14001, EVENT_PART2 = 14002, EVENT_SHIP = StorySpot.NoasShip, NPC_MOB = StoryCast.Hinata;

    static readonly Vector2 Ship = new(-5732, -5505);

    /// <summary>Bystanders who would stand in the picture at the pier.</summary>
    const int NPC_BASAN = StoryCast.Kamome, NPC_BOY = StoryCast.Ikada;

    Prop? cloth;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1:
                MakeRoom(new(-5300, -5330), 600);
                PlayerAt(new(-4846, -5327.1f), DOWN);
                Npc(POD_ID, -4880, -5414.3f, UP);
                Npc(PELU_ID, -4812, -5414.3f, UP);
                Npc(TETRA_ID, -5669, -5327, RIGHT);
                Npc(NOA_ID, -5613.2f, -5326.2f, RIGHT);
                ShowBystanders(false);
                Spot(EVENT_SHIP, false);
                cloth = Put("ship-under-cloth", Ship);
                Npc(StoryCast.Machi, -3560, -5210, LEFT);
                Put("lunch-boxes", new(-3490, -5235));
                break;
            case EVENT_PART2:
                Offstage(NOA_ID);
                PlayerAt(new(-4506, -5312.7f), DOWN, distance: 70);
                Npc(TETRA_ID, -4418, -5352, RIGHT);
                Npc(POD_ID, -4506, -5381.8f, UP);
                Npc(NPC_MOB, -4358, -4794, DOWN);
                ShowBystanders(false);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        if ((eventID, mark) is not (EVENT_PART1, 0)) return;
        Spot(EVENT_SHIP, true);
        cloth?.Rise(300, 0.6f);
        cloth?.Fade(0, 0.6f);
        Put("dock_light", Ship).Scaled(1.9f).OnLayer(MapLayer.FISH);
        foreach (var offset in (Vector2[])[new(-130, 20), new(-20, 120), new(90, -50), new(150, 70)])
            Put("dock_sparkle", Ship + offset).OnLayer(MapLayer.FRONT);
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "allComeCloser":
                Walk(player, new(-5500, -5280), 2);
                Walk(pig, new(-5510, -5355), 2);
                Walk(NpcOf(POD_ID), new(-5440, -5365), 2);
                Walk(NpcOf(PELU_ID), new(-5430, -5290), 2);
                break;
            case "crate": Put("thing/crate", new(-4600, -5385)).Scaled(0.75f).Raised(-40); break;
        }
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
