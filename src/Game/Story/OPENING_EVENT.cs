/*
 * Leads the player through the opening events in the order of their numbers. OnWait works out from
 * what is already over whether he may fish, which spots are open and what the pig does. OnStart,
 * OnMark and OnCue then set the stage for a running event, and OnEnd hands out its gifts and lifts
 * the limits through Reset, until the next OnWait sets those still due. The first lord's event
 * differs in that _update watches for an unlocked area and starts it. Props and the buzzing flag
 * are kept in fields because one step puts them up and a later one changes or ends them.
 */
using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using static Game.MasterData.EventData;

namespace Game.Story;

/// <summary>
/// How the player comes to the island, learns to fish, and meets the first lord. What he may do meanwhile follows from how
/// far he is, and is set up anew whenever one of these events opens: so it does not matter where a game was interrupted.
/// </summary>
public sealed class OPENING_EVENT : Stage
{
    /// <summary>
    /// The order of the numbers counts, since OnWait treats everything up to EVENT_PIG_1 as the
    /// silent beginning. HOUSE_ID lies in the same range but is a warp, used only with EnableWarp.
    /// </summary>
    const int
        EVENT_INTRO = 10001, EVENT_PIG_1 = 10002, EVENT_NPC_PIG_1 = 10003, EVENT_FISHING_1 = 10004, EVENT_PIG_2 = 10005,
        EVENT_NPC_PIG_2 = 10006, EVENT_FISHING_2 = 10007, EVENT_TICKET = 10008, EVENT_NUSHI_SHDOW = 10009, EVENT_BRIDGE = 10010, HOUSE_ID = 10011,
        EVENT_NUSHI_1 = 10012, EVENT_NUSHI_2 = 10013, EVENT_NUSHI_LOSE = 10014, EVENT_NUSHI_WIN = 10015, EVENT_BLOCK = 10016,
        EVENT_MONEY_TREE_BLOCK = 10097, EVENT_UZUSHIO_BLOCK = 10098;

    /// <summary>
    /// UNLOCK_ID is the area whose unlocking lets the first lord's event begin. TICKET_ID and
    /// SUMAPO_ID are handed over with Give, while SECOND_FISH_ID goes to ChangeEventFish.
    /// </summary>
    const int SECOND_FISH_ID = 901, UNLOCK_ID = 1, TICKET_ID = 9, SUMAPO_ID = StoryItem.Sumapo;

    /// <summary>Fishing spots: the three of these lessons, those of the first beach, and those around the first lord.</summary>
    const int Spot1 = 201, Spot2 = 202, Spot3 = 203, Shore1 = 1, Shore2 = 2, LordsShore1 = 3, LordsShore2 = 4;

    /// <summary>
    /// The player's place in the intro, then the two places for the teaching arrow.
    /// </summary>
    static readonly Vector2 lying = new(581, 34), atButton = new(120, -292), atPond = new(-150, -365);

    /// <summary>What is left of the ferry; and where the pig holds its sign, from where it stands.</summary>
    static readonly Vector2 adrift = new(850, 290), inTrotter = new(24, -26);

    /// <summary>
    /// The first lets _update begin the lord's event only once. The second is set when the lord is
    /// won and keeps OnWait from touching the fishing spots while the game goes back to the title.
    /// </summary>
    bool m_nushiEventStartFlg, _backTitleFlag;
    /// <summary>
    /// Each stays null until its event has put it up, so cues and marks that may come without it
    /// have to check.
    /// </summary>
    Prop? sign, firstCatch, lord;
    /// <summary>
    /// Kept so that the flopping can be stopped before the fish is thrown.
    /// </summary>
    Routine? flopping;

    /// <summary>The lord's buzzing goes through all that stands on the north beach.</summary>
    bool isBuzzing;

