/*
 * Runs the scenes of chapter 43: the queue at the plush shop, the old man's heap, and his first
 * sight of a fish. OnStart sets a part's opening, OnMark moves it on, and OnCue handles the props
 * that the script calls by name. The plush spots carry over between parts: EventPart3 turns on two
 * of them, and EventPart7 changes and clears them. FishShadowStart brings up the shark in
 * EventPart5, and OnEnd removes its shadow.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 43: an old man owns every plush fish in the world, and has never seen a fish.</summary>
public sealed class MAIN_43_EVENT : Stage
{
    const int
        EventPart1 = 15301, EventPart2 = 15302, EventPart3 = 15303, EventPart4 = 15304, EventPart5 = 15305, EventPart6 = 15306,
        EventPart7 = 15307, FlagBossWin = 15311, BlockUzu = 15399;

    /// <summary>The heap of plush, the two in the window, and the sign that takes their place.</summary>
    const int EventNui1 = 15341, EventNui2 = 15342, EventNui3 = 15343;

    const int NpcOzi = 161, NpcHl1 = StoryCast.Jippun, NpcHl2 = StoryCast.Gofun, NpcHl3 = StoryCast.Sokutou;
    const int BossID = 934, FishID = 617, BossSpawner = 242, NuiItemID = StoryItem.SharkPlush, SioItemID = StoryItem.SioCookie, AreaCafe = StoryRoom.Cafe;

    static readonly Vector2 atHeap = new(-3644, -3557), atSea = new(-4005, -2950), offCape = new(4439, 7234);

    /// <summary>The queue before the shop; and those who join it behind the player.</summary>
    static readonly int[] _shopNpc = [162, 163, 164, 168, 169, 170, 171];
    /// <summary>
    /// Guests 169 to 171 are also the last three in _shopNpc. They stand in one column, 68 apart,
    /// and these are the places they reach after walking.
    /// </summary>
    static readonly Actor[] _shopNpcAfter = [new(169, -3965, -3725, UP), new(170, -3965, -3793, UP), new(171, -3965, -3861, UP)];

    /// <summary>
    /// Ties each small talk to its speaker; OnWait passes the table to MarkPlayed for EventPart3.
    /// </summary>
    static readonly Dictionary<int, int> _noIconEventList = new() { [15331] = NpcOzi, [15332] = 162, [15333] = 163, [15334] = 164, [15335] = 168 };

    /// <summary>
    /// Kept from the "chair" cue so that "sea" can take the carried chair away.
    /// </summary>
    Prop? chair;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart3: MarkPlayed(_noIconEventList); break;
            case FlagBossWin: MarkedSpawner(BossSpawner); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(In(-493, 117), UP);
                NpcIn(AreaCafe, OTO_ID, -493, 365, DOWN);
                break;
            case EventPart2:
                PlayerAt(new(2946, -3068), DOWN);
                Put("poster-plush-shark", new(3090, -3050));
                break;
            case EventPart3: PlayerAt(new(-3965, -3723), UP); break;
            case EventPart4:
                PlayerAt(new(3434, 6311), RIGHT);
                Put("three-way-sign", new(3600, 6270));
                break;
            // Both parts open with the player 120 to the left of offCape, facing RIGHT towards it.
            case EventPart5 or EventPart6:
                MakeRoom(new(4319, 7234));
                PlayerAt(new(4319, 7234), RIGHT);
                break;
            case EventPart7:
                MakeRoom(atHeap);
                // Stands 100 below the heap's own point, facing UP at it.
                PlayerAt(new(-3644, -3657), UP);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            // Oto's noises paint the manor's gate.
            case (EventPart1, 0):
                Area(OUTSIDE);
                CameraAt(new(-4613, 8544));
                break;
            case (EventPart1, 1):
                Area(AreaCafe);
                PlayerAt(In(-493, 117), UP);
                break;

            case (EventPart3, 0):
                PlayerAt(new(-3965, -3657), UP);
                // The guests first appear 280 lower, so 169 starts at y -4005 and walks up to
                // -3725. The copies leave the list unchanged, and the loop reads its end points
                // from it.
                Crowd(_shopNpcAfter.Select(guest => guest with { Y = guest.Y - 280 }));
                foreach (var guest in _shopNpcAfter) Walk(NpcOf(guest.Npc), new(guest.X, guest.Y), 1);
                break;
            case (EventPart3, 1):
                MakeRoom(atHeap, 200);
                // Clears the whole queue, the three newcomers included, before the old man appears
                // at the heap.
                Hide(All(_shopNpc));
                Npc(NpcOzi, atHeap.X, atHeap.Y, DOWN);
                Spot(EventNui1, true);
                Spot(EventNui2, true);
                break;
            case (EventPart3, 2): PlayerAt(new(-3405, -3720), UP, pigFaces: true); break;

            // Any mark of this part does this, so its script should hold a single one.
            case (EventPart5, _):
                CameraAt(offCape);
                Run(FishShadowStart());
                break;

            case (EventPart6, 0): Crowd([new(NpcHl1, 4850, 8084, LEFT), new(NpcHl2, 4850, 8016, LEFT), new(NpcHl3, 4750, 8050, RIGHT)]); break;
            case (EventPart6, 1): Hide(All(NpcHl1, NpcHl2, NpcHl3)); break;
            case (EventPart6, 2): Npc(NpcOzi, atHeap.X, atHeap.Y, DOWN); break;

            // Mark 1 ends what this starts: the fish shown at the heap stays until BossHide.
            case (EventPart7, 0): Run(BossReveal(atHeap, FishID)); break;
            case (EventPart7, 1): Run(BossHide()); break;
            case (EventPart7, 2):
                // The sign replaces the two in the window, one spot off and the next on, while the
                // heap stays until mark 3.
                Spot(EventNui2, false);
                Spot(EventNui3, true);
                break;
            case (EventPart7, 3):
                Hide(NpcOf(NpcOzi));
                Spot(EventNui1, false);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "flour": Put("flour-shark", In(-380, 236)).OnLayer(MapLayer.FRONT); break;
            // The old man must already be placed, for the chair is hung on him at an offset.
            case "chair": chair = Put("folding-chair", atHeap).CarriedBy(NpcOf(NpcOzi), new(48, -44)); break;
            case "sea":
                // Without this there would be two chairs, the carried one and the one set down on
                // the next line. The null check lets "sea" run even if "chair" never came.
                chair?.TakeAway();
                Put("folding-chair", atSea - new Vector2(8, 34)).Raised(-30);
                Npc(NpcOzi, atSea.X, atSea.Y, RIGHT);
                Sit(NpcOf(NpcOzi));
                CameraAt(atSea + new Vector2(110, -20));
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: Give(SioItemID, 3); break;
            case EventPart5: ShadowGone(); break;
            case EventPart7:
                // The "sea" cue seated him, so he is stood up again before being hidden.
                Sit(NpcOf(NpcOzi), false);
                Hide(NpcOf(NpcOzi));
                Give(NuiItemID);
                break;
            case FlagBossWin: Spawner(BossSpawner, INACTIVE); break;
            case BlockUzu: PlayerAt(new(2783, 5306), DOWN); break;
        }
    }

    /// <summary>The shark comes up just off the sand, and drifts out in its sleep.</summary>
    IEnumerator<Wait> FishShadowStart()
    {
        // Waits for the shadow to arrive at x 4549, then lets it drift to 4629 without waiting on
        // the move itself. The wait of 1 matches the move's own 1, so the shark surfaces where the
        // shadow has come to rest. Change the two together, and keep both 190 offsets equal.
        // Resume comes last, once the shark is up.
        yield return Run(direction.StartEventFishShadow(BossID, offCape + new Vector2(110, 0), 0));
        direction.BackMoveEventFishShadow(offCape + new Vector2(190, 0), 1);
        yield return 1f;
        Surfaces(BossID, offCape + new Vector2(190, 0));
        Resume();
    }
}
