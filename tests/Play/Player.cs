using System.Numerics;
using Desktop;
using Engine;

namespace Play;

/// <summary>
/// The scripted player. Each command is a routine that does what a hand would do, step by step, and waits in game
/// time. Commands of single features stand in files of their own.
/// </summary>
sealed partial class Player(PlayOptions options, GameProgram game)
{
    const float Patience = 30;

    delegate IEnumerator<bool> Act(Line line);

    Dictionary<string, Act> Commands => field ??= new()
    {
        ["start"] = _ => Pass(0),       // the program has read it: the scene to start in
        ["link"] = _ => Pass(0),        // this too: what opened the game
        ["slim"] = _ => Pass(0),        // this too: a build without the download package
        ["wait"] = Wait,
        ["until"] = Until,
        ["expect"] = Expect,
        ["tap"] = Tap,
        ["hold"] = Hold,
        ["drag"] = Drag,
        ["wheel"] = Wheel,
        ["walk"] = WalkTo,
        ["wander"] = Wander,
        ["fiddle"] = Fiddle,
        ["key"] = Press,
        ["type"] = Type,
        ["talk"] = Talk,
        ["road"] = Road,
        ["news"] = ReadNews,
        ["story"] = Story,
        ["rehearse"] = Rehearse,
        ["make"] = Make,
        ["shot"] = Shot,
        ["film"] = Film,
        ["objects"] = line => Say(Stage.Tree()),
        ["state"] = line => Say(GameState.ToJson()),
        ["clock"] = MoveClock,
        ["server"] = SwitchServer,
        ["away"] = GoAway,
        ["set"] = Set,
        ["give"] = Give,
        ["achieve"] = Achieve,
        ["stock"] = Stock,
        ["book"] = Book,
        ["points"] = Points,
        ["stand"] = Stand,
        ["use"] = UseItem,
        ["spot"] = SwitchSpot,
        ["bite"] = Bite,
        ["hit"] = Hit,
        ["stone"] = StandAtStone,
        ["dig"] = Dig,
        ["stairs"] = TakeStairs,
        ["restart"] = _ => throw new RestartAsked(killed: true),
        ["reopen"] = _ => throw new RestartAsked(killed: false),
    };

    /// <summary>Plays all lines; each MoveNext comes before a step of the game.</summary>
    public IEnumerator<bool> Play(IEnumerable<Line> lines)
    {
        foreach (var line in lines)
        {
            Current = line;
            if (!Commands.TryGetValue(line.Command, out var act)) throw new PlayFailed($"there is no command {line.Command}");
            using var steps = act(line);
            while (steps.MoveNext())
            {
                if (film > 0 && Clock.Now >= nextPicture)
                {
                    nextPicture = Clock.Now + film;
                    TakePicture($"film-{pictures++:000}");
                }
                yield return true;
            }
        }
    }

    public Line? Current { get; private set; }

    /// <summary>Seconds from one picture to the next; 0: none.</summary>
    float film;
    double nextPicture;
    int pictures;

    /// <summary>film SECONDS: from now on a picture every so often; 0 ends it.</summary>
    IEnumerator<bool> Film(Line line)
    {
        film = line.Float(0);
        yield break;
    }

    static IEnumerator<bool> Wait(Line line) => Pass(line.Float(0));

    static IEnumerator<bool> Until(Line given)
    {
        var (line, seconds) = given.Within(Patience);
        double end = Clock.Now + seconds;
        while (!Holds(line))
        {
            if (Clock.Now >= end) throw new PlayFailed($"did not come within {seconds} s of game time");
            yield return true;
        }
    }

    static IEnumerator<bool> Expect(Line line)
    {
        if (!Holds(line)) throw new PlayFailed($"does not hold{Instead(line)}");
        yield break;
    }

    static bool Holds(Line line) => line[0] switch
    {
        "scene" => Scenes.Current == line[1],
        "object" => Stage.Find(line[1]) is not null,
        "gone" => Stage.Find(line[1]) is null,
        "dead" => Stage.Find(line[1])?.Get<Button>() is { IsDead: true },
        "text" => Stage.Shows(line.Rest(1)),
        "save" => SavedValue(line[1]) == line.Rest(2),
        "state" => GameState.At(line[1]) == line.Rest(2),
        "event" => StateOf(line).Equals(line[2], StringComparison.OrdinalIgnoreCase),
        "item" or "fish" => Held(line) == line.Float(2),
        var other => throw new PlayFailed($"cannot look for {other}"),
    };

