/*
 * Plays the last story events, with OnMark handing the mark number to one method for each long
 * event. The marks form a sequence and lean on each other: a fade to white at one mark is cleared
 * by FinishWhiteFade at the next, and the props held in lunch and clock are changed later. Effects
 * that take time are coroutines given to Run. OnEnd stops spawners and sounds, moves the stored
 * start position along with the story, and after the rocket sends the game to the title.
 */
using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 67: the creature says 「もしもし」, the player answers, and a rocket takes him to the beach where it all began.</summary>
public sealed class MAIN_67_EVENT : LastCredits
{
    const int EventPart1 = 17701, EventPart2 = 17702, EventPart3 = 17703, EventPart4 = 17704, EventPartEx = 17799, EventObjSmoke = 17732, EventObjRod = 17733;

    /// <summary>The chairman, and his mother.</summary>
    const int NpcHl = StoryCast.Chairman, NpcMother = StoryCast.Machi;

    const int SpawnerBoss = 261, SpawnerBoss30 = 262, ItemRodId = MAIN_66_EVENT.ItemRodId, ItemLegendRodId = 3996,
        AreaEndWorld = StoryRoom.LastWorld, AreaHl = StoryRoom.TowerTop;

    /// <summary>The creature in its own colour. Both ids under which it is fought have the dark pictures.</summary>
    const int MegalodonDarkReverseID = 960;

    /// <summary>
    /// Color takes parts from 0 to 1, so 224 / 255f gives about 0.88 and 77 / 255f about 0.30. The
    /// f matters: in whole numbers both would come to 0. The alpha of 0.6 lets the scene show
    /// through the flash.
    /// </summary>
    static readonly Color alertRed = new(224 / 255f, 77 / 255f, 77 / 255f, 0.6f);

    /// <summary>Where the two stand on the strip of sand, and the water before them.</summary>
    static readonly Vector2 strand = In(650, -650), deep = In(650, -512);

    /// <summary>
    /// Not built with In, because it is used together with the OUTSIDE area: for the camera in
    /// WorldRefresh, for the player before the launch, and as start position after EventPart3.
    /// </summary>
    static readonly Vector2 tower = new(2459.3f, 10808);

    /// <summary>They call from three sides: Umi and her class; Sio and all the suits; the harbour and the town.</summary>
    static readonly Actor[] _memoryNpc =
    [
        new(UMI_ID, 2307, -1561, LEFT), new(1100, 2243, -1511, RIGHT), new(1101, 2175, -1511, RIGHT), new(1102, 2243, -1611, RIGHT),
        new(1103, 2175, -1611, RIGHT), new(1117, 2107, -1561, RIGHT),
        new(SIO_ID, -1044, 1184), new(NAT_ID, -980, 1212),
        new(MONDAY_ID, -1146, 1106, UP), new(TUESDAY_ID, -1146, 1038, UP), new(WEDNESDAY_ID, -1078, 1106, UP),
        new(THURSDAY_ID, -1078, 1038, UP), new(FRIDAY_ID, -1010, 1106, UP), new(SATURDAY_ID, -1010, 1038, UP), new(19, -942, 1106, UP), new(10, -942, 1038, UP),
        new(TETRA_ID, -1320, -1162), new(POD_ID, -1388, -1162), new(NOA_ID, -1186, -1101, LEFT), new(PIYO_ID, -1254, -1101, RIGHT),
        new(PELU_ID, -1450, -1101), new(NEON_ID, -1516, -1162), new(1008, -1385, -1290.1f), new(1005, -1317, -1290.1f),
        new(1011, -1498, -1307), new(1012, -1211, -1340),
    ];

