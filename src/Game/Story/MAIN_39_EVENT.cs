/*
 * Runs the scenes of chapter 39 at the castle's door and at the pond. The overrides of Stage
 * switch on the event number, OnMark on the mark too, and a number without a case does nothing.
 * OnWait sets icons, rods and spawners; OnStart and OnMark place actors, player and camera; OnEnd
 * settles items and spawners. Events lean on one another: the two items given when EventTalk5 and
 * EventTalk6 end are taken when EventPart4 ends.
 */
using System.Numerics;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Story;

/// <summary>Chapter 39: a king goes fishing in a straw hat, and his six anglers pretend not to notice.</summary>
public sealed class MAIN_39_EVENT : Stage
{
    /// <summary>
    /// The names don't follow the numbers: EventTalk12 is 14921 and EventTalk22 is 14922, while
    /// EventTalkOji, 14918, falls between EventTalk7 and EventTalk9. Go by the constant and never
    /// work out a number from its name.
    /// </summary>
    const int
        EventPart1 = 14901, EventPart2 = 14902, EventPart3 = 14903, EventPart4 = 14904, EventPart5 = 14905,
        EventTalk1 = 14911, EventTalk2 = 14912, EventTalk3 = 14913, EventTalk4 = 14914, EventTalk5 = 14915, EventTalk6 = 14916,
        EventTalk7 = 14917, EventTalk9 = 14919, EventTalk12 = 14921, EventTalk22 = 14922, EventTalk32 = 14923, EventTalk42 = 14924,
        EventTalk52 = 14925, EventTalk62 = 14926, EventTalkOji = 14918, EventBossWin = 14931, TowerBlockEvent = 14941;

    const int NpcTalk1 = StoryCast.Ichiban, NpcTalk2 = 156, NpcTalk3 = 157, NpcTalk4 = 158, NpcTalk5 = 159, NpcTalk6 = 160, NpcKing = 187, NpcOji = 188;
    const int FishBossID = 933, FishID = 408, SpawnerBoss = 241, SpawnerUzu = 105, ItemMakiEsa = 58, ItemTuriEsa = 59, MobRodId = 3248;

    static readonly Vector2 beforeCastle = new(733, 7605), atPond = new(-910, 7300);

    /// <summary>
    /// Pairs an event with the angler it belongs to; OnWait hands the table to MarkPlayed for
    /// EventPart2.
    /// </summary>
    static readonly Dictionary<int, int> _noIconEventList = new() { [EventTalk7] = NpcTalk1 };

    /// <summary>Five of the six line the way to the castle's door; the first stands where a scene wants him.</summary>
    static readonly Actor[] guard =
        [new(NpcTalk2, 620, 7790), new(NpcTalk3, 825, 7880), new(NpcTalk4, 620, 7690), new(NpcTalk5, 835, 7790), new(NpcTalk6, 835, 7690)];

    Prop? goBoard;

