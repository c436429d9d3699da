using System.Diagnostics;
using System.Globalization;
using Desktop;
using Engine;
using Play;

if (PlayOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine(PlayOptions.Usage);
    Console.Error.WriteLine(GameOptions.Usage);
    return 2;
}

var lines = Script.Read(options.Script);

// A play that ends the game without warning needs one process for each life of it.
if (options.From == 1 && lines.Any(l => l.Command is "restart" or "reopen")) return PlayLives();
return PlayOnce();

int PlayLives()
{
    string clock = "";
    for (int from = 1; ;)
    {
        string next = Path.Combine(options.Game.DataFolder, "play-next.txt");
        File.Delete(next);
        string[] own = [.. args, "--data", options.Game.DataFolder, "--from", Math.Max(from, 2).ToString(CultureInfo.InvariantCulture)];
        if (clock != "") own = [.. own, "--clock", clock];
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") own = [Environment.GetCommandLineArgs()[0], .. own];
        using var life = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, own))!;
        life.WaitForExit();
        if (!File.Exists(next)) return life.ExitCode;
        string[] left = File.ReadAllLines(next);
        (from, clock) = (int.Parse(left[0], CultureInfo.InvariantCulture), left[1]);
    }
}

int PlayOnce()
{
    int result = 0;
    if (lines.Any(l => l.Command == "slim")) SlimBuild.Use();
    else Content.FindRoots();
    Content.AddRoot("tests/Play/content", first: true);      // scenes, layouts and drawings that only plays use
    using var game = new GameProgram(options.Game with { Link = lines.FirstOrDefault(l => l.Command == "link")?[0] ?? options.Game.Link });
    (Options, Running) = (options, game);
    IEnumerator<object?>? steps = null;
    var watch = Stopwatch.StartNew();
    var host = game.Host with { IsPlay = true, Speed = options.Window ? options.Speed : 0, BeforeStep = Next };

    if (options.Window) Host.Run(host, Start);
    else Host.RunHeadless(host, Start);
    Console.WriteLine($"{(result == 0 ? "ok " : "BAD")} {options.Script}: {Clock.Now:0.0} s of game time in {watch.Elapsed.TotalSeconds:0.0} s");
    return result;

    void Start()
    {
        try { Begin(); }
        catch (Exception e)
        {
            Fail(e);
            App.Quit();
        }
    }

    void Begin()
    {
        if (options.Wav is { } wav) Sound.Record(wav);
        game.Start(lines.FirstOrDefault(l => l.Command == "start")?[0] ?? options.Scene);
        steps = Steps.Of(CommandTable.Play(lines.Where(l => l.Number >= options.From))).GetEnumerator();
    }

    void Next()
    {
        if (steps is null) return;
        Pictures.RollFilm();
        try
        {
            if (steps.MoveNext()) return;
            App.Quit();
        }
        catch (RestartAsked asked)
        {
            string next = (CommandTable.Current!.Number + 1).ToString(CultureInfo.InvariantCulture);
            File.WriteAllLines(Path.Combine(options.Game.DataFolder, "play-next.txt"), [next, ServerSwitches.ServerTime]);
            // Killed at once, whatever the game has not saved by now is lost, as it would be for a player.
            if (asked.Killed) Process.GetCurrentProcess().Kill();
            App.Quit();
        }
        catch (Exception e)
        {
            Fail(e);
            Pictures.TakePicture($"{Path.GetFileNameWithoutExtension(options.Script)}-failed", App.Quit);
            new GameObject().Add<Deadline>().After(10, App.Quit);     // a game that cannot even be drawn ends too
        }
        steps = null;
    }

    void Fail(Exception e)
    {
        result = 1;
        Console.Error.WriteLine($"{options.Script}:{CommandTable.Current?.Number}: {CommandTable.Current?.Text}: {(e is PlayFailed ? e.Message : e)}");
        Console.Error.WriteLine(GameState.ToJson());
    }
}

sealed class Deadline : Component;