    /// <summary>
    /// TheAnswer places lunch at mark 12 and takes it away at mark 13. RoofIsGone sets clock, so it
    /// has to run before ThreeMinutesAreOver, which does nothing while clock is null.
    /// </summary>
    Prop? lunch, clock;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EventPart2:
                // EventPart1 sets the same rod and spawner; repeated here, the fight does not
                // depend on that event having just been played.
                RodSkin(ItemRodId);
                MarkedSpawner(SpawnerBoss, ACTIVE);
                break;
            case EventPart3: MarkedSpawner(SpawnerBoss30, ACTIVE); break;
        }
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EventPart1:
                PlayerAt(strand, UP);
                CameraAt(deep);
                RodSkin(ItemRodId);
                break;
            case EventPart2:
                RodSkin(ItemRodId);
                player.FishingAnimeStart();
                break;
            case EventPart3:
                RodSkin(ItemLegendRodId);
                Spawners(INACTIVE, SpawnerBoss, SpawnerBoss30);
                // The pig's own Place comes after PlayerAt, so it is the position that counts: 50
                // to the left of the player and 34 below him.
                PlayerAt(strand, UP, pig: 0);
                Place(pig, In(600, -684));
                Weather(AreaData.WeatherType.NONE);
                break;
            case EventPart4:
                PlayerAt(In(0, 1720), UP);
                // The order is fixed: the first call creates the clock whose face the second one
                // changes. Together they give the room the look it had at the last mark of
                // TheAnswer.
                RoofIsGone();
                ThreeMinutesAreOver();
                break;
            case EventPartEx:
                Area(OUTSIDE);
                PlayerAt(new(0, -100), DOWN);
                MakeRoom(new(0, -100));
                Npc(UMI_ID, 0, -200, UP);
                Dusk(new(0, 0));
                Lantern(new(52, -230));
                Glow(new(0, 110)).Scaled(2).Faded(0.4f);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID)
        {
            // Mark numbers start from 0 in each event, which is why each long one has its own
            // method. EventPartEx opens its pop-up at whatever mark comes.
            case EventPart1: ItRises(mark); break;
            case EventPart2: BothEndsOfTheLine(mark); break;
            case EventPart3: TheAnswer(mark); break;
            case EventPart4: HomeByRocket(mark); break;
            case EventPartEx: world.ZukanCompletePopOpen(); break;
        }
    }

    void ItRises(int mark)
    {
        switch (mark)
        {
            case 0: Run(BossDisplayEvent(musicFlag: true)); break;
            // The shake is given far more time than the scene needs; mark 2 ends it by killing the
            // camera sequence and then sets the camera straight.
            case 1: CameraShake(9999); break;
            case 2:
                world.EventCameraSequenceKill();
                CameraAt(deep);
                break;
            case 3: Run(BossHide()); break;
            case 4: MarkedSpawner(SpawnerBoss, ACTIVE); break;
        }
    }

    /// <summary>The scene in the middle of the last fight.</summary>
    void BothEndsOfTheLine(int mark)
    {
        switch (mark)
        {
            // Marks 0 and 3 turn the view white, and the marks after them work behind it: mark 1
            // moves the player and mark 4 changes the rod. FinishWhiteFade then clears the view.
            case 0 or 3: Run(WhiteFadeOut()); break;
            case 1:
                Place(player, strand);
                PigAt(strand + new Vector2(BESIDE, 0), UP);
                CameraAt(strand);
                player.FishingAnimeStart();
                Run(FinishWhiteFade(1));
                break;
            case 2: Run(StartRodShine()); break;
            case 4:
                RodSkin(ItemLegendRodId);
                Run(FinishWhiteFade(0.5f));
                break;
            case 5: Run(direction.EndShineEffect()); break;
            case 6: world.MegalodonRetry(); break;
        }
    }

    void TheAnswer(int mark)
    {
        switch (mark)
        {
            // He starts 400 to the right of the player, which leaves him room to walk up to (760,
            // -690) on the cue "nearer".
            case 0: NpcIn(AreaEndWorld, NpcHl, 1050, -750, LEFT); break;
            case 1:
                CameraAt(deep);
                Run(BossDisplayEvent(musicFlag: false));
                break;
            case 2:
                // The whole crowd is placed at once, and the camera then visits the three groups
                // at marks 2, 3 and 4, beginning at Umi's own position. Sit and Rod are switched
                // off for everybody, so that nobody keeps a seat or a rod from another scene.
                CameraAt(In(2307, -1561));
                CrowdIn(AreaEndWorld, _memoryNpc);
                foreach (var who in All(_memoryNpc))
                {
                    Sit(who, false);
                    Rod(who, false);
                }
                break;
            case 3: CameraAt(In(-1044, 1156)); break;
            case 4: CameraAt(In(-1354, -1162)); break;
            case 5: CameraAt(deep); break;

            // It has a colour, swims off, and the island is back.
            case 6: Run(WhiteFadeOut()); break;
            case 7:
                // The picture is changed while white covers the creature, so the new colour is
                // simply there when the view clears.
                Run(direction.ChangeMegalodonImage(MegalodonDarkReverseID, 0));
                Run(FinishWhiteFade(0.5f));
                break;
            case 8: Run(BossHide()); break;
            case 9:
                CameraAt(In(648.6f, -244));
                // This zoom holds through WorldRefresh, which changes the area behind white, and
                // ends with ZoomBack at mark 11.
                Zoom(1700);
                Hide([player, pig, .. All(NpcHl)]);
                break;
            case 10: Run(WorldRefresh()); break;

            // On the tower a telephone rings.
            case 11:
                Area(AreaHl);
                RoofIsGone();
                Show([player, pig]);
                PlayerAt(In(0, 1580), UP);
                CameraAt(In(0, 1680));
                NpcIn(AreaHl, NpcHl, 0, 1630, UP);
                ZoomBack();
                break;
            case 12:
                NpcIn(AreaHl, NpcMother, 0, 1580, UP);
                // NpcMother has just been given (0, 1580), where the player has stood since mark
                // 11, so he and the pig move to the sides, 96 left and right of the middle.
                Place(player, In(-96, 1680), RIGHT);
                PigAt(In(96, 1680), LEFT);
                CameraAt(In(0, 1700));
                Face(Who(NpcHl), DOWN);
                WalkBack(Who(NpcHl), In(0, 1690), 0.4f);
                lunch = Put("thing/lunchbundle", In(44, 1540)).Scaled(0.7f);
                break;
            case 13:
                Hide(All(NpcHl, NpcMother));
                lunch?.TakeAway();
                PlayerAt(In(0, 1680), UP);
                break;
            case 14: Run(StartAlert()); break;
            case 15:
                FadeColor(FRONT, Color.Black);
                ThreeMinutesAreOver();
                break;
        }
    }

    void HomeByRocket(int mark)
    {
        switch (mark)
        {
            case 0: Run(StartAlert()); break;
            // The pig keeps this tilt through the flight until mark 7 sets it to 0. The player's
            // -90 from mark 2 is turned back by ExplodeHl on the way.
            case 1: Tilt(pig, -60, 0); break;
            case 2:
                Run(StartAlert());
                Face(player, UP);
                Tilt(player, -90, 0);
                break;
            case 3:
                Area(OUTSIDE);
                CameraAt(new(2459.3f, 11100));
                Place(player, tower);       // not yet behind it, or it would turn to glass for him
                // They stay hidden until ExplodeHl shows them at the moment of the launch.
                Hide([player, pig]);
                Zoom(800);
                break;
            case 4: Run(ExplodeHl()); break;
            case 5: ZoomBack(); break;
            case 6:
                Run(WhiteFadeOut());
                // The waves start with the fade and stop at mark 7, so they are heard while there
                // is nothing to see.
                SoundLoop(GAME_DEF.SE_41_WAVE);
                break;

            // Washed ashore, as on the first day.
            case 7:
                // Set up behind the white of mark 6. The player lies at a tilt of 90 with his rod
                // as an object beside the scene; mark 8 raises him within a second, and mark 9
                // swaps the object for the rod in his hand.
                CameraAt(new(2030, 9350));
                Weather(AreaData.WeatherType.NONE);
                Place(player, new(2030, 9350), DOWN);
                Tilt(player, 90, 0);
                Rod(player, false);
                PigAt(new(2094, 9350), LEFT);
                Tilt(pig, 0, 0);
                Spot(EventObjRod, true);
                SoundStop(GAME_DEF.SE_41_WAVE);
                Run(FinishWhiteFade(0.5f));
                break;
            case 8: Tilt(player, 0, 1); break;
            case 9:
                Spot(EventObjRod, false);
                RodSkin(ItemRodId);
                Rod(player, true);
                break;
            case 10: Run(Ending()); break;
            case 11: Run(EndingContinue()); break;
        }
    }

    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "nearer":
                Walk(Who(NpcHl), In(760, -690), 2);
                CameraAt(strand);
                break;
            case "class": Jump(All(_memoryNpc), 2); break;
            case "carries": lunch?.Raised(20).Move(In(36, 1655), 0.6f); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        switch (eventID)
        {
            case EventPart1: SoundStop(GAME_DEF.SE_36_RAIN); break;
            case EventPart2: Spawners(INACTIVE, SpawnerBoss, SpawnerBoss30); break;
            case EventPart3:
                // The start position follows the story: the tower after EventPart3, where the
                // rocket leaves, and (0, -100) after EventPart4.
                user.systemData.SetStartPos(tower.X, tower.Y);
                DeleteEventFish(id => FishingBattle.IsMegalodon(id));      // it has swum off
                break;
            case EventPart4:
                user.achieveData.UpdateAchieveMaxCount(AchieveType.StoryClear, 1, true);
                user.systemData.SetStartPos(0, -100);
                // Comes last, after the achievement and the start position are set, since the
                // title replaces the scene. It is given to screen, and ToTitle is static, so it
                // needs nothing of this chapter.
                screen.Run(ToTitle());
                break;
        }
    }

    /// <summary>Shows the tower's top room as a ruin, with props before its wall.</summary>
    void RoofIsGone()
    {
        // Needed both at mark 11 of TheAnswer and at the start of EventPart4. A call puts new
        // props, and clock then points at the newest one.
        Put("room/open-roof", In(0, 1992));
        Put("room/great-machine-burst", In(0, 1806));
        clock = Put("room/wait-clock", In(-210, 1830)).Scaled(0.6f).Turned(8);
    }

    void ThreeMinutesAreOver() => clock?.Shows("wait-clock-over");

    /// <summary>Goes to the title, once a change of scene that still runs is over: it would refuse another.</summary>
    static IEnumerator<Wait> ToTitle()
    {
        while (SceneController.Instance.IsSceneChanging) yield return Wait.Step;
        SceneController.Instance.toScene("TitleScene");
    }

    IEnumerator<Wait> BossDisplayEvent(bool musicFlag)
    {
        // The creature rises 62 above the point called deep. Its picture is set once the shine has
        // ended, and Resume waits one second more. With musicFlag the music starts again before
        // that; TheAnswer passes false and leaves the music alone.
        yield return Run(DarkFlash());
        yield return Run(direction.StartShineNushi(In(650, -450), StoryFish.MegalodonDark, 0, 250));
        Run(direction.ChangeMegalodonImage(StoryFish.MegalodonDark, 0));
        yield return 1f;
        if (musicFlag) screen.RePlayBgm(0);
        Resume();
    }

    /// <param name="sec">How long the view stays white.</param>
    IEnumerator<Wait> FinishWhiteFade(float sec)
    {
        // Expects the view to be white already, from a WhiteFadeOut at the mark before. A bare
        // float is yielded as that many seconds.
        yield return sec;
        yield return Run(WhiteFadeIn());
    }

    IEnumerator<Wait> StartRodShine()
    {
        // Two flashes of white, the second of which covers the start of the rod's shine. That
        // shine is not waited for and goes on until mark 5 ends it. The waits add up to 1 + 0.4 +
        // 0.4 + 0.4 + 0.6 + 0.4 + 0.6 = 3.8 seconds.
        yield return 1f;
        FadeColor(BACK, Color.White);
        Sound(GAME_DEF.SE_24_KIRA);
        yield return FadeOut(BACK, 0.4f);
        yield return 0.4f;
        yield return FadeIn(BACK, 0.4f);
        yield return FadeOut(BACK, 0.6f);
        Run(direction.StartShineLegendRod());
        yield return 0.4f;
        yield return Run(WhiteFadeIn(0.6f));
    }

    IEnumerator<Wait> WorldRefresh()
    {
        // The area changes at full white, and the white is held for 2.5 seconds. Player and pig
        // are still hidden from mark 9, so the island comes back without them.
        yield return 1f;
        yield return FadeToWhite();
        Area(OUTSIDE);
        CameraAt(tower);
        yield return 2.5f;
        yield return Run(WhiteFadeIn());
    }

    IEnumerator<Wait> StartAlert()
    {
        // A flash takes 0.4 seconds up and 0.4 down, with 0.3 between two flashes and 1 after the
        // last: 3.2 + 0.9 + 1 = 5.1 seconds until Resume.
        const int flashes = 4;
        FadeColor(BACK, alertRed);
        for (int flash = 1; flash <= flashes; flash++)
        {
            yield return FadeOut(BACK, 0.4f);
            yield return FadeIn(BACK, 0.4f);
            yield return flash < flashes ? 0.3f : 1f;
        }
        // The colour stays with the BACK layer after this method ends, so without this line the
        // next fade there could come out red.
        FadeColor(BACK, Color.Black);
        Resume();
    }

    IEnumerator<Wait> ExplodeHl()
    {
        // Shared by the tilt and the flight, so the player is upright just when the rocket has
        // finished its climb.
        const float flightSec = 3.5f;
        CameraTo(new(2459.3f, 11500), moving: true, blended: true);
        CameraShake(3);
        Spot(EventObjSmoke, true);
        Sound(GAME_DEF.SE_37_THUNDER);
        Show([player, pig]);
        Face([player, pig], DOWN);
        Tilt(player, 0, flightSec);
        Scenery.Watched = null;     // the tower must not turn to glass for somebody who flies out of it
        var rocket = Put("event/flying-rocket", player.GetPos()).Raised(-200);
        // InSine starts slowly: after half the time y has covered about 29 percent of the 1300
        // units and stands near 11581. The three positions come from the same y, so the pig stays
        // 50 below the player and the rocket 20 above him.
        yield return this.Number(11200, 12500, flightSec, y =>
        {
            player.Object.World = new(2458, y);
            pig.Object.World = new(2520, y - 50);
            rocket.At(new(2458, y + 20));
        }).Ease(Ease.InSine);
        rocket.TakeAway();
        // Watched is static and would stay null beyond this chapter, so it has to be given back to
        // the player before the scene goes on.
        Scenery.Watched = player.Object;
        Resume();
    }
}
