/*
 * Stages Tetra's repairs in the park and the gondola ride with her. While FlagTetraFollow waits
 * she is the player's follower; the events in InvisibleIds place her as an NPC instead, so OnStart
 * saves the follower's skin and sends the follower away. OnEnd restores it, except after part 2.
 * Three of the scenes also put a prop into thing, which OnCue then changes, moves or takes away.
 */
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 37: Tetra repairs her way through the park, until a gondola leaves her nothing to do.</summary>
public sealed class MAIN_37_EVENT : Stage
{
    const int EventPart1 = 14701, EventPart2 = 14703, EventDonut = 14711, EventSwan = 14712, EventDust = 14713, EventNoa = 14721, FlagTetraFollow = 14722;
    const int NpcKan4 = 1341, NpcKan1 = 1342, NpcKan2 = 1343, NpcKan3 = 1344, AreaEvent1 = StoryRoom.Gondola;

    /// <summary>Tetra is on the stage herself, so she cannot follow too.</summary>
    static readonly int[] InvisibleIds = [EventPart1, EventPart2, EventDonut, EventSwan, EventDust];

    /// <summary>The skin of the follower while a scene has sent him away.</summary>
    string _spriteName = "";

    /// <summary>The prop that Tetra is busy with.</summary>
    Prop? thing;
    int screwdrivers;

    /// <summary>
    /// Looked up anew at each use, so it still holds after she has been placed again in another
    /// area; null when NpcOf finds nobody.
    /// </summary>
    Npc? Tetra => NpcOf(TETRA_ID);

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventNoa: Sit(NpcOf(NOA_ID)); break;
            case FlagTetraFollow: Follows(Skins.Tetra); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        // Events outside the list, such as EventNoa, leave the follower at the player's side.
        if (follower.Active && InvisibleIds.Contains(eventID))
        {
            _spriteName = follower.spriteName;
            NobodyFollows();
        }
        switch (eventID)
        {
            case EventPart1:
                MakeRoom(new(7180, -4200));
                PlayerAt(new(7133, -4123), UP, distance: 100);
                Place(player, new(7267, -4259), LEFT);
                Crowd([new(NOA_ID, 7267, -4327, LEFT), new(TETRA_ID, 7133, -4193, UP), new(POD_ID, 7099, -4293, UP), new(PELU_ID, 7167, -4293, UP)]);
                Spot(EventPart1, false);
                CameraAt(new(7180, -4280));
                break;
            case EventPart2:
                MakeRoom(new(6068, -4200));
                PlayerAt(new(6034, -4185.7f), UP);
                Npc(TETRA_ID, 6102, -4185.7f, UP);
                Hide(All(NpcKan1, NpcKan2, NpcKan3));
                break;
            case EventDonut:
                MakeRoom(new(7566, -6510), 200);
                PlayerAt(new(7566.3f, -6545.2f), RIGHT, pig: 0);
                Npc(TETRA_ID, 7566.3f, -6477.2f, RIGHT);
                thing = Put("doughnut", new(7606, -6484)).Scaled(0.8f).OnLayer(MapLayer.FRONT);
                break;
            case EventSwan:
                PlayerAt(new(5631.8f, -5958.9f), UP, pig: 0);
                Npc(TETRA_ID, 5699.8f, -5958.9f, UP);
                CameraAt(new(5720, -5900));
                thing = Put("swan-boat", new(5640, -5850));
                break;
            case EventDust:
                MakeRoom(new(6310, -4600));
                PlayerAt(new(6277.2f, -4602.9f), UP, pig: 0);
                Npc(TETRA_ID, 6345.2f, -4602.9f, UP);
                thing = Put("paper-cup", new(6330, -4530));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart2, 0):
                // The area changes before the two are seated in it; mark 3 likewise goes back
                // OUTSIDE first and then makes both stand.
                Area(AreaEvent1);
                Place(player, In(-28.5f, 29.5f), LEFT);
                Sit(player);
                NpcIn(AreaEvent1, TETRA_ID, -107.7f, 29.6f, UP);
                Sit(Tetra);
                CameraAt(In(-68, 76.01305f));
                break;
            case (EventPart2, 1):
                BgmStop();
                SoundLoop(GAME_DEF.SE_41_WAVE);
                break;
            case (EventPart2, 2): SoundStop(GAME_DEF.SE_41_WAVE); break;
            case (EventPart2, 3):
                Area(OUTSIDE);
                Npc(NpcKan4, 6068, -4085.7f, DOWN);
                Place(player, new(5929.75f, -4276.25f), UP);
                Sit(player, false);
                Npc(TETRA_ID, 5931.75f, -4207.25f, DOWN);
                Sit(Tetra, false);
                Crowd([new(NOA_ID, 6406.25f, -4193.75f, LEFT), new(POD_ID, 6406.25f, -4241.75f, LEFT), new(PELU_ID, 6406.25f, -4289.75f, LEFT)]);
                // Noa is seated while EventNoa waits and again when it ends, so this scene has to
                // ask for standing.
                Sit(NpcOf(NOA_ID), false);
                CameraAt(new(5929.75f, -4276.25f));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "screwdriver": DropScrewdriver(); break;
            case "eaten": thing?.TakeAway(); break;
            case "nod": Run(SwanNods()); break;
            case "rigged": thing?.Shows("cup-boat"); break;
            // Sets the cup down at a new starting point, then lets it drift 110 to the left and 80
            // in Y over 14. The cue acts on whatever thing holds; with null it does nothing.
            case "launched": thing?.At(new(6290, -4850)).Move(new(6180, -4930), 14); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // After part 2 the saved skin is dropped and the follower stays away. It is emptied in
        // both cases, so that a later event does not restore it.
        if (_spriteName != "" && eventID != EventPart2) Follows(_spriteName);
        _spriteName = "";
        switch (eventID)
        {
            case EventPart2: Show(All(NpcKan1, NpcKan2, NpcKan3)); break;
            case EventNoa: Sit(NpcOf(NOA_ID)); break;
            case FlagTetraFollow: NobodyFollows(); break;
        }
    }

    /// <summary>A screwdriver falls out of Tetra's pocket, onto a heap that grows to her left.</summary>
    void DropScrewdriver()
    {
        // Takes the number before raising it, so the first is 0. Three lie in a row, 26 apart: 0,
        // 1 and 2 land at x 7060, 7034 and 7008, all at y -4232. Number 3 begins the next row at
        // (7060, -4210), as 3 / 3 is 1 in whole numbers. The turn grows by 67 each time: 0, 67,
        // 134.
        int count = screwdrivers++;
        Put("screwdriver", new(7120, -4200)).Turned(count * 67).Move(new(7060 - count % 3 * 26, -4232 + count / 3 * 22), 0.25f);
    }

    IEnumerator<Wait> SwanNods()
    {
        // Three nods of 0.6 take 1.8, and the loop ends on the picture with which the boat was
        // first put there.
        for (int i = 0; i < 3; i++)
        {
            thing?.Shows("swan-boat-nodding");
            yield return 0.3f;
            thing?.Shows("swan-boat");
            yield return 0.3f;
        }
    }
}
