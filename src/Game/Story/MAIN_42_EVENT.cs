/*
 * Runs the scenes of chapter 42: the door in the cave, Sio asleep, and the lords set free at the
 * shore. EventPart1 moves through marks 0 to 6 in order, each building on the actors and spots the
 * one before left. The shore is driven by cues: "shore" fills the buckets and resets the count,
 * and each "home" after it sends off the next lord in the leaving list.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 42: Sio opens a door all by herself, and it is the wrong one. The tower's five lords go home.</summary>
public sealed class MAIN_42_EVENT : Stage
{
    const int EventPart1 = 15201, EventPart2 = 15202, EventDoorClose = 15211, EventSioDown = 15213, EventSioDown2 = 15214;
    const int NpcHl1 = StoryCast.Imasugu, NpcHl2 = StoryCast.Kinoumade, NpcHl3 = StoryCast.Konyachu, AreaCave = 1609, AreaUmiHouse = 1103;
    /// <summary>
    /// The five lords have consecutive fish numbers, so a lord's index added to FirstLord gives its
    /// fish: index 2 is 930. The bucket loop and the final clean-up rely on this too.
    /// </summary>
    const int FirstLord = 928, LastLord = 932;

    static readonly Vector2 beforeCave = new(-2206, 9201);

    /// <summary>Where the lords' buckets stand along the water's edge, the first lord's first.</summary>
    static readonly Vector2[] atWater = [new(111, 2083), new(148, 2043), new(177, 2000), new(192, 1951), new(199, 1903)];

    /// <summary>The lords that swim home, in this order. The second one stays in its bucket.</summary>
    static readonly int[] leaving = [0, 2, 3, 4];

    static readonly Actor[] _kuroNpc = [new(MONDAY_ID, -47, 493, RIGHT), new(TUESDAY_ID, -24, 552), new(WEDNESDAY_ID, 30, 552)];

    static readonly Actor[] comingBack = [new(NpcHl1, 80, 666), new(NpcHl2, 80, 616), new(NpcHl3, -80, 666)];

    /// <summary>
    /// Sized from atWater, so one index serves both the bucket and its place. The entries stay null
    /// until the "shore" cue fills them.
    /// </summary>
    readonly Prop[] buckets = new Prop[atWater.Length];

    /// <summary>How many lords have swum home.</summary>
    int gone;

    Character[] Rivals => All(NpcHl1, NpcHl2, NpcHl3);

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: PlayerAt(beforeCave, UP); break;
            case EventPart2:
                PlayerLooksLeftAt(In(-490, 220));
                NpcIn(AreaUmiHouse, UMI_ID, -590, 160, DOWN);
                // Five buckets, 56 apart, in a zigzag: i = 0 stands at -660, 50 and i = 1 at -604,
                // 38. The last two, i = 3 and 4, are mirrored.
                for (int i = 0; i <= LastLord - FirstLord; i++) Put("lord-bucket", In(-660 + 56 * i, 50 - i % 2 * 12)).Mirrored(i > 2);
                CameraAt(In(-540, 150));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0):
                Area(AreaCave);
                CrowdIn(AreaCave, [new(NpcHl1, 68, 355, UP), new(NpcHl2, 0, 423, UP), new(NpcHl3, -68, 355, UP), new(SIO_ID, 0, 355, UP)]);
                CameraAt(In(0, 355));
                break;
            case (EventPart1, 1): Run(SetOpenDoor()); break;
            case (EventPart1, 2): Hide(Rivals); break;

            // She has fallen asleep. The three come back past her, and the black suits find her.
            case (EventPart1, 3):
                // The sleeping Sio is a spot's picture, so her actor is hidden as the spot goes
                // on. Mark 5 swaps that spot for the second, and mark 6 turns the second off.
                PlayerAt(In(0, 75), UP);
                Hide(NpcOf(SIO_ID));
                Spot(EventSioDown, true);
                CameraAt(In(0, 240));
                break;
            case (EventPart1, 4):
                // The copies start 170 higher than the places in comingBack, so the first rival
                // walks from y 836 down to 666. They must be placed before NpcOf can find them for
                // the walk.
                CrowdIn(AreaCave, comingBack.Select(rival => rival with { Y = rival.Y + 170 }));
                foreach (var rival in comingBack) Walk(NpcOf(rival.Npc), In(rival.X, rival.Y), 0.9f);
                break;
            case (EventPart1, 5):
                CrowdIn(AreaCave, _kuroNpc);
                Place(player, In(-1, 465), DOWN);
                PigAt(In(44, 487), DOWN);
                Hide(Rivals);
                Spot(EventSioDown, false);
                Spot(EventSioDown2, true);
                CameraAt(In(0, 420));
                break;
            case (EventPart1, 6):
                Spot(EventSioDown2, false);
                Area(OUTSIDE);
                PlayerAt(beforeCave, UP, pigFaces: true);
                break;

            case (EventPart2, _):
                Area(OUTSIDE);
                PlayerAt(new(-3456.3f, -107.1f), UP, distance: 100, pigFaces: true);
                Npc(UMI_ID, -3340, -207, LEFT);
                Put("lord-bucket", new(-3400, -300));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "shore":
                Area(OUTSIDE);
                MakeRoom(new(200, 2050), 400);
                PlayerAt(new(290, 2150), LEFT, pig: 0);
                PigAt(new(358, 2150), LEFT);
                Npc(UMI_ID, 250, 2062, LEFT);
                for (int i = 0; i < atWater.Length; i++) buckets[i] = Put("lord-bucket", atWater[i]);
                CameraAt(new(200, 2060));
                // Starting again from zero lets the scene play a second time.
                gone = 0;
                break;
            // The four cues send lords 0, 2, 3 and 4. A fifth would run past the end of the list
            // and throw, so the script's cues and the list must agree in number.
            case "home": SwimHome(leaving[gone++]); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // Removes the event fish numbered 928 to 932, both ends included.
        if (eventID == EventPart2) DeleteEventFish(id => id is >= FirstLord and <= LastLord);
    }

    /// <summary>
    /// Takes an index, not a fish number, and needs the "shore" cue to have run. Lord 2 empties the
    /// third bucket and tosses fish 930 from 177, 2000 to 52, 1970.
    /// </summary>
    void SwimHome(int lord)
    {
        buckets[lord].Shows("lord-bucket-empty");
        Run(PutFish(FirstLord + lord, atWater[lord]).Scaled(0.6f).OnLayer(MapLayer.FRONT).Toss(atWater[lord] + new Vector2(-125, -30), 70, 0.7f));
    }

    /// <summary>
    /// The door's spot is turned off only once the screen is white, so the change isn't seen; after
    /// a wait of 1 the picture fades back in.
    /// </summary>
    IEnumerator<Wait> SetOpenDoor()
    {
        yield return FadeToWhite();
        Spot(EventDoorClose, false);
        yield return 1f;
        yield return Run(WhiteFadeIn());
    }
}
