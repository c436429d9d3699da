/*
 * Plays the first voyage on a borrowed boat: OnStart lends it and places two characters ashore,
 * mark 0 shows them, the cue "atSea" brings the camera back to the player, and OnEnd returns the
 * boat.
 */
using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 8: the first voyage leads through the whirlpool, and something far below answers the ship's whistle.</summary>
public sealed class MAIN_8_EVENT : Stage
{
    const int EVENT_BOAT_ID = 10801, BOAT_ID = StoryItem.FirstBoat;

    protected override void OnStart(int eventID)
    {
        if (eventID != EVENT_BOAT_ID) return;
        Lend(boat: BOAT_ID);
        PlayerAt(new(2400, -500), RIGHT);
        Npc(TETRA_ID, -1711, -3027, DOWN);
        Npc(POD_ID, -1827.9f, -3136.9f, RIGHT);
    }

    protected override void OnMark(int eventID, int mark)
    {
        if ((eventID, mark) is (EVENT_BOAT_ID, 0)) CameraTo(new(-1711, -3027));
    }

    protected override void OnCue(int eventID, string cue)
    {
        if (cue != "atSea") return;
        // Mark 0 left the camera on the shore, so it has to go to the player before it follows
        // him.
        CameraTo(player.GetPos());
        CameraFollows(player);
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID != EVENT_BOAT_ID) return;
        GiveBack();
        CameraTo(new(2950, -500));
        screen.SetInviteBtnActive(true, isOnce: false);
    }
}
