using System.Numerics;
using Engine;
using Game.Battle;
using Game.MainScreen;
using Game.Shell;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

// An impatient player: he presses whatever he sees, and waits for nothing.
sealed partial class Player
{
    /// <summary>Seconds in which he must find his way out of whatever he has opened.</summary>
    const float WayOut = 600;

    static readonly EventType[] sights =
        [EventType.SHOP, EventType.TRADE, EventType.SELL, EventType.GACHA, EventType.MONEY_TREE, EventType.DIA_FOUNTAIN, EventType.HARVEST, EventType.MAP_BOX, EventType.JUMP_STONE, EventType.LOST_ITEM];

    static readonly string[] scribbles = ["a", "うみ", "OsanpoDaijin", "<size=99>大", "</color><b", "{0}@@%s", "'\";--", "🐟🐟", "   ", new('Ｗ', 70)];

    /// <summary>
    /// fiddle SECONDS [about] [unsteady]: taps, drags, scrolls and types by the play's seed; then he must get back to walking.
    /// With "about" he turns up at shops, machines and shores all over the island; with "unsteady" the server comes and goes.
    /// </summary>
    IEnumerator<bool> Fiddle(Line line)
    {
        bool goesAbout = line.Words.Contains("about"), isUnsteady = line.Words.Contains("unsteady"), isDown = false;
        using var watch = new Watchdog(forgives: isUnsteady ? InitialAssetsDownloader.FAILED_TEXT.Split('\n')[0] : null);
        var hand = new Hand(Chance.Int(0, int.MaxValue - 1), watch);
        for (double end = Clock.Now + line.Float(0); Clock.Now < end; )
        {
            if (isUnsteady && hand.OneIn(isDown ? 12 : 40)) SwitchServer();
            foreach (bool step in watch.Over(Whim(hand, goesAbout))) yield return step;
            foreach (bool step in watch.Over(Pass(hand.Pick<float>([0, 0, 0.1f, 0.2f, 0.3f, 0.3f, 0.6f])))) yield return step;
        }
        if (isDown) SwitchServer();
        foreach (bool step in watch.Over(GetOut(hand))) yield return step;
        Console.WriteLine(watch.Summary);

        void SwitchServer()
        {
            isDown = !isDown;
            watch.Note(isDown ? "server stop" : "server start");
            (isDown ? game.Server?.Stop() : game.Server?.Resume())?.Wait();
        }
    }

    static bool IsFree => Unwindowed is { IsOperation: true, IsEvent: false } && Stage.Find("Connecting") is null;

    /// <summary>The world, while it has begun and no window lies over it.</summary>
    static GameManager? Unwindowed =>
        SceneController.Instance is { IsSceneChanging: false, currentScene: MainScene { popUpFlag: 0 } main } ? main.gameManager : null;

    static IEnumerator<bool> Whim(Hand hand, bool goesAbout)
    {
        if (TextField.Current is not null && hand.OneIn(2)) return hand.OneIn(4) ? hand.Press(Key.Backspace) : Type(hand.Pick(scribbles));
        if (Stage.Find(TapButton) is not null && TopWindow() is null && !hand.OneIn(4)) return Strike();
        if (Unwindowed is { IsBattle: true } && !hand.OneIn(8)) return Pass(0.5f);     // for a bite
        if (IsFree && (goesAbout || World.IsMining) && hand.OneIn(2)) return TurnUp(hand);
        return hand.Pick(100) switch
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
    }

    /// <summary>A good hit, if the gauge allows one soon: else he would never see what follows a fight that is won.</summary>
    static IEnumerator<bool> Strike()
    {
        for (int i = 0; i < 120 && Stage.Find(TapButton) is { } button; i++)
        {
            if (button.Get<Button>() is { Interactable: true } && GameObject.First<BattleUI>()?.GetHitRank() is HitRank.CRITICAL)
            {
                foreach (bool step in Steps(Touch(_ => button.Bounds.Centre, 0))) yield return step;
                yield break;
            }
            yield return true;
        }
    }

    /// <summary>He is somewhere where the large button does something, and presses it.</summary>
    static IEnumerator<bool> TurnUp(Hand hand)
    {
        var (world, events) = (World, World.m_eventManager);
        if (world.IsMining)
        {
            if (Stage.Find("Stairs") is not null) return TakeStairs(new(0, "", []));
            if (!Battle.MineFloor.Stones.Any()) return hand.Tap();
            StandAtStone(new(0, "", []));
        }
        else if (!world.IsOutSide) return GoToDoor(world);
        else if (hand.OneIn(4) && ShadowAnywhere(hand) is { } shadow && Stand(shadow.GetPos()) is { } shore)
        {
            world.player.SetPos(shore.At);
            world.player.SetDirection(shore.Looking);
        }
        else if (hand.Pick(sights) is var kind && events.GetEventIDList(kind) is [_, ..] ids && events.GetTouchEvent(kind, hand.Pick(ids)) is { } point)
        {
            world.player.SetPos(point.GetPos() + new Vector2(0, Soles));
            world.player.SetDirection(Direction.UP);
        }
        return Then(Pass(0.3f), hand.Press(Key.Space));

        static FishShadow? ShadowAnywhere(Hand hand) =>
            World.m_areaManager.Object.All<FishShadow>().Where(shadow => shadow.Object.ActiveInHierarchy).ToList() is [_, ..] all ? hand.Pick(all) : null;
    }

