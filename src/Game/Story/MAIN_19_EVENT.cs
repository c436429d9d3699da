/*
 * Stages the return match in four main events: arrival, challenge, fight and victory. The victory
 * runs through numbered marks, from the lord's reception desk back to the shore, then to the
 * friends' boat and the credits. The boat and its movement are shared state: BoatIn creates or
 * reuses them, and BoatGone clears both at the end of an event or when the stage is destroyed.
 * Longer steps are coroutines, and the credits finish through a callback that starts EndingEnd.
 */
using System.Numerics;
using Engine;
using Game.Event;
using Game.World;
using static Game.World.NpcManager;

namespace Game.Story;

/// <summary>Chapter 19: the return match against the thunder lord, who turns out to be a receptionist; and the first credits.</summary>
public sealed class MAIN_19_EVENT : Stage
{
    const int EVENT_JO = 11901, EVENT_REVENGE = 11902, EVENT_PIMCH = 11903, EVENT_WIN = 11904;
    const int EVENT_PIKAGORO_BLOCK = 11991, EVENT_LAST_BLOCK = 11992, EVENT_NOMAL_SPAWER = 11994;
    const int AREA_EVENT = 1701, NOMAL_SPAWER = 30, NUSHI_SPAWER = 221, COELACATH_ID = 36, OMAMORI_ID = StoryItem.Charm;

    /// <summary>From here one fishes for the lord.</summary>
    static readonly Vector2 shore = new(-6894, -5145);

    /// <summary>
    /// The boat sails from farOut to mooring at equal height, so it moves straight to the left;
    /// reunion is where the camera rests afterwards.
    /// </summary>
    static readonly Vector2 farOut = new(-5628, -5327), mooring = new(-7608, -5327), reunion = new(-7540, -5260);

    /// <summary>Who has rowed the boat here.</summary>
    static readonly Actor[] crew =
        [new(TETRA_ID, -7748, -5206, UP), new(POD_ID, -7544, -5344, UP), new(UMI_ID, -7383, -5341, UP), new(KEN_ID, -7315, -5341, UP, Skins.KenWithoutGlasses)];

    /// <summary>
    /// Created on first use and kept until BoatGone, so that marks 7 and 8 work on the boat that
    /// mark 6 brought in.
    /// </summary>
    EventBoat? m_boat;
    Tween? m_sequence;

    protected override void OnWait(int eventID)
    {
        switch (eventID)
        {
            case EVENT_PIMCH: MarkedSpawner(NUSHI_SPAWER, ACTIVE); break;
            case EVENT_NOMAL_SPAWER: Spawner(NOMAL_SPAWER, INACTIVE); break;
        }
    }

    /// <summary>
    /// Clears the boat even if the stage goes away before an event has reached OnEnd.
    /// </summary>
    public override void Destroy() => BoatGone();

    protected override void OnStart(int eventID)
    {
        switch (eventID)
        {
            case EVENT_JO:
                PlayerAt(new(-6925, -5030), UP);
                Crowd(MAIN_12_EVENT.Chorus);
                Put("dry-patch", new(-6772, -4945));
                break;
            case EVENT_REVENGE:
                Crowd(MAIN_12_EVENT.Chorus);
                Place(player, shore);
                PlayerAt(shore, DOWN);
                break;
            case EVENT_PIMCH: player.FishingAnimeStart(); break;
            case EVENT_WIN:
                Spawner(NUSHI_SPAWER, INACTIVE);
                Weather(AreaData.WeatherType.NONE, 2);
                FadeColor(BACK, Color.White);
                // Makes the cover opaque at once, without a fade, so the victory opens in plain
                // white.
                world.SetFadeAlpha(BACK, 1);
                PlayerAt(shore, DOWN);
                break;
        }
    }

