/*
 * Runs the scenes of chapter 44: the ice at the ship's stern, the den with the kotatsu, and the
 * icebreaker itself. Two check events each give an item; the end of EventPart3 takes both and
 * gives the boat. EventPart4 sails with the boat on loan and hands it back at its end. The ice is
 * put out by OnStart and then changed by cues, so it is kept in a field between the two.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 44: an icebreaker that melts the ice with its smell.</summary>
public sealed class MAIN_44_EVENT : Stage
{
    const int
        EventPart1 = 15401, EventPart2 = 15402, EventPart3 = 15403, EventPart4 = 15404,
        CheckEvent1 = 15411, CheckEvent2 = 15412, EventShipAnim = 15431, EventCheckBoat = StorySpot.EmptyDock, BlockIceSea = 15499;

    /// <summary>The spots whose pictures are the kotatsu with four legs and with three.</summary>
    const int Kotatsu = 15413, KotatsuTilted = 15414;

    const int CheckEventNpc = 191, BoatID = 4064, ItemId1 = 70, ItemId2 = 71;

    /// <summary>
    /// Set at the start of EventPart1 and EventPart4. The cues that change it do nothing while it
    /// is null.
    /// </summary>
    Prop? ice;

    protected override void OnWait(int eventID)
    {
        // The icon stays on until the end of CheckEvent1 switches it off.
        if (eventID == CheckEvent1) NpcOf(CheckEventNpc)?.SetEventIcon(EventCategory.MAIN);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(-4783, 5819), UP);
                ice = Put("ice-stern", new(-4783, 5930));
                break;
            case EventPart2 or EventPart3:
                MakeRoom(new(-1717, -3300));
                PlayerAt(new(-1717, -3340), UP);
                Npc(POD_ID, -1640, -3240, DOWN);
                break;
            case EventPart4:
                PlayerAt(new(-4912, 5975), UP);
                // Paired with GiveBack in OnEnd; a loan added here needs that call to undo it.
                Lend(boat: BoatID);
                ice = Put("ice-stern", new(-4912, 6100));
                break;
            case CheckEvent1: PlayerAt(new(-1291, 6488), UP); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, _): PlayerAt(new(-4772, 4750), DOWN, pigFaces: true); break;
            case (EventPart3, 0): Run(ShipAnimation(EventShipAnim, EventCheckBoat)); break;
            // The spread joins the player and pig with the two looked-up characters, so one call
            // turns all four.
            case (EventPart3, 1): Face([player, pig, .. All(POD_ID, TETRA_ID)], DOWN); break;
            case (EventPart3, 2): Run(Den(TETRA_ID)); break;
            case (EventPart3, 3):
                PigAt(new(-1746.7f, -3234.6f), RIGHT);
                Npc(POD_ID, -1693.1f, -3234.6f, LEFT);
                Place(player, new(-1407, -3513), LEFT);
                Npc(TETRA_ID, -1485, -3513, RIGHT);
                CameraAt(new(-1725.6f, -3232.3f));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // Placed relative to the player, 56 across and 30 up, so it works wherever the scene
            // has put him.
            case "sigh": Put("frozen-sigh", player.GetPos() + new Vector2(56, 30)).OnLayer(MapLayer.FRONT).Rise(-70, 0.6f); break;
            case "sniffs": ice?.Shows("ice-sniffing"); break;
            case "tastes": ice?.Shows("ice-melting"); break;
            // Fades the ice to nothing; the last of the changes made to the same prop.
            case "melts": ice?.Fade(0, 2); break;
            case "leg":
                // One picture goes off as the other comes on, so the two tables never show
                // together.
                Spot(Kotatsu, false);
                Spot(KotatsuTilted, true);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart3:
                // Both items must have been given by CheckEvent1 and CheckEvent2 before this part
                // ends.
                Take(ItemId1);
                Take(ItemId2);
                Give(BoatID);
                BoatSkin(BoatID);
                // Brings the pig back to the player, since mark 3 had put the two far apart.
                Place(pig, player.GetPos() + new Vector2(0, BESIDE));
                break;
            case EventPart4: GiveBack(); break;
            case CheckEvent1:
                Give(ItemId1);
                NpcOf(CheckEventNpc)?.SetEventIconActive(false);
                break;
            case CheckEvent2: Give(ItemId2); break;
            case BlockIceSea: PlayerAt(new(-2800, 7280), RIGHT); break;
        }
    }
}
