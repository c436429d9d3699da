using Engine;
using Game.MasterData;
using Game.Save;
using Game.Server;
using Game.Shell;
using GameServer;

namespace Desktop;

/// <summary>The whole game as a program: pictures, the built-in server, the first scene.</summary>
public sealed class GameProgram : IDisposable
{
    public const string Title = "なみのこ島";

    /// <summary>The large pictures of the loading screen and the title, which are painted first.</summary>
    static readonly string[] firstPictures =
    [
        "loading-back", "loading-beach", "crooked-palm", "cloud", "title-sky", "title-island", "title-wave-1", "title-wave-2",
        "title-boat", "title-boat_near", "title-wave-3", "title-wave-4", "logo",
    ];

    readonly GameOptions options;
    readonly LocalServer? server;
    readonly Lazy<Task> serverStart = new(Task.CompletedTask);
    readonly FileStream alone;
    readonly LinkDrop links;
    readonly CancellationTokenSource ending = new();

    /// <summary>The built-in server gets its address at once, but starts only behind the first scene: until then the machine has enough to do.</summary>
    /// <param name="serverFolder">Where the built-in server keeps its data, if not beside the save.</param>
    /// <exception cref="AlreadyPlayingException">Another game is playing with the same save: they would overwrite each other.</exception>
    public GameProgram(GameOptions options, string? serverFolder = null)
    {
        this.options = options;
        Directory.CreateDirectory(options.DataFolder);
        alone = Claim(options.DataFolder);
        links = new(options.DataFolder);
        Host = new HostOptions
        {
            Title = Title, DataFolder = options.DataFolder, Link = options.Link, Seed = options.Seed,
            Icon = "app-icon", Beside = "beside-the-game", Painter = MakePainter, FirstPictures = firstPictures, Ahead = SaveDatabase.Prepare,
        };
        serverFolder ??= options.DataFolder;
        BuiltInServer.IsUsed = options.Server is null;
        BuiltInServer.Knows = secret => LocalServer.Knows(serverFolder, secret);
        BuiltInServer.Backups = () => LocalServer.ReadBackups(serverFolder);
        if (options.Server is not null) return;
        var clock = options.Clock is { } start ? new IslandClock(start, () => Clock.Real) : new IslandClock();
        var own = server = new(new ServerOptions
        {
            DataFolder = serverFolder, Clock = clock, Seed = options.Seed ?? 1, RenewsDamagedData = true,
        });
        (BuiltInServer.CannotWrite, BuiltInServer.WasRenewed) = (() => own.CannotWrite, () => own.WasRenewed);
        serverStart = new(() => Task.Run(StartServer));
    }

    public HostOptions Host { get; }

    /// <summary>The built-in server; null when the game plays on another one.</summary>
    public LocalServer? Server
    {
        get
        {
            serverStart.Value.Wait();
            return server;
        }
    }

    /// <summary>Starts the game at the title, before the first step.</summary>
    public void Start() => Start(MainEngine.TitleSceneName);

    /// <summary>Starts in another scene than the title, for whoever builds one.</summary>
    public void Start(string scene)
    {
        Content.Grown += LookAgain;
        ServerAddresses.SetAll(options.Server ?? server!.BaseAddress);
        Initializer.RuntimeInitializeApplication(scene);
        // A play stands still while it waits for an answer, so its server cannot wait for steps.
        if (App.IsPlay) _ = serverStart.Value;
        else MainEngine.Instance.Run(StartServerBehindScene());
    }

    IEnumerator<Wait> StartServerBehindScene()
    {
        yield return Wait.Until(() => SceneController.Current is { IsSceneChanging: false, currentScene: not null });
        _ = serverStart.Value;
    }

    /// <summary>Starts the built-in server. Where the disk refuses, it keeps trying, so that the player's retry works once he has made room.</summary>
    async Task StartServer()
    {
        for (bool isFirst = true; !ending.IsCancellationRequested; isFirst = false)
        {
            try
            {
                await server!.Resume();
                return;
            }
            catch (Exception e)
            {
                if (isFirst) Log.Error($"the built-in server does not start: {e}");
                await server!.Stop();       // closes its port, so that requests fail at once
                if (!server.CannotWrite) throw;
            }
            await Task.Delay(TimeSpan.FromSeconds(2));
        }
    }

    /// <summary>The file that is held open as long as the game plays with this folder.</summary>
    static FileStream Claim(string folder)
    {
        string path = Path.Combine(folder, "playing");
        try { return new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose); }
        catch (IOException) when (File.Exists(path)) { throw new AlreadyPlayingException(); }
    }

    static Art.Painter MakePainter()
    {
        InitialAssetsDownloader.UseFetched();
        GameMasterData.ReadAhead();
        return new(Content.Roots);
    }

    static void LookAgain() => Content.Painter = new Art.Painter(Content.Roots);

    /// <summary>A server that is just starting may finish that first, so that it leaves no half-made files.</summary>
    async Task EndServer()
    {
        if (serverStart.IsValueCreated) await serverStart.Value.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await server!.DisposeAsync().ConfigureAwait(false);
    }

    public void Dispose()
    {
        Content.Grown -= LookAgain;
        ending.Cancel();
        if (server is not null) EndServer().Wait(TimeSpan.FromSeconds(5));
        links.Dispose();
        MySqlLiteManager.CloseAllDB();      // Windows does not let go of an open file's folder
        alone.Dispose();
    }
}

public sealed class AlreadyPlayingException : Exception;
