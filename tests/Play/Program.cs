/*
 * Plays one script and ends with 0 for a pass, 1 for a failure and 2 for arguments that don't
 * parse. A script that ends the game on the way goes to PlayLives, which starts this program again
 * for each life until none leaves a Legacy behind; any other runs here in PlayOnce. There Start
 * builds the steps once, and the host calls Next before its steps to advance them. Legacy carries
 * the line to resume at and the server's time from one life to the next.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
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
Options = options;
Directory.CreateDirectory(options.Game.DataFolder);

// The game takes this signal for a wish to quit, and a play that ends so has not passed.
bool isTerminated = false;
Process? life = null;
using var signal = PosixSignalRegistration.Create(PosixSignal.SIGTERM, context =>
{
    // Cancel holds back the signal's default ending of the process, so that there is still time to
    // report the failure. While PlayOnce runs here, life is null and the flag alone counts.
    context.Cancel = isTerminated = true;
    life?.Kill();
});

// A play that ends the game needs one process for each life of it.
bool hasLives = !options.IsOneLife && lines.Any(line => line.Command is "restart" or "reopen" or "computer" or "carry" or "join" or "kill"
    || line.Command is "road" or "quests" or "seasons" && (line.Words.Contains("kill") || line.Words.Contains("restart")));
int exitCode = hasLives ? PlayLives() : PlayOnce();
// After a failure the save stays, since Fail prints where it lies.
if (exitCode == 0 && options.HasTemporarySave) Directory.Delete(options.Game.DataFolder, recursive: true);
return exitCode;

int PlayLives()
{
    string[] own = [.. args, "--data", options.Game.DataFolder, "--one-life"];
    // Under "dotnet" the process path is the runtime host, which needs the program's own path as
    // its first argument.
    if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") own = [Environment.GetCommandLineArgs()[0], .. own];
    // Otherwise the first life would resume from what an earlier run left.
    Legacy.Forget();
    while (true)
    {
        life = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, own))!;
        life.WaitForExit();
        if (isTerminated) Console.WriteLine($"BAD {options.Script}: it was ended from outside");
        // The exit code of a life that left a Legacy is ignored, as a killed one doesn't end with
        // 0.
        if (isTerminated || !Legacy.IsLeft) return isTerminated ? 1 : life.ExitCode;
    }
}

int PlayOnce()
{
    int result = 0;
    bool livesOn = false;
    var legacy = Legacy.Take();
    if (lines.Any(l => l.Command == "slim")) SlimBuild.Use();
    else Content.FindRoots();
    // Restaging copies from the last content root, so the roots must be found first.
    foreach (var line in lines.Where(l => l.Command == "restage")) Restaging.Use(line);
    Content.AddRoot("tests/Play/content", first: true);      // scenes, layouts and drawings that only plays use
    LogWatch.Begin(lines);
    using var common = new CommonServer(legacy?.ServerTime ?? options.Game.Clock);
    using var game = Running = new GameProgram(options.Game with
    {
        Link = lines.FirstOrDefault(l => l.Command == "link")?[0] ?? options.Game.Link,
        Clock = legacy?.ServerTime ?? options.Game.Clock,
        DataFolder = Path.Combine(options.Game.DataFolder, Computers.Current),
        Server = CommonServer.Current?.BaseAddress,
    }, serverFolder: options.Game.DataFolder);
    IEnumerator<object?>? steps = null;
    var host = game.Host with { IsPlay = true, Speed = options.Window ? options.Speed : 0, BeforeStep = Next, Seed = game.Host.Seed + 1000 * Legacy.Lives };

    if (options.Window) Host.Run(host, Start);
    else Host.RunHeadless(host, Start);
    if (isTerminated) Fail(new PlayFailed("it was ended from outside"));
    // Catches a fault logged after the last check in Next; an earlier failure keeps its own
    // report.
    if (result == 0 && LogWatch.Fault is { } late) Fail(new PlayFailed(late));
    // A failed life must leave nothing, or PlayLives would start another. One that lives on
    // returns without a verdict, which the last life prints.
    if (result != 0) Legacy.Forget();
    else if (livesOn) return 0;
    string lives = legacy is null ? "" : $", {Legacy.Lives + 1} lives";
    double seconds = (DateTime.Now - Legacy.Began).TotalSeconds;
    Console.WriteLine($"{(result == 0 ? "ok " : "BAD")} {options.Script}: {Legacy.Played:0.0} s of game time in {seconds:0.0} s{lives}");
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
        var play = CommandTable.Play(lines.Where(l => l.Number >= (legacy?.Line ?? options.From)));
        steps = Steps.Of(legacy is null ? play : Then(legacy.Compare(), play)).GetEnumerator();
    }

    void Next()
    {
        if (steps is null) return;
        Pictures.RollFilm();
        try
        {
            Legacy.CompareStage();
            bool goesOn = steps.MoveNext();
            if (LogWatch.Fault is { } fault) throw new PlayFailed(fault);
            if (goesOn) return;
            App.Quit();
        }
        catch (RestartAsked asked) when (LogWatch.Fault is null)
        {
            Legacy.Leave(CommandTable.Current!.Number + (asked.IsLineOver ? 1 : 0));
            livesOn = true;
            // Killed at once, whatever the game has not saved by now is lost, as it would be for a player.
            if (asked.Killed) Process.GetCurrentProcess().Kill();
            App.Quit();
        }
        catch (Exception e)
        {
            // A RestartAsked gets here only when the filter above refused it, so Fault is set.
            Fail(e is RestartAsked ? new PlayFailed(LogWatch.Fault!) : e);
            Pictures.TakePicture($"{Path.GetFileNameWithoutExtension(options.Script)}-failed", App.Quit);
            new GameObject().Add<Deadline>().After(10, App.Quit);     // a game that cannot even be drawn ends too
        }
        // Steps that the host still takes before it quits then find nothing to do.
        steps = null;
    }

    void Fail(Exception e)
    {
        result = 1;
        Console.Error.WriteLine($"{options.Script}:{CommandTable.Current?.Number}: {CommandTable.Current?.Text}: {(e is PlayFailed ? e.Message : e)}");
        Console.Error.WriteLine(GameState.ToJson());
        Console.Error.WriteLine($"the save is in {options.Game.DataFolder}");
    }
}

sealed class Deadline : Component;
