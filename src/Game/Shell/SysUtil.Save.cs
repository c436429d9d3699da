using Engine;

namespace Game.Shell;

// Where the save lies.
public static partial class SysUtil
{
    /// <summary>The save's folder as a player can type it on any computer with the same system: its usual place begins with a short name.</summary>
    public static string SaveFolder
    {
        get
        {
            var (home, name) = OperatingSystem.IsWindows()
                ? (Environment.SpecialFolder.LocalApplicationData, "%LOCALAPPDATA%")
                : (Environment.SpecialFolder.UserProfile, "~");
            string folder = Path.GetFullPath(App.DataFolder), start = Environment.GetFolderPath(home);
            return start != "" && folder.StartsWith(start + Path.DirectorySeparatorChar) ? name + folder[start.Length..] : folder;
        }
    }
}
