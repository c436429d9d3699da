using System.Text.Json;
using Engine;
using Game.Save;

namespace Game.Server;

/// <summary>
/// The player has an account on every server on which he has played. The save holds that of the present server; the others
/// wait in files beside it. For the save goes to the server as a backup, and a secret only to the server that gave it.
/// A server may have given several: it has lost an account for a while, or the save has been on another computer. The former ones stay in
/// the save, too, and come back when the server knows them again.
/// </summary>
static class ServerAccounts
{
    /// <summary>The key that names the server of the account in the save. Older saves lack it.</summary>
    const string ServerKey = "AppServer.Server";

    /// <summary>The key of the former accounts, the newest first, each as its rows.</summary>
    const string FormerKey = "AppServer.Former";

    /// <summary>How an account's keys begin, and those of the tank that friends feed.</summary>
    const string Prefix = "AppServer.", TankPrefix = "TankData.";

    /// <summary>Names that no address has: the built-in server, whose port changes, and one that an older save does not name.</summary>
    internal const string BuiltIn = "own";
    const string Unnamed = "unnamed";

    /// <summary>What a server counts and other keys hold, as it stands in a new account.</summary>
    static readonly Dictionary<string, object> counts = new()
    {
        ["MainState.PayDia"] = 0,
        ["MainState.FreeDia"] = 0,
        [TankPrefix + "FeedCheckPoint"] = MyUtil.ListToString(new int[UserTankData.BAIT_MAX]),
        [TankPrefix + "CheckVisitorNum"] = 0,
        [TankPrefix + "CheckLogNum"] = 0,
    };

    /// <summary>The present server's name: that of a file, too.</summary>
    public static string Here => BuiltInServer.IsUsed ? BuiltIn
        : string.Concat($"{ServerAddresses.Game.IdnHost}:{ServerAddresses.Game.Port}{ServerAddresses.Game.AbsolutePath.TrimEnd('/')}"
            .Select(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' ? letter : '_'));

    /// <summary>The player has an account on another server.</summary>
    public static bool AreElsewhere => Directory.EnumerateFiles(App.DataFolder, Path.GetFileName(FileOf("*"))).Any();

    static SaveData Main => MySqlLiteManager.so.data;

    /// <summary>
    /// Makes the save's account that of the present server. If it comes from another one it is put aside, and the one that waits
    /// here takes its place, or none. Called when the stores have read a save.
    /// </summary>
    /// <param name="from">The server of the save's account, if that is known better than the save says.</param>
    public static void Enter(string? from = null)
    {
        string here = Here;
        string? secret = Main.Get<string?>(ServerAccessManager.UserHashKey, null);
        from ??= Main.Get<string?>(ServerKey, null) ?? (secret is null ? here : HomeOf(secret));
        string? waiting = FindWaiting(here);
        if (from != here || !HasAny && waiting is not null)
        {
            PutAside(from);
            Change(waiting is null ? [] : Read(waiting));
            UserData.Instance.Save();
            MySqlLiteManager.Compact();             // or the other secret could still be read in the file
            if (waiting is not null) SaveRestore.Discard(waiting);
            SaveRestore.Discard(InfoData.SavePath);
        }
        Main[ServerKey] = here;
    }

    /// <summary>Writes the save's accounts, if it has any, beside the save, as those of a server.</summary>
    public static void PutAside(string server)
    {
        if (!HasAny) return;
        SaveRestore.WriteToDisk(FileOf(server) + ".new", JsonSerializer.SerializeToUtf8Bytes(Rows(Keys())));
        File.Move(FileOf(server) + ".new", FileOf(server), overwrite: true);
    }

    /// <summary>Notes that the server has just made the save's account.</summary>
    public static void Registered() => Main[ServerKey] = Here;

    /// <summary>The present account, if there is one, and behind it the former ones, the newest first.</summary>
    public static List<SaveRow[]> All() => [.. IsThere ? (SaveRow[][])[Rows(Keys().Where(key => key != FormerKey))] : [], .. Former()];

    /// <summary>Makes one of several accounts the present one, and the others former ones.</summary>
    public static void Choose(List<SaveRow[]> accounts, int chosen)
    {
        Change(accounts[chosen]);
        Keep([.. accounts[..chosen], .. accounts[(chosen + 1)..]]);
        SaveRestore.Discard(InfoData.SavePath);
    }

    /// <summary>Keeps the present account as a former one, before another takes its place.</summary>
    public static void Retire() => Keep(All());

    static void Keep(List<SaveRow[]> former)
    {
        if (former.Count > 0) Main[FormerKey] = JsonSerializer.Serialize(former);
    }

    static List<SaveRow[]> Former()
    {
        try { return Main.Get(FormerKey, "") is { Length: > 0 } text ? JsonSerializer.Deserialize<List<SaveRow[]>>(text) ?? [] : []; }
        catch (JsonException)       // its message may name a part of a secret
        {
            Log.Error("the former accounts cannot be read");
            return [];
        }
    }

    /// <summary>Sets all that a server counts to what a new account has.</summary>
    public static void ResetCounts()
    {
        foreach (var (key, value) in counts) AreaOf(key)[key] = value;
    }

    /// <summary>Finds the server of an account that an older save does not name.</summary>
    static string HomeOf(string secret) => BuiltInServer.Knows(secret) switch
    {
        true => BuiltIn,
        false when BuiltInServer.IsUsed => Unnamed,
        _ => Here,
    };

    static string? FindWaiting(string here) =>
        ((string[])[FileOf(here), .. BuiltInServer.IsUsed ? [] : (string[])[FileOf(Unnamed)]]).FirstOrDefault(File.Exists);

    /// <summary>Puts another account into the save, or none.</summary>
    static void Change(SaveRow[] rows)
    {
        foreach (string key in Keys()) AreaOf(key).Remove(key);
        ResetCounts();
        foreach (var row in rows)
            if (SaveValue.TryDecode(row.Type, row.Value, out object? value)) AreaOf(row.Key)[row.Key] = value;
        InfoData.AskForAllAgain(MySqlLiteManager.so);
    }

    /// <summary>Reads an account. A damaged one is kept under another name, and there is none.</summary>
    static SaveRow[] Read(string path)
    {
        try { return JsonSerializer.Deserialize<SaveRow[]>(File.ReadAllBytes(path)) ?? []; }
        catch (JsonException e)
        {
            Log.Error($"the account in {Path.GetFileName(path)} cannot be read: {e.Message}");
            File.Move(path, path + ".damaged", overwrite: true);
            return [];
        }
    }

    static bool IsThere => Main.Get<string?>(ServerAccessManager.UserHashKey, null) is not null;

    /// <summary>Who was cut off while he registered again has only former accounts.</summary>
    static bool HasAny => IsThere || Main.ContainsKey(FormerKey);

    static SaveRow[] Rows(IEnumerable<string> keys) =>
        [.. keys.Select(key => SaveValue.Encode(AreaOf(key)[key]) is var (type, text) ? new SaveRow(key, type, text) : default)];

    /// <summary>The keys that belong to the account.</summary>
    static string[] Keys() => [.. Main.Select(pair => pair.Key).Where(key => key.StartsWith(Prefix, StringComparison.Ordinal)), .. counts.Keys];

    static SaveData AreaOf(string key) => key.StartsWith(TankPrefix, StringComparison.Ordinal) ? MySqlLiteManager.so_tank.data : Main;

    static string FileOf(string server) => Path.Combine(App.DataFolder, $"account-{server}.json");
}
