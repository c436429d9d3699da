/*
 * Takes chapter 61 from the shore up through the laboratory's floors to the match, and back out to
 * a campfire. The casts of the larger scenes are static Actor arrays that OnStart and OnMark hand
 * to CrowdIn or Crowd. Poses, rods, snores and blankets are then applied to the characters looked
 * up through Who, All or Rivals, so placing comes before posing. AcrossTheBasin frames a duel,
 * while FishShadowStart and OnlyItsTailComes bring the fish to the water. OnEnd returns the boat,
 * clears shadows and resets skins.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 61: up the four floors of HL's laboratory, where Sio beats its three best anglers by doing nothing.</summary>
public sealed class MAIN_61_EVENT : Stage
{
    const int
        EventPart1 = 17101, EventPart2 = 17102, EventPart3 = 17103, EventPart4 = 17104, EventPart5 = 17105, EventPart6 = 17106, EventPart7 = 17107,
        EventPart8 = 17108, EventPart9 = 17109, EventBossWin1 = 17111, EventBossWin2 = 17112, EventBossWin3 = 17113,
        EventTalk1 = 17125, EventTalk2 = 17126, EventTalk3 = 17127, EventTalk4 = 17128, EventTalk5 = 17129, EventTalkSio = 17151, EventTalkKuro = 17152,
        EventThursday = 17155, EventBlock1 = 17141, EventBlock2 = 17142;

    /// <summary>The door that does not wait; the fish that sleeps in Sio's hands; the camp on the shore.</summary>
    const int EventObj = 17131, EventObj2 = 17132, EventObj3 = 17841;

    /// <summary>コンヤチュ, イマスグ and キノウマデ.</summary>
    const int NpcHl1 = StoryCast.Konyachu, NpcHl2 = StoryCast.Imasugu, NpcHl3 = StoryCast.Kinoumade;

    const int FishBossID1 = 945, FishBossID2 = 946, SpawnerBoss1 = 253, SpawnerBoss2 = 254, SpawnerBoss3 = 255;
    const int RodID = StoryItem.HlRod, SioRodID = 3994, SioItemId = 93, BoatID = StoryItem.ReturnBoat;
    const int AreaHlLab2F = 1481, AreaHlLab3F = 1482, AreaHlLab4F = 1483;

    /// <summary>
    /// Pairs the event id of a talk with the suit it belongs to. The wait of EventTalkKuro passes
    /// the whole table to MarkPlayed, so the four are treated together, EventTalkKuro itself
    /// included.
    /// </summary>
    static readonly Dictionary<int, int> _noIconEventList =
        new() { [EventTalkKuro] = MONDAY_ID, [17153] = TUESDAY_ID, [17154] = WEDNESDAY_ID, [EventThursday] = THURSDAY_ID };

    /// <summary>The suits round a guest of honour; and when they have stepped back from him.</summary>
    static readonly Actor[]
        formation = [new(MONDAY_ID, -68, 364), new(TUESDAY_ID, -68, 236, UP), new(WEDNESDAY_ID, -136, 304, RIGHT), new(THURSDAY_ID, 0, 304, LEFT)],
        steppedBack = [new(MONDAY_ID, -168, 364), new(TUESDAY_ID, 32, 236, UP), new(WEDNESDAY_ID, -236, 304, RIGHT), new(THURSDAY_ID, 100, 304, LEFT)];

    /// <summary>The top floor: before the match, during it, when the three have fallen asleep, and afterwards on the shore.</summary>
    static readonly Actor[]
        standOff =
        [
            new(NpcHl1, 0, 330), new(NpcHl2, -136, 330), new(NpcHl3, -68, 330),
            new(MONDAY_ID, -170, 162, UP), new(TUESDAY_ID, -102, 162, UP), new(WEDNESDAY_ID, -34, 162, UP), new(THURSDAY_ID, 34, 162, UP),
        ],
        match =
        [
            new(SIO_ID, -66.2f, 261.7f, UP), new(NAT_ID, -142, 206.8f, UP), new(NpcHl1, 0, 365.9f), new(NpcHl2, -136, 365.9f), new(NpcHl3, -68, 400.3f),
            new(MONDAY_ID, -102, 94, UP), new(TUESDAY_ID, -34, 94, UP), new(WEDNESDAY_ID, -102, 26, UP), new(THURSDAY_ID, -34, 26, UP),
        ],
        asleep =
        [
            new(SIO_ID, -171.6f, 325.4f, UP), new(NAT_ID, -131.2f, 264.8f, UP),
            new(NpcHl1, -121.3f, 453.7f), new(NpcHl2, -219.8f, 453.7f), new(NpcHl3, -171.1f, 453.9f),
            new(MONDAY_ID, -375.1f, 357, RIGHT), new(TUESDAY_ID, -307.1f, 357, RIGHT),
            new(WEDNESDAY_ID, -375.1f, 289, RIGHT), new(THURSDAY_ID, -307.1f, 289, RIGHT),
        ],
        camp =
        [
            new(SIO_ID, 1804, 12130, LEFT), new(NAT_ID, 1872, 12080, LEFT),
            new(NpcHl1, 1858, 12270), new(NpcHl2, 1925, 12232), new(NpcHl3, 1992, 12270),
            new(MONDAY_ID, 1790, 12262, RIGHT), new(TUESDAY_ID, 2080, 12262, LEFT), new(WEDNESDAY_ID, 1957, 12382), new(THURSDAY_ID, 1891, 12382),
        ];

    /// <summary>HL's anglers of earlier chapters, who are on holiday now.</summary>
    static readonly Actor[] onHoliday =
        [new(196, 1990, 12080, LEFT), new(198, 2040, 12030, LEFT), new(200, 1970, 11990, LEFT), new(197, 1900, 11950, UP), new(179, 1975, 11915, UP)];

    /// <summary>
    /// Looks the three up anew at each use, in this fixed order, so poses and positions are read
    /// from the characters after they have been placed.
    /// </summary>
    Character[] Rivals => All(NpcHl1, NpcHl2, NpcHl3);

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            // OnEnd picks the spawner through the same SpawnerOf, so the one marked here is the
            // one made inactive later.
            case EventBossWin1 or EventBossWin2 or EventBossWin3: MarkedSpawner(SpawnerOf(eventID)); break;
            case EventTalk1 or EventTalk5: RodImage(Who(NpcHl1), RodID); break;
            case EventTalk2 or EventTalk4: RodImage(Who(NpcHl2), RodID); break;
            case EventTalk3: RodImage(Who(NpcHl3), RodID); break;
            case EventTalkSio: RodImage(Who(SIO_ID), SioRodID); break;
            case EventTalkKuro: MarkPlayed(_noIconEventList); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(new(2563, 11988), LEFT);
                CameraAt(new(2285, 12010));
                // Matched by GiveBack in OnEnd of this part.
                Lend(boat: BoatID);
                break;
            case EventThursday: PigAt(player.GetPos() - new Vector2(BESIDE, 0), RIGHT); break;      // on the other side the pig is behind a machine
            case EventPart2:
                PlayerAt(In(-68, -430), UP);
                CameraAt(In(-102, -430));
                break;
            case EventPart3:
                PlayerAt(In(-68, -207), UP);
                CrowdIn(AreaHlLab2F, [new(NpcHl1, -32, 382, UP), new(NpcHl2, -100, 382, UP), new(NpcHl3, -68, 450, UP)]);
                CameraAt(In(-68, 416));
                break;
            case EventPart4:
                // The same picture as at mark 1 of Part 3, but with the rod put away instead of
                // shown. Part 6 does the same after Part 5.
                AcrossTheBasin(AreaHlLab2F, NpcHl1);
                Rod(Who(NpcHl1), false);
                break;
            case EventPart5:
                AcrossTheBasin(AreaHlLab3F, NpcHl2);
                RodImage(Who(NpcHl2), RodID);
                break;
            case EventPart6:
                AcrossTheBasin(AreaHlLab3F, NpcHl2);
                Rod(Who(NpcHl2), false);
                break;
            case EventPart7:
                PlayerAt(In(-68, 230), UP);
                PigAt(In(75, 240), UP);
                CrowdIn(AreaHlLab4F, standOff);
                RodImage(Rivals, RodID);
                break;
            case EventPart8:
                PlayerAt(In(-65.9f, 162), UP);
                PigAt(In(45, 185), UP);
                CrowdIn(AreaHlLab4F, match);
                // This is the point that Sio has in match, so move the two together.
                CameraAt(In(-66.2f, 261.7f));
                RodImage(Who(SIO_ID), SioRodID);
                Rod(Rivals, false);
                break;
            case EventPart9:
                PlayerAt(In(-278, -220), UP);
                NpcIn(AreaHlLab4F, NpcHl3, -278, 174, DOWN);
                // About halfway between the player at -220 and the rival at 174. The fish of this
                // part surfaces at the same point.
                CameraAt(In(-278, -22));
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        // Marks without a case, such as mark 1 of Part 8, leave the scene as it is.
        switch (eventID, mark)
        {
            case (EventPart1, 0):
                PlayerAt(new(2178, 12116), RIGHT);
                Crowd([new(NpcHl1, 1704, 12000, UP), new(NpcHl2, 1670, 12150), new(NpcHl3, 1738, 12150)]);
                CameraAt(new(1704, 12000));
                break;
            case (EventPart1, 1): Hide(All(NpcHl2, NpcHl3)); break;
            case (EventPart1, 2): Hide(Who(NpcHl1)); break;

            case (EventPart3, 0): Spot(EventObj, false); break;
            case (EventPart3, 1):
                Hide(All(NpcHl2, NpcHl3));
                AcrossTheBasin(AreaHlLab2F, NpcHl1);
                RodImage(Who(NpcHl1), RodID);
                break;
            case (EventPart3, 2): FishShadowStart(FishBossID1, In(-68, -3)); break;

            case (EventPart4, 0):
                // The guest at (-68, 300) stands inside formation: suits at y 364 and 236 on his
                // own x, and two more 68 to either side.
                CrowdIn(AreaHlLab2F, [.. formation, new(NpcHl1, -68, 300)]);
                PlayerAt(In(-68, 168), UP);
                break;
            case (EventPart4, 1): NpcIn(AreaHlLab2F, NpcHl2, -68, 440, DOWN); break;
            case (EventPart4, 2): Hide(All(NpcHl1, NpcHl2)); break;

            // The mark number is not looked at, so a second mark in Part 5 would bring the shadow
            // once more.
            case (EventPart5, _): Run(OnlyItsTailComes()); break;

            // The sixth photograph for Sio's album.
            case (EventPart6, 0):
                CrowdIn(AreaHlLab3F, [.. formation, new(NpcHl2, -68, 300, UP)]);
                PlayerAt(In(-68, 168), UP);
                CameraAt(In(-68, 300));
                break;
            case (EventPart6, 1): Run(Photo(SioItemId)); break;
            // White comes between the photograph and the new positions to cover a jump.
            // steppedBack keeps each suit's y and shifts x by 100, Monday from -68 to -168 and
            // Tuesday from -68 to 32.
            case (EventPart6, 2): Run(WhiteFadeOut()); break;
            case (EventPart6, 3):
                CrowdIn(AreaHlLab3F, steppedBack);
                PhotoGone();
                break;
            case (EventPart6, 4): Hide(Who(NpcHl2)); break;

            // Sio and Nat start far below the others, at y -617 and -667, so that "enter" can walk
            // them in. That cue needs this mark before it.
            case (EventPart7, 0): CrowdIn(AreaHlLab4F, [new(SIO_ID, -68, -617, UP), new(NAT_ID, -34, -667, UP)]); break;
            case (EventPart7, 1): RodImage(Who(SIO_ID), SioRodID); break;

            case (EventPart8, 0): Spot(EventObj2, true); break;
            case (EventPart8, 2):
                Spot(EventObj2, false);
                PlayerAt(In(-66.7f, 325.1f), LEFT);
                PigAt(In(5, 290), LEFT);
                CrowdIn(AreaHlLab4F, asleep);
                CameraAt(In(-171.6f, 325.4f));
                Sit(Who(SIO_ID), false);
                Rod(Rivals, false);
                // Two of the sleepers lean in opposite directions and the third stays upright.
                // Mark 3 sets the tilts back to 0.
                Tilt(Who(NpcHl1), 14, 0);
                Tilt(Who(NpcHl2), -14, 0);
                // Reads the positions after CrowdIn has set them, so a snore hangs 14 to the right
                // of and 44 above each sleeper.
                foreach (var rival in Rivals) Snore(rival.GetPos() + new Vector2(14, 44));
                break;
            case (EventPart8, 3):
                Area(OUTSIDE);
                PlayerAt(new(1704, 12130), LEFT, pigFaces: true);
                // Replaces the place that PlayerAt gave the pig. The Face below then turns the
                // player towards Sio, who sits 100 to the right in camp.
                PigAt(new(1635, 12080), RIGHT);
                Face(player, RIGHT);
                Spot(EventObj3, true);
                Crowd(camp);
                // Clears the 14 and -14 from mark 2 before the three are seated.
                Each(Rivals, rival => Tilt(rival, 0, 0));
                Sit(Rivals);
                // Has to follow Crowd(camp), because the blankets are laid at the rivals' current
                // positions.
                Campfire();
                break;
            case (EventPart8, 4): Run(StartSioDen()); break;

            case (EventPart9, _): FishShadowStart(StoryFish.Dancer, In(-278, -22), size: 0.42f); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            // One case serves two fish: the cue text completes the prop name, as in fish-402, and
            // also picks the place. A third number would need a place of its own in the condition
            // below.
            case "402" or "403":
                CameraAt(In(-68, -280));
                Put($"fish-{cue}", cue == "402" ? In(-106, -16) : In(-44, 40)).Faded(0).Fade(1, 0.6f);
                break;
            case "turn": Face(Rivals, DOWN); break;
            case "enter":
                // The onlookers turn first. Both walks and the camera then take the same 3.5
                // seconds, in which Sio climbs from y -617 to 50.
                Face([player, pig, .. All(MONDAY_ID, TUESDAY_ID, WEDNESDAY_ID, THURSDAY_ID)], DOWN);
                Walk(Who(SIO_ID), In(-20, 50), 3.5f);
                Walk(Who(NAT_ID), In(50, 10), 3.5f);
                world.m_eventCameraTarget.MoveTo(In(-50, 130), 3.5f, Space.World);
                break;
            case "match": Run(MatchBegins()); break;
            case "blankets":
                Blankets(0.8f, -46);
                break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: GiveBack(); break;
            // Part 5 is included although OnlyItsTailComes ends its shadow itself, which also
            // covers an ending before that point.
            case EventPart3 or EventPart5 or EventPart9: ShadowGone(); break;
            case EventPart8:
                Rod(Who(SIO_ID), false);
                // Takes back the black suits that Campfire put on these anglers.
                foreach (var angler in onHoliday) OwnSkin(angler.Npc);
                break;
            case EventBossWin1 or EventBossWin2 or EventBossWin3: Spawner(SpawnerOf(eventID), INACTIVE); break;
            case EventBlock1 or EventBlock2: PlayerAt(In(-68, 350), DOWN); break;
        }
    }

    /// <summary>
    /// The last arm catches whatever is not listed. Both callers let only the three boss events
    /// through, so a new one needs an arm here and a place in both of their patterns.
    /// </summary>
    static int SpawnerOf(int bossEvent) => bossEvent switch { EventBossWin1 => SpawnerBoss1, EventBossWin2 => SpawnerBoss2, _ => SpawnerBoss3 };

    /// <summary>The player and a rival look at each other over the water.</summary>
    void AcrossTheBasin(int floor, int rival)
    {
        // With the rival at y 200 and the player at -207, the camera at -3 is midway. The fish of
        // Parts 3 and 5 appear at that same centre.
        NpcIn(floor, rival, -68, 200, DOWN);
        PlayerAt(In(-68, -207), UP);
        CameraAt(In(-68, -3));
    }

    /// <summary>
    /// Also moves the camera to the fish, so callers need no CameraAt. Part 9 passes 0.42 to get a
    /// smaller fish than the usual 0.6.
    /// </summary>
    void FishShadowStart(int fish, Vector2 place, float size = 0.6f)
    {
        CameraAt(place);
        Run(LordSurfaces(fish, place, rotation: 0, inside: true, size: size));
    }

    /// <summary>The second prototype is so fast that its head has left before its tail is there.</summary>
    IEnumerator<Wait> OnlyItsTailComes()
    {
        Vector2 place = In(-68, -3);
        CameraAt(place);
        // Lets the shadow finish arriving before it is ended. Only then does the tail fade in, 30
        // lower and on the fish layer.
        yield return Run(FishShadow(FishBossID2, place, rotation: 0, inside: true));
        direction.EndEventFishShadow();
        Put("tail-that-is-late", place - new Vector2(0, 30)).OnLayer(MapLayer.FISH).Faded(0).Fade(1, 0.8f);
    }

    /// <summary>Sets up the anglers' supper around a campfire, without the shore's fog.</summary>
    void Campfire()
    {
        After(0.2f, () => Weather(AreaData.WeatherType.NONE));      // the shore sets its own weather first
        // The with expression makes changed copies, so onHoliday itself keeps its entries as they
        // are.
        Crowd(onHoliday.Select(angler => angler with { Skin = Skins.BlackSuit(angler.Npc) }));
        Put("thing/campfire", new(1770, 12000));
        Put("thing/potatoes", new(1715, 11985)).Scaled(0.7f);
        Blankets(0.66f, -34);
        CameraAt(new(1850, 12130));
    }

    /// <summary>
    /// below is added to y and has to be negative to lay a blanket under a rival's point: -46 in
    /// the laboratory, -34 at the campfire with smaller blankets.
    /// </summary>
    void Blankets(float scale, float below)
    {
        foreach (var rival in Rivals) Put("thing/blanket", rival.GetPos() + new Vector2(0, below)).Scaled(scale).Raised(10);
    }

    /// <summary>Sio sits down at the basin, and the three line up beside her.</summary>
    IEnumerator<Wait> MatchBegins()
    {
        Character[] anglers = [.. All(SIO_ID), .. Rivals];
        // Sio is first in the array and goes to x -200. The rivals follow at -275, -350 and -425,
        // 75 apart.
        for (int i = 0; i < anglers.Length; i++) Walk(anglers[i], In(-200 - 75 * i, 175), 2);
        Walk(Who(NAT_ID), In(-160, 260), 1);
        CameraAt(In(-220, 130));
        // Slightly longer than the 2 seconds of the walks, so the turning and sitting below come
        // after the arrival.
        yield return 2.1f;
        Face([.. anglers, .. All(NAT_ID)], DOWN);
        // The row of anglers is to the left of these onlookers, hence a different direction from
        // the one above.
        Face([player, pig, .. All(MONDAY_ID, TUESDAY_ID, WEDNESDAY_ID, THURSDAY_ID)], LEFT);
        Sit(Who(SIO_ID));
        RodImage(Rivals, RodID);
    }

    IEnumerator<Wait> StartSioDen()
    {
        // Leaves the camp on view for a second before Den starts.
        yield return 1f;
        yield return Run(Den(SIO_ID));
    }
}
