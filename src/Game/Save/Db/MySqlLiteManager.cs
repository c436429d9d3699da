using Engine;

namespace Game.Save;

/// <summary>The save file and its thirteen areas. They are open while the game runs, except while a restored file takes its place.</summary>
public static class MySqlLiteManager
{
    const string Live = "SQLManager";

    /// <summary>How the names of areas and of their tables begin.</summary>
    const string AreaPrefix = "game_reelo";
    internal const string TablePrefix = "etc_data_";

    static readonly Dictionary<string, string> fileNames = new()
    {
        [Live] = "reeloDB.bytes",
        ["SQLManager_Restore"] = "reeloDB_Restore.bytes",
    };

    static readonly string[] suffixes =
        ["", "_event", "_timeEvent", "_quest", "_aqua", "_item", "_fish", "_fishItem", "_tank", "_island", "_gachaEvent", "_log", "_fanShop"];

    /// <summary>Of each of these, a player has at least one key. Where a damaged file has none, a large part of him is gone.</summary>
    static readonly string[][] essentials =
    [
        ["MainState.Lv", "MainState.Exp"], ["SystemState.PlayerName", "SystemState.BodySkin"],
        ["EventState.ID"], ["ItemState.ID"], ["FishState.ID"], ["FishItemState.ID"], ["NpcFriendState.ID"],
    ];

    static SaveDatabase? database;

    /// <summary>The tables of the areas, in their order.</summary>
    internal static string[] Tables { get; } = [.. suffixes.Select(suffix => TablePrefix + AreaPrefix + suffix)];

    /// <summary>The areas, in the order in which they are opened and written.</summary>
    public static IReadOnlyList<MySQL> Areas { get; private set; } = [];

    public static bool IsOpen => Areas.Count > 0;

    /// <summary>Settings, account, main status, and every store without an area of its own.</summary>
    public static MySQL so { get; private set; } = null!;
    public static MySQL so_event { get; private set; } = null!;
    public static MySQL so_timeEvent { get; private set; } = null!;
    public static MySQL so_quest { get; private set; } = null!;
    public static MySQL so_aqua { get; private set; } = null!;
    public static MySQL so_item { get; private set; } = null!;
    public static MySQL so_fish { get; private set; } = null!;
    public static MySQL so_fishItem { get; private set; } = null!;
    public static MySQL so_tank { get; private set; } = null!;
    public static MySQL so_island { get; private set; } = null!;
    public static MySQL so_gachaEvent { get; private set; } = null!;
    public static MySQL so_log { get; private set; } = null!;
    public static MySQL so_fanShop { get; private set; } = null!;

    /// <summary>Opens the file and reads all areas, unless that has been done.</summary>
    public static void LoadSo()
    {
        if (!IsOpen) Load(new(LivePath), EarlierRows.Readable);
    }

    /// <summary>Opens the file anew, and throws unless it holds a player who can go on, or none yet.</summary>
    /// <param name="earlier">What a new file takes over from a save of the earlier edition.</param>
    /// <returns>False: something in it is missing or has changed since it was written.</returns>
    public static bool LoadChecked(EarlierRows earlier = EarlierRows.Whole)
    {
        CloseAllDB();
        if (new FileInfo(LivePath) is { Exists: true, Length: 0 }) throw new InvalidDataException("the file is empty");
        var file = database = new(LivePath);
        // All areas have been there from the first. One that is added later may be missing here.
        bool isSound = file.IsSound() && Tables.Count(file.HasTable) is var there && (there == 0 || there == Tables.Length);
        if (!isSound)
        {
            CloseAllDB();
            Log.Warn("the save's database is damaged; what is left of it is read");
            file = database = SaveDatabase.Rescue(LivePath, Tables);
        }

        bool? isAsWritten = isSound ? file.IsAsWritten() : false;
        bool hasPlayer = HasPlayer();
        if (isAsWritten is false && !hasPlayer) throw new InvalidDataException("the player is missing");
        Load(file, hasPlayer ? EarlierRows.None : earlier);
        if (!hasPlayer && earlier is EarlierRows.Left or EarlierRows.Readable) HasPlayer();
        if (isAsWritten is false && !essentials.All(keys => keys.Any(key => Areas.Any(area => area.data.ContainsKey(key)))))
            throw new InvalidDataException("a large part of the player is missing");
        // A disk that loses a piece of a file fills it with zeros.
        return isAsWritten ?? !Areas.SelectMany(area => area.data).Any(entry => entry.Value is string text && text.Contains("\0\0"));

        // Where one of these is gone, the player would begin anew in silence, or a new one be written over the rest.
        bool HasPlayer()
        {
            bool[] parts = [Rows("").Exists(row => row is { Key: "initFlg", Value: "1" }), Rows("_event").Count > 0, Rows("_item").Count > 0];
            return parts.Contains(true) && parts.Contains(false) ? throw new InvalidDataException("a part of the player is missing") : parts[0];
        }

        List<SaveRow> Rows(string suffix) => file.HasTable(TablePrefix + AreaPrefix + suffix) ? file.Read(TablePrefix + AreaPrefix + suffix) : [];
    }

