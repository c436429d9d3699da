using System.Globalization;
using Engine;

namespace Vantrex;

/// <summary>What the game asks of the machine.</summary>
public static class Platform
{
    const string IdentifierFile = "device.id";

    /// <summary>The keys under which the platform's answers stand in the <see cref="ApplicationCache"/>.</summary>
    const string
        BundleIdentifierKey = "Vantrex.Android.BundleIdentifier", BundleVersionKey = "Vantrex.Android.BundleVersion",
        PersistentDirectoryPathKey = "Vantrex.Android.PersistentDirectoryPath", CacheDirectoryPathKey = "Vantrex.Android.CacheDirectoryPath";

    public static string GetBundleIdentifier() => Cached(BundleIdentifierKey, () => AppDomain.CurrentDomain.FriendlyName);
    public static string GetBundleVersion() => Cached(BundleVersionKey, () => typeof(Platform).Assembly.GetName().Version!.ToString(3));

    /// <summary>A folder that is kept, and one that may be emptied; either exists afterwards.</summary>
    public static string GetPersistentDirectoryPath(string? suffix = null) => Folder(PersistentDirectoryPathKey, "files", suffix);
    public static string GetCacheDirectoryPath(string? suffix = null) => Folder(CacheDirectoryPathKey, Path.Combine("cache", "files"), suffix);

    public static bool IsWritable(string path)
    {
        try
        {
            File.Create(Path.Combine(path, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>The machine's locale, such as "ja_JP". The game itself formats in en-US everywhere.</summary>
    public static string GetLocaleIdentifier() => CultureInfo.InstalledUICulture.Name.Replace('-', '_');
    public static string GetLocaleLanguageCode() => GetLocaleIdentifier().Split('_')[0];
    public static string GetLocaleCountryCode() => GetLocaleIdentifier().Split('_') is [_, .., var country] ? country : "";

    public static string GetDeviceTimeZone() => TimeZoneInfo.Local.Id;
    public static Version GetOSVersion() => Environment.OSVersion.Version;

    public static bool IsWindows() => OperatingSystem.IsWindows();
    public static bool IsAndroid() => OperatingSystem.IsAndroid();
    public static bool IsIos() => OperatingSystem.IsIOS();

    /// <summary>In kilobytes, as are the other figures of memory and disk.</summary>
    public static double GetUsedMemory() => Environment.WorkingSet / 1024.0;

    public static double GetFreeMemory() => GetTotalMemory() - GC.GetGCMemoryInfo().MemoryLoadBytes / 1024.0;

    public static double GetTotalMemory() => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1024.0;

    public static long GetDiskFreeSpace() => Disk.AvailableFreeSpace / 1024;

    public static long GetDiskTotalSpace() => Disk.TotalSize / 1024;

    /// <summary>
    /// Loads a random id that stays the same on this machine, also when the save is replaced or begun anew.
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

    static string Cached(string key, Func<string> ask)
    {
        var cache = ApplicationCache.Instance;
        if (cache?.Get(key, "") is { Length: > 0 } known) return known;
        string answer = ask();
        cache?.Set(key, answer);
        return answer;
    }

    static string Folder(string key, string name, string? suffix) =>
        Directory.CreateDirectory(Path.Join(Cached(key, () => Path.Combine(App.DataFolder, name)), suffix?.Trim().Trim('/'))).FullName;

    static DriveInfo Disk => new(Path.GetFullPath(App.DataFolder is "" ? "." : App.DataFolder));

    static string ReadIdentifier()
    {
        string path = Path.Combine(App.DataFolder, IdentifierFile);
        string id = File.Exists(path) ? File.ReadAllText(path).Trim() : "";
        if (id == "") File.WriteAllText(path, id = Guid.NewGuid().ToString("N"));
        return id;
    }
}
