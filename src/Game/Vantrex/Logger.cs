using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Globalization;
using Engine;

namespace Vantrex;

/// <summary>One line of a named logger.</summary>
public sealed record LoggerReport(LogLevel LogLevel, string CallerName, string Message)
{
    public DateTime Date { get; } = DateTime.Now;

    public override string ToString() => $"[{Date}][{LogLevel}][{CallerName}]{Message}";
}

public interface ILoggerHandler
{
    void HandleLog(LoggerReport report);
}

/// <summary>A logger with a name, usually that of the class that writes. From any thread.</summary>
public sealed class Logger
{
    static readonly ConcurrentDictionary<string, Logger> loggers = new();

#if DEBUG
    static LogLevel logLevel = LogLevel.All;
#else
    static LogLevel logLevel = LogLevel.Error;
#endif
    static ImmutableList<ILoggerHandler> handlers = [new GameLog()];

    readonly string callerName;

    Logger(string callerName) => this.callerName = callerName;

    public static Logger Get<T>() => Get(typeof(T).FullName);

    public static Logger Get(string? callerName) =>
        loggers.GetOrAdd(string.IsNullOrEmpty(callerName) ? "Default" : callerName, name => new Logger(name));

    public static void AddHandler(ILoggerHandler handler) =>
        ImmutableInterlocked.Update(ref handlers, list => list.Contains(handler) ? list : list.Add(handler));

    public static void RemoveHandler(ILoggerHandler handler) => ImmutableInterlocked.Update(ref handlers, list => list.Remove(handler));

    public static void SetLogLevel(LogLevel level) => logLevel = level;

    public void Debug(object? message, params object?[] more) => Write(LogLevel.Debug, message, more);
    public void Info(object? message, params object?[] more) => Write(LogLevel.Info, message, more);
    public void Warn(object? message, params object?[] more) => Write(LogLevel.Warn, message, more);
    public void Error(object? message, params object?[] more) => Write(LogLevel.Error, message, more);
    public void Fatal(object? message, params object?[] more) => Write(LogLevel.Fatal, message, more);

    void Write(LogLevel level, object? message, object?[] more)
    {
        if (level > logLevel || handlers.IsEmpty) return;
        string text = message is string format && more.Length > 0 && format.Contains("{0}")
            ? string.Format(CultureInfo.InvariantCulture, format, more)
            : string.Join(", ", more.Prepend(message).Select(Text));
        var report = new LoggerReport(level, callerName, text);
        foreach (var handler in handlers) handler.HandleLog(report);
    }

    static string Text(object? value) => value switch
    {
        null => "(Null object)",
        "" => "(Empty string)",
        _ => value.ToString() ?? "",
    };

    /// <summary>Brings the records into the game's own log.</summary>
    sealed class GameLog : ILoggerHandler
    {
        public void HandleLog(LoggerReport report)
        {
            if (report.LogLevel <= LogLevel.Error) Log.Error($"{report}");
            else Log.Debug($"{report}");
        }
    }
}