    /// <summary>Out of all windows, talks and fights, mostly by Escape. Then the screen must be there, and his legs must work.</summary>
    static IEnumerator<bool> GetOut(Hand hand)
    {
        double latest = Clock.Now + WayOut;
        for (int free = 0; free < 5; free = IsFree ? free + 1 : 0)
        {
            if (Clock.Now > latest) throw hand.Watch.Failure("he does not get back to walking");
            var act = IsFree ? Pass(0)
                : Scenes.Current == "TitleScene" && TopWindow() is null ? BeginGame()
                : Scenes.Current == "TitleScene" && hand.OneIn(2) ? hand.Press(Key.Enter)
                : Stage.Find(Conversation) is not null && TopWindow() is null ? hand.Tap()
                : hand.OneIn(2) ? hand.Press(Key.Escape) : hand.OneIn(3) ? hand.TapAnywhere() : hand.Tap();
            foreach (bool step in Steps(Then(act, Pass(0.4f)))) yield return step;
        }
        if (!Stage.CanReach("menu")) throw hand.Watch.Failure("the buttons of the screen stay away");
        var from = World.player.GetPos();
        foreach (var key in (Key[])[Key.Down, Key.Left, Key.Right, Key.Up])
        {
            foreach (bool step in Steps(hand.Press(key, 0.2f))) yield return step;
            if (!IsFree || World.player.GetPos() != from) yield break;
        }
        throw hand.Watch.Failure("he cannot walk");
    }

    static IEnumerator<bool> Then(IEnumerator<bool> first, IEnumerator<bool> second) => Steps(first).Concat(Steps(second)).GetEnumerator();

    /// <summary>Does things by a chance of its own, and tells the watchdog what.</summary>
    sealed class Hand(int seed, Watchdog watch)
    {
        readonly Random random = new(seed);
        readonly Dictionary<string, int> taps = [];

        public Watchdog Watch => watch;

        public int Pick(int below) => random.Next(below);
        public T Pick<T>(IReadOnlyList<T> of) => of[random.Next(of.Count)];
        public bool OneIn(int times) => random.Next(times) == 0;

        /// <summary>Of two buttons the one that he has pressed less often: so he gets deep into the windows.</summary>
        public IEnumerator<bool> Tap()
        {
            if (Stage.Buttons().ToList() is not [_, ..] buttons) return TapAnywhere();
            var (button, at) = new[] { Pick(buttons), Pick(buttons) }.MinBy(one => taps.GetValueOrDefault(one.Button.Path));
            taps[button.Path] = taps.GetValueOrDefault(button.Path) + 1;
            watch.Note($"tap {button.Path}");
            return Touch(_ => at, OneIn(30) ? 1.2f : 0.05f);
        }

        public IEnumerator<bool> TapTwice()
        {
            foreach (bool step in Steps(Tap())) yield return step;
            watch.Note("and again");
            var at = Input.Position;
            Input.PointerPressed(at);
            Input.PointerReleased(at);
        }

        public IEnumerator<bool> TapAnywhere()
        {
            var at = Somewhere();
            watch.Note($"tap {at}");
            return Touch(_ => at, 0.05f);
        }

        public IEnumerator<bool> Drag()
        {
            var (from, to) = (Somewhere(), Somewhere());
            watch.Note($"drag {from} {to}");
            return Touch(t => Vector2.Lerp(from, to, t), Pick<float>([0.1f, 0.5f]));
        }

        public IEnumerator<bool> Scroll()
        {
            watch.Note("wheel");
            Input.PointerMoved(Somewhere() / 2);
            Input.WheelTurned(random.Next(-30, 20));
            yield return true;
        }

        public IEnumerator<bool> Press(Key key, float seconds = 0.05f)
        {
            watch.Note($"key {key}");
            return Player.Press($"{key}", seconds);
        }

        /// <summary>For once he lets the windows come to rest. Then Escape must leave alone what lies behind the one in front.</summary>
        public IEnumerator<bool> Escape()
        {
            foreach (bool step in Steps(Pass(0.6f))) yield return step;
            var before = Watchdog.Windows;
            bool rests = watch.WindowsRest;
            foreach (bool step in Steps(Then(Press(Key.Escape), Pass(0.4f)))) yield return step;
            if (rests && before is [.., { IsAlive: true, Active: true } front] && before.Find(window => !window.Active) is { } behind)
                throw watch.Failure($"Escape closes {behind.Object.Name}, which lies behind {front.Object.Name}");
        }

        Vector2 Somewhere() => new(random.Next(-315, 316), random.Next(-555, 556));
    }
}
