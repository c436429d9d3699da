/*
 * Stages the café chapter by reacting to event IDs: OnWait prepares the world while an event is
 * pending, OnStart places the cast, OnMark and OnCue move a scene on, and OnEnd leaves the lasting
 * results. The party scene starts with seats in the café, and its mark 3 takes the player outside
 * to the queue. The cat scene shares one prop, which OnWait has to place before the cues can move
 * it and OnEnd can take it away.
 */
using System.Numerics;
using Engine;
using Game.Event;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 15: a cat leads into the café, where Sio waits for the guests of yesterday's party.</summary>
public sealed class MAIN_15_EVENT : Stage
{
    const int EVENT_TAKO = 11502, SHOP_CLOSE = 11593, EVENT_NEKO = 11594, AREA_TAKO = StoryRoom.Cafe, TAKO_WARP = 14041, SHOP_ID = 4;

    static readonly Vector2 catPlace = new(2946, -3030), cafeDoor = new(2946, -2935);

    /// <summary>
    /// Null until EVENT_NEKO waits, so the cues and the ending skip their work on the cat if it has
    /// not been placed.
    /// </summary>
    Prop? cat;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TAKO: NpcOf(SIO_ID)?.SetSitFlg(true); break;
            case SHOP_CLOSE: Enable(EventType.TRADE, SHOP_ID, false); break;
            case EVENT_NEKO: cat = PutIn(OUTSIDE, "cat", catPlace); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        if (eventID == EVENT_NEKO) PlayerAt(new(2946, -3130), UP);
        if (eventID != EVENT_TAKO) return;
        Skin(SIO_ID, "sio-crowned_");
        Sit(NpcOf(SIO_ID));
        NpcIn(AREA_TAKO, OTO_ID, -501.5f, 374, DOWN);
        NpcIn(AREA_TAKO, SIO_ID, -68, 442, DOWN);
        Face(player, UP);
        Face(pig, UP);
        CameraAt(In(-110, 350));
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_TAKO, 0): Sit(player); break;
            case (EVENT_TAKO, 1): Sit(NpcOf(SIO_ID), false); break;
            case (EVENT_TAKO, 2): Sit(player, false); break;
            case (EVENT_TAKO, 3):
                Area(OUTSIDE);
                PlayerAt(new(2947, -3000), DOWN);
                MeetTheQueue();
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "catGoesIn": Run(CatGoesIn()); break;
            // Undoes what CatGoesIn did: picture, opacity and place all go back, which works
            // because the prop was hidden there and not removed.
            case "catReturns": cat?.Shows("cat").Faded(1).Move(catPlace, 0.6f); break;
            case "dumplings": Put("eight-dumplings", In(-68, 352)).Raised(80); break;
            case "presents": Put("weekday-presents", In(85, 215)); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_TAKO:
                Befriend(OTO_ID);
                OwnSkin(SIO_ID);
                // Hides the same IDs that MeetTheQueue places, so a change to that list affects
                // both.
                foreach (int id in MAIN_13_EVENT.BLOCK_ID) Hide(NpcOf(id));
                Enable(EventType.TRADE, SHOP_ID, true);
                break;
            case EVENT_NEKO:
                cat?.TakeAway();
                // Goes straight on to the event of the warp point; if no such point is found,
                // nothing is started.
                if (PointOf(EventType.WARP, TAKO_WARP) is { } door) eventManager.TouchEventStart(door);
                break;
        }
    }

    IEnumerator<Wait> CatGoesIn()
    {
        if (cat is null) yield break;
        yield return cat.Shows("cat-walking").Move(cafeDoor, 0.7f);
        cat.Faded(0);
    }

    /// <summary>Oto has brought dumplings to those who queue on the road to the wood. They have all turned round.</summary>
    void MeetTheQueue()
    {
        MakeRoom(new(3540, -2100), reach: 260);
        // IDs and positions are paired by index, and Zip stops at the shorter list, so the two
        // need equal length and order.
        foreach (var (id, place) in MAIN_13_EVENT.BLOCK_ID.Zip(MAIN_13_EVENT.BLOCK_POS)) Npc(id, place.X, place.Y, LEFT);
        Npc(OTO_ID, 3340, -2059, RIGHT);
        Put("eight-dumplings", new(3385, -2078)).Scaled(0.7f).Raised(40);
        CameraTo(new(3500, -2080));
    }
}