    static string Instead(Line line) => line[0] switch
    {
        "scene" => $": it is {Scenes.Current}",
        "save" => $": it is {SavedValue(line[1]) ?? "absent"}",
        "state" => $": it is {GameState.At(line[1]) ?? "absent"}",
        "event" => $": it is {StateOf(line)}",
        "item" or "fish" => $": it is {Held(line)}",
        _ => "",
    };

    static IEnumerator<bool> Tap(Line line)
    {
        if (line.IsNumber(0)) return Touch(_ => new(line.Float(0), line.Float(1)), 0.05f);
        var at = Stage.Reach(line.Rest(0));
        return Touch(_ => at, 0.05f);
    }

    static IEnumerator<bool> Hold(Line line)
    {
        var at = Stage.Reach(line[0]);
        return Touch(_ => at, line.Float(1));
    }

    static IEnumerator<bool> Drag(Line line)
    {
        Vector2 from = new(line.Float(0), line.Float(1)), to = new(line.Float(2), line.Float(3));
        return Touch(t => Vector2.Lerp(from, to, t), line.Float(4));
    }

    /// <summary>wheel X Y NOTCHES: away from the player is positive.</summary>
    static IEnumerator<bool> Wheel(Line line)
    {
        Input.PointerMoved(new(line.Float(0), line.Float(1)));
        Input.WheelTurned(line.Float(2));
        yield return true;
    }

    /// <summary>The pointer goes down, follows a way from 0 to 1 and comes up, and the game has a step to answer.</summary>
    static IEnumerator<bool> Touch(Func<float, Vector2> way, float seconds)
    {
        int steps = Math.Max(1, (int)MathF.Round(seconds * 60));
        Input.PointerMoved(way(0));
        yield return true;
        Input.PointerPressed(way(0));
        for (int i = 1; i <= steps; i++)
        {
            yield return true;
            Input.PointerMoved(way(i / (float)steps));
        }
        Input.PointerReleased(way(1));
        yield return true;
        yield return true;
    }

    static IEnumerator<bool> Press(Line line) => Press(line[0], line.Count > 1 ? line.Float(1) : 0.05f);

    static IEnumerator<bool> Press(string name, float seconds)
    {
        if (!Enum.TryParse(name, ignoreCase: true, out Key key)) throw new PlayFailed($"there is no key {name}");
        Input.KeyWentDown(key);
        using var held = Pass(seconds);
        while (held.MoveNext()) yield return true;
        Input.KeyWentUp(key);
        yield return true;
    }

    static IEnumerator<bool> Type(Line line) => Type(line.Rest(0));

    static IEnumerator<bool> Type(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            Input.Typed(rune.ToString());
            yield return true;
        }
    }

    IEnumerator<bool> Shot(Line line)
    {
        bool done = false;
        TakePicture(line[0], () => done = true);
        for (double latest = Clock.Now + 5; !done; )
        {
            if (Clock.Now > latest) throw new PlayFailed("there is no screen to draw on; xvfb-run provides one");
            yield return true;
        }
    }

    /// <summary>Saves a picture of the canvas into the folder for pictures.</summary>
    public void TakePicture(string name, Action? done = null)
    {
        Directory.CreateDirectory(options.Out);
        string file = Path.Combine(options.Out, Path.ChangeExtension(name, ".png"));
        Capture.Take(picture =>
        {
            File.WriteAllBytes(file, picture.ToPng());
            Console.WriteLine($"picture {file}");
            done?.Invoke();
        });
    }

    static IEnumerator<bool> Say(string text)
    {
        Console.WriteLine(text);
        yield break;
    }

    static IEnumerator<bool> Pass(float seconds)
    {
        for (int i = Math.Max(1, (int)MathF.Round(seconds * 60)); i > 0; i--) yield return true;
    }
}

/// <summary>The play wants the program ended, without warning or by closing its window, and started again on the same data.</summary>
sealed class RestartAsked(bool killed) : Exception
{
    public bool Killed => killed;
}
