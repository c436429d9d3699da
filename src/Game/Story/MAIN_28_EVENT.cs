using Game.Event;
using static Game.MasterData.AreaData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 28: the trial trip by night, on which Noa holds the rail so tightly that the ship apologises.</summary>
public sealed class MAIN_28_EVENT : Stage
{
    const int EVENT_PART1 = 13801, EVENT_PART2 = 13802, EVENT_PART3 = 13803, BLOCK_POLDIVE = 13831, EVENT_SHIP = 13899;
    const int NPC_MOB = 1187, AREA_EVENT = 1702, AREA_BOAT = 1102;
    const string WAVES = "SE41_wave";

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PART1:
                PlayerAt(new(3500, -11300), RIGHT);
                break;
            case EVENT_PART2:
                PlayerAt(new(-5605, -5343.1f), DOWN, pig: 50);
                Spot(EVENT_SHIP, true);
                break;
            case EVENT_PART3:
                PlayerAt(new(-4717, -5426), DOWN, distance: 100);
                Npc(TETRA_ID, -4300, -4958, DOWN);
                BgmStop();
                Sound(WAVES, 9999999);
                Hide(NpcOf(NPC_MOB));
                break;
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
                break;
            case (EVENT_PART3, 0):
                SoundStop(WAVES);
                Npc(POD_ID, -4279, -5321.9f, LEFT);
                Npc(PELU_ID, -4215, -5321.9f, LEFT);
                break;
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
}