    protected override void OnMark(int eventID, int mark)
    {
        switch (eventID, mark)
        {
            case (EVENT_REVENGE, 0):
                CameraAt(new(-6894, -5460));
                Run(FishShadow(StoryFish.Coelacanth, new(-6894, -5619)));
                break;
            case (EVENT_REVENGE, 1): Run(StartNushiMove()); break;

            // In the middle of the fight: lightning, and the charm that the class has knitted.
            case (EVENT_PIMCH, 0):
                // Strengthens the storm for the lightning.
                direction.SetWeatherParticleRate(3);
                Run(Thunder());
                break;
            case (EVENT_PIMCH, 1): Run(Omamori()); break;
            case (EVENT_PIMCH, 2):
                TalkWaits(1);
                CameraTo(player.GetPos(), blended: true);
                break;
            // Undoes the pause for the charm: the camera returns, the shining item ends, and the
            // fight is taken up again.
            case (EVENT_PIMCH, 3):
                CameraBack();
                Run(direction.EndShineItem());
                world.CoelacanthRetry();
                break;

            // The lord's reception desk.
            case (EVENT_WIN, 0): PairLooksDown(new(-7620, -5002)); break;
            case (EVENT_WIN, 1):
                // The area changes before the pair is placed, because the next position is a room
                // position made with In.
                Area(AREA_EVENT);
                PairLooksDown(In(380, 10));
                Weather(AreaData.WeatherType.RAIN, 2);
                TalkWaits(1);
                break;
            case (EVENT_WIN, 3): Run(CoelacanthStart()); break;
            case (EVENT_WIN, 4): Run(CoelacanthEnd()); break;
            case (EVENT_WIN, 5): Run(Warp()); break;

            // The friends come, three hours late.
            case (EVENT_WIN, 6):
                BoatIn();
                TalkWaits(9);
                break;
            case (EVENT_WIN, 7):
                // Ends the sailing state before the crew is set down at fixed places around the
                // moored boat.
                m_boat?.IsMove(false);
                Crowd(crew);
                Put("thing/mast", new(-7262, -5372)).Scaled(0.6f);
                Face(Who(KEN_ID), RIGHT);
                CameraTo(reunion, blended: true);
                break;
            case (EVENT_WIN, 8): Run(Sio()); break;
            case (EVENT_WIN, 9):
                player.MoveAnimeLandscape();
                player.Stop();
                break;
            case (EVENT_WIN, 10): Run(Ending()); break;
        }
    }

    protected override void OnEnd(int eventID)
    {
        // Runs for each event that ends, including those without a boat, where it has nothing to
        // destroy.
        BoatGone();
        switch (eventID)
        {
            case EVENT_REVENGE: ShadowGone(); break;
            // Mark 3 ends the shining item too; repeating it here covers an event that ends before
            // that mark.
            case EVENT_PIMCH: Run(direction.EndShineItem()); break;
            case EVENT_WIN:
                // The victory turned the covers white, and later fades would inherit that colour.
                FadeColor(FRONT, Color.Black);
                FadeColor(BACK, Color.Black);
                // Releases the ordinary spot that EVENT_NOMAL_SPAWER holds inactive while it
                // waits.
                Spawner(NOMAL_SPAWER, NONE);
                break;
            case EVENT_PIKAGORO_BLOCK or EVENT_LAST_BLOCK: PlayerAt(shore, DOWN); break;
        }
    }

    /// <summary>The player stands left of the pig, as if they had walked up, and both have turned to the water.</summary>
    void PairLooksDown(Vector2 place)
    {
        PlayerAt(place, UP);
        Face([player, pig], DOWN);
    }

    void BoatIn()
    {
        // Reuses a boat that is already there. If none can be made, the method leaves before it
        // touches camera or sound.
        m_boat ??= Content.Make(nameof(EventBoat))?.Get<EventBoat>();
        if (m_boat is not { } boat) return;
        boat.IsMove(true);
        // An earlier run must not go on pulling the boat while the new one starts from farOut.
        m_sequence?.Kill();
        // Clears running effects, such as the wave loop begun in Warp, before the ship's own
        // sound.
        SoundManager.Instance.stopSEAll();
        boat.Object.World = farOut;
        world.SetEventCameraFollowTarget(boat.Object);
        // After one second the ship sounds, then it covers 1980 units in nine seconds, 220 a
        // second at even speed.
        m_sequence = new Sequence(boat).Pause(1).Call(() => Sound(GAME_DEF.SE_35_SHIP)).Append(boat.MoveTo(mooring, 9, Space.World).Ease(Ease.Linear));
    }

    void BoatGone()
    {
        // The movement is stopped before the boat it moves is destroyed. Setting both fields to
        // null makes a second call harmless and lets BoatIn build a new boat.
        m_sequence?.Kill();
        m_boat.Alive()?.Object.Destroy();
        (m_boat, m_sequence) = (null, null);
    }

