using Engine;
using Game.Server;

namespace Game.Save;

/// <summary>What the player has to hear of before the game plays with its save file.</summary>
public enum SaveTrouble
{
    None,
    Damaged,

    /// <summary>It is damaged, but all is there that the player needs to go on.</summary>
    Changed,

    /// <summary>There is none yet, and that of the earlier edition is damaged.</summary>
    Earlier,
    Disk,
}

/// <summary>Opens the save when the game starts. One that does not load whole is neither played with nor written to before the player agrees.</summary>
public static class SaveStart
{
    /// <summary>The level and the coins with which the player would go on with a damaged save.</summary>
    public static (int Lv, int Coins) Left { get; private set; }

    /// <summary>Opens the save. After trouble the stores hold a new player in memory only, so that a scene can tell of it.</summary>
    public static SaveTrouble Open() => Open(EarlierRows.Whole, mayHaveChanged: false);

    /// <summary>Goes on as the player has agreed to when he heard of trouble.</summary>
    public static SaveTrouble GoOn(SaveTrouble trouble) => trouble switch
    {
        SaveTrouble.Damaged => SetAsideAndOpen(),
        SaveTrouble.Changed => KeepCopyAndOpen(),
        SaveTrouble.Earlier => ((EarlierRows[])[EarlierRows.Left, EarlierRows.Readable, EarlierRows.None])
            .Select(rows => Open(rows, mayHaveChanged: true)).First(next => next is not SaveTrouble.Earlier),
        _ => Open(),
    };

    static SaveTrouble Open(EarlierRows earlier, bool mayHaveChanged)
    {
        bool isNew = false;
        try
        {
            SaveRestore.TakeBackUnfinished();
            isNew = !File.Exists(MySqlLiteManager.LivePath);
            bool isWhole = MySqlLiteManager.LoadChecked(earlier);
            UserData.Reload();      // throws where going on is not possible
            if (!isWhole || UserData.Instance.IsTorn)
            {
                if (!mayHaveChanged)
                {
                    Left = (UserData.Instance.mainData.GetLv(), UserData.Instance.mainData.GetMoney());
                    OpenBlank();
                    if (isNew) Delete();
                    return isNew ? SaveTrouble.Earlier : SaveTrouble.Changed;
                }
                UserData.Instance.questData.ClearDone();        // a digit may have changed where every list can be read
                ServerAccounts.Mend();
                UserData.Instance.Save();
                if (!MySqlLiteManager.Accept()) UserData.Reload();
            }
            ServerAccounts.Enter();
            return SaveTrouble.None;
        }
        catch (Exception e)
        {
            Log.Warn($"the save cannot be loaded: {e.Message}");
            OpenBlank();
            if (isNew) Delete();
            return SaveRestore.IsFileTrouble(e) ? SaveTrouble.Disk
                : isNew && earlier is not EarlierRows.None && EarlierSave.IsThere ? SaveTrouble.Earlier
                : SaveTrouble.Damaged;
        }
    }

    /// <summary>
    /// The newest whole backup that the player may take in place of a damaged save; null: there is none. Who can go on with his save is only
    /// offered one while he plays on the built-in server: elsewhere its last one may be months old. Throws when the disk does not let it look.
    /// </summary>
    public static (byte[] File, BackupSummary Summary)? FindBackup(SaveTrouble trouble) =>
        trouble is SaveTrouble.Damaged || trouble is SaveTrouble.Changed && BuiltInServer.IsUsed ? SaveRestore.FindNewest(BuiltInServer.Backups()) : null;

    static void OpenBlank()
    {
        MySqlLiteManager.LoadBlank();
        UserData.Reload();
    }

    /// <summary>Deletes a file that has only just been made, so that the next try begins anew.</summary>
    static void Delete()
    {
        SaveRestore.Discard(MySqlLiteManager.LivePath);
        SaveRestore.Discard(MySqlLiteManager.LivePath + "-journal");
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

    /// <summary>Keeps a copy of a damaged file, and goes on with what is left.</summary>
    static SaveTrouble KeepCopyAndOpen()
    {
        try { SaveRestore.WriteToDisk(AsidePath(), File.ReadAllBytes(MySqlLiteManager.LivePath)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return SaveTrouble.Disk; }
        return Open(EarlierRows.Whole, mayHaveChanged: true);
    }

    /// <summary>The name under which a damaged file is kept.</summary>
    public static string AsidePath() => FreePath("damaged");

    /// <summary>The first free name beside the save for a file that is kept.</summary>
    internal static string FreePath(string why) =>
        Enumerable.Range(1, int.MaxValue).Select(n => Path.ChangeExtension(MySqlLiteManager.LivePath, $".{why}-{n}.bytes")).First(path => !File.Exists(path));
}
