using Engine;

namespace Play;

/// <summary>Reads the game's log all through a play: the first error, and the first content that is missed, fail it.</summary>
static class LogWatch
{
    static volatile string[] forgiven = [];

    public static string? Fault { get; private set; }

    /// <summary>While there is one it gets the faults, and fails the play itself when it has them all.</summary>
    public static Action<string>? Collector { get; set; }

    /// <summary>A line <c>forgive "…"</c> holds for the whole play, wherever it stands.</summary>
    public static void Begin(IEnumerable<Line> play)
    {
        foreach (var line in play.Where(line => line.Command == "forgive")) Forgive(line.Rest(0));
        Log.Written += Read;
    }

    /// <summary>Lines with these words are to be expected.</summary>
    public static void Forgive(string words) => forgiven = [.. forgiven, words];

    static void Read(LogLevel level, string line)
    {
        if (!Testing.LogFaults.IsFault(level, line) || forgiven.Any(line.Contains)) return;
        string fault = $"the log says: {line.Split('\n')[0]}";
        if (Collector is { } collect) collect(fault);
        else Fault ??= fault;
    }
}
