using System.Numerics;
using Engine;
using Game.Battle;
using Game.MainScreen;
using Game.Shell;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>An impatient player: he presses whatever he sees, and waits for nothing.</summary>
static class Fiddler
{
    /// <summary>Seconds in which he must find his way out of whatever he has opened.</summary>
    const float WayOut = 600;

    static readonly EventType[] sights =
        [EventType.SHOP, EventType.TRADE, EventType.SELL, EventType.GACHA, EventType.MONEY_TREE, EventType.DIA_FOUNTAIN, EventType.HARVEST, EventType.MAP_BOX,
            EventType.JUMP_STONE, EventType.LOST_ITEM];

    static readonly string[] scribbles = ["a", "うみ", "OsanpoDaijin", "<size=99>大", "</color><b", "{0}@@%s", "'\";--", "🐟🐟", "   ", new('Ｗ', 70)];

    /// <summary>
    /// fiddle SECONDS [about] [unsteady]: taps, drags, scrolls and types by the play's seed; then he must get back to walking.
    /// With "about" he turns up at shops, machines and shores all over the island; with "unsteady" the server comes and goes.
    /// </summary>
    public static Doing Fiddle(Line line)
    {
        bool goesAbout = line.Words.Contains("about"), isUnsteady = line.Words.Contains("unsteady"), isDown = false;
        if (isUnsteady) LogWatch.Forgive(InitialAssetsDownloader.FailedText.Split('\n')[0]);
        var watch = new Watchdog();
        var hand = new Whims(Chance.Int(0, int.MaxValue - 1), watch);
        for (double end = Clock.Now + line.Float(0); Clock.Now < end; )
        {
            if (isUnsteady && hand.OneIn(isDown ? 12 : 40)) SwitchServer();
            yield return watch.Over(Whim(hand, goesAbout));
            yield return watch.Over(Pass(hand.Pick<float>([0, 0, 0.1f, 0.2f, 0.3f, 0.3f, 0.6f])));
        }
        if (isDown) SwitchServer();
        yield return watch.Over(GetOut(hand));
        Console.WriteLine(watch.Summary);

        void SwitchServer()
        {
            isDown = !isDown;
            watch.Note(isDown ? "server stop" : "server start");
            (isDown ? Server?.Stop() : Server?.Resume())?.Wait();
        }
    }

    static bool IsFree => Unwindowed is { IsOperation: true, IsEvent: false } && Sight.Find("Connecting") is null;

    /// <summary>The world, while it has begun and no window lies over it.</summary>
    static GameManager? Unwindowed =>
        SceneController.Instance is { IsSceneChanging: false, currentScene: MainScene { popUpFlag: 0 } main } ? main.gameManager : null;

    static Doing Whim(Whims hand, bool goesAbout)
    {
        if (TextField.Current is not null && hand.OneIn(2)) return hand.OneIn(4) ? hand.Press(Key.Backspace) : Hand.Type(hand.Pick(scribbles));
        if (Sight.Find(Fights.TapButton) is not null && Answers.TopWindow() is null && !hand.OneIn(4)) return Strike();
        if (Unwindowed is { IsBattle: true } && !hand.OneIn(8)) return Pass(0.5f);     // for a bite
        if (IsFree && (goesAbout || World.IsMining) && hand.OneIn(2)) return TurnUp(hand);
        return Fidget(hand);
    }

    /// <summary>One thing that a hand can do, whatever the screen shows.</summary>
    public static Doing Fidget(Whims hand) => hand.Pick(100) switch
    {
        < 58 => hand.Tap(),
        < 68 => hand.TapTwice(),
        < 72 => hand.Escape(),
        < 75 => hand.Press(Key.Escape),
        < 81 => hand.Press(Key.Enter),
        < 86 => hand.Press(Key.Space),
        < 91 => hand.Press(hand.Pick([Key.Left, Key.Right, Key.Up, Key.Down]), 0.4f),
        < 94 => hand.Scroll(),
        < 97 => hand.Drag(),
        _ => hand.TapAnywhere(),
    };

    /// <summary>A good hit, if the gauge allows one soon: else he would never see what follows a fight that is won.</summary>
    static Doing Strike()
    {
        for (int i = 0; i < 120 && Sight.Find(Fights.TapButton) is { } button; i++)
        {
            if (button.Get<Button>() is { Interactable: true } && GameObject.First<BattleUI>()?.GetHitRank() is HitRank.CRITICAL)
            {
                yield return Hand.Touch(_ => button.Bounds.Centre, 0);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>Puts the player somewhere where the large button does something, and presses it.</summary>
    static Doing TurnUp(Whims hand)
    {
        var (world, events) = (World, World.m_eventManager);
        if (world.IsMining)
        {
            if (Sight.FindAnywhere("Stairs") is not null) return Shortcuts.TakeStairs();
            if (!Fights.Battle.MineFloor.Stones.Any()) return hand.Tap();
            Shortcuts.StandAtStone();
        }
        else if (!world.IsOutSide) return Wanderer.GoToDoor(world);
        else if (hand.OneIn(4) && ShadowAnywhere(hand) is { } shadow && Angling.PlaceFor(shadow.GetPos()) is { } shore)
        {
            world.player.SetPos(shore.At);
            world.player.SetDirection(shore.Looking);
        }
        else if (hand.Pick(sights) is var kind && events.GetEventIDList(kind) is [_, ..] ids && events.GetTouchEvent(kind, hand.Pick(ids)) is { } point)
        {
            world.player.SetPos(point.GetPos() + new Vector2(0, Shortcuts.Soles));
            world.player.SetDirection(Direction.UP);
        }
        return Then(Pass(0.3f), hand.Press(Key.Space));

        static FishShadow? ShadowAnywhere(Whims hand) =>
            World.m_areaManager.Object.All<FishShadow>().Where(shadow => shadow.Object.ActiveInHierarchy).ToList() is [_, ..] all ? hand.Pick(all) : null;
    }

    /// <summary>Out of all windows, talks and fights, mostly by Escape. Then the screen must be there, and his legs must work.</summary>
    static Doing GetOut(Whims hand)
    {
        double latest = Clock.Now + WayOut;
        for (int free = 0; free < 5; free = IsFree ? free + 1 : 0)
        {
            if (Clock.Now > latest) throw hand.Watch.Failure("he does not get back to walking");
            var act = IsFree ? Pass(0)
                : Scenes.Current == "TitleScene" && Answers.TopWindow() is null ? Answers.BeginGame()
                : Scenes.Current == "TitleScene" && hand.OneIn(2) ? hand.Press(Key.Enter)
                : Sight.Find(Reading.Conversation) is not null && Answers.TopWindow() is null ? hand.Tap()
                : hand.OneIn(2) ? hand.Press(Key.Escape) : hand.OneIn(3) ? hand.TapAnywhere() : hand.Tap();
            yield return Then(act, Pass(0.4f));
        }
        if (!Sight.CanReach("menu")) throw hand.Watch.Failure("the buttons of the screen stay away");
        var from = World.player.GetPos();
        foreach (var key in (Key[])[Key.Down, Key.Left, Key.Right, Key.Up])
        {
            yield return hand.Press(key, 0.2f);
            if (!IsFree || World.player.GetPos() != from) yield break;
        }
        throw hand.Watch.Failure("he cannot walk");
    }
}
