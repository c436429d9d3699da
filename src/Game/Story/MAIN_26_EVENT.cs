using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 26: Noa's ship lacks five parts, and the pig has been eating off the last.</summary>
public sealed class MAIN_26_EVENT : Stage
{
    const int EVENT_TETRA_TALK = 13601, EVENT_TETRA_REPORT = 13603, BLOCK_HUTAGO = 13631;
    const int EVENT_PARTS_1 = 13621, EVENT_PARTS_2 = 13622, EVENT_PARTS_3 = 13623, EVENT_PARTS_4 = 13624, EventFifthPart = 13602;
    const int EVENT_SHIP_BEFORE = 13541, EVENT_SHIP_AFTER = StorySpot.NoasShip, CHECK_SHIP = StorySpot.EmptyDock;
    const int ITEM_PARTS_1 = 48, ITEM_PARTS_2 = 49, ITEM_PARTS_3 = 50;

    /// <summary>Bystanders who would stand in the picture at the pier.</summary>
    const int NPC_MOB1 = StoryCast.Ikada, NPC_MOB2 = StoryCast.Kamome;

    /// <summary>The one prop of the running scene that changes with its lines.</summary>
    Prop? prop;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TETRA_TALK:
                MakeRoom(new(-1560, -3550));
                Npc(TETRA_ID, -1680, -3470, DOWN);
                Npc(NEON_ID, -1440, -3480, LEFT);
                PlayerAt(new(-1550, -3570), UP);
                prop = Put("ship-in-sand", new(-1630, -3690)).OnLayer(MapLayer.FISH);
                CameraAt(new(-1620, -3680));
                break;
            case EVENT_PARTS_1:
                PartInUse(EVENT_PARTS_1, UMI_ID, new(-3910, 3010), "hinge-gate", new(-4000, 2950));
                Put("snail", new(-4050, 2950)).Raised(20).Move(new(-3985, 2965), 12);
                PlayerAt(new(-3860, 2890), UP);
                break;
            case EVENT_PARTS_2:
                PartInUse(EVENT_PARTS_2, StoryCast.Koshikake, new(-3790, -5130), "hatch-table", new(-3790, -5158));
                Sit(NpcOf(StoryCast.Koshikake));
                break;
            case EVENT_PARTS_3: PartInUse(EVENT_PARTS_3, NPC_MOB2, new(-970, -1490), "bell-tree", new(-1116, -1590)); break;
            case EVENT_PARTS_4: PartInUse(EVENT_PARTS_4, StoryCast.Mugi, new(4960, 2660), "thing/wheel", new(4960, 2672)); break;
            case EventFifthPart: MakeRoom(player.GetPos(), 150); break;
            case EVENT_TETRA_REPORT:
                Hide(All(NPC_MOB1, NPC_MOB2));
                Npc(NOA_ID, -1530, -3450, DOWN);
                break;
            case BLOCK_HUTAGO: PlayerAt(new(-300, -11360), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_TETRA_TALK, 0):
                PlayerAt(new(-1567, -3607), DOWN, pigFaces: true);
                CameraAt(new(-1620, -3700));
                break;
            case (EVENT_TETRA_REPORT, 0):
                Spot(EVENT_SHIP_BEFORE, false);
                Spot(EVENT_SHIP_AFTER, true);
                Spot(CHECK_SHIP, false);
                PlayerAt(new(-4780, -5425), DOWN);
                Npc(NOA_ID, -4676, -5425, DOWN);
                Npc(POD_ID, -4509, -5425, DOWN);
                Npc(TETRA_ID, -4581, -5425, DOWN);
                break;
            case (EVENT_TETRA_REPORT, 1): Run(DenAnim()); break;
            case (EVENT_TETRA_REPORT, 2):
                PlayerAt(new(-1712.7f, -3215.3f), UP, distance: 100);
                Npc(POD_ID, -1815.5f, -3155.6f, DOWN);
                Npc(TETRA_ID, -1658.9f, -3215.3f, DOWN);
                Npc(PELU_ID, -1866.6f, -3237.6f, RIGHT);
                Npc(NOA_ID, -1712.7f, -3215.3f, DOWN);
                Npc(NEON_ID, -1866.6f, -3310.1f, RIGHT);
                Spot(CHECK_SHIP, true);
                prop = Put("seven-cups", new(-1580, -3340));
                break;
            case (EVENT_TETRA_REPORT, 3): Hide(NpcOf(NOA_ID)); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "chimneyGone": prop?.Shows("ship-in-sand-smudged"); break;
            case "partReturned": prop?.TakeAway(); break;
            case "bellReturned": prop?.Shows("bell-tree-bare"); break;
            case "plate": Put("four-hole-plate", pig.GetPos() + new Vector2(0, -52)); break;
            case "lid": prop?.Shows("seven-cups-lid"); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TETRA_REPORT:
                Take(ITEM_PARTS_1, 4);
                Take(ITEM_PARTS_2);
                Take(ITEM_PARTS_3);
                foreach (int id in (int[])[NOA_ID, NPC_MOB1, NPC_MOB2]) Show(NpcOf(id));
                break;
            case EVENT_PARTS_1 or EVENT_PARTS_2 or EVENT_PARTS_3 or EVENT_PARTS_4: Give(ITEM_PARTS_1); break;
            case BLOCK_HUTAGO: PlayerAt(new(-570, -11340), LEFT); break;
        }
    }

    /// <summary>Whoever has found a use for a part is there with it, and the player before him.</summary>
    void PartInUse(int spot, int owner, Vector2 ownersPlace, string part, Vector2 partsPlace)
    {
        Spot(spot, false);
        MakeRoom(ownersPlace, 200);
        Npc(owner, ownersPlace.X, ownersPlace.Y, DOWN);
        PlayerAt(ownersPlace, UP, distance: 115);
        prop = Put(part, partsPlace);
    }

    /// <summary>Tetra, the player and the pig strike the "den" pose, and Noa joins in.</summary>
    IEnumerator<Wait> DenAnim()
    {
        Run(world.StartDenAnime(TETRA_ID, true, true));
        yield return Run(Den(NOA_ID, pig: false, player: false));
    }
}