    /// <summary>
    /// Looked up anew at each read, so it finds him only once a scene has placed him, and is null
    /// when NpcOf finds nobody.
    /// </summary>
    Npc? Oji => NpcOf(NpcOji);

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart2: MarkPlayed(_noIconEventList); break;
            case EventPart4: Spawner(SpawnerUzu, INACTIVE); break;
            case EventTalk1: Calls(NpcTalk1); break;
            case EventTalk2: Calls(NpcTalk2); break;
            case EventTalk3: Calls(NpcTalk3); break;
            case EventTalk4: Calls(NpcTalk4); break;
            // Unlike the talks that go through Calls, this one sets the icon without a rod image,
            // and puts out the go board.
            case EventTalk5:
                NpcOf(NpcTalk5)?.SetEventIcon(EventCategory.MAIN);
                PutGoBoard();
                break;
            case EventTalk52: PutGoBoard(); break;
            case EventTalk6: Calls(NpcTalk6); break;
            // Three talks share the first angler. He gets his rod here but no story icon, which is
            // what sets them apart from EventTalk1.
            case EventTalk7 or EventTalk9 or EventTalk12: RodImage(NpcOf(NpcTalk1), MobRodId); break;
            case EventTalkOji:
                StaysSeated(NpcOji);
                break;
            case EventTalk22: RodImage(NpcOf(NpcTalk2), MobRodId); break;
            case EventTalk32: RodImage(NpcOf(NpcTalk3), MobRodId); break;
            case EventTalk42: RodImage(NpcOf(NpcTalk4), MobRodId); break;
            case EventTalk62: RodImage(NpcOf(NpcTalk6), MobRodId); break;
            // The boss's spawner is marked while SpawnerUzu is made inactive; OnEnd then makes the
            // boss's spawner inactive as well.
            case EventBossWin:
                MarkedSpawner(SpawnerBoss);
                Spawner(SpawnerUzu, INACTIVE);
                break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(1211, 6200), UP);
                Put("npc1092_g", new(1175, 6525)).OnLayer(MapLayer.FRONT);
                // The spread copies the five guards into a new list behind the first angler,
                // making six, and leaves the shared array as it was.
                Crowd([new(NpcTalk1, 733, 7902), .. guard]);
                break;
            case EventPart2:
                MakeRoom(new(733, 7750));
                PlayerAt(beforeCastle, UP);
                Crowd([new(NpcTalk1, 733, 7902), .. guard]);
                CameraAt(new(733, 7720));
                break;
            case EventPart3:
                MakeRoom(atPond, 220);
                PlayerAt(atPond, DOWN);
                break;
            // Same room and player position as EventPart3, with Oji and a camera position added.
            // Npc must come before RodImage, because the Oji property looks him up at that moment.
            case EventPart4 or EventPart5:
                MakeRoom(atPond, 220);
                PlayerAt(atPond, DOWN);
                Npc(NpcOji, -790, 7310, DOWN);
                RodImage(Oji, MobRodId);
                CameraAt(new(-870, 7130));
                break;
            case EventTalk9: Npc(NpcTalk2, -400, 7410, DOWN); break;
            case TowerBlockEvent: Npc(NpcTalk1, 850, 7870, LEFT); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            // The king takes the very point, 733 by 7902, where OnStart stood the first angler.
            case (EventPart2, 0): Npc(NpcKing, 733, 7902, DOWN); break;
            case (EventPart2, 1):
                // With the king hidden, the first angler comes down to y 7705. The player stands
                // at 7605 facing UP, so the two face each other 100 apart.
                Hide(NpcOf(NpcKing));
                PlayerAt(beforeCastle, UP);
                Npc(NpcTalk1, 733, 7705, DOWN);
                break;
            case (EventPart2, 2):
                MakeRoom(atPond, 220);
                PlayerAt(atPond, DOWN);
                Npc(NpcOji, -790, 7310, DOWN);
                Sit(Oji);
                break;
            case (EventPart3, 0): Sit(Oji, false); break;
            // Starts the lord's surfacing as a coroutine; OnEnd of this event calls ShadowGone to
            // clear up after it.
            case (EventPart4, 0): Run(LordSurfaces(FishBossID, new(-867, 7069))); break;
            // Any mark of this event leads back to the castle. The first angler stands at 7705
            // here, not at the door's 7902.
            case (EventPart5, _):
                PlayerAt(beforeCastle, UP);
                Crowd([new(NpcTalk1, 733, 7705), .. guard]);
                break;
        }
    }

    /// <summary>1: the player has caught a king salmon.</summary>
    public override int GetMessageBranch() => user.fishData.CheckFishState(FishID) ? 1 : 2;

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart4:
                ShadowGone();
                Take(ItemMakiEsa);
                Take(ItemTuriEsa);
                break;
            // The spawner was made INACTIVE before EventPart4; this part's end sets it to NONE
            // instead.
            case EventPart5: Spawner(SpawnerUzu, NONE); break;
            case EventTalk5: Give(ItemMakiEsa); break;
            case EventTalk6: Give(ItemTuriEsa); break;
            case EventBossWin: Spawner(SpawnerBoss, INACTIVE); break;
            case TowerBlockEvent:
                // Puts the player back below the door, at y 7635, then turns the first angler,
                // whom OnStart had placed facing LEFT, towards him.
                PlayerAt(new(733, 7635), DOWN);
                Face(NpcOf(NpcTalk1), DOWN);
                break;
        }
    }

    /// <summary>
    /// Shared by EventTalk5 and EventTalk52, so the board stands at the same outdoor point in both.
    /// </summary>
    void PutGoBoard() => goBoard = PutIn(OUTSIDE, "thing/goBoard", new(-185, 7010));

    /// <summary>An angler has something to tell for the story.</summary>
    void Calls(int angler)
    {
        // The icon is skipped when the angler isn't found; RodImage is still called, with whatever
        // NpcOf returned.
        NpcOf(angler)?.SetEventIcon(EventCategory.MAIN);
        RodImage(NpcOf(angler), MobRodId);
    }
}
