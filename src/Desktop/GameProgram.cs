using Engine;
using GameServer;

namespace Desktop;

/// <summary>The whole game as a program: pictures, the built-in server, the first scene.</summary>
public sealed class GameProgram : IDisposable
{
    readonly GameOptions options;
    readonly IslandClock clock;
    Task<LocalServer>? server;

    public GameProgram(GameOptions options)
    {
        this.options = options;
        clock = new IslandClock(options.Clock, () => Clock.Real);
        Directory.CreateDirectory(options.DataFolder);
        Host = new HostOptions { Title = "なみのこ島", DataFolder = options.DataFolder, Link = options.Link, Seed = options.Seed };
    }

    public HostOptions Host { get; init; }

    /// <summary>The built-in server; null when the game plays on another one.</summary>
    public LocalServer? Server => server?.Result;

    /// <summary>Comes before the first step.</summary>
    public void Start() => Start(null);

    /// <summary>Starts in another scene than the title, for whoever builds one.</summary>
    public void Start(string? scene)
    {
        Content.Painter = new Art.Painter();
        if (options.Server is null)
        {
            server = Task.Run(() => LocalServer.Start(new ServerOptions { DataFolder = options.DataFolder, Clock = clock, Seed = options.Seed ?? 1 }));
        }
        Scenes.Load(scene ?? "TitleScene").Allowed = true;
    }

    public void Dispose()
    {
        if (server is { IsCompletedSuccessfully: true }) server.Result.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(5));
    }
}
