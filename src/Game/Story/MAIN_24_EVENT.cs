using System.Numerics;
using Game.Event;
using Game.World;
using static Game.Story.MAIN_23_EVENT;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 24: a fish of a thousand bones, and the first silence in the history of Pod's house.</summary>
public sealed class MAIN_24_EVENT : Stage
{
    const int EVENT_FISH_TALK = 13401, EVENT_FISH_COMP = 13402, EVENT_TETRA_TALK = 13403, EVENT_OUT = 13411, EVENT_HOUSE_OUT = 13421;
    const int EVENT_BLOCK_WAKAME = 13493, OBJECT_FOOD_ID = 13451;
    const string SKIN_TETRA_1 = Skins.Tetra, SKIN_TETRA_2 = "tetra02_";

    Prop? bowl;

    static bool HasFish => user.fishItemData.Keeps(PikeConger);

    /// <summary>They queue for seconds, looking to the left.</summary>
    static readonly string[] neighbours = ["npc1213_a", "npc2047_a", "npc2050_a", "npc2055_a"];

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_FISH_TALK when HasFish: ShowEel(); break;
            case EVENT_FISH_COMP:
                NpcIn(AREA_POD_HOUSE, NPC_PODF_1, 0, 615, DOWN);
                Area(AREA_POD_HOUSE);
                PlayerAt(In(0, 615), UP, distance: 80);
                PigAt(In(-100, 540), UP);
                CrowdIn(AREA_POD_HOUSE, dinner.Where(actor => actor.Npc != NPC_PODF_1));
                Sit(NpcOf(POD_ID));
                break;
            case EVENT_TETRA_TALK:
                Npc(NPC_PODF_4, -770, -8782.7f, RIGHT);
                Sit(NpcOf(NPC_PODF_4), false);
                Spot(OBJECT_FOOD_ID, false);
                break;
            case EVENT_HOUSE_OUT:
                PlayerAt(In(40, -220), DOWN);
                NpcIn(AREA_POD_HOUSE, NPC_PODF_2, -60, -290, RIGHT);
                break;
            case EVENT_OUT:
                for (int i = 0; i < neighbours.Length; i++) Put(neighbours[i], new(-1080 + i * 62, -9660)).Faded(0).Fade(1, 0.5f);
                break;
            case EVENT_BLOCK_WAKAME: PlayerAt(new(1170, -9082), RIGHT); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_FISH_COMP, 0):
                PlayerAt(In(67.5f, 236.9f), UP);
                Sit(player);
                Place(pig, In(102.4f, 235.3f));
                NpcIn(AREA_POD_HOUSE, NPC_PODF_1, 170.3f, 473.8f, DOWN);
                Sit(NpcOf(NPC_PODF_1));
                Spot(OBJECT_FOOD_ID, true);
                Sit(All(dinner));
                bowl = Put(Bowl, In(150, 335)).Raised(TABLE);
                Put(Bowl, In(20, 385)).Raised(TABLE + 40);
                CameraAt(In(102, 330));
                break;
            case (EVENT_FISH_COMP, 1): SoundLoop(GAME_DEF.SE_41_WAVE); break;
            case (EVENT_FISH_COMP, 2): SoundStop(GAME_DEF.SE_41_WAVE); break;
            case (EVENT_TETRA_TALK, 0): TetraAsksForPod(); break;
        }
    }

    /// <summary>Branch 1 for whoever comes without the fish.</summary>
    public override int GetMessageBranch() => HasFish ? 2 : 1;

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "bowlWalks": bowl?.Move(In(185, 335), 0.4f); break;
            case "bones":
                foreach (var place in (Vector2[])[In(62, 402), In(196, 402), In(-12, 352), In(205, 290)])
                    Put("picked-bones", place).Scaled(0.8f).Raised(TABLE + 60);
                break;
            case "doorComesOff": Put("thing/door", In(10, -300)).Scaled(0.7f).Turned(14); break;
            case "windowLeaves":
                Run(Put("cracked-shutter", In(430, 720)).Scaled(1.4f).OnLayer(MapLayer.FRONT).Turned(25).Toss(In(-380, 620), 130, 2.5f));
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_FISH_COMP:
                OutOfTheHouse();
                Sit(player, false);
                Face(NpcOf(POD_ID), UP);
                break;
            case EVENT_TETRA_TALK:
                OutOfTheHouse();
                Sit(player, false);
                Skin(TETRA_ID, SKIN_TETRA_1);
                break;
            case EVENT_HOUSE_OUT: OutOfTheHouse(); break;
            case EVENT_BLOCK_WAKAME: Place(player, new(1120, -9082), LEFT); break;
        }
    }

    /// <summary>Dora and the eel look each other in the eye, on the side on which the player stands.</summary>
    void ShowEel()
    {
        var dora = NpcOf(NPC_PODF_1);
        bool isLeft = player.GetPos().X < dora?.GetPos().X - 40;
        var eel = Holds(dora, "ハモa", new(isLeft ? -36 : 36, -26)).Scaled(0.5f);
        if (isLeft) eel.Mirrored();
    }

    void TetraAsksForPod()
    {
        Skin(TETRA_ID, SKIN_TETRA_2);
        Area(AREA_POD_HOUSE);
        PlayerAndPigAt(In(102.4f, 226.2f), UP, In(170.3f, 230.2f), UP);
        NpcIn(AREA_POD_HOUSE, TETRA_ID, -71.2f, 373.4f, RIGHT);
        NpcIn(AREA_POD_HOUSE, POD_ID, 33.5f, 473.8f, DOWN);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_1, 271.2f, 372.8f, LEFT);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_2, -68.4f, 448.3f, DOWN);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_3, -68.4f, 289.5f, UP);
        NpcIn(AREA_POD_HOUSE, NPC_PODF_4, 170.3f, 473.8f, DOWN);
        foreach (int id in (int[])[NpcData.PLAYER_ID, TETRA_ID, POD_ID, NPC_PODF_1, NPC_PODF_4]) Sit(Who(id));
        Sit(NpcOf(NPC_PODF_2), false);
        Sit(NpcOf(NPC_PODF_3), false);
        bowl = Put(Bowl, In(60, 340)).Raised(TABLE);
        bowl.Move(In(130, 340), 4);
        CameraAt(In(102, 330));
    }

    void OutOfTheHouse()
    {
        Area(OUTSIDE);
        PlayerAt(new(-1141.4f, -9678.8f), DOWN);
    }
}
