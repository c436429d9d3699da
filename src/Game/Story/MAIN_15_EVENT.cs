using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 15: a cat leads into the café, where Sio waits for the guests of yesterday's party.</summary>
public sealed class MAIN_15_EVENT : Stage
{
    const int EVENT_TAKO = 11502, SHOP_CLOSE = 11593, EVENT_NEKO = 11594, AREA_TAKO = 1404, TAKO_WARP = 14041, SHOP_ID = 4;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TAKO: NpcOf(SIO_ID)?.SetSitFlg(true); break;
            case SHOP_CLOSE: Enable(EventType.TRADE, SHOP_ID, false); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        if (eventID != EVENT_TAKO) return;
        Sit(NpcOf(SIO_ID));
        NpcIn(AREA_TAKO, OTO_ID, -501.5f, 374, DOWN);
        NpcIn(AREA_TAKO, SIO_ID, -68, 442, DOWN);
        Face(player, UP);
        Face(pig, UP);
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_TAKO, 0): Sit(player); break;
            case (EVENT_TAKO, 1): Sit(NpcOf(SIO_ID), false); break;
            case (EVENT_TAKO, 2): Sit(player, false); break;
            case (EVENT_TAKO, 3):
                Area(OutsideArea.OUTSIDE_AREA_ID);
                PlayerAt(new(2947, -3000), DOWN);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TAKO:
                Befriend(OTO_ID);
                foreach (int id in MAIN_13_EVENT.BLOCK_ID) Hide(NpcOf(id));
                Enable(EventType.TRADE, SHOP_ID, true);
                break;
            case EVENT_NEKO:
                if (PointOf(EventType.WARP, TAKO_WARP) is { } door) eventManager.TouchEventStart(door);
                break;
        }
    }
}
