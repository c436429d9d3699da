/*
 * Stages the visit to Sio in two events: part 1 brings the tray from one end of her room to the
 * table, and part 2 cuts between the table, a cave, the landing outside her door and the gate.
 * OnStart and OnMark place actors, camera and props, while OnCue handles the close-up and the
 * ribbon. The marks of part 2 depend on their order, since some hide the player and pig or place
 * people whom later marks show, move or remove. The table NoIconEventList is also read by chapter
 * 45.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 47: the tray goes up to Sio's room, and she says the word that has taken her 46 chapters.</summary>
public sealed class MAIN_47_EVENT : Stage
{
    const int EventPart1 = 15701, EventPart2 = 15702, TestEvent = 15731, EventObj = 15741;
    const int NuiItemID = StoryItem.SharkPlush, AreaSioRoom = StoryRoom.SioUpstairs, AreaSio2F = 1106, AreaSioCave = 1610;

    /// <summary>The camera's size for the close-up in which Sio says her word.</summary>
    const float CloseUp = 300;

    /// <summary>The talks with the staff, and who talks.</summary>
    public static readonly Dictionary<int, int> NoIconEventList =
        Talks(15711, 209, 15).Concat(Talks(15728, 224, 7)).Concat(Talks(15735, 276, 5)).ToDictionary();

    static readonly Vector2 table = In(140, 880), beforeHerDoor = In(135, 1534.6f);

    /// <summary>Those who happen to polish the knob of her door.</summary>
    static readonly Actor[] listeners =
    [
        new(206, 70, 1420, UP), new(207, 135, 1405, UP), new(209, 200, 1420, UP), new(212, 10, 1480, UP), new(214, 262, 1480, UP),
        new(222, 20, 1350, UP), new(180, 250, 1350, UP), new(181, 135, 1315, UP),
    ];

    /// <summary>The neighbours at the gate, and Natori who lets them shout.</summary>
    static readonly Actor[] neighbours =
    [
        new(NAT_ID, -4610, 8400), new(1475, -4640, 8290, UP), new(1470, -4570, 8290, UP), new(1471, -4710, 8270, UP),
        new(1472, -4500, 8270, UP), new(1473, -4670, 8205, UP), new(1474, -4540, 8205, UP),
    ];

    /// <summary>
    /// Holds the tray that was put last, so mark 8 of part 2 removes the one that mark 6 set down
    /// before the door.
    /// </summary>
    Prop? tray;
    float usualSize;

    /// <summary>
    /// Looked up afresh at each use, because she is placed again in several scenes; null when there
    /// is no such NPC.
    /// </summary>
    Npc? Sio => NpcOf(SIO_ID);

    /// <summary>
    /// Pairs consecutive events with consecutive NPCs: Talks(15711, 209, 15) runs from 15711 with
    /// 209 to 15725 with 223. The ranges joined in NoIconEventList must not overlap, since
    /// ToDictionary throws on a repeated key.
    /// </summary>
    static IEnumerable<KeyValuePair<int, int>> Talks(int firstEvent, int firstNpc, int count) =>
        Enumerable.Range(0, count).Select(i => KeyValuePair.Create(firstEvent + i, firstNpc + i));

    protected override void OnWait(int eventID)
    {
        if (eventID is EventPart1 or EventPart2) StaysSeated(SIO_ID);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(In(-1024.6f, 861.4f), UP);
                SioSits(-1090.6f, 1022.5f, RIGHT);
                tray = Put("laden-tray", In(-900, 830));
                break;
            // Sets up again what the mark of part 1 left: Sio at 295 and the tray at 140, with the
            // same scale and height, so the two events join without a jump.
            case EventPart2:
                PlayerAt(In(-20, 880), RIGHT);
                Sit([player, pig]);
                CameraAt(table);
                SioSits(295, 880, LEFT);
                tray = Put("empty-tray", In(140, 880)).Scaled(0.8f).Raised(60);
                break;
            case TestEvent: PlayerAt(In(133, 640), UP, distance: 100); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, _):
                PlayerAt(In(-475, 880), RIGHT);
                SioSits(295, 880, LEFT);
                CameraAt(In(295, 880));
                tray?.At(In(140, 880)).Scaled(0.8f).Raised(60);
                Put("thing/sharkplush", In(252, 868)).Scaled(0.7f).Mirrored().OnLayer(MapLayer.FRONT);
                break;

            // What she remembers of the cave
            case (EventPart2, 0):
                Area(AreaSioCave);
                Spot(EventObj, true);
                CameraAt(In(0, 320));
                Hide([player, pig]);
                break;
            // The way back from both cutaways, the cave of mark 0 and the landing of mark 2. Each
            // of them hides player and pig, so each needs this return to show them.
            case (EventPart2, 1 or 3):
                Area(AreaSioRoom);
                CameraAt(table);
                Show([player, pig]);
                break;

            // Outside her door the staff holds its breath.
            case (EventPart2, 2):
                Area(AreaSio2F);
                Hide([player, pig]);
                MakeRoom(beforeHerDoor, 500);
                // Moves the listeners up by 140 for this view only; the copies leave the table as
                // it is for mark 6. There the player stands at (135, 1534.6), almost where 207 is
                // now, at (135, 1545).
                CrowdIn(AreaSio2F, listeners.Select(listener => listener with { Y = listener.Y + 140 }));
                CameraAt(beforeHerDoor);
                break;

            case (EventPart2, 4): NpcIn(AreaSioRoom, NAT_ID, 138, 430, UP); break;
            case (EventPart2, 5):
                Face(NpcOf(NAT_ID), DOWN);
                Hide(NpcOf(NAT_ID));
                CameraAt(table);
                break;
            case (EventPart2, 6):
                Area(AreaSio2F);
                Weather(AreaData.WeatherType.NONE);
                PlayerAt(beforeHerDoor, DOWN);
                Sit([player, pig], false);
                CrowdIn(AreaSio2F, listeners);
                tray = Put("empty-tray", In(135, 1470)).Scaled(0.7f).OnLayer(MapLayer.FRONT);
                break;
            case (EventPart2, 7):
                Area(OUTSIDE);
                CameraAt(new(-4610, 8392.5f));
                Crowd(neighbours);
                break;
            case (EventPart2, 8):
                Area(AreaSio2F);
                CameraAt(beforeHerDoor);
                tray?.TakeAway();
                // The staff must go before the next group comes: FRIDAY_ID at (65, 1420) would
                // otherwise stand nearly on top of 206 at (70, 1420).
                Hide(All(listeners));
                CrowdIn(AreaSio2F, [new(SIO_ID, 135, 1640), new(MONDAY_ID, 135, 1410, UP), new(FRIDAY_ID, 65, 1420, UP), new(SATURDAY_ID, 205, 1420, UP)]);
                Sit(Sio, false);
                Face([player, pig], UP);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // The right side is read first, so the old size is saved before CloseUp replaces it.
            // "close" and "wide" must take turns: a second "close" would save 300 as the usual
            // size.
            case "close":
                (usualSize, world.m_eventCameraNear.Size) = (world.m_eventCameraNear.Size, CloseUp);
                CameraTo(In(270, 870));
                break;
            case "wide":
                world.m_eventCameraNear.Size = usualSize;
                CameraTo(table);
                break;
            case "ribbon": Put("blue-ribbon", In(260, 900)).OnLayer(MapLayer.FRONT).Move(In(40, 905), 1.5f); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        if (eventID != EventPart1) return;
        Take(NuiItemID);
        Sit(Sio);
    }

    /// <summary>
    /// She is placed before she is seated, because Sio looks her up by ID at that moment.
    /// </summary>
    void SioSits(float x, float y, Direction facing)
    {
        NpcIn(AreaSioRoom, SIO_ID, x, y, facing);
        Sit(Sio);
    }
}