    /// <summary>Whether an event sets the lessons up anew; blocks and talks in between do not.</summary>
    static bool IsInitEvent(int eventID) =>
        eventID is not (EVENT_NPC_PIG_1 or EVENT_NPC_PIG_2 or EVENT_NUSHI_LOSE or EVENT_BLOCK or EVENT_MONEY_TREE_BLOCK or EVENT_UZUSHIO_BLOCK);

    /// <summary>
    /// Sets up what is allowed while this event is awaited. It relies on IsOver rather than on what
    /// earlier events left behind, so it gives the same result after a restart.
    /// </summary>
    protected override void OnWait(int eventID)
    {
        // A block or a talk in between returns here and leaves the limits of the current lesson as
        // they are.
        if (!IsInitEvent(eventID)) return;
        world.IsFishing = IsOver(EVENT_PIG_1);
        Rod(player, IsOver(EVENT_PIG_1));
        if (!_backTitleFlag) SetEventSpawner();
        // Reset takes the pig out of NPC mode at the end of every lesson event, so it has to be
        // put back here until the second fishing lesson is over.
        pig.SetNpcMode(!IsOver(EVENT_FISHING_2));
        Point(EventType.AREA, EVENT_TICKET, IsOver(EVENT_FISHING_2) && !IsOver(EVENT_TICKET));
        Enable(EventType.AREA, EVENT_TICKET, eventID == EVENT_TICKET);
        EnableWarp(HOUSE_ID, IsOver(EVENT_PIG_1));
        // True for the intro and the first talk with the pig: only the waves are heard. The
        // music's gain stays at 0 until EVENT_PIG_1 starts.
        if (eventID <= EVENT_PIG_1)
        {
            BgmStop();
            SoundManager.Instance.volumeBGM.gain = 0;
            // Stopped first, so that the second of these two waits does not lay another loop over
            // the first.
            SoundStop(GAME_DEF.SE_41_WAVE);
            SoundLoop(GAME_DEF.SE_41_WAVE);
        }
        switch (eventID)
        {
            case EVENT_INTRO:
                // The intro begins in the dark with the player on his side, turned by -90 degrees.
                // Marks 0 and 1 of the same event open the view and set him upright.
                world.UnmaskFadeOut(0, default, 0, 0);
                FadeOut(FRONT, 0);
                Place(player, lying);
                player.StartRotateAnime(0, 0, -90, 0);
                break;
            case EVENT_PIG_1:
                // Only the first wait puts the sign up; a repeated one keeps it, and with it any
                // picture a cue has given it.
                sign ??= PutIn(OUTSIDE, "welcome-sign", pig.GetPos() + inTrotter).Raised(40).Stays();
                world.SetGuideTarget(Vector2.One);
                screen.SetGuideVisible(true);
                direction.StartArrowAnime(atButton, 0);
                break;
            // The marker always stands on the spot that SetEventSpawner has opened for that stage:
            // Spot1 here, then Spot2, and Spot3 for the lord.
            case EVENT_FISHING_1:
                SpawnerMark(Spot1, EventCategory.MAIN);
                direction.StartArrowAnime(atButton, 0);
                break;
            case EVENT_FISHING_2: SpawnerMark(Spot2, EventCategory.MAIN); break;
            case EVENT_NUSHI_WIN: SpawnerMark(Spot3, EventCategory.MAIN); break;
        }
    }

