using Engine;

namespace Play;

/// <summary>Reads the game's log all through a play: the first error, and the first content that is missed, fail it.</summary>
static class LogWatch
{
    /// <summary>How warnings tell of content that is asked for and is not there.</summary>
    static readonly string[] gaps =
    [
        "no picture", "no layout", "no sound", "no text", "no map", "no font", "has no clip", "nothing above has a method", "in no table", "there is no area",
    ];

    static volatile string[] forgiven = [];

    public static string? Fault { get; private set; }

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
        bool isGap = level is LogLevel.Warn && gaps.Any(line.Contains) && !line.StartsWith("no sound device", StringComparison.Ordinal);
        if ((level is LogLevel.Error || isGap) && !forgiven.Any(line.Contains)) Fault ??= $"the log says: {line.Split('\n')[0]}";
    }
}
