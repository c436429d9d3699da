using System.Text.Json;
using Engine;
using Game.Save;

namespace Game.Server;

/// <summary>
/// The player has an account on every server on which he has played. The save holds only that of the present server, for it goes there as a
/// backup, and a secret may go to no other. All that were played with in this folder stand in files beside the save, one for each server.
/// Different saves may have been used here. So the save carries the friend codes of all the player's accounts, and so does each account in a
/// file: where they have one in common, the account is his.
/// A server may have given several: it has lost an account for a while, or the save has been on another computer. The former ones stay in
/// the save, too, and come back when the server knows them again.
/// </summary>
static class ServerAccounts
{
    /// <summary>The key that names the server of the account in the save. Older saves lack it.</summary>
    const string ServerKey = "AppServer.Server";

    /// <summary>The key of the former accounts, the newest first, each as its rows.</summary>
    const string FormerKey = "AppServer.Former";

    /// <summary>The key of the friend codes of all the player's accounts, on every server. It stays in the save when the account changes.</summary>
    const string CodesKey = "System.FriendCodes";

    /// <summary>How an account's keys begin, and those of the tank that friends feed.</summary>
    const string Prefix = "AppServer.", TankPrefix = "TankData.";

    /// <summary>Names that no address has: the built-in server, whose port changes, and one that an older save does not name.</summary>
    internal const string BuiltIn = "own";
    const string Unnamed = "unnamed";

    const string FilePrefix = "account-";

    /// <summary>The two balances of diamonds.</summary>
    const string PaidKey = "MainState.PayDia", FreeKey = "MainState.FreeDia";

    /// <summary>What a server counts and other keys hold, as it stands in a new account.</summary>
    static readonly Dictionary<string, object> counts = new()
    {
        [PaidKey] = 0,
        [FreeKey] = 0,
        [TankPrefix + "FeedCheckPoint"] = MyUtil.ListToString(new int[UserTankData.BAIT_MAX]),
        [TankPrefix + "CheckVisitorNum"] = 0,
        [TankPrefix + "CheckLogNum"] = 0,
    };

