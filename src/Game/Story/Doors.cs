using Game.Event;
using Game.Save;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Story;

/// <summary>
/// The doors that the story shuts and opens, and what else it takes off the map for good. Their state follows from the save alone,
/// so it is the same after a restart and whether or not a script of their chapter is there.
/// </summary>
public static class Doors
{
    /// <param name="ShutAfter">The event whose end shuts it; 0: it is shut from the game's start.</param>
    /// <param name="OpenAfter">The event whose end opens it; 0: it stays shut.</param>
    /// <param name="Hides">While it is shut its point is gone altogether, with its picture.</param>
    sealed record Door(int Point, int ShutAfter = 0, int OpenAfter = 0, bool Hides = false, EventType Type = EventType.WARP);

    static readonly Door[] doors =
    [
        // Chapters 2 to 19
        new(15011, OpenAfter: 10503),                       // the lighthouse
        new(19991, OpenAfter: 10551),                       // the mine: its mouth,
        new(20001, OpenAfter: 10551),                       // and its shaft
        new(14041, ShutAfter: 11403, OpenAfter: 11594),     // the café: the cat goes in first
        new(16023, OpenAfter: 11805, Hides: true),          // the locked room of the mansion

        // Chapters 20 to 35
        new(StorySpot.Ferry, ShutAfter: 13004, Hides: true, Type: EventType.OBSTACLE),      // it has left without the player
        new(12611, OpenAfter: 13704, Hides: true),      // the second twin's house, until the first has stamped

        // Chapters 36 to 48
        new(14071, OpenAfter: 14604),       // the circus

        // Chapters 49 to 60
        new(16111, OpenAfter: 16402),                       // the hall of the old laboratory
        new(11021, ShutAfter: 16601, OpenAfter: 16605),     // Tetra's house, until there is a lunch to bring

        // Chapters 61 to 69
        new(14801, ShutAfter: 17108),                       // the laboratory
        new(14081, ShutAfter: 17201, OpenAfter: 17207),     // the castle, while the resort stands in its place
        new(16131, OpenAfter: 17201, Hides: true),          // the resort, before that time
        new(16131, ShutAfter: 17207, Hides: true),          // and after it
        new(11031, ShutAfter: 17302, OpenAfter: 17401),     // Umi's house
        new(14731, ShutAfter: 17799),                       // the tower
        new(14161, ShutAfter: 17799),                       // the top floor of HL
    ];

    /// <summary>Sets all doors; called whenever the states of events have been checked. A door is shut while any of its rows says so.</summary>
    public static void Switch(EventManager events)
    {
        var states = UserData.Instance.eventData;
        foreach (var rows in doors.GroupBy(door => (door.Type, door.Point)))
        {
            var point = events.GetTouchEvent(rows.Key.Type, rows.Key.Point);
            bool isShut = rows.Any(door => (door.ShutAfter == 0 || states.IsOver(door.ShutAfter)) && (door.OpenAfter == 0 || !states.IsOver(door.OpenAfter)));
            if (!rows.First().Hides) point?.SetEventEnabled(!isShut);
            else if (point?.Active == isShut) point.SetActive(!isShut);
        }
    }
}
