/*
 * Runs the two events of this chapter, 15501 before the gate and 15502 among six suits, through
 * overrides of Stage that choose a step by event ID and mark. OnStart sets the opening positions,
 * OnMark rearranges the scene, and OnEnd gets the pig up or hands over an item. The marks of the
 * second event build on one another: mark 0 places the suits from _npcKuro, and marks 1 and 2 look
 * the same suits up again.
 */
using System.Numerics;
using Game.Event;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 45: the house that the pig admires is the gate, and the one behind it asks him to go home.</summary>
public sealed class MAIN_45_EVENT : Stage
{
    const int EventPart1 = 15501, EventPart2 = 15502, AreaSio = StoryRoom.Sio, NpcMob = 1367, ItemIdLicense = 64;

    /// <summary>So far each of the suits walks toward the middle.</summary>
    const float ClosingIn = 300;

    static readonly Vector2 beforeGate = new(-4610, 8100);

    /// <summary>
    /// Two columns of three on either side of x -4608, where the player stands in part 2. Facing
    /// also decides which way each one walks at mark 1.
    /// </summary>
    static readonly Actor[] _npcKuro =
    [
        new(MONDAY_ID, -4968, 10332, RIGHT), new(TUESDAY_ID, -5028, 10264, RIGHT), new(WEDNESDAY_ID, -4968, 10196, RIGHT),
        new(THURSDAY_ID, -4248, 10332, LEFT), new(FRIDAY_ID, -4188, 10264, LEFT), new(SATURDAY_ID, -4248, 10196, LEFT),
    ];

    /// <summary>The neighbours who queue with their sleighs.</summary>
    static readonly Dictionary<int, int> _noIconEventList = new() { [495] = 1470, [496] = 1471, [497] = 1472, [498] = 1473, [499] = 1474, [500] = 1475 };

    protected override void OnWait(int eventID)
    {
        if (eventID != EventPart1) return;
        MarkPlayed(_noIconEventList);
        MarkPlayed(MAIN_47_EVENT.NoIconEventList);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(beforeGate, UP);
                CameraAt(new(-4730, 8180));
                break;
            case EventPart2:
                PlayerAt(new(-4608, 10264), UP);
                BgmStop();
                Offstage(NpcMob);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EventPart1, 0):
                CameraAt(new(-4610, 10545));
                Zoom(1450);
                break;
            case (EventPart1, 1):
                CameraAt(beforeGate);
                ZoomBack();
                break;

            case (EventPart2, 0): Crowd(_npcKuro); break;
            case (EventPart2, 1):
                // The goal is reckoned from the table, not from where a suit stands now. Monday
                // goes from -4968 to -4668 and Thursday from -4248 to -4548, so the gap between
                // them shrinks from 720 to 120, with the player still in the middle.
                foreach (var suit in _npcKuro) Walk(NpcOf(suit.Npc), new(suit.X + (suit.Facing is RIGHT ? ClosingIn : -ClosingIn), suit.Y), 2);
                break;
            case (EventPart2, 2):
                Crowd([new(SIO_ID, -4608, 10670), new(NAT_ID, -4608, 10432)]);
                Face(All(_npcKuro), UP);
                break;
            case (EventPart2, 3):
                Area(AreaSio);
                PlayerAt(In(138.8f, 871.5f), UP, distance: 100);
                NpcIn(AreaSio, NAT_ID, 138.8f, 871.5f, DOWN);
                CameraAt(In(138.8f, 135));
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: Sit(pig, false); break;
            case EventPart2: Give(ItemIdLicense); break;
        }
    }
}
