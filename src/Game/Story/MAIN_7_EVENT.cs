/*
 * Plays the building and naming of the first ship, then the run to the sea. OnStart sets the scene
 * and hides the empty dock's spot, the marks run the building, a scene with Tetra and the run in
 * turn, and OnEnd trades the materials for the ship and shows the spot again. A second event, the
 * whirlpool's block, only moves the player when it ends.
 */
using System.Numerics;
using Engine;
using Game.Event;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 7: Tetra builds the first ship, and names it after lunch.</summary>
public sealed class MAIN_7_EVENT : Stage
{
    const int EVENT_SHIP = 10701, EVENT_UZUSHIO_BLOCK = 10704, EVENT_SHIP_ANIM = 10705, SHIP_CHECK_ID = StorySpot.EmptyDock;
    const int SHIP_ID = StoryItem.FirstBoat, SHIP_PAINT_ID = StoryItem.Paint, SHIP_SCRAP_ID = StoryItem.Scrap, ITEM_TANTIKI_ID = 26, ITEM_BATTERY_ID = 216;

    /// <summary>The ship with its name on the bow.</summary>
    const string Named = "ちくわ丸_named";

    /// <summary>Where the race to the sea ends.</summary>
    static readonly Vector2 posTetra = new(-1601, -5757.268f), posPig = new(-1633.973f, -5845.3f), posTuri = new(-1567, -5845.3f);
    static readonly Vector2 mooring = new(-1340, -5900);

    protected override void OnStart(int eventID)
    {
        if (eventID != EVENT_SHIP) return;
        PlayerAt(new(-1735, -3251), UP);
        Place(pig, new(-1678.027f, -3251));
        Spot(SHIP_CHECK_ID, false);
        Npc(POD_ID, -1850, -3190, RIGHT);
        CameraAt(new(-1750, -3100));
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_SHIP, 0): Run(BuildShip(EVENT_SHIP_ANIM)); break;
            case (EVENT_SHIP, 1): Run(Den(TETRA_ID)); break;
            case (EVENT_SHIP, 2): Run(MoveAnim()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        if (cue != "named") return;
        // Looks in the same area point that mark 0 hands to BuildShip. Without that point the list
        // is empty and nothing happens; otherwise only images that show the dock sprite are
        // changed.
        foreach (var ship in PointOf(EventType.AREA, EVENT_SHIP_ANIM)?.Object.All<Image>() ?? [])
            if (ship.Sprite?.Name == "ちくわ丸_dock") ship.Sprite = Content.Sprite(Named);
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EVENT_SHIP:
                // Paint and scrap are used up here; the scrap is the item that chapter 6 gives.
                Take(SHIP_PAINT_ID);
                Take(SHIP_SCRAP_ID);
                Give(ITEM_BATTERY_ID);
                Give(ITEM_TANTIKI_ID);
                Give(SHIP_ID);
                Spot(SHIP_CHECK_ID, true);
                Befriend(TETRA_ID);
                Befriend(POD_ID);
                break;
            case EVENT_UZUSHIO_BLOCK: PlayerAt(new(2300, -500), LEFT); break;
        }
    }

    IEnumerator<Wait> MoveAnim()
    {
        CameraFollows(player);
        Put(Named, mooring);
        Walk(NpcOf(TETRA_ID), posTetra, 1);
        Walk(player, posTuri, 1);
        Walk(pig, posPig, 1);
        // As long as the three walks, which all start together, so the talk resumes when everybody
        // has arrived.
        yield return 1f;
        Resume();
    }
}
