using System.Numerics;
using Game.Event;
using Game.World;
using static Game.MasterData.AreaData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 28: the trial trip by night, on which Noa holds the rail so tightly that the ship apologises.</summary>
public sealed class MAIN_28_EVENT : Stage
{
    const int EVENT_PART1 = 13801, EVENT_PART2 = 13802, EVENT_PART3 = 13803, BLOCK_POLDIVE = 13831, EVENT_SHIP = 13899;
    const int NPC_MOB = StoryCast.Ikada, AREA_EVENT = StoryRoom.Deck, AREA_BOAT = StoryRoom.Tetra;

    Prop? biscuits;

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1:
                PlayerAt(new(3500, -11300), RIGHT);
                Put("ship02", new(3260, -10920)).Scaled(0.3f);
                break;
            case EVENT_PART2:
                MakeRoom(new(-5605, -5343.1f));
                PlayerAt(new(-5605, -5343.1f), DOWN, pig: 50);
                Spot(EVENT_SHIP, true);
                CameraAt(new(-5720, -5530));
                break;
            case EVENT_PART3:
                PlayerAt(new(-4717, -5426), DOWN, distance: 100);
                Npc(TETRA_ID, -4300, -4958, DOWN);
                BgmStop();
                SoundLoop(GAME_DEF.SE_41_WAVE);
                Hide(NpcOf(NPC_MOB));
                break;
            case BLOCK_POLDIVE: PlayerAt(new(3690, -11250), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_PART2, 0):
                Area(AREA_EVENT);
                PlayerAt(In(235, 19), DOWN, pig: -50);
                CameraAt(In(314.7f, 17.5f));
                NpcIn(AREA_EVENT, TETRA_ID, 314.7f, 36.6f, LEFT);
                NpcIn(AREA_EVENT, POD_ID, 314.7f, -8.3f, LEFT);
                NpcIn(AREA_EVENT, NOA_ID, 446.3f, 53.5f, LEFT);
                break;
            case (EVENT_PART2, 1): Weather(WeatherType.RAIN, 2); break;
            case (EVENT_PART2, 2): Weather(WeatherType.THUNDER, 2); break;
            case (EVENT_PART2, 3):
                Area(AREA_BOAT);
                PlayerAt(In(-39, 674), UP, pig: 58);
                NpcIn(AREA_BOAT, TETRA_ID, 21.9f, 767.5f, LEFT);
                NpcIn(AREA_BOAT, POD_ID, 400, 767.5f, LEFT);
                NpcIn(AREA_BOAT, NOA_ID, -68.2f, 820, DOWN);
                Walk(NpcOf(POD_ID), In(110, 730), 1.5f);
                LaySupper();
                break;
            case (EVENT_PART3, 0):
                SoundStop(GAME_DEF.SE_41_WAVE);
                Npc(POD_ID, -4279, -5321.9f, LEFT);
                Npc(PELU_ID, -4215, -5321.9f, LEFT);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "rail":
                Walk(NpcOf(NOA_ID), In(290, 178), 1);
                NpcOf(NOA_ID)?.SetDirection(UP, 0);
                break;
            case "biscuits": biscuits?.Move(In(-50, 762), 1.2f); break;
            case "tetraOnThePier":
                MakeRoom(new(-5000, -5300));
                Npc(TETRA_ID, -5110, -5370, DOWN);
                Face([player, pig], LEFT);
                break;
            case "stone": Throw(new(-5330, -5480), 130); break;
            case "stoneGently": Throw(new(-5180, -5470), 25); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART2: Spot(EVENT_SHIP, false); break;
            case EVENT_PART3: Show(NpcOf(NPC_MOB)); break;
            case BLOCK_POLDIVE: PlayerAt(new(3650, -11330), LEFT); break;
        }
    }

    void LaySupper()
    {
        foreach (int id in (int[])[NpcData.PLAYER_ID, NpcData.PIG_ID, TETRA_ID, POD_ID, NOA_ID])
            Put(id == NOA_ID ? "blanket-red" : "blanket-blue", default).Scaled(0.8f).CarriedBy(Who(id), new(0, -22)).Raised(8);
        Put("thing/curry", In(-125, 735)).Scaled(0.6f).Raised(20);
        biscuits = Put("biscuits", In(55, 715)).Raised(50);
    }

    void Throw(Vector2 to, float height) => Run(Put("thing/stone", new(-5125, -5370)).Scaled(0.25f).OnLayer(MapLayer.FRONT).Toss(to, height, 0.7f));
}
