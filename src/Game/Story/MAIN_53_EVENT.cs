using System.Numerics;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 53: everybody knows one thing about Tetra, and only Pod knows why.</summary>
public sealed class MAIN_53_EVENT : Stage
{
    const int EventPart1 = 16301, EventPart2 = 16302, EventPart3 = 16303, EventPart4 = 16304;

    static readonly Vector2 atDock = new(-1714, -3250);

    protected override void OnWait(int eventID) => WorrierOf(eventID)?.SetEventIcon(EventCategory.MAIN);

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(atDock, UP);
                Put("heap-of-chopsticks", new(-1640, -3175)).Scaled(0.6f);
                break;
            case EventPart2:
                MakeRoom(new(-4300, -5730));
                PlayerLooksLeftAt(new(-4300, -5730));
                Put("eight-knots", new(-4195, -5800));
                break;
            case EventPart3:
                PlayerAt(new(-1600, -3255), RIGHT);
                Holds(NpcOf(PELU_ID), "tally-counter", new(-26, -16));
                break;
            case EventPart4:
                PlayerAt(atDock, UP);
                Crowd([new(PELU_ID, -1594, -3140, LEFT), new(NOA_ID, -1834, -3140, RIGHT), new(POD_ID, -1714, -3050, UP)]);
                Offstage(TETRA_ID);
                Put("heap-of-chopsticks", new(-1520, -3290));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(-1714, -3350), UP);
                Crowd([new(PELU_ID, -1500, -3255), new(NOA_ID, -4400, -5730, LEFT)]);
                break;
            case EventPart4:
                PlayerAt(new(-1604, -3683), RIGHT);
                Npc(PELU_ID, -1504, -3683, LEFT);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "pelu": Npc(PELU_ID, -1300, -3320, LEFT); break;
            case "noa": Npc(NOA_ID, -2120, -3250, RIGHT); break;
        }
    }

    protected override void OnEnd(int eventID) => WorrierOf(eventID)?.SetEventIconActive(false);

    Npc? WorrierOf(int eventID) => eventID switch
    {
        EventPart2 => NpcOf(NOA_ID),
        EventPart3 => NpcOf(PELU_ID),
        _ => null,
    };
}
