using Desktop;
using Engine;

namespace Bench;

/// <summary>The real game on an empty save, in a window.</summary>
static class WholeGame
{
    /// <summary>From its start on, as players have it.</summary>
    public static void Play(Action beforeStep) => Run(new(), host => host with { BeforeStep = beforeStep }, game => game.Start());

    /// <summary>The same in a data folder that stays.</summary>
    public static void PlayIn(string folder, Action beforeStep)
    {
        using var game = new GameProgram(new() { DataFolder = folder });
        Host.Run(game.Host with { BeforeStep = beforeStep }, game.Start);
    }

    /// <summary>On the island, in a window of 640 × 1120 and always the same; it moves on with <see cref="Draw"/> only.</summary>
    public static void Measure(Action measure) =>
        Run(new() { Seed = 1, Clock = new DateTime(2027, 6, 14, 10, 0, 0) }, host => host with { IsPlay = true, Size = (640, 1120) }, game =>
        {
            game.Start("MainScene");
            measure();
            App.Quit();
        });

    /// <summary>One step and its picture.</summary>
    public static void Draw()
    {
        Loop.Step();
        Renderer.DrawScreen();
        Graphics.Device.Present();
    }

    static void Run(GameOptions options, Func<HostOptions, HostOptions> host, Action<GameProgram> start)
    {
        var folder = Directory.CreateTempSubdirectory("bench-");
        using (var game = new GameProgram(options with { DataFolder = folder.FullName })) Host.Run(host(game.Host), () => start(game));
        folder.Delete(recursive: true);
    }
}
