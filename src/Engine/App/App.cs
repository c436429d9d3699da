using System.Collections.Concurrent;

namespace Engine;

/// <summary>The program around the game: its folder, its window, other threads.</summary>
public static class App
{
    static readonly ConcurrentQueue<Action> posted = new();
    static readonly TimeSpan patience = TimeSpan.FromSeconds(3);
    static bool wantsFront;

    /// <summary>Where saves and pictures of the player are kept.</summary>
    public static string DataFolder { get; internal set; } = "";

    /// <summary>The address that opened the game, if one did.</summary>
    public static string? Link { get; internal set; }

    /// <summary>The text on the system's clipboard.</summary>
    public static string Clipboard
    {
        get => Platform.Clipboard;
        set => Platform.Clipboard = value;
    }

    /// <summary>Raised when a link for the game arrives while it runs.</summary>
    public static event Action<string>? Linked;

    public static event Action<bool>? Focused;
    public static event Action<bool>? Minimised;

    /// <summary>Raised inside one last step, so that what it changes is saved like everything else.</summary>
    public static event Action? Quitting;

    /// <summary>Raised after the last step, for what must still be sent; the program waits some seconds for it.</summary>
    public static event Func<Task>? Closing;

    internal static IPlatform Platform { get; set; } = new NoPlatform();

    /// <summary>True in a play: focus and minimising are ignored, tasks are waited for by standing still.</summary>
    public static bool IsPlay { get; internal set; }

    /// <summary>Opens a web address in the player's browser.</summary>
    /// <param name="failed">In a later step, if there is no browser to show it.</param>
    public static void Open(string url, Action? failed = null)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https") Platform.Open(uri, () => Post(() => failed?.Invoke()));
        else Log.Warn($"not opened, no web address: {url}");
    }

    /// <summary>Runs a call in the game's next step, from any thread.</summary>
    public static void Post(Action call) => posted.Enqueue(call);

    /// <summary>From any thread: the window comes to the front, and the game hears of the link in its next step.</summary>
    public static void HandLink(string link)
    {
        Volatile.Write(ref wantsFront, true);
        Post(() => Linked?.Invoke(link));
    }

    internal static bool TakeWishForFront() => Interlocked.Exchange(ref wantsFront, false);

    /// <summary>Ends the program after one last step.</summary>
    public static void Quit() => Loop.Quit();

    internal static void RunPosted()
    {
        for (int n = posted.Count; n > 0 && posted.TryDequeue(out var call); n--) Guard.Run(null, call);
    }

    internal static void TellFocus(bool on) => Guard.Run(null, () => Focused?.Invoke(on));
    internal static void TellMinimised(bool on) => Guard.Run(null, () => Minimised?.Invoke(on));
    internal static void TellQuitting() => Guard.Run(null, () => Quitting?.Invoke());

    internal static void Close() => Guard.Run(null, () =>
    {
        if (Closing is null) return;
        Task.WaitAll([.. Closing.GetInvocationList().Select(last => ((Func<Task>)last)())], patience);
    });
}

/// <summary>What only a window or an operating system can do.</summary>
interface IPlatform
{
    string Clipboard { get; set; }

    /// <param name="failed">May be called from any thread.</param>
    void Open(Uri address, Action failed);
}

/// <summary>Used without a window: a clipboard of its own, and no browser.</summary>
sealed class NoPlatform : IPlatform
{
    public string Clipboard { get; set; } = "";

    public void Open(Uri address, Action failed)
    {
        Log.Warn($"would open {address}");
        failed();
    }
}
