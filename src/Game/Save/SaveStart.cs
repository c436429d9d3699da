using Engine;
using Game.Server;
using Microsoft.Data.Sqlite;

namespace Game.Save;

/// <summary>Why the game cannot play with its save file.</summary>
public enum SaveTrouble { None, Damaged, Disk }

/// <summary>Opens the save when the game starts. One that does not load whole is neither played with nor written to.</summary>
public static class SaveStart
{
    /// <summary>SQLite's codes for busy, read-only, a failed read or write, a full disk and a file that cannot be opened.</summary>
    static readonly int[] diskErrors = [5, 8, 10, 13, 14];

    /// <summary>Opens the save. After trouble the stores hold a new player in memory only, so that a scene can tell of it.</summary>
    public static SaveTrouble Open()
    {
        try
        {
            SaveRestore.TakeBackUnfinished();
            MySqlLiteManager.LoadChecked();
            ServerAccounts.Enter();
            UserData.Reload();
            return SaveTrouble.None;
        }
        catch (Exception e)
        {
            Log.Warn($"the save cannot be loaded: {e.Message}");
            MySqlLiteManager.LoadBlank();
            UserData.Reload();
            return e is IOException or UnauthorizedAccessException || e is SqliteException sql && diskErrors.Contains(sql.SqliteErrorCode)
                ? SaveTrouble.Disk
                : SaveTrouble.Damaged;
        }
    }

    /// <summary>Keeps a damaged file under another name, and begins a new save.</summary>
    public static SaveTrouble SetAsideAndOpen()
    {
        try
        {
            string aside = AsidePath();
            File.Move(MySqlLiteManager.LivePath, aside);
            if (File.Exists(MySqlLiteManager.LivePath + "-journal")) File.Move(MySqlLiteManager.LivePath + "-journal", aside + "-journal", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return SaveTrouble.Disk; }
        return Open();
    }

    /// <summary>The name under which a damaged file is kept.</summary>
    public static string AsidePath() =>
        Enumerable.Range(1, int.MaxValue).Select(n => Path.ChangeExtension(MySqlLiteManager.LivePath, $".damaged-{n}.bytes")).First(path => !File.Exists(path));
}
