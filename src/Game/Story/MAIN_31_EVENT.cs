using System.Numerics;
using Engine;
using Game.Event;
using static Game.MasterData.AreaData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 31: the chick is found, and Noa was always one short because she never counted herself.</summary>
public sealed class MAIN_31_EVENT : Stage
{
    const int EVENT_PART1 = 14101, EVENT_PART2 = 14102, BLOCK_NAMAKO = 14111, BLOCK_MUKAIKAZE = 14198;
    const int NPC_MOB = StoryCast.Hinata, NPC_PIYO = PIYO_ID, NPC_COW = StoryCast.Cow, NPC_CHI = 1083, SUMAPO_ID = StoryItem.Sumapo;

    /// <summary>The deck in the rain, and in the sun.</summary>
    const int AREA_EVENT1 = StoryRoom.Deck, AREA_EVENT2 = 1703;

    /// <summary>On the sunny deck: what one looks into and under when somebody is missing.</summary>
    static readonly Vector2 barrel = In(565, 100), rope = In(412, -160);

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1:
                OnDeck(AREA_EVENT1, In(235, 19), LEFT);
                Weather(WeatherType.RAIN, 1);
                break;
            case EVENT_PART2:
                Npc(TETRA_ID, -4564, -5326.2f, LEFT);
                break;
            case BLOCK_NAMAKO: Put("not-yet-sign", player.GetPos() + new Vector2(-85, 30)); break;
            case BLOCK_MUKAIKAZE: PlayerAt(new(3010, -8070), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART1, 0):
                OnDeck(AREA_EVENT2, In(235, 8), DOWN);
                Weather(WeatherType.NONE, 0);
                NpcIn(AREA_EVENT2, NPC_PIYO, 380, 42, DOWN);
                NpcIn(AREA_EVENT2, NPC_COW, 277.7f, 35.6f, DOWN);
                NpcIn(AREA_EVENT2, NPC_CHI, 236.1f, 35.6f, DOWN);
                MakeWayForTheChick();
                Put("lying-barrel", barrel).Scaled(0.7f);
                break;
            case (EVENT_PART1, 1): Run(StartAnim()); break;
            case (EVENT_PART1, 2):
                Area(OUTSIDE);
                PlayerAt(new(-1712.7f, -3264.8f), UP, distance: 100);
                Npc(TETRA_ID, -1820.4f, -3264.8f, DOWN);
                Npc(POD_ID, -1878.2f, -3265.6f, DOWN);
                Npc(NOA_ID, -1712.7f, -3264.8f, DOWN);
                Npc(NPC_MOB, -1590.3f, -3466.7f, UP);
                Npc(NPC_PIYO, -1645.4f, -3285, DOWN);
                CameraAt(new(-1712.7f, -3230));
                Offstage(NEON_ID);
                break;
            case (EVENT_PART1, 3): Run(StartFlash()); break;
            case (EVENT_PART1, 4): Run(SumapoStart()); break;
            case (EVENT_PART1, 5): Run(SumapoEnd()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "search":
                Walk(NpcOf(TETRA_ID), barrel - new Vector2(60, 20), 1.4f);
                Walk(NpcOf(POD_ID), rope - new Vector2(55, 0), 1.4f);
                Walk(player, In(310, 105), 1.2f);
                Walk(pig, In(250, -10), 0.6f);
                Roll(pig, 2);
                break;
            case "askNoa":
                Walk(NpcOf(TETRA_ID), In(515, 52), 0.8f);
                Face(NpcOf(NOA_ID), RIGHT);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1: Befriend(NOA_ID); break;
            case BLOCK_NAMAKO: PlayerAt(new(6660, -9315), DOWN); break;
            case BLOCK_MUKAIKAZE: PlayerAt(new(3010, -8070), DOWN); break;
        }
    }

    void OnDeck(int deck, Vector2 playerPlace, Direction crewFacing)
    {
        Area(deck);
        PlayerAt(playerPlace, DOWN, pig: -50);
        CameraAt(In(314.7f, 17.5f));
        NpcIn(deck, TETRA_ID, 314.7f, 36.6f, crewFacing);
        NpcIn(deck, POD_ID, 314.7f, -8.3f, crewFacing);
        NpcIn(deck, NOA_ID, 446.3f, 53.5f, crewFacing);
    }

    /// <summary>The chick comes from under the cow, and has a straight way to Noa.</summary>
    void MakeWayForTheChick()
    {
        Place(NpcOf(NPC_COW), In(350, 60), RIGHT);
        Place(NpcOf(NPC_PIYO), In(352, 30), RIGHT);
        Place(NpcOf(NPC_CHI), In(400, -45), UP);
        Place(NpcOf(TETRA_ID), In(160, 50), RIGHT);
        Place(NpcOf(POD_ID), In(130, -20), RIGHT);
        Face(NpcOf(NOA_ID), LEFT);
    }

    IEnumerator<Wait> StartAnim()
    {
        Run(world.StartDenAnime(POD_ID, false, false));
        Run(world.StartDenAnime(NOA_ID, false, false));
        yield return Run(world.StartDenAnime(TETRA_ID, true, true));
        yield return 1f;
        Resume();
    }

    /// <summary>The view stays white until the telephone comes down.</summary>
    IEnumerator<Wait> StartFlash()
    {
        yield return WhiteFlash();
        yield return 1f;
        Resume();
    }

    IEnumerator<Wait> SumapoStart()
    {
        yield return Run(direction.StartShineItem(SUMAPO_ID));
        yield return 1f;
        Resume();
    }

    IEnumerator<Wait> SumapoEnd()
    {
        yield return Run(direction.EndShineItem());
        yield return 0.5f;
        Resume();
    }
}
