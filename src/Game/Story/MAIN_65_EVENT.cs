/*
 * Stages the chapter through callbacks that carry an event id: OnWait prepares an event, OnStart
 * sets its opening picture, OnMark and OnCue change it at numbered or named points, and OnEnd
 * leaves the world ready for play. Longer effects are coroutines handed to Run. The picture builds
 * up from mark to mark, so their order counts: EventPart5 goes through three changes of area
 * before its zoom is reset, and what EventPart6 places at mark 0 and on its cues is taken away at
 * mark 1.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 65: up the tower that lets nobody wait. The chairman's machine bursts, the island drowns, and the ferry comes after all.</summary>
public sealed class MAIN_65_EVENT : Stage
{
    const int
        EventPart1 = 17501, EventPart2 = 17502, EventPart3 = 17503, EventPart4 = 17504, EventPart5 = 17505, EventPart6 = 17506,
        EventBossWin1 = 17511, EventBossWin2 = 17512, EventBlockGate = 17521, EventItemGate = 17523, EventItemGateTalk = 17524,
        EventCheckGate = 17525, EventCheckGate2 = 17526, EventTalkHl = 17541, EventTalkHl2 = 17542, EventBlock4F = 17551, EventBlock5F = 17552;

    const int EventObjGate3F = 17531, EventObjGate4F = 17532, EventObjMechanic = 17533, EventObjMechanicBreak = 17534;
    const int EventObjRod = 17535, EventObjShip = 17536;

    /// <summary>The chairman, and ヒルマ.</summary>
    const int NpcHlTop = StoryCast.Chairman, NpcHlS = StoryCast.Hiruma;

    const int FishBossID1 = 954, FishBossID2 = 955, SpawnerBoss1 = 259, SpawnerBoss2 = 260, ItemIdGate = 95, RodID = 3995;
    const int AreaLastWorld = StoryRoom.LastWorld, AreaHlTop = StoryRoom.TowerTop, AreaHlTopBreak = 1478;

    /// <summary>Whom the ferry has picked up.</summary>
    static readonly (Actor Place, bool Sits)[] _shipMobData =
    [
        (new(TETRA_ID, 465, -1134, RIGHT), false), (new(PELU_ID, 585, -1146, RIGHT), true), (new(POD_ID, 652, -1146, LEFT), true),
        (new(1013, 722, -1150), true), (new(UMI_ID, 792, -1146, LEFT), false), (new(SIO_ID, 590, -1226, RIGHT), false),
        (new(1021, 664, -1232, LEFT), false), (new(1018, 730, -1236), true), (new(1019, 792, -1222), true),
        (new(1014, 602, -1312, RIGHT), true), (new(1017, 668, -1312, LEFT), true), (new(1022, 734, -1312, RIGHT), true),
        (new(1023, 800, -1312), true), (new(NOA_ID, 874, -1326, LEFT), false), (new(1080, 590, -1384, RIGHT), false),
        (new(PIYO_ID, 724, -1384), false), (new(1083, 784, -1384), false), (new(1072, 656, -1384), false),
    ];

    /// <summary>What the camera looks at while the ferry is there: its deck, and the two on the shore.</summary>
    static readonly Vector2 deck = In(650, -1235);

    /// <summary>Where three letters are missing in the ferry's name.</summary>
    static readonly Vector2 gapInName = In(618, -1490);

    /// <summary>Out of the ferry's wheelhouse its captain speaks.</summary>
    static readonly Vector2 bridge = In(478, -1290);

    /// <summary>
    /// Both stay null until their cue, "plate" or "voice", has come, so the clean-up at mark 1 of
    /// EventPart6 has to use ?. on them.
    /// </summary>
    Prop? plate, pipe;

    /// <summary>
    /// Gets one prop for each of the three sleepers at mark 0 of EventPart6; mark 1 needs the list
    /// to take them away again.
    /// </summary>
    readonly List<Prop> snores = [];

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart3 or EventPart5 or EventTalkHl or EventTalkHl2: RodImage(Who(NpcHlS), RodID); break;
            // Pairs with OnEnd, which sets the same spawner INACTIVE. Both places ask SpawnerOf,
            // so the event and its boss cannot drift apart.
            case EventBossWin1 or EventBossWin2: MarkedSpawner(SpawnerOf(eventID)); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: PlayerAt(In(68, -65), UP); break;
            case EventPart2 or EventPart3:
                PlayerAt(In(0, 480), UP);
                CameraAt(In(0, 666));
                break;
            case EventPart4 or EventPart5:
                PlayerAt(In(0, 500), UP);
                CameraAt(In(0, 681));
                if (eventID == EventPart5) NpcIn(AreaHlTop, NpcHlS, 130, 490, LEFT);
                break;
            case EventPart6: PlayerAt(In(650, -750), DOWN); break;
            case EventBlockGate: PlayerLooksLeftAt(In(-280, 190)); break;
            case EventItemGateTalk: PlayerLooksLeftAt(In(-322, 1380)); break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        // An underscore takes any mark of that event, so its step runs again at a second mark. A
        // pair that is not listed does nothing.
        switch (eventID, mark)
        {
            case (EventCheckGate, _): Spot(EventObjGate3F, false); break;
            case (EventCheckGate2, _): Spot(EventObjGate4F, false); break;
            case (EventPart2, _): FishShadowStart(FishBossID1, In(0, 666)); break;
            case (EventPart3, 0): Spot(EventObjGate4F, false); break;
            // Mark 0 switches the gate object off, and mark 1 switches it on again in the same
            // step that hides NpcHlS, so the event leaves the gate on.
            case (EventPart3, 1):
                Spot(EventObjGate4F, true);
                Hide(Who(NpcHlS));
                break;
            case (EventPart4, _): FishShadowStart(FishBossID2, In(0, 741)); break;

            // The top of the tower.
            case (EventPart5, 0):
                // The chairman has to be placed here, because marks 1 to 3 look him up with Who to
                // turn him and to change his rod.
                PlayerAt(In(0, 1530), UP);
                CameraAt(In(0, 1780));
                NpcIn(AreaHlTop, NpcHlTop, 0, 1748, DOWN);
                Put("thing/whistle", In(90, 1720));
                Hide(Who(NpcHlS));
                break;
            case (EventPart5, 1): Run(BossDisplayEvent()); break;
            case (EventPart5, 2): RodImage(Who(NpcHlTop), RodID); break;
            case (EventPart5, 3):
                // The rod turns from something he holds into an object of its own, one going off
                // as the other comes on. NpcIn names an area, so he is placed anew for the broken
                // room; the coordinates stay (0, 1748), and he does not jump.
                Rod(Who(NpcHlTop), false);
                Spot(EventObjRod, true);
                Area(AreaHlTopBreak);
                Run(direction.ChangeMegalodonImage(StoryFish.MegalodonDark, 0));
                NpcIn(AreaHlTopBreak, NpcHlTop, 0, 1748, UP);
                break;
            case (EventPart5, 4): Weather(AreaData.WeatherType.STORM, 1); break;
            case (EventPart5, 5): Run(BossHide()); break;

            // The island from far above, and what is left of it.
            case (EventPart5, 6):
                // The far view is meant to hold the island alone, so the people are hidden;
                // WorldEnd shows the player and the pig again. The zoom of 1700 lasts until mark
                // 8.
                Area(OUTSIDE);
                CameraAt(new(2459.3f, 10808));
                Zoom(1700);
                Hide([player, pig, .. All(NpcHlTop, NpcHlS)]);
                Rod(Who(NpcHlS), false);
                break;
            case (EventPart5, 7): Run(WorldEnd()); break;
            case (EventPart5, 8):
                ZoomBack();
                // This is the point where WorldEnd has put the player, so the view closes in on
                // him.
                CameraAt(In(650, -62));
                break;

            case (EventPart6, 0):
                PlayerAt(In(650, -980), DOWN);
                CameraAt(deck);
                Spot(EventObjShip, true);
                CrowdIn(AreaLastWorld, _shipMobData.Select(passenger => passenger.Place));
                // Runs after CrowdIn, so the pose is given to passengers who are already in place.
                // Place and pose come from one row: PELU_ID is put at (585, -1146) and then
                // seated.
                foreach (var (place, sits) in _shipMobData) Sit(Who(place.Npc), sits);
                foreach (var sleeper in All(1013, 1021, 1023)) snores.Add(Snore(sleeper.GetPos() + new Vector2(26, 44)).Scaled(0.6f));
                break;
            case (EventPart6, 1):
                // Undoes mark 0 from the same passenger table. The player gets the same position
                // as before, so he has not moved when the ferry is gone.
                PlayerAt(In(650, -980), DOWN);
                Spot(EventObjShip, false);
                Hide(All(_shipMobData.Select(passenger => passenger.Place)));
                TakeAway(snores);
                plate?.TakeAway();
                pipe?.TakeAway();
                // The cast gives the collection expression a type, which foreach cannot infer by
                // itself.
                foreach (var (x, y, angle) in ((float, float, float)[])[(500, -930, 90), (800, -930, -90), (590, -800, 25)])
                    Put("room/footprints", In(x, y)).Turned(angle).OnLayer(MapLayer.FISH);
                break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "run": Walk(Who(NpcHlS), In(0, 1200), 2); break;
            case "name": CameraAt(In(650, -1380)); break;
            case "deck": CameraAt(deck); break;
            case "plate":
                // Starts fully transparent and reaches full strength in 0.8 seconds, so the
                // letters appear gently over the gap.
                plate = Put("plate-with-three-letters", gapInName).Scaled(1.35f).OnLayer(MapLayer.FRONT).Faded(0);
                plate.Fade(1, 0.8f);
                break;
            case "voice":
                CameraAt(bridge);
                // Thanks to ??= a second "voice" cue moves the camera and plays the sound again
                // but puts no second pipe on top of the first.
                pipe ??= Put("speaking-pipe", bridge).Scaled(0.7f).OnLayer(MapLayer.FRONT);
                Sound(GAME_DEF.SE_35_SHIP);
                break;
            case "called":
                Face(Who(UMI_ID), RIGHT);
                Face(Who(TETRA_ID), LEFT);
                Face(Who(SIO_ID), UP);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart2 or EventPart4: ShadowGone(); break;
            case EventBossWin1 or EventBossWin2: Spawner(SpawnerOf(eventID), INACTIVE); break;
            // OnStart has the player look left at x = -280; the end moves him 60 to the right, to
            // -220, and turns him the other way.
            case EventBlockGate: PlayerAt(In(-220, 190), RIGHT); break;
            case EventItemGate: Give(ItemIdGate); break;
            case EventBlock4F: PlayerAt(In(0, 1029), DOWN); break;
            case EventBlock5F: PlayerAt(In(0, 1300), DOWN); break;
        }
    }

    /// <summary>
    /// Gives 259 for 17511 and 260 for any other id, so pass nothing but the two win events, as
    /// both callers do.
    /// </summary>
    static int SpawnerOf(int bossEvent) => bossEvent == EventBossWin1 ? SpawnerBoss1 : SpawnerBoss2;

    /// <summary>
    /// Returns at once while the lord's surfacing goes on under Run. The shadow stays until OnEnd
    /// of EventPart2 or EventPart4 calls ShadowGone.
    /// </summary>
    void FishShadowStart(int fish, Vector2 place)
    {
        CameraAt(place);
        Run(LordSurfaces(fish, place, rotation: 180, inside: true));
    }

    /// <summary>The last lord appears, so fast that the machine bursts.</summary>
    IEnumerator<Wait> BossDisplayEvent()
    {
        // The machine is swapped once the dark flash has run its course, and the creature follows.
        // Resume stands last, so the scene goes on a second after the shine is over and the area's
        // music is back.
        yield return Run(DarkFlash());
        Face(Who(NpcHlTop), UP);
        Spot(EventObjMechanic, false);
        Spot(EventObjMechanicBreak, true);
        yield return Run(direction.StartShineNushi(In(0, 1780), StoryFish.Megalodon, 0, 250));
        yield return 1f;
        AreaBgm();
        Resume();
    }

    IEnumerator<Wait> WorldEnd()
    {
        // Area, people and camera change between FadeToWhite and WhiteFadeIn; placed any earlier,
        // the jump from the sky to the shore would be seen. The two seconds before the fade-in
        // keep the view white a little longer.
        BgmStop(1);
        yield return 1f;
        yield return FadeToWhite();
        Area(AreaLastWorld);
        Show([player, pig]);
        PlayerAt(In(650, -62), UP);
        NpcIn(AreaLastWorld, NpcHlTop, 650, 38, UP);
        CameraAt(In(648.6f, -244));
        yield return 2f;
        yield return Run(WhiteFadeIn());
    }
}