    /// <summary>The present server's name: that of a file, too.</summary>
    public static string Here => BuiltInServer.IsUsed ? BuiltIn
        : string.Concat($"{ServerAddresses.Game.IdnHost}:{ServerAddresses.Game.Port}{ServerAddresses.Game.AbsolutePath.TrimEnd('/')}"
            .Select(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' ? letter : '_'));

    /// <summary>The friend codes of all the player's accounts, joined with commas.</summary>
    public static string Codes => Main.Get(CodesKey, "");

    /// <summary>The player has an account. Where the save holds none, it is on another server.</summary>
    public static bool AreElsewhere => Codes != "";

    static SaveData Main => MySqlLiteManager.so.data;

    /// <summary>
    /// Makes the save's account that of the present server: one that comes from another gives way to the player's account here, if he has
    /// one. Called when the stores have read a save.
    /// </summary>
    /// <param name="from">The server of the save's account, if that is known better than the save says.</param>
    /// <param name="replacedCodes">When a backup has become the save: the friend codes of the save that it replaces.</param>
    public static void Enter(string? from = null, string? replacedCodes = null)
    {
        string here = Here;
        from ??= Home;
        AddCodes([.. All().SelectMany(CodesOf), .. (replacedCodes ?? "").Split(',')]);
        foreach (string server in Stored()) Read(server);       // each may tell the codes of more accounts that are his
        if (!BuiltInServer.IsUsed && !File.Exists(FileOf(here)) && Read(Unnamed).Exists(IsHis)) File.Move(FileOf(Unnamed), FileOf(here));
        TakeIn(from, keepsOwn: replacedCodes is not null);
        if (from != here)
        {
            Store(from);
            Change([]);
            // The secret can be read in the file until that is written anew. If the game is killed before, the next start does all this again.
            Main[ServerKey] = from;
            UserData.Instance.Save();
            Log.Debug("the save holds no account any more");
            MySqlLiteManager.Compact();
            SaveRestore.Discard(InfoData.SavePath);
            TakeIn(here);
        }
        Main[ServerKey] = here;
        UserData.SaveSoon();
    }

    /// <summary>Writes the save's accounts, if it has any, to the file of their server. What other saves have left there stays behind them.</summary>
    public static void Store(string server)
    {
        var accounts = All();
        if (accounts.Count == 0) return;
        var stored = Read(server);
        SaveRow codes = new(CodesKey, "PS", Codes);
        List<SaveRow[]> all = [.. accounts.Select(account => (SaveRow[])[.. account, codes]), .. stored.Where(account => !Has(accounts, account))];
        SaveRow others = new(FormerKey, "PS", JsonSerializer.Serialize(all[1..]));
        byte[] file = JsonSerializer.SerializeToUtf8Bytes((SaveRow[])[.. all[0], others]);
        if (File.Exists(FileOf(server)) && File.ReadAllBytes(FileOf(server)).SequenceEqual(file)) return;
        SaveRestore.WriteToDisk(FileOf(server) + ".new", file);
        File.Move(FileOf(server) + ".new", FileOf(server), overwrite: true);
    }

    /// <summary>Stores what the server has told of the account. If the disk refuses, its next answer will do.</summary>
    public static void Keep()
    {
        try { Store(Here); }
        catch (Exception e) when (SaveRestore.IsFileTrouble(e)) { Log.Warn($"the account cannot be stored beside the save: {e.Message}"); }
    }

    /// <summary>Notes that the server has just made the save's account.</summary>
    public static void Registered()
    {
        Main[ServerKey] = Here;
        AddCodes(All().SelectMany(CodesOf));
    }

    /// <summary>The present account, if there is one, and behind it the former ones, the newest first.</summary>
    public static List<SaveRow[]> All() =>
        AccountsIn([.. Keys().Select(key => SaveValue.Encode(AreaOf(key)[key]) is var (type, text) ? new SaveRow(key, type, text) : default)]);

    /// <summary>Makes one of several accounts the present one, and the others former ones.</summary>
    public static void Choose(List<SaveRow[]> accounts, int chosen)
    {
        Change(accounts[chosen]);
        KeepFormer([.. accounts[..chosen], .. accounts[(chosen + 1)..]]);
        SaveRestore.Discard(InfoData.SavePath);
    }

    /// <summary>Keeps the present account as a former one, before another takes its place.</summary>
    public static void Retire() => KeepFormer(All());

    static void KeepFormer(List<SaveRow[]> former)
    {
        if (former.Count > 0) Main[FormerKey] = JsonSerializer.Serialize(former);
    }

    /// <summary>Sets all that a server counts to what a new account has.</summary>
    public static void ResetCounts()
    {
        foreach (var (key, value) in counts) AreaOf(key)[key] = value;
    }

    /// <summary>
    /// Gives a damaged save back what it has lost of its account, and the codes that tell which others are the player's: all of that stands
    /// beside it, too. Where nothing tells whose it was, it is the account with which somebody has played here last.
    /// </summary>
    public static void Mend()
    {
        string? secret = Secret;
        bool isUnknown = secret is null && Codes == "";
        if (Read(Home).Find(account => isUnknown || (secret is null ? IsHis(account) : ValueOf(account, ServerAccessManager.UserHashKey) == secret))
            is not { } stored) return;
        AddCodes(CodesOf(stored));
        foreach (var row in stored)
            if (!AreaOf(row.Key).ContainsKey(row.Key)) Put(row);
    }

    static string? Secret => Main.Get<string?>(ServerAccessManager.UserHashKey, null);

    /// <summary>The server of the save's account. Older saves do not name it.</summary>
    static string Home => Main.Get<string?>(ServerKey, null) ?? (Secret is not { } secret ? Here : BuiltInServer.Knows(secret) switch
    {
        true => BuiltIn,
        false when BuiltInServer.IsUsed => Unnamed,
        _ => Here,
    });

    /// <summary>
    /// Adds the accounts that the player has in a server's file to those of the save. The first of those that the save did not know becomes
    /// the present one if it has more diamonds than the save's own; but a backup keeps its own.
    /// </summary>
    static void TakeIn(string server, bool keepsOwn = false)
    {
        var own = All();
        var others = Read(server).FindAll(account => IsHis(account) && !Has(own, account));
        if (others.Count == 0) return;
        bool isOwnPresent = own.Count > 0 && (keepsOwn || Diamonds(own[0]) >= Diamonds(others[0]));
        Choose([.. own, .. others.Select(account => account.Where(row => row.Key != CodesKey).ToArray())], isOwnPresent ? 0 : own.Count);
    }

    /// <summary>Puts another account into the save, or none.</summary>
    static void Change(SaveRow[] rows)
    {
        foreach (string key in Keys()) AreaOf(key).Remove(key);
        ResetCounts();
        foreach (var row in rows) Put(row);
        InfoData.AskForAllAgain(MySqlLiteManager.so);
    }

    /// <summary>
    /// The accounts in a server's file, the last one played with first. Codes that stand beside one of the player's are his, too. A damaged
    /// file is kept under another name, and there are none.
    /// </summary>
    static List<SaveRow[]> Read(string server)
    {
        string path = FileOf(server);
        if (!File.Exists(path)) return [];
        try
        {
            var accounts = AccountsIn(JsonSerializer.Deserialize<SaveRow[]>(File.ReadAllBytes(path)) ?? []);
            AddCodes(accounts.Where(IsHis).SelectMany(CodesOf));
            return accounts;
        }
        catch (JsonException)       // its message may name a part of a secret
        {
            Log.Error($"the accounts in {Path.GetFileName(path)} cannot be read");
            File.Move(path, path + ".damaged", overwrite: true);
            return [];
        }
    }

    /// <summary>The account that these rows hold, if there is one, and those that stand behind it.</summary>
    static List<SaveRow[]> AccountsIn(SaveRow[] rows)
    {
        SaveRow[] first = [.. rows.Where(row => row.Key is not (null or FormerKey))];
        List<SaveRow[]> others = [];
        try { others = ValueOf(rows, FormerKey) is { Length: > 0 } text ? JsonSerializer.Deserialize<List<SaveRow[]>>(text) ?? [] : []; }
        catch (JsonException) { Log.Error("the former accounts cannot be read"); }
        return ValueOf(first, ServerAccessManager.UserHashKey) is null ? others : [first, .. others];
    }

    static string? ValueOf(SaveRow[] account, string key) => Array.Find(account, row => row.Key == key).Value;

    static bool Has(List<SaveRow[]> accounts, SaveRow[] account) =>
        accounts.Exists(other => ValueOf(other, ServerAccessManager.UserHashKey) == ValueOf(account, ServerAccessManager.UserHashKey));

    static int Diamonds(SaveRow[] account) =>
        ((string[])[PaidKey, FreeKey]).Sum(key => int.TryParse(ValueOf(account, key), out int count) ? count : 0);

    /// <summary>The friend code of an account, and those of the player's others that stand beside it in a file.</summary>
    static IEnumerable<string> CodesOf(SaveRow[] account) =>
        [ValueOf(account, ServerAccessManager.FriendHashKey) ?? "", .. (ValueOf(account, CodesKey) ?? "").Split(',')];

    /// <summary>Whether an account in a file is the player's. Earlier editions have written none of the codes: what they have left counts as his.</summary>
    static bool IsHis(SaveRow[] account) =>
        ValueOf(account, CodesKey) is null or "" || CodesOf(account).Intersect(Codes.Split(',')).Any(code => code != "");

    static void AddCodes(IEnumerable<string> codes) => Main[CodesKey] = string.Join(',', Codes.Split(',').Union(codes).Where(code => code != ""));

    /// <summary>The keys that belong to the account.</summary>
    static string[] Keys() => [.. Main.Select(pair => pair.Key).Where(key => key.StartsWith(Prefix, StringComparison.Ordinal)), .. counts.Keys];

    static void Put(SaveRow row)
    {
        if (SaveValue.TryDecode(row.Type, row.Value, out object? value)) AreaOf(row.Key)[row.Key] = value;
    }

    static SaveData AreaOf(string key) => key.StartsWith(TankPrefix, StringComparison.Ordinal) ? MySqlLiteManager.so_tank.data : Main;

    static string FileOf(string server) => Path.Combine(App.DataFolder, $"{FilePrefix}{server}.json");

    /// <summary>The servers that have a file.</summary>
    static string[] Stored() => [.. Directory.EnumerateFiles(App.DataFolder, Path.GetFileName(FileOf("*")))
        .Select(path => Path.GetFileNameWithoutExtension(path)[FilePrefix.Length..])];
}
