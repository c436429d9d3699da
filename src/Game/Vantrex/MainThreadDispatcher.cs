using System.Diagnostics;
using Engine;

namespace Vantrex;

/// <summary>A call that another thread had posted has failed. The stack is that of the thread that posted it.</summary>
public sealed class MainThreadDispatcherException(string stackTrace, Exception cause) : Exception(cause.Message, cause)
{
    public override string StackTrace => stackTrace;
}

/// <summary>Runs work of other threads in the game's own steps.</summary>
public static class MainThreadDispatcher
{
    static readonly Logger log = Logger.Get("Vantrex.MainThreadDispatcher");
    static readonly ManualResetEventSlim quitting = new();
    static readonly ActionQueue queue = new();
    static int mainThreadId;

    /// <summary>Receives every failure of dispatched work; null puts the default back.</summary>
    public static Action<Exception> ExceptionCallback { get; set => field = value ?? Report; } = Report;

    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Called by the game's own thread when the game starts, before any other thread dispatches work.</summary>
    public static void Initialize()
    {
        mainThreadId = Environment.CurrentManagedThreadId;
        quitting.Reset();
        App.Quitting -= quitting.Set;
        App.Quitting += quitting.Set;
    }

    /// <summary>Runs the action in the next step, never inside the call.</summary>
    public static void Post(Action action)
    {
        if (quitting.IsSet) return;
        var caller = new StackTrace();          // without lines, for which it would read the debug files each time
        queue.Enqueue(() =>
        {
            try { action(); }
            catch (Exception e) { throw new MainThreadDispatcherException(caller.ToString(), e); }
        });
        App.Post(() => queue.Process(ExceptionCallback));
    }

    /// <summary>Runs the action now when this is the game's thread, else in its next step.</summary>
    public static void Send(Action? action)
    {
        if (action is null || quitting.IsSet) return;
        if (IsMainThread) RunHere(action);
        else Post(action);
    }

    /// <summary>
    /// As <see cref="Send"/>, and waits until the action has run. A program that ends lets the caller go: then the action
    /// may not run at all.
    /// </summary>
    public static void SendAndWait(Action? action)
    {
        if (action is null || quitting.IsSet) return;
        if (IsMainThread)
        {
            RunHere(action);
            return;
        }
        var done = new ManualResetEventSlim();
        Post(() =>
        {
            try { action(); }
            finally { done.Set(); }
        });
        WaitHandle.WaitAny([done.WaitHandle, quitting.WaitHandle]);
    }

    static void RunHere(Action action)
    {
        try { action(); }
        catch (Exception e) { ExceptionCallback(e); }
    }

    static void Report(Exception e) => log.Error(e);
}
