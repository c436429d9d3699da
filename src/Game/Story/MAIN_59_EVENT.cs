/*
 * Stages chapter 59: the café scenes, the night flashback without the bridge, and the noisy scene
 * outdoors. OnWait dresses the world ahead of an event, OnStart gives the opening positions,
 * OnMark moves on by numbered steps and OnCue by named ones, and OnEnd puts back what a scene
 * changed. The fields hammer and night carry props from the step that makes them to the later step
 * that removes them, so the script has to reach those steps in order. Parts 3 and 4 share the
 * seating in AtTheTable.
 */
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 59: Ken once led a gang that built benches by night. The longest of them is the bridge.</summary>
public sealed class MAIN_59_EVENT : Stage
{
    const int EventPart1 = 16901, EventPart2 = 16902, EventPart3 = 16903, EventPart4 = 16904, EventPart5 = 16905, EventTalkKen = 16912, EventTalkYan = 16931;

    /// <summary>Ken's glasses on the counter, and the clouds of dust out of which the bridge and the bench come.</summary>
    const int EventAreaKen = 16921, EventAreaYan = 16922, EventAreaYan2 = 16923;

    const int NpcMob = 231, NpcYan = 232, NpcYan1 = 233, NpcYan2 = 234, NpcSio = StoryCast.LittleSio, NpcKen = 267;
    const int NpcMob1 = 240, NpcMob2 = 241, NpcMob3 = 242, NpcMob4 = 243, AreaCafe = StoryRoom.Cafe;
    const string Bench = "prop/bench";

    /// <summary>The gang on the morning after the bridge.</summary>
    static readonly Actor[] tired = [new(NpcKen, 1290, -3790), new(NpcYan, 1345, -3815), new(NpcYan1, 1400, -3800), new(NpcYan2, 1455, -3825)];