    IEnumerator<Wait> StartNushiMove()
    {
        direction.MoveEventFishShadow(new(-6894, -5303), 3);
        CameraAt(new(-6894, -5260));
        // The shadow needs three seconds, so half a second of stillness remains before the talk
        // goes on.
        yield return 3.5f;
        Resume();
    }

    IEnumerator<Wait> Omamori()
    {
        yield return WhiteFlash();
        yield return 1f;
        yield return Run(direction.StartShineItem(OMAMORI_ID));
        Resume();
    }

    /// <summary>The coelacanth appears. Unlike other lords it has no music.</summary>
    IEnumerator<Wait> CoelacanthStart()
    {
        BgmStop(1);
        // Both walk back 130 upwards at the same time while still facing the water; the next line
        // waits out their one second.
        foreach (var who in (Character[])[player, pig]) WalkBack(who, who.GetPos() + new Vector2(0, 130), 1);
        yield return 1f;
        yield return WhiteFlash();
        CameraAt(In(380, -60));
        yield return 0.5f;
        yield return Run(direction.StartShineNushi(In(375, -355), COELACATH_ID, 1, 250));
        yield return 1f;
        Resume();
    }

    IEnumerator<Wait> CoelacanthEnd()
    {
        FadeColor(BACK, Color.White);
        yield return FadeIn(BACK, 2);
        // Not waited for, so the lord's glow ends while the white clears.
        Run(direction.EndShineNushi(1));
        yield return Run(WhiteFadeIn(1));
    }

    /// <summary>Back on the shore, where it has stopped raining.</summary>
    IEnumerator<Wait> Warp()
    {
        yield return WhiteFlash();
        Area(OUTSIDE);
        PairLooksDown(new(-7620, -4990));
        // The copies made by "with" leave the shared chorus of chapter 12 unchanged. Singers stand
        // 66 apart from x -7460, so the third is at -7460 + 132 = -7328.
        Crowd(MAIN_12_EVENT.Chorus.Select((singer, i) => singer with { X = -7460 + 66 * i, Y = -5010 }));
        CameraAt(new(-7500, -5020));
        Weather(AreaData.WeatherType.NONE, 2);
        yield return 1f;
        yield return Run(WhiteFadeIn(1));
        SoundLoop(GAME_DEF.SE_41_WAVE);
    }

    /// <summary>Sio comes out of the cabin.</summary>
    IEnumerator<Wait> Sio()
    {
        Npc(SIO_ID, -7751, -5485, DOWN);
        m_boat?.SetDoorActive(false);
        yield return 1f;
        m_boat?.SetDoorActive(true);
    }

    IEnumerator<Wait> Ending()
    {
        CameraAt(reunion + new Vector2(0, 30));
        // The crew's animations start together without waiting; Sio's, on the next line, is the
        // one that holds the scene.
        foreach (var friend in crew) Run(world.StartDenAnime(friend.Npc, isPig: friend.Npc == TETRA_ID, isPlayer: friend.Npc == TETRA_ID));
        yield return Run(world.StartDenAnime(SIO_ID, false, false));
        yield return 3f;
        Bgm(GAME_DEF.BGM_2_MAIN);
        // The credits take a callback and start EndingEnd through it, so the talk is resumed there
        // and not here.
        yield return Run(direction.StartEnding(() => Run(EndingEnd())));
    }

    /// <summary>Ends the credits. The front cover takes every touch, so it is lifted before the conversation's last lines.</summary>
    IEnumerator<Wait> EndingEnd()
    {
        // The front cover closes first, so the player's move and the end of the credits stay
        // hidden behind it.
        yield return FadeOut(FRONT, 1);
        PlayerAt(new(-6794, -8137), DOWN);
        direction.SetEndingActive(false);
        yield return 1f;
        // Waits for the content to be painted before the cover opens, so that the new place is not
        // shown half drawn.
        yield return Content.Painted;
        yield return FadeIn(FRONT, 1);
        // Resets the colour once the cover is open, when the change cannot be seen, and before
        // Resume lets the last lines run.
        FadeColor(FRONT, Color.Black);
        Resume();
    }
}
