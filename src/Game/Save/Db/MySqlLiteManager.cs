using Engine;

namespace Game.Save;

/// <summary>The save file and its thirteen areas. They are open while the game runs, except while a restored file takes its place.</summary>
public static class MySqlLiteManager
{
    const string LIVE = "SQLManager";

    static readonly Dictionary<string, string> fileNames = new()
    {
        [LIVE] = "reeloDB.bytes",
        ["SQLManager_Restore"] = "reeloDB_Restore.bytes",
    };

    static SaveDatabase? database;

    /// <summary>In the order in which they are opened and written.</summary>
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

    /// <summary>Opens the file and reads all areas, unless that is done.</summary>
    public static void LoadSo()
    {
        if (IsOpen) return;
        var file = database = new(GetDBFilePath(LIVE));
        Areas =
        [
            so = Open(""),
            so_event = Open("_event"),
            so_timeEvent = Open("_timeEvent"),
            so_quest = Open("_quest"),
            so_aqua = Open("_aqua"),
            so_item = Open("_item"),
            so_fish = Open("_fish"),
            so_fishItem = Open("_fishItem"),
            so_tank = Open("_tank"),
            so_island = Open("_island"),
            so_gachaEvent = Open("_gachaEvent"),
            so_log = Open("_log"),
            so_fanShop = Open("_fanShop"),
        ];

        MySQL Open(string suffix)
        {
            string area = "game_reelo" + suffix, table = "etc_data_" + area;
            if (!file.HasTable(table)) file.Transact(() =>
            {
                file.CreateTable(table);
                foreach (var row in EarlierSave.Read(area, table)) file.Put(table, row);
            });
            return new(file, table);
        }
    }

    /// <summary>Lets go of the file, so that it can be replaced; <see cref="LoadSo"/> reads the new one.</summary>
    public static void CloseAllDB()
    {
        Areas = [];
        database?.Dispose();
        database = null;
    }

    public static string GetDBFilePath(string managerTag) => Path.Combine(App.DataFolder, fileNames[managerTag]);

    /// <summary>The whole save as it is sent to the server.</summary>
    public static byte[] ReadDBFile()
    {
        string path = GetDBFilePath(LIVE);
        return File.Exists(path) ? ReadDBFile(path) : throw new FileNotFoundException($"DB ファイルが存在しない。ファイル: {path}");
    }

    /// <summary>Reads the file beside its open connection.</summary>
    public static byte[] ReadDBFile(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
