using Engine;

namespace Desktop;

/// <summary>How a second start of the program hands a link to the game that is running: as a file in their common folder.</summary>
public sealed class LinkDrop : IDisposable
{
    static readonly TimeSpan interval = TimeSpan.FromSeconds(0.5);

    readonly Timer watch;

    /// <summary>Begins to look for links. One that was left for an earlier game is dropped.</summary>
    public LinkDrop(string folder)
    {
        string path = PathIn(folder);
        File.Delete(path);
        watch = new(_ => Take(path), null, interval, interval);
    }

    /// <summary>Leaves a link for the running game. The file is written under another name first, so that nobody reads half of it.</summary>
    public static void Leave(string folder, string link)
    {
        string draft = $"{PathIn(folder)}.{Environment.ProcessId}";
        File.WriteAllText(draft, link);
        File.Move(draft, PathIn(folder), overwrite: true);
    }

    public void Dispose() => watch.Dispose();

    static string PathIn(string folder) => Path.Combine(folder, "link");

    static void Take(string path)
    {
        if (!File.Exists(path)) return;
        try
        {
            string link = File.ReadAllText(path);
            File.Delete(path);
            App.HandLink(link);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warn($"a link cannot be read: {e.Message}"); }
    }
}