    /// <summary>
    /// Set by the "hammer" cue and removed at mark 0 of Part 5. It is null if the cue never came,
    /// hence the ?. there.
    /// </summary>
    Prop? hammer;
    /// <summary>
    /// Keeps the darkness and the lanterns from mark 1 of Part 4 until "dawn" removes them. It
    /// starts empty, so a dawn without that mark passes an empty array, not null.
    /// </summary>
    Prop[] night = [];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart5: StaysSeated(KEN_ID); break;
            case EventTalkKen:
                StaysSeated(KEN_ID);
                PutIn(OUTSIDE, Bench, new(2050, -3225)).Raised(-30);
                break;
            case EventTalkYan: StaysSeated(NpcYan); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                // Room positions go through In for the player, the pig and props, while NpcIn and
                // CrowdIn take the bare numbers. Larger y is further up: the player at 217 looks
                // UP at Oto at 365.
                PlayerAt(In(-493, 217), UP);
                NpcIn(AreaCafe, OTO_ID, -493, 365, DOWN);
                Put("four-plates", In(-380, 262)).OnLayer(MapLayer.FRONT);
                break;
            case EventPart2:
                MakeRoom(new(2800, -3100));
                PlayerAt(new(2946, -2985), DOWN);
                break;
            case EventPart3:
                // The pig gets its own Place below. It stands at -561, the player at -493 and Ken
                // at -425, a row with steps of 68.
                PlayerAt(In(-493, 150), UP, pig: 0);
                Place(pig, In(-561, 150));
                NpcIn(AreaCafe, KEN_ID, -425, 150, UP);
                NpcIn(AreaCafe, OTO_ID, -493, 365, DOWN);
                break;
            case EventPart4: AtTheTable(); break;
            case EventPart5:
                PlayerLooksLeftAt(In(101, -67));
                CrowdIn(AreaCafe, [new(KEN_ID, 1, -67, LEFT), new(OTO_ID, -99, -67, RIGHT)]);
                Sit(NpcOf(KEN_ID), false);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        // Mark numbers start again in each event, so both are matched together. A pair without a
        // case, such as mark 0 of Part 4, changes nothing.
        switch (eventID, mark)
        {
            case (EventPart2, 0):
                PlayerAt(new(2966, -3081), DOWN);
                Npc(NpcMob, 2519, -3183, RIGHT);
                break;
            case (EventPart2, 1):
                // Keeps the framing of mark 0, with Ken on the spot (2519, -3183) that the mob
                // had. Shift both marks together.
                PlayerAt(new(2966, -3081), DOWN, pigFaces: true);
                Npc(KEN_ID, 2519, -3183, RIGHT);
                Holds(NpcOf(KEN_ID), "spirit-level", new(16, -20));
                break;

            case (EventPart3, 0): AtTheTable(); break;
            case (EventPart3, 1):
                NpcIn(AreaCafe, OTO_ID, -493, 370, DOWN);
                CameraAt(In(-275, 370));
                Face([player, pig], UP);
                break;
            case (EventPart3, 2): Sit(NpcOf(KEN_ID), false); break;
            case (EventPart3, 3):
                // Ken is hidden while EventAreaKen shows. OnEnd of Part 3 reverses both, so a
                // change here needs its counterpart there.
                Hide(NpcOf(KEN_ID));
                Spot(EventAreaKen, true);
                break;

            // Eight years ago, when there was no bridge.
            case (EventPart4, 1):
                Area(OUTSIDE);
                Crowd([new(NpcKen, 1301.9f, -3850, LEFT), new(NpcMob1, 1550, -3650, RIGHT), new(NpcMob2, 1618, -3650, LEFT), new(NpcMob3, 1700, -4020, RIGHT)]);
                CameraAt(new(1301.9f, -3850));
                // In this event the "bridge" cue is what switches the bridge on again.
                world.MoveableBridgeSetActive(false);
                Put(Bench, new(1590, -3780));
                Put("kennel", new(1610, -4060));
                // The lantern props are spread into one array with the night, so that a single
                // TakeAway clears darkness and lights.
                night = [Night(new(1500, -3850)).Faded(0.65f), .. Lantern(new(1500, -3700)), .. Lantern(new(1350, -3990))];
                break;
            case (EventPart4, 2):
                Crowd([new(NpcYan1, 1734.4f, -3944.5f, LEFT), new(NpcYan, 1778.8f, -3888.5f, LEFT), new(NpcYan2, 1824, -3944.5f, LEFT)]);
                Holds(NpcOf(NpcYan), "carried-planks", new(10, -16));
                break;
            case (EventPart4, 3): Npc(NpcSio, 1890, -3858, LEFT); break;
            case (EventPart4, 4):
                // Yan and Ken disappear into the dust. Both "dawn" and mark 5 switch the spot off
                // again.
                Hide(All(NpcYan, NpcKen));
                Spot(EventAreaYan, true);
                Npc(NpcMob4, 2000, -3792, LEFT);
                break;
            case (EventPart4, 5):
                Spot(EventAreaYan, false);
                Area(AreaCafe);
                AtTheTable();
                break;

            // What sounds like a fight.
            case (EventPart5, 0):
                Area(OUTSIDE);
                hammer?.TakeAway();
                PlayerAt(new(2946, -3085), DOWN);
                Npc(KEN_ID, 2946, -3183, UP);
                break;
            case (EventPart5, 1):
                Hide(All(NpcYan, KEN_ID));
                Spot(EventAreaYan2, true);
                Crowd([new(NpcYan1, 1950, -3130), new(NpcYan2, 1950, -3270, UP)]);
                PlayerLooksLeftAt(new(2110, -3194));
                break;
            case (EventPart5, 2):
                Spot(EventAreaYan2, false);
                Crowd([new(KEN_ID, 2050, -3194, LEFT), new(NpcYan, 1950, -3194, RIGHT)]);
                Face(All(NpcYan1, NpcYan2), RIGHT);
                // Both start from their places at mark 1: Yan1 backs 70 to the left and Yan2 90,
                // in the same half second, still turned RIGHT.
                WalkBack(NpcOf(NpcYan1), new(1880, -3140), 0.5f);
                WalkBack(NpcOf(NpcYan2), new(1860, -3250), 0.5f);
                Put(Bench, new(2030, -3315));
                PlayerLooksLeftAt(new(2150, -3194));
                CameraAt(new(1950, -3194));
                break;
            case (EventPart5, 3):
                Hide(All(NpcYan, NpcYan1, NpcYan2));
                CameraAt(new(2150, -3194));
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        // The cue name alone decides and eventID is ignored, so a name must keep one meaning
        // throughout the chapter.
        switch (cue)
        {
            case "bridge": world.MoveableBridgeSetActive(true); break;
            case "dawn":
                TakeAway(night);
                Spot(EventAreaYan, false);
                Sunset(new(1050, -3900)).Faded(0.45f);
                Hide(All(NpcMob1, NpcMob2, NpcMob3, NpcMob4));
                Crowd([.. tired, new(NpcSio, 1260, -3905, LEFT)]);
                Sit(All(tired));
                // Needed because mark 4 hid Yan and Ken, who are both in tired. NpcSio joins the
                // crowd but is not among those seated.
                Show(All(tired));
                foreach (var (child, y) in (ReadOnlySpan<(string, float)>)[("npc2081_j", -3830), ("npc1353_j", -3900)]) Put(child, new(775, y));
                CameraAt(new(1050, -3880));
                break;
            case "hammer": hammer = Holds(NpcOf(OTO_ID), "old-hammer", new(40, -6)); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart3:
                Show(NpcOf(KEN_ID));
                Spot(EventAreaKen, false);
                Sit(player, false);
                break;
            case EventPart4: Sit(player, false); break;
            case EventPart5: world.MoveableBridgeSetActive(true); break;
        }
    }

    /// <summary>
    /// Lines up player, pig and Ken 85.5 apart, at -528, -442.5 and -357, with the camera on the
    /// pig as the middle one. Ken is placed before Sit looks him up. The player stays seated until
    /// Sit(player, false), which OnEnd calls for Parts 3 and 4.
    /// </summary>
    void AtTheTable()
    {
        PlayerAt(In(-528, -84), UP, pig: 0);
        Place(pig, In(-442.5f, -84));
        CrowdIn(AreaCafe, [new(KEN_ID, -357, -84, UP), new(OTO_ID, -357, 116)]);
        Sit(player);
        Sit(NpcOf(KEN_ID));
        CameraAt(In(-442.5f, -84));
    }
}
