/*
 * Stages the building of a boat and the first trip to the fog: a meeting on the quay at night, the
 * boat's completion in the dock, and a block event that turns the player back. Marks move part 2
 * along in order, from the building animation to the moored boat and the bun left on it. Spots
 * that would disturb a scene are switched off around it, and the end of part 2 hands over the boat
 * and puts it to use.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 50: Tetra builds a boat for the fog. She does not say 「あと五分」, and she does not eat.</summary>
public sealed class MAIN_50_EVENT : Stage
{
    const int EventPart1 = 16001, EventPart2 = 16002, EventBlock1 = 16099, BoatId = StoryItem.FogBoat;

    /// <summary>The parts on the quay, the desk of the island trips, the empty dock, and the boat in it.</summary>
    const int EventObj1 = 16022, EventObj2 = 5005, EventCheckBoat = StorySpot.EmptyDock, EventShipAnim = 16021;

    /// <summary>
    /// Mark 1 and the end of the block event both use beforeFog, so the player does not jump
    /// between them. The moored boat, the bun on it and the camera all take their place from
    /// inDock.
    /// </summary>
    static readonly Vector2 beforeFog = new(4700, 6906), inDock = new(-1712, -2934);

    /// <summary>
    /// Holds the bun while POD_ID carries it, from mark 3 to mark 4 of part 2.
    /// </summary>
    Prop? bun;

    protected override void OnWait(int eventID)
    {
        // The spot is off for as long as part 1 is waiting or playing, and OnEnd switches it on
        // again.
        if (eventID == EventPart1) Spot(EventObj2, false);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                MakeRoom(new(-4650, -5400), 600);
                PlayerLooksLeftAt(new(-4422, -5353));
                Spot(EventObj1, false);
                Crowd([new(PELU_ID, -4540, -5403, UP), new(NOA_ID, -4540, -5303)]);
                Put("notched-post", new(-4775, -5385)).Scaled(1.15f);
                CameraAt(new(-4530, -5353));
                Night(new(-4700, -5353)).Faded(0.55f);
                break;
            case EventPart2:
                PlayerAt(new(-1715, -3330), UP);
                Offstage(POD_ID);
                Npc(TETRA_ID, -1715, -3230, DOWN);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, _): Npc(TETRA_ID, -5050, -5353, RIGHT); break;

            case (EventPart2, 0): Run(ShipAnimation(EventShipAnim, EventCheckBoat)); break;
            case (EventPart2, 1): Face([player, pig, .. All(TETRA_ID)], DOWN); break;
            case (EventPart2, 2): Run(Den(TETRA_ID)); break;
            case (EventPart2, 3):
                // The animated boat has to go before the moored one is put in the dock, or two
                // boats would show.
                Spot(EventShipAnim, false);
                Put("ゆげ丸_moored", inDock);
                Npc(POD_ID, -2067, -3272, RIGHT);
                // POD_ID must have been placed by the line before, because the bun is attached to
                // what NpcOf finds and then travels along on the walk.
                bun = Holds(NpcOf(POD_ID), "steamed-bun", new(34, -26));
                Walk(NpcOf(POD_ID), new(-1850, -3250), 2);
                break;
            case (EventPart2, 4):
                Hide(NpcOf(POD_ID));
                PlayerAt(new(-1715, -3530), DOWN);
                Offstage(TETRA_ID);
                // Hiding the carrier is not relied on to remove the bun. The carried one is taken
                // away, and a new one is put on the boat at -1632, -2850.
                bun?.TakeAway();
                Put("steamed-bun", inDock + new Vector2(80, 84)).OnLayer(MapLayer.FRONT);
                CameraAt(inDock);
                break;

            case (EventBlock1, 0): Run(WhiteFadeOut()); break;
            case (EventBlock1, 1):
                // The move happens between the white of mark 0 and the fade back in, so the player
                // does not see the jump. The rock is set at 4870, 6976, to the right and a little
                // above.
                PlayerAt(beforeFog, LEFT);
                Put("prop/sea-rock", beforeFog + new Vector2(170, 70));
                Run(WhiteFadeIn());
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: Spot(EventObj2, true); break;
            case EventPart2:
                Give(BoatId);
                BoatSkin(BoatId);
                break;
            // Repeats the place of mark 1, so the event ends with the player before the fog even
            // if that mark was not reached.
            case EventBlock1: PlayerAt(beforeFog, LEFT, pig: 0); break;
        }
    }
}
