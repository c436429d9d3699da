using Engine;

namespace Desktop;

/// <summary>Writes the game's errors to a file beside the save. A full one takes the place of the one before it, so there are never more than two.</summary>
public sealed class ErrorLog : IDisposable
{
    const int MostBytes = 256 << 10;

    readonly string path;

    public ErrorLog(string folder)
    {
        path = Path.Combine(folder, "errors.log");
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
    }

    void OnCrash(object sender, UnhandledExceptionEventArgs crash) => Write(LogLevel.Error, $"{crash.ExceptionObject}");

    void Write(LogLevel level, string line)
    {
        if (level is not LogLevel.Error) return;
        try
        {
            if (new FileInfo(path) is { Exists: true, Length: > MostBytes }) File.Move(path, Path.ChangeExtension(path, ".old.log"), overwrite: true);
            File.AppendAllLines(path, [$"{DateTime.Now:s} {line}"]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk: the line has gone to the terminal at least.
        }
    }
}
