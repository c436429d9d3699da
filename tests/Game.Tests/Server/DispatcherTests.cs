/*
 * Checks the helpers that carry work and state across the game: the main thread dispatcher, the
 * loggers, the action queue and the application cache. Posted work waits for Loop.Step, which
 * these tests call by hand, so they decide when a frame passes. Dispatcher, loop and loggers are
 * static, so the constructor and Dispose reset what they can, and the logger test puts its own
 * changes back.
 */
using Engine;
using Vantrex;

namespace Game.Tests.Server;

public sealed class DispatcherTests : IDisposable
{
    readonly List<Exception> failures = [];

    public DispatcherTests()
    {
        Loop.Reset();
        MainThreadDispatcher.Initialize();
        MainThreadDispatcher.ExceptionCallback = failures.Add;
    }

    public void Dispose()
    {
        MainThreadDispatcher.ExceptionCallback = null!;
        Loop.Reset();
        MainThreadDispatcher.Initialize();
    }

    [Fact]
    public void Work_of_other_threads_runs_in_order_in_the_next_step()
    {
        List<string> done = [];
        MainThreadDispatcher.Post(() => done.Add("a"));
        MainThreadDispatcher.Post(() => throw new InvalidOperationException("b"));
        // Work posted from inside a step waits for the following one, so "later" is missing after
        // the first Loop.Step and present after the second. Without that rule, work that posts
        // itself again would hold a step forever.
        MainThreadDispatcher.Post(() => MainThreadDispatcher.Post(() => done.Add("later")));
        MainThreadDispatcher.Send(() => done.Add("at once"));
        Assert.Equal(["at once"], done);
        Loop.Step();
        Assert.Equal(["at once", "a"], done);
        Assert.Equal("b", Assert.IsType<MainThreadDispatcherException>(Assert.Single(failures)).InnerException!.Message);
        Loop.Step();
        Assert.Equal("later", done[^1]);
    }

    [Fact]
    public async Task Who_waits_for_the_game_goes_on_when_the_program_ends()
    {
        int result = 0;
        var worker = Task.Run(() => MainThreadDispatcher.SendAndWait(() => result = 1));
        while (!worker.IsCompleted) Loop.Step();
        Assert.Equal(1, result);

        // With no step being taken, this worker stays blocked. Quitting must release it without
        // running its action, and a later SendAndWait must return at once, also without running:
        // result stays 1.
        worker = Task.Run(() => MainThreadDispatcher.SendAndWait(() => result = 2));
        await Task.Delay(50);
        Assert.False(worker.IsCompleted);
        App.TellQuitting();
        await worker.WaitAsync(TimeSpan.FromSeconds(5));
        MainThreadDispatcher.SendAndWait(() => result = 3);
        Assert.Equal(1, result);
    }

    [Fact]
    public void Loggers_share_level_and_handlers()
    {
        var handler = new Handler();
        Logger.AddHandler(handler);
        // Added twice, the handler must still hear each message once, as the two expected lines
        // show.
        Logger.AddHandler(handler);
        Assert.Same(Logger.Get("Default"), Logger.Get(""));
        Logger.Get("tank").Warn(1, "a", null);
        Logger.Get("tank").Warn("{0} fish", 3);
        Logger.SetLogLevel(global::Vantrex.LogLevel.Error);
        Logger.Get("tank").Warn("unheard");
        Logger.SetLogLevel(global::Vantrex.LogLevel.All);
        Logger.RemoveHandler(handler);
        Assert.Equal(["1, a, (Null object)", "3 fish"], handler.Lines);
    }

    sealed class Handler : ILoggerHandler
    {
        public List<string> Lines { get; } = [];
        public void HandleLog(LoggerReport report) => Lines.Add(report.Message);
    }

    [Fact]
    public void A_pass_of_the_queue_runs_what_waited_at_its_start_whatever_fails()
    {
        var queue = new ActionQueue();
        List<string> told = [];
        // The nested Enqueue lands behind the pass's end and runs in ProcessWhile. The nested
        // ProcessAll is refused with a message, "broken" is reported, and "last" still runs.
        queue.Enqueue(() => queue.Enqueue(() => told.Add("later")));
        queue.Enqueue(() => queue.ProcessAll(e => told.Add(e.Message)));
        queue.Enqueue(() => throw new InvalidDataException("broken"));
        queue.Enqueue(() => told.Add("last"));
        queue.ProcessAll(e => told.Add(e.Message));
        Assert.Equal(["Queue already executing", "broken", "last"], told);
        queue.ProcessWhile(1000);
        Assert.Equal(("later", 0), (told[^1], queue.Count));
    }

    [Fact]
    public void The_cache_tells_an_empty_value_from_a_missing_one_and_ends_with_its_object()
    {
        var cache = ApplicationCache.Instance!;
        cache.Set("number", 5);
        cache.Set<string?>("empty", null);
        // A stored null counts as present for ContainsKey and TryGet<string>, yet Get hands back
        // the fallback "else" for it. TryGet<int> fails on it, since null is no int. A value of
        // the wrong type makes Get throw, where TryGet returns false.
        Assert.Equal((5, 7, "else"), (cache.Get<int>("number"), cache.Get("missing", 7), cache.Get("empty", "else")));
        Assert.Throws<InvalidCastException>(() => cache.Get<string>("number"));
        Assert.Equal((false, true, false), (cache.TryGet<string>("number", out _), cache.TryGet<string>("empty", out _), cache.TryGet<int>("empty", out _)));
        Assert.Equal((true, false), (cache.ContainsKey("empty"), cache.Contains("empty")));

        Assert.Equal(Platform.GetBundleVersion(), cache.Get<string>("Vantrex.Android.BundleVersion"));
        cache.Object.Destroy();
        Assert.False(ApplicationCache.Instance!.ContainsKey("number"));
    }
}
