using Engine;

namespace Vantrex;

/// <summary>What the game asks of the machine.</summary>
public static class Platform
{
    const string IdentifierFile = "device.id";

    /// <summary>In kilobytes, as are the other three.</summary>
    public static double GetFreeMemory() => GetTotalMemory() - GC.GetGCMemoryInfo().MemoryLoadBytes / 1024.0;

    public static double GetTotalMemory() => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1024.0;

    public static long GetDiskFreeSpace() => Disk.AvailableFreeSpace / 1024;

    public static long GetDiskTotalSpace() => Disk.TotalSize / 1024;

    /// <summary>
    /// A random word that stays the same on this machine, also when the save is replaced or begun anew.
    /// It comes in a later step; empty when it cannot be kept.
    /// </summary>
    public static void LoadResemaraDetectionIdentifier(Action<string> onLoad)
    {
        string id;
        try { id = ReadIdentifier(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Logger.Get("Vantrex.Platform").Error(e);
            id = "";
        }
        MainThreadDispatcher.Post(() => onLoad(id));
    }

    static DriveInfo Disk => new(Path.GetFullPath(App.DataFolder is "" ? "." : App.DataFolder));

    static string ReadIdentifier()
    {
        string path = Path.Combine(App.DataFolder, IdentifierFile);
        string id = File.Exists(path) ? File.ReadAllText(path).Trim() : "";
        if (id == "") File.WriteAllText(path, id = Guid.NewGuid().ToString("N"));
        return id;
    }
}
