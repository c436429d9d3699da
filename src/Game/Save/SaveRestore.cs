using System.Text;
using Engine;
using Game.Server;
using Microsoft.Data.Sqlite;

namespace Game.Save;

/// <summary>What the player is shown of a backup before he takes it.</summary>
public sealed record BackupSummary(string SavedAt, string Name, int Lv, int Coins);

/// <summary>
/// Puts a backup from the server in the place of the save. Meanwhile the old save lies beside the live file, and a mark names it. As
/// long as both exist the old one counts: so a restore that fails or is killed at any moment is taken back, now or at the next start.
/// </summary>
public static class SaveRestore
{
    const string LOG_TAG = "[SaveRestore]: ";

    /// <summary>SQLite's codes for busy, read-only, a failed read or write, a full disk and a file that cannot be opened.</summary>
    static readonly int[] diskErrors = [5, 8, 10, 13, 14];

    /// <summary>Names the server that sent the taken backup, and so made its account.</summary>
    const string TakenFromKey = "System.TakenFrom";

    /// <summary>Where a received backup lies while the player decides.</summary>
    public static string ReceivedPath => MySqlLiteManager.GetDBFilePath("SQLManager_Restore");

    /// <summary>Where an accepted backup lies. The server does not hand it out again, so it stays until it is the save.</summary>
    public static string TakenPath => Beside("Taken");

    static string NewPath => Beside("New");
    static string MarkPath => Path.ChangeExtension(LivePath, ".restoring");
    static string LivePath => MySqlLiteManager.LivePath;

    /// <summary>Writes what the server has sent beside the save, and looks into it.</summary>
    public static BackupSummary Receive(byte[] file)
    {
        WriteToDisk(ReceivedPath, file);
        return Check(ReceivedPath);
    }

    /// <summary>Throws unless the file is a whole save. It comes from outside, so it is only read, and nothing in it is run.</summary>
    public static BackupSummary Check(string path)
    {
        using var file = new SaveDatabase(path, isForeign: true);
        if (!file.IsSound() || !file.HasOnlyPlainTables() || file.IsAsWritten() is false) throw new InvalidDataException("ファイルがこわれています。");
        if (!MySqlLiteManager.Tables.All(file.HasTable)) throw new InvalidDataException("記録の一部がありません。");
        var main = new MySQL(file, MySqlLiteManager.Tables[0]).data;
        if (main.Get("initFlg", 0) != 1 || main.Get("MainState.Lv", 0) is not (> 0 and var lv)) throw new InvalidDataException("レベルの記録がありません。");
        return new(main.Get("AppServer.SavedAt", ""), main.Get("SystemState.PlayerName", ""), lv, main.Get("MainState.Money", 0));
    }

    /// <summary>The newest backup that is a whole save; null: there is none. Throws when the disk does not let it look.</summary>
    public static (byte[] File, BackupSummary Summary)? FindNewest(IEnumerable<byte[]> backups)
    {
        List<(byte[] File, BackupSummary Summary)> whole = [];
        try
        {
            foreach (byte[] file in backups)
            {
                try { whole.Add((file, Receive(file))); }
                catch (Exception e) when (!IsFileTrouble(e)) { Log.Warn($"{LOG_TAG}a backup cannot be used: {e.Message}"); }
            }
        }
        finally { Discard(ReceivedPath); }
        return whole.Count > 0 ? whole.MaxBy(backup => backup.Summary.SavedAt, StringComparer.Ordinal) : null;
    }

    /// <summary>Keeps the received backup as the accepted one, for <see cref="Overwrite"/>.</summary>
    public static void Take()
    {
        if (!File.Exists(ReceivedPath)) return;
        MySqlLiteManager.so.data[TakenFromKey] = ServerAccounts.Here;
        UserData.SaveNow();
        File.Move(ReceivedPath, TakenPath, overwrite: true);
    }

    /// <summary>Makes the taken backup the save. False: the old save is open again, and the backup is there for another try.</summary>
    public static bool Overwrite()
    {
        if (!Replace(() => File.ReadAllBytes(TakenPath), MySqlLiteManager.so.data.Get(TakenFromKey, ServerAccounts.Here), isDamaged: false)) return false;
        Discard(TakenPath);
        return true;
    }

    /// <summary>Makes a backup of the built-in server the save, in place of a damaged file, which is kept. False: that is still there.</summary>
    public static bool ReplaceDamaged(byte[] backup) => Replace(() => backup, ServerAccounts.BuiltIn, isDamaged: true);