    /// <summary>Sets up empty areas without a file behind them.</summary>
    public static void LoadBlank()
    {
        CloseAllDB();
        Load(new(":memory:"), EarlierRows.None);
    }

    static void Load(SaveDatabase file, EarlierRows earlier)
    {
        database = file;
        CreateMissingTables(file, earlier);
        MySQL[] all = [.. Tables.Select(table => new MySQL(file, table))];
        (so, so_event, so_timeEvent, so_quest, so_aqua, so_item, so_fish) = (all[0], all[1], all[2], all[3], all[4], all[5], all[6]);
        (so_fishItem, so_tank, so_island, so_gachaEvent, so_log, so_fanShop) = (all[7], all[8], all[9], all[10], all[11], all[12]);
        Areas = all;
    }

    /// <summary>Makes the tables that the file lacks in one transaction, each with what an earlier save holds for it.</summary>
    static void CreateMissingTables(SaveDatabase file, EarlierRows earlier)
    {
        string[] missing = [.. Tables.Where(table => !file.HasTable(table))];
        if (missing.Length > 0) file.Transact(() =>
        {
            foreach (string table in missing)
            {
                file.CreateTable(table);
                foreach (var row in EarlierSave.Read(table[TablePrefix.Length..], table, earlier)) file.Put(table, row);
            }
        });
    }

    /// <summary>
    /// Takes the save as it is now, whatever has changed in it. What is left of a damaged database has been read into memory, and goes to a
    /// new file in its place. False: the areas are those of that file, and the stores must be read again.
    /// </summary>
    internal static bool Accept()
    {
        bool isInPlace = database!.Path == LivePath;
        if (!isInPlace)
        {
            string mended = Path.ChangeExtension(LivePath, ".mended");
            File.Delete(mended);
            database.CopyTo(mended);
            CloseAllDB();
            SaveRestore.WriteToDisk(mended, File.ReadAllBytes(mended));
            File.Delete(LivePath + "-journal");         // it belongs to the damaged file
            File.Move(mended, LivePath, overwrite: true);
            LoadSo();
        }
        database.Accept();
        return isInPlace;
    }

    /// <summary>Writes the file anew, so that nothing of what was deleted is left in it.</summary>
    internal static void Compact() => database?.Compact();

    /// <summary>Lets go of the file, so that it can be replaced; <see cref="LoadSo"/> reads the new one.</summary>
    public static void CloseAllDB()
    {
        Areas = [];
        database?.Dispose();
        database = null;
    }

    public static string LivePath => GetDBFilePath(Live);

    public static string GetDBFilePath(string managerTag) => Path.Combine(App.DataFolder, fileNames[managerTag]);

    /// <summary>The whole save as it is sent to the server.</summary>
    public static byte[] ReadDBFile()
    {
        string path = GetDBFilePath(Live);
        return File.Exists(path) ? ReadDBFile(path) : throw new FileNotFoundException($"DB ファイルが存在しない。ファイル: {path}");
    }

    /// <summary>Reads a save file while its connection stays open.</summary>
    public static byte[] ReadDBFile(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
