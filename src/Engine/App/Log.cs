using System.Diagnostics;

namespace Engine;

public enum LogLevel { Debug, Warn, Error }

/// <summary>One line for each thing worth knowing. Secrets never go here.</summary>
public static class Log
{
    static readonly Lock gate = new();

    /// <summary>Raised for every line that is written, on the writer's thread.</summary>
    public static event Action<LogLevel, string>? Written;

    [Conditional("DEBUG")]
    public static void Debug(string line) => Write(LogLevel.Debug, line);

    public static void Warn(string line) => Write(LogLevel.Warn, line);

    public static void Error(string line) => Write(LogLevel.Error, line);

    internal static void Error(IPlaced? owner, Exception e) =>
        Write(LogLevel.Error, $"{(owner is null ? "" : $"{owner.GetType().Name} on {owner.Object.Path}: ")}{e}");

    static void Write(LogLevel level, string line)
    {
        lock (gate)
        {
            Console.Error.WriteLine($"{level.ToString().ToLowerInvariant()}: {line}");
            Written?.Invoke(level, line);
        }
    }
}