    /// <param name="from">The server that made the backup's account.</param>
    static bool Replace(Func<byte[]> backup, string from, bool isDamaged)
    {
        try
        {
            WriteToDisk(NewPath, backup());
            UserData.SaveNow();
            ServerAccounts.Store(ServerAccounts.Here);
            string codes = ServerAccounts.Codes;
            MySqlLiteManager.CloseAllDB();
            File.Delete(LivePath + "-journal");
            string old = isDamaged ? SaveStart.AsidePath()
                : Enumerable.Range(1, int.MaxValue).Select(n => Beside(n == 1 ? "Backup" : $"Backup-{n}")).First(path => !File.Exists(path));
            WriteToDisk(MarkPath, Encoding.UTF8.GetBytes(Path.GetFileName(old)));
            File.Move(LivePath, old);
            Log.Debug($"{LOG_TAG}the old save is set aside");
            File.Move(NewPath, LivePath);
            if (!MySqlLiteManager.LoadChecked()) throw new InvalidDataException("the backup has changed");
            UserData.Reload();
            if (UserData.Instance.IsTorn && !isDamaged) throw new InvalidDataException("a part of the backup is missing");
            ServerAccounts.Enter(from, codes);
            InfoData.AskForAllAgain(MySqlLiteManager.so);
            UserData.Instance.Save();
            Log.Debug($"{LOG_TAG}the backup has loaded");
            File.Delete(isDamaged ? MarkPath : old);
            Discard(MarkPath);
        }
        catch (Exception e)
        {
            Log.Warn($"{LOG_TAG}セーブデータファイルの上書きに失敗。{e.Message}");
            Discard(NewPath);
            if (FindOld() is not null)
            {
                MySqlLiteManager.CloseAllDB();
                Discard(LivePath);          // a copy of the backup
            }
            MainEngine.Instance.Trouble = SaveStart.Open();
            ServerAccessManager.Instance.RefreshFromSo(forceReloadInfo: true);
            return false;
        }
        Discard(InfoData.SavePath);         // the notices of the account that was here before
        ServerAccessManager.Instance.RefreshFromSo(forceReloadInfo: true);
        return true;
    }

    /// <summary>Brings the old save back if a restore has not come to its end. What stands in its place is kept under another name.</summary>
    internal static void TakeBackUnfinished()
    {
        if (FindOld() is { } old)
        {
            Log.Warn($"{LOG_TAG}バックアップから元のセーブデータを復元します。");
            MySqlLiteManager.CloseAllDB();
            File.Delete(LivePath + "-journal");         // it belongs to the other file
            if (File.Exists(LivePath)) File.Move(LivePath, SaveStart.FreePath("unfinished"));
            File.Move(old, LivePath);
            Discard(NewPath);
        }
        Discard(MarkPath);
    }

    /// <summary>The old save that a restore has set aside and marked. Other files may have such a name too: a player's own copies.</summary>
    static string? FindOld() =>
        File.Exists(MarkPath) && Path.Combine(App.DataFolder, Path.GetFileName(File.ReadAllText(MarkPath))) is var old && File.Exists(old) ? old : null;

    /// <summary>Deletes a file, and ignores a failure: the file does no harm if it stays.</summary>
    public static void Discard(string path)
    {
        try
        {
            if (File.Exists(path)) File.Delete(path);
        }
        catch (Exception e) when (IsFileTrouble(e)) { Log.Warn($"{LOG_TAG}{e.Message}"); }
    }

    /// <summary>The disk refuses, or another program holds a file: that may pass, while damage does not.</summary>
    public static bool IsFileTrouble(Exception e) =>
        e is IOException or UnauthorizedAccessException or System.Security.SecurityException
        || e is SqliteException sql && diskErrors.Contains(sql.SqliteErrorCode);

    /// <summary>What is wrong with a backup, in the player's words.</summary>
    public static string Explain(Exception e) => IsFileTrouble(e) ? "セーブファイルへのアクセスに\n失敗しました。"
        : $"セーブファイルのチェックでエラー\n{(e is InvalidDataException ? e.Message : "ファイルがこわれています。")}";

    static string Beside(string name) => Path.Combine(App.DataFolder, Path.GetFileName(LivePath).Replace("DB.bytes", $"DB_{name}.bytes"));

    /// <summary>Writes a file through to the disk: one that is renamed before that would be empty after a power cut.</summary>
    internal static void WriteToDisk(string path, byte[] bytes)
    {
        using var file = File.Create(path);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }
}