    public override void _update()
    {
        if (IsWaiting(EVENT_FISHING_1)) PointAt(EventType.FISHING);
        else if (IsWaiting(EVENT_PIG_1)) PointAt(EventType.NPC);
        // No talk or touch opens this event, so the unlocking is polled. Setting the flag before
        // the trigger keeps later updates from trying again.
        if (m_nushiEventStartFlg || !IsWaiting(EVENT_NUSHI_1) || !user.areaUnlockData.IsUnlock(UNLOCK_ID)) return;
        m_nushiEventStartFlg = true;
        if (world.ScriptTriggerEventReady(EVENT_NUSHI_1) && !world.IsEvent) world.EventStart(0);

        // The arrow shows the large button as soon as that offers what is to be learnt.
        void PointAt(EventType what) => direction.SetArrowAnimeActive(world.IsOperation && world.IsActionsSwitchActive && world.actionsSwitchEvent == what);
    }

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_INTRO:
                user.systemData.SetStartDate();
                Put("last-plank", adrift);
                break;
            case EVENT_PIG_1:
                // The intro puts the plank in as well, but a game resumed after the intro starts
                // here and needs its own.
                Put("last-plank", adrift);
                // Ends the waves that OnWait set going, and gives the music back its volume.
                SoundManager.Instance.stopSEAll();
                SoundManager.Instance.volumeBGM.gain = 1;
                break;
            case EVENT_PIG_2:
                firstCatch = Put("マハゼa", pig.GetPos() + new Vector2(84, -70)).Scaled(0.6f);
                // Runs on through the talk until mark 0 of this event stops it.
                flopping = Run(Flops(firstCatch));
                break;
            case EVENT_FISHING_2: PlayerAt(pig.GetPos(), UP, distance: 100); break;
            case EVENT_TICKET: PlayerAt(m_eventManager.GetTouchEventPos(EventType.AREA, EVENT_TICKET), UP, pig: 100, pigFaces: true); break;
            case EVENT_NUSHI_SHDOW:
                Face(player, DOWN);
                PigAt(player.GetPos() + new Vector2(8, 14), DOWN);
                break;
            case EVENT_NUSHI_2:
                PlayerLooksLeftAt(new(-610, 2805));
                PuddingAt(new(-720, 2690));
                break;
            case EVENT_NUSHI_WIN:
                PlayerAt(new(-1650, 3098), LEFT, pig: 100, pigFaces: true);
                // Turns both towards the lord, which lies further left at x -1840, whichever way
                // PlayerAt has left them.
                Face([player, pig], LEFT);
                PuddingAt(new(-1530, 3090));
                Spawner(Spot3, INACTIVE);       // the lord lies on the beach, its shadow with it
                lord = PutLord(StoryFish.FirstLord, new(-1840, 3070)).Mirrored().Scaled(0.5f);
                // The lord trembles only because PuddingAt has set isBuzzing just above; with the
                // flag false the routine would end at its first check.
                Run(Trembles(lord));
                break;
        }
    }

    /// <summary>
    /// Cues are matched by name alone, whichever event is running, so a name must not be used for
    /// two things.
    /// </summary>
    protected override void OnCue(int eventID, string cue)
    {
        switch (cue)
        {
            case "turned": sign?.Shows("welcome-sign-back").Raised(40); break;
            case "named": sign?.Shows("welcome-sign-named").Raised(40); break;
            case "out": Walk(pig, player.GetPos() + new Vector2(-BESIDE, 0), 0.8f); break;
            case "still":
                // Every running Trembles reads this flag, so the lord or the cup comes to rest
                // within 0.05 seconds.
                isBuzzing = false;
                Face([player, pig], RIGHT);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_INTRO, 0): world.UnmaskFadeIn(3, player.GetPos(), 0, 5); break;
            case (EVENT_INTRO, 1): player.StartRotateAnime(0, 0, 0, 0.5f); break;
            case (EVENT_PIG_1, 0): Rod(player, true); break;
            case (EVENT_PIG_2, 0):
                // The beats have to end before the throw, or they would go on turning the fish in
                // the air.
                flopping?.Stop();
                if (firstCatch is not null) Run(firstCatch.Toss(pig.GetPos() + new Vector2(-240, -400), 160, 0.8f));
                screen.SetIkesuBtnActive(true, isOnce: true);
                direction.StartArrowAnime(atPond, 180);
                direction.SetArrowAnimeActive(true);
                break;
            case (EVENT_PIG_2, 1):
                screen.SetIkesuBtnActive(false, isOnce: false);
                direction.EndArrowAnime();
                break;
            case (EVENT_TICKET, 0): Point(EventType.AREA, EVENT_TICKET, false); break;
            case (EVENT_TICKET, 1):
                // Holds the talk while the shadow plays. StartNushiEvent waits 1 + 1.1 + 3 = 5.1
                // seconds itself, which leaves 4.9 of the 10 for the shadow's rising and the
                // camera's return. Lengthen one and the other must follow.
                TalkWaits(10);
                Run(StartNushiEvent());
                break;
            case (EVENT_BRIDGE, 0): screen.IkesuPopOpen(); break;
            case (EVENT_NUSHI_WIN, 0):
                TalkWaits(2);
                WhiteFlash();
                break;
            case (EVENT_NUSHI_WIN, 1):
                // Leaves time for the lord to fade within a second while the item begins to shine;
                // mark 2 ends the shine.
                TalkWaits(3.5f);
                lord?.Fade(0, 1);
                Run(direction.StartShineItem(SUMAPO_ID));
                break;
            case (EVENT_NUSHI_WIN, 2):
                TalkWaits(1);
                Run(direction.EndShineItem());
                break;
            case (EVENT_NUSHI_WIN, 3): screen.SumapoPopOpen(1, 4, 5, 6, 7, 8, 9); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // Comes before the switch, so that what an event sets at its end is not undone by the
        // general release.
        if (IsInitEvent(eventID)) Reset();
        // The intro's end must leave the music silent, because the wait for EVENT_PIG_1 is silent
        // too.
        if (IsOver(EVENT_PIG_1)) SoundManager.Instance.volumeBGM.gain = 1;
        switch (eventID)
        {
            case EVENT_PIG_1:
                EnableWarp(HOUSE_ID, true);
                sign?.TakeAway();
                break;
            case EVENT_PIG_2:
                user.ChangeEventFish(StoryFish.First);
                screen.SetIkesuBtnActive(true, isOnce: false);
                break;
            case EVENT_FISHING_2: user.ChangeEventFish(SECOND_FISH_ID); break;
            case EVENT_TICKET: Give(TICKET_ID); break;
            case EVENT_BRIDGE: world.SetEventEndTutrialPop((int)Popups.SocialQuest.TutorialType.AREA); break;
            case EVENT_NUSHI_WIN:
                Give(SUMAPO_ID);
                // Set before the change of scene, so that an OnWait on the way out leaves the
                // spots as Reset has put them.
                _backTitleFlag = true;
                SceneController.Instance.toScene(MainEngine.TitleSceneName);
                break;
            // The three blocks only put the player back to a fixed place. They are no lesson
            // events, so Reset has not run and his limits still hold.
            case EVENT_BLOCK:
                Place(player, new(-2250, -1500));
                Face(player, RIGHT);
                break;
            case EVENT_MONEY_TREE_BLOCK: PlayerAt(new(370, -1400), UP); break;
            case EVENT_UZUSHIO_BLOCK: PlayerAt(new(2300, -500), LEFT); break;
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        // The limits lie on the world, the pig, the player and the screen, not on this stage, so
        // they have to be lifted when it goes.
        Reset();
    }

    /// <summary>Lifts all restrictions of the lessons.</summary>
    void Reset()
    {
        // A limit added to OnWait needs its release here, or it stays on after the lessons.
        world.IsFishing = true;
        SetEventSpawnerReset();
        pig.SetNpcMode(false);
        Rod(player, true);
        Point(EventType.AREA, EVENT_TICKET, false);
        direction.EndArrowAnime();
        screen.SetIkesuSellButton(true);
        world.SetUnmaskFadeAlpha(0);
        world.SetFadeAlpha(BACK, 0);
        FadeColor(BACK, Color.Black);
        screen.SetMapActive(true, isOnce: false);
    }

    /// <summary>Fish bite only where the next lesson is.</summary>
    void SetEventSpawner()
    {
        // Asks for the furthest event first, since whoever has passed it has passed the earlier
        // ones too. With EVENT_PIG_2 over but not EVENT_FISHING_2, the first two tests fail and
        // Spot2 opens. Between EVENT_FISHING_1 and EVENT_PIG_2 no spot is open at all.
        if (IsOver(EVENT_NUSHI_WIN)) SetEventSpawnerReset();
        else if (IsOver(EVENT_FISHING_2)) Spots(shore: NONE, open: Spot3);
        else if (IsOver(EVENT_PIG_2)) Spots(shore: INACTIVE, open: Spot2);
        else if (IsOver(EVENT_FISHING_1)) Spots(shore: INACTIVE, open: null);
        else Spots(shore: INACTIVE, open: Spot1);
    }

    /// <summary>
    /// Opens at most one lesson spot: a null equals none of the three, so all are closed. The
    /// lord's shores stay closed whatever is passed in.
    /// </summary>
    void Spots(SpawnArea.EventState shore, int? open)
    {
        Spawner(Shore1, shore);
        Spawner(Shore2, shore);
        Spawner(LordsShore1, INACTIVE);
        Spawner(LordsShore2, INACTIVE);
        foreach (int spot in (ReadOnlySpan<int>)[Spot1, Spot2, Spot3]) Spawner(spot, spot == open ? ACTIVE : INACTIVE);
    }

    /// <summary>
    /// The ordinary shores lose their event state, but the lesson spots are closed, as they serve
    /// only the lessons.
    /// </summary>
    void SetEventSpawnerReset()
    {
        foreach (int spot in (ReadOnlySpan<int>)[Shore1, Shore2, LordsShore1, LordsShore2]) Spawner(spot, NONE);
        foreach (int spot in (ReadOnlySpan<int>)[Spot1, Spot2, Spot3]) Spawner(spot, INACTIVE);
    }

    void PuddingAt(Vector2 place)
    {
        // Has to be set before Run, because Trembles checks it before its first step.
        isBuzzing = true;
        Put("pudding-stool", place);
        Run(Trembles(Put("pudding-and-cup", place + new Vector2(0, 34)).Raised(40)));
    }

    IEnumerator<Wait> Trembles(Prop thing)
    {
        // Read once, so the thing swings 2 to either side of where it stood at the start and does
        // not drift. Moving it by other means meanwhile would have no lasting effect.
        var place = thing.Object.World;
        for (int side = 1; isBuzzing && thing.IsAlive; side = -side)
        {
            thing.At(place + new Vector2(2 * side, 0));
            yield return 0.05f;
        }
    }

    /// <summary>A fish on land: three quick beats, then it looks at the pig.</summary>
    static IEnumerator<Wait> Flops(Prop fish)
    {
        // One round takes 6 x 0.09 = 0.54 seconds of beating and 1.1 of rest, in which the fish
        // keeps the last angle, -24.
        while (fish.IsAlive)
        {
            foreach (float degrees in (float[])[12, -24, 12, -24, 12, -24])
            {
                fish.Turned(degrees);
                yield return 0.09f;
            }
            yield return 1.1f;
        }
    }

    /// <summary>The first lord's shadow rises, turns and swims off.</summary>
    IEnumerator<Wait> StartNushiEvent()
    {
        var at = new Vector2(0, 980);
        CameraTo(at, blended: true);
        BgmStop(1);
        yield return 1f;
        // Waits until the shadow has fully appeared. The turn and the swim below are not waited
        // for in this way, so the pauses after them, 1.1 for 1 second and 3 for 3, have to cover
        // their length.
        yield return Run(direction.StartEventFishShadow(StoryFish.FirstLord, at, 270, inside: false));
        direction.RotateEventFishShadow(90, 1);
        yield return 1.1f;
        direction.MoveEventFishShadow(at + new Vector2(0, 700), 3);
        yield return 3f;
        direction.EndEventFishShadow();
        world.EventCameraFocusReset(isMove: false, isFade: true);
        Bgm(GAME_DEF.BGM_15_PIG);
    }
}
