using System.Text.Json;
using Engine;
using Game.Save;
using Game.Server;
using Game.Tests.Save;
using GameServer;

namespace Game.Tests.Server;

/// <summary>
/// A game that moves only when a test says so, with a save and a game server of its own. An error in its log fails the
/// test, and so does missing content.
/// </summary>
public abstract class ServerStage : SaveFolder
{
    protected const string Secret = "AppServer.UserHash";

    static readonly HttpClient http = new();

    readonly List<string> log = [], faults = [], forgiven = [];

    protected ServerStage()
    {
        Content.FindRoots();
        Content.Painter ??= new global::Art.Painter(Content.Roots);
        Content.FindRoots();            // forgets which pictures were missing without a painter
        Log.Written += Keep;
        App.IsPlay = true;
        ServerAccessManager.Player = null;      // that of a test before would read this save as his own
        Server = LocalServer.Start(new ServerOptions
        {
            DataFolder = Path.Combine(Folder, "server"),
            Clock = new IslandClock(new DateTime(2026, 12, 7, 9, 0, 0), () => Clock.Real),
        }).Result;
        ServerAddresses.SetAll(Server.BaseAddress);
        ServerAccessManager.Screen = Screen;
        StartGame(Folder);
    }

    protected LocalServer Server { get; }

    internal TestScreen Screen { get; } = new();

    protected static ServerAccessManager Manager => ServerAccessManager.Instance;

    protected static SaveData So => MySqlLiteManager.so.data;

    /// <summary>Everything that was logged.</summary>
    protected string LogText => string.Join('\n', log);

    public override void Dispose()
    {
        Loop.Reset();
        Server.DisposeAsync().AsTask().Wait();
        Log.Written -= Keep;
        ServerAccessManager.Player = null;
        ServerClock.Forget();
        (BuiltInServer.IsUsed, BuiltInServer.Knows) = (false, _ => null);
        base.Dispose();
        GC.SuppressFinalize(this);
        if (faults.Find(fault => !forgiven.Exists(fault.Contains)) is { } first) Assert.Fail($"the log says: {first}");
    }

    /// <summary>Lines of the log with these words are to be expected.</summary>
    protected void Forgive(string words) => forgiven.Add(words);

    /// <summary>Starts the game anew on a save folder, as after the program had ended.</summary>
    protected static void StartGame(string folder)
    {
        Loop.Reset();
        MySqlLiteManager.CloseAllDB();
        ServerClock.Forget();
        App.DataFolder = Directory.CreateDirectory(folder).FullName;
        MySqlLiteManager.LoadSo();
        Vantrex.MainThreadDispatcher.Initialize();
        Manager.Initialize();
        Steps(2);
    }

    protected static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }

    protected static void Seconds(float seconds) => Steps((int)(seconds * 60));

    /// <summary>Makes a request and lets the game go on until it has ended.</summary>
    /// <param name="request">Gets the success and the failure callback.</param>
    protected static ApiResult Ask(Action<Action<ApiResult>, Action<ApiResult>> request)
    {
        ApiResult? result = null;
        request(end => result = end, end => result = end);
        for (int i = 0; i < 600 && result is null; i++) Loop.Step();
        Steps(1);
        return result ?? throw new TimeoutException("neither callback came");
    }

    protected static ApiResult LogIn() => Ask((success, failure) => Manager.AppStartRequest(null, success, failure, develop: false));

    protected static ApiResult Grant(DiaAdd reason, string? sub = null) =>
        Ask((success, failure) => Manager.AddDiaRequest(reason, sub, null, success, failure));

    protected static ApiResult Spend(DiaUse reason, int count = 1) =>
        Ask((success, failure) => Manager.UseDiaRequest(reason, count, null, success, failure));

    protected static int FreeDia => So.Get("MainState.FreeDia", -1);

    /// <summary>What the server answers to a bare request; "result" alone where nothing else is needed.</summary>
    protected JsonElement Call(string script, string query, HttpContent? body = null)
    {
        var address = new Uri(Server.BaseAddress, $"v1/{script}.php?v_no=5.2.0&{query}");
        var response = (body is null ? http.GetAsync(address) : http.PostAsync(address, body)).Result;
        return JsonDocument.Parse(response.EnsureSuccessStatusCode().Content.ReadAsStringAsync().Result).RootElement;
    }

    protected string Result(string script, string query, HttpContent? body = null) => Call(script, query, body).GetProperty("result").GetString()!;

    void Keep(LogLevel level, string line)
    {
        lock (log)
        {
            log.Add(line);
            if (Testing.LogFaults.IsFault(level, line)) faults.Add(line);
        }
    }
}

/// <summary>Windows that only note what they were told.</summary>
sealed class TestScreen : IServerScreen
{
    public ErrorPop? Error { get; private set; }
    public UpdatePop? Update { get; private set; }
    public int TimesToTitle { get; private set; }

    public GameObject? adLayer { get; set; }

    public IServerErrorPop MakeServerErrorPop() => Error = new GameObject("ServerErrorPop").Add<ErrorPop>();
    public IAppUpdatePop MakeAppUpdatePop() => Update = new GameObject("AppUpdatePop").Add<UpdatePop>();
    public void ToTitle() => TimesToTitle++;

    public sealed class ErrorPop : Component, IServerErrorPop
    {
        Action<IServerErrorPop, ServerAccessRequest?>? close, retry;

        public ServerAccessRequest? Request { get; private set; }
        public bool IsOpen { get; private set; }
        public int TimesOpened { get; private set; }

        public void SetCallbacks(Action<IServerErrorPop, ServerAccessRequest?> closeCallback, Action<IServerErrorPop, ServerAccessRequest?> retryCallback) =>
            (close, retry) = (closeCallback, retryCallback);

        public void SetRequest(ServerAccessRequest? request, string? debugMessage) => Request = request;

        public void Open()
        {
            IsOpen = true;
            TimesOpened++;
        }

        public void Close() => IsOpen = false;

        public void PressClose() => close!(this, Request);
        public void PressRetry() => retry!(this, Request);
    }

    public sealed class UpdatePop : Component, IAppUpdatePop
    {
        public bool IsForce { get; private set; }
        public Action<ApiResult>? Later { get; private set; }
        public bool IsOpen { get; private set; }

        public void SetForceOrOptional(bool isForce) => IsForce = isForce;
        public void SetUpdateLaterCallback(Action<ApiResult>? callback) => Later = callback;
        public void Open() => IsOpen = true;
    }
}
