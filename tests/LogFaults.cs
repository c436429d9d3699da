using Engine;

namespace Testing;

/// <summary>Which lines of the game's log fail a play or a test.</summary>
static class LogFaults
{
    /// <summary>How warnings tell of content that is asked for and is not there.</summary>
    static readonly string[] gaps =
    [
        "no picture", "no layout", "no sound", "no text", "no map", "no font", "has no clip", "nothing above has a method", "in no table", "there is no area",
    ];

    public static bool IsFault(LogLevel level, string line) =>
        level is LogLevel.Error || level is LogLevel.Warn && gaps.Any(line.Contains) && !line.StartsWith("no sound device", StringComparison.Ordinal);
}
