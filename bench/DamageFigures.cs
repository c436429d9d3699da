/*
 * Measures how the stores cope with a damaged save file. Measure makes one sound save, notes what
 * it holds and how its player stands, then writes a fresh copy for each damage and number, spoils
 * it and lets GoOn start on it. GoOn takes the way on that the reported trouble allows and throws
 * when there is none, which Measure books as a fault. The stores and the data folder are shared
 * static state, so one save is handled at a time and ended before the next.
 */
using Engine;
using Game.MasterData;
using Game.Save;
using Game.Server;
using Game.Shell;
using Microsoft.Data.Sqlite;
using Play;

namespace Bench;

/// <summary>
/// Damages copies of a late save and starts the stores on each. Either the player goes on with all that he owned, or he is told of it. Then
/// the damaged file is kept, and he goes on with what is left, or else with the backup. In every case what he earns from then on is saved.
/// Only who can play on counts as going on.
/// </summary>
static class DamageFigures
{
    const int Chapter = 60, Thing = 401, Sector = 512;
    const string Account = "AppServer.UserHash";

    /// <summary>What a player needs to play on, and what he may only lose where he could have taken the backup instead.</summary>
    sealed record Standing(bool Casts, bool IsSeen, string Quests, string Belongings)
    {
        /// <summary>
        /// Names the gravest lack first and stops there. Other belongings count only if no backup
        /// was on offer, while casting, looks and quests must hold in either case.
        /// </summary>
        public string? Lacks(Standing before, bool hadChoice) =>
            !Casts ? "never casts" : !IsSeen ? "is not to be seen" : Quests != before.Quests ? "has other quests"
            : Belongings != before.Belongings && !hadChoice ? "has lost coins, ways or account without a choice" : null;
    }

    /// <summary>Places in the file's header: of the number of transactions, and of the check sum and the transaction that it belongs to.</summary>
    static readonly int[] counts = [24, 92], sums = [60, 68];

    /// <summary>
    /// The number handed to each damage is a random seed or the index of a sector or table, so
    /// every run spoils the files alike. Where Saves is null, there is one save per whole sector of
    /// the file.
    /// </summary>
    static readonly (string Name, int? Saves, Action<string, int> Do)[] damages =
    [
        ("cut short", 100, (path, seed) => Change(path, file => file[..new Random(seed).Next(file.Length)])),
        ("a sector zeroed", null, (path, number) => Change(path, file =>
        {
            file.AsSpan(number * Sector, Sector).Clear();
            return file;
        })),
        ("one bit flipped", 300, (path, seed) => Change(path, file =>
        {
            var dice = new Random(seed);
            // The mask has exactly one bit set, so the XOR surely changes the file.
            file[dice.Next(file.Length)] ^= (byte)(1 << dice.Next(8));
            return file;
        })),
        ("bytes flipped", 300, (path, seed) => Change(path, file => Flip(file, new(seed)))),
        ("a row garbled", 100, (path, seed) => OnRow(path, new(seed), dice =>
            $"UPDATE {{0}} SET value = '{Garbage(dice)}' || substr(value, {dice.Next(1, 9)})")),
        ("a row dropped", 100, (path, seed) => OnRow(path, new(seed), _ => "DELETE FROM {0}")),
        ("a table dropped", 13, (path, number) => Ask(path, $"DROP TABLE {Tables(path)[number]}")),
    ];

    /// <summary>
    /// Works only while the caller enumerates, and must be read to its end: the log handler is
    /// removed and the folder deleted after the last damage.
    /// </summary>
    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        var root = Directory.CreateTempSubdirectory("reelo-damage-");
        BuiltInServer.IsUsed = true;
        // LateSave leaves its save open, which Owned and Stand below read. The second edition is
        // the same file with the four bytes at each place in sums cleared.
        byte[] sound = LateSave(root.CreateSubdirectory("sound").FullName), unsummed = [.. sound];
        foreach (int at in sums) unsummed.AsSpan(at, 4).Clear();
        // Taken before Stand, whose recharging and quest check can alter what the open stores
        // hold.
        var owned = Owned();
        var before = Stand();
        BuiltInServer.Backups = () => [sound];
        int playing = 0;
        List<string> stuck = [], faults = [];
        Log.Written += Collect;
        foreach (var (edition, file) in new[] { ("", sound), (", before there were check sums", unsummed) })
            foreach (var (name, number, damage) in damages)
            {
                // Without a fixed number, each sector gets a save of its own: a file of 102,400
                // bytes gives 200.
                int saves = number ?? file.Length / Sector, asBefore = 0, damaged = 0, changed = 0, worst = 0;
                for (int save = 0; save < saves; save++)
                {
                    App.DataFolder = root.CreateSubdirectory("damaged").FullName;
                    File.WriteAllBytes(MySqlLiteManager.LivePath, file);
                    damage(MySqlLiteManager.LivePath, save);
                    try
                    {
                        var (trouble, lost, standing, hadChoice) = GoOn(owned);
                        // GoOn answers a standing only for SaveTrouble.Changed, so only those
                        // saves are judged for whether they can be played.
                        if (standing is not null)
                        {
                            playing++;
                            if (standing.Lacks(before, hadChoice) is { } lack) stuck.Add($"{lack} ({name}, {save}{edition})");
                        }
                        if (trouble is SaveTrouble.Changed) changed++;
                        else if (trouble is not SaveTrouble.None) damaged++;
                        else if (lost == 0) asBefore++;
                        worst = Math.Max(worst, lost);
                    }
                    catch (Exception e) { faults.Add($"{name}, {save}{edition}: {e.Message} {e.StackTrace?.Split('\n')[0]}"); }
                    // Runs after a caught failure too, so that the next save starts with the
                    // stores ended and the folder gone.
                    SaveFigures.End();
                    Directory.Delete(App.DataFolder, recursive: true);
                }
                int silent = saves - asBefore - damaged - changed;
                yield return ($"{saves} saves, {name}{edition}", edition == "" ? "0 in silence" : "few",
                    $"{silent} lose something in silence{(silent > 0 ? $", at most {worst} values" : "")}; {asBefore} have lost nothing; "
                    + $"told of: {changed} that go on with the rest, {damaged} that take the backup or begin anew");
            }
        Log.Written -= Collect;
        root.Delete(recursive: true);
        yield return ($"{playing} saves that go on", "all can be played", $"{stuck.Count} cannot{string.Concat(stuck.Select(save => $"; {save}"))}");
        yield return ("faults", "0", $"{faults.Count}{string.Concat(faults.Take(5).Select(fault => $"; {fault}"))}");

        void Collect(LogLevel level, string line)
        {
            if (level == LogLevel.Error) faults.Add(line);
        }
    }

    /// <summary>
    /// Starts on a damaged save. Answers what the player is told, or how many values are lost in silence; and how he stands when he goes
    /// on with the rest. Throws where he is stuck.
    /// </summary>
    static (SaveTrouble Told, int Lost, Standing? Standing, bool HadChoice) GoOn(Dictionary<string, string[]> owned)
    {
        // Kept to compare with the file set aside: going on must leave the damaged bytes there
        // exactly as they were.
        byte[] before = File.ReadAllBytes(MySqlLiteManager.LivePath);
        var trouble = SaveStart.Open();
        int lost = 0;
        var backup = SaveStart.FindBackup(trouble);
        // Loss is counted only where the player is told nothing. A key that has vanished counts
        // with all its values, since it is compared with an empty list; keys that are new are not
        // looked at.
        if (trouble is SaveTrouble.None) lost = owned.Sum(entry => Difference(entry.Value, Owned().GetValueOrDefault(entry.Key, [])));
        else
        {
            string aside = SaveStart.AsidePath();
            // A Damaged save needs a backup that can be put in its place. Any other trouble but
            // Disk must be solved by SaveStart.GoOn, and Disk has no way on here.
            bool isOn = trouble is SaveTrouble.Damaged
                ? backup is { } newest && SaveRestore.ReplaceDamaged(newest.File)
                : trouble is not SaveTrouble.Disk && SaveStart.GoOn(trouble) is SaveTrouble.None;
            if (!isOn) throw new InvalidDataException($"there is no way on from {trouble}");
            if (!File.ReadAllBytes(aside).SequenceEqual(before)) throw new InvalidDataException("the damaged file was written to");
        }

        var standing = trouble is SaveTrouble.Changed ? Stand() : null;
        // The count is read before Earn adds one and again after a new start, so it proves that
        // the step reached the file.
        int things = UserData.Instance.itemData.GetItemCount(Thing);
        Earn(1);
        if (SaveStart.Open() is not SaveTrouble.None || UserData.Instance.itemData.GetItemCount(Thing) != things + 1)
            throw new InvalidDataException("what was earned is not saved");
        return (trouble, lost, standing, backup is not null);
    }

    /// <summary>How the player stands when he has rested.</summary>
    static Standing Stand()
    {
        var (user, items, now) = (UserData.Instance, GameMasterData.Instance.itemData, ServerClock.Now);
        var (main, looks) = (user.mainData, user.systemData);
        main.AutoRechargeHP();
        // The clock goes ten minutes ahead for the second recharge and is then put back, so that
        // HP shows the rest while later steps find the old time.
        ServerClock.Set(now.AddMinutes(10));
        main.AutoRechargeHP();
        ServerClock.Set(now);
        user.questData.CheckAllQuestState(isDebug: true);
        // HP must be above a tenth of the maximum: with 100, 10 is too little and 11 is enough.
        // Map ids are sorted, so their order in the save makes no difference.
        return new(main.GetHP() > main.GetMaxHP() / 10,
            Is(looks.GetBodySkinID(), ItemData.ItemCategory.SKIN) && Is(looks.GetRodSkinID(), ItemData.ItemCategory.ROD)
            && Is(looks.GetBoatSkinID(), ItemData.ItemCategory.BOAT) && Is(looks.GetHammerSkinID(), ItemData.ItemCategory.HAMMER),
            $"{user.questData.GetQuestHeaderID()}: {string.Join(',', user.questData.GetMapIDList().Order())}",
            $"{main.GetMoney()}, {string.Join(',', GameMasterData.Instance.areaUnlockData.Records.Keys.Where(user.areaUnlockData.IsUnlock))}, "
            + MySqlLiteManager.so.data[Account]);

        // An id without item data gives a null category, which equals none, so a garbled look
        // counts as not to be seen.
        bool Is(int id, ItemData.ItemCategory category) => items.GetItemData(id)?.category == category;
    }

    /// <summary>All values of the save that is open, by key.</summary>
    static Dictionary<string, string[]> Owned() => MySqlLiteManager.Areas
        .SelectMany((area, number) => area.data.Select(entry => (Key: $"{number} {entry.Key}", Values: $"{entry.Value}".Split(',', '\t'))))
        .ToDictionary(entry => entry.Key, entry => entry.Values);

    /// <summary>
    /// Zip stops at the shorter list, so the difference in length is added: 5, 7, 9 against 5, 8
    /// gives one changed and one missing, 2 in all.
    /// </summary>
    static int Difference(string[] values, string[] others) =>
        values.Zip(others).Count(pair => pair.First != pair.Second) + Math.Abs(values.Length - others.Length);

    /// <summary>The save of a player who has come far, and has caught fish since.</summary>
    static byte[] LateSave(string folder)
    {
        SaveFigures.Begin(folder);
        StorySave.Make(new(Progress.FirstOf(Chapter)));
        // A fixed account, so that Stand has one to compare and its loss shows.
        MySqlLiteManager.so.data[Account] = new string('a', 64);
        foreach (int fish in GameMasterData.Instance.fishData.GetFishIDList(ZukanType.Default).Take(300)) Earn(fish);
        SaveFigures.End();
        // Once more, as every later start finds it.
        if (SaveStart.Open() is not SaveTrouble.None) throw new InvalidDataException("the sound save does not open");
        Loop.Step();
        byte[] file = MySqlLiteManager.ReadDBFile();
        SaveFigures.End();
        // Opened once more after the bytes are taken, because Measure goes on to read the open
        // stores.
        SaveStart.Open();
        return file;
    }

    /// <summary>
    /// Books into several areas in one step. GoOn relies on exactly one Thing being added, and on
    /// the save holding it after the Loop.Step at the end.
    /// </summary>
    static void Earn(int fish)
    {
        var user = UserData.Instance;
        user.SetFishingData(fish, 20);
        user.itemData.AddItem(Thing, 1);
        user.itemData.AddItem(ItemData.MONEY_ID, 100);
        user.harvestData.Pickup(1, UserHarvestData.HarvestType.HAVEST);
        _ = ServerAccessManager.Player!.CreateProfile();
        Loop.Step();
    }

    /// <summary>
    /// The function may change the array in place or answer a shorter one; the file is rewritten
    /// whole either way.
    /// </summary>
    static void Change(string path, Func<byte[], byte[]> change) => File.WriteAllBytes(path, change(File.ReadAllBytes(path)));

    static byte[] Flip(byte[] file, Random dice)
    {
        // Makes 1 to 39 flips. The mask is never 0, so each flip alters its byte, though two may
        // hit the same one.
        for (int flips = dice.Next(1, 40); flips > 0; flips--) file[dice.Next(file.Length)] ^= (byte)dice.Next(1, 256);
        return file;
    }

    static void OnRow(string path, Random dice, Func<Random, string> statement)
    {
        // Picks among the rows of all tables together, so a table with more rows is hit more
        // often. The same dice then serve the statement, whose {0} becomes the table's name.
        var (table, key) = Pick([.. Tables(path).SelectMany(table => Ask(path, $"SELECT key FROM {table}").Select(key => (table, key)))], dice);
        Ask(path, $"{string.Format(statement(dice), table)} WHERE key = '{key}'");
    }

    /// <summary>
    /// Put before what is left of a value: with "-1" and a substr from 4, "250,7" becomes "-1,7".
    /// The texts stand inside an SQL literal and so must hold no single quote.
    /// </summary>
    static string Garbage(Random dice) => Pick(["abc", ",,", "-1", "99999999999999999999", "1e99,", "\t", "NaN,", "7"], dice);

    /// <summary>
    /// Throws on an empty list.
    /// </summary>
    static T Pick<T>(List<T> all, Random dice) => all[dice.Next(all.Count)];

    static List<string> Tables(string path) => Ask(path, "SELECT name FROM sqlite_master WHERE type = 'table'");

    /// <summary>Runs a statement, and lets the file count no transaction for it: a disk does not either.</summary>
    static List<string> Ask(string path, string statement)
    {
        // The header is copied before the statement runs, because its places in counts are written
        // back afterwards.
        byte[] header = File.ReadAllBytes(path)[..100];
        List<string> column = [];
        // Without pooling, leaving this block closes the file, which must happen before Change
        // reads and rewrites it.
        using (var file = new SqliteConnection($"Data Source={path};Pooling=False"))
        {
            file.Open();
            using var command = new SqliteCommand(statement, file);
            using var reader = command.ExecuteReader();
            while (reader.Read()) column.Add(reader.GetString(0));
        }
        Change(path, file =>
        {
            foreach (int at in counts) header.AsSpan(at, 4).CopyTo(file.AsSpan(at));
            return file;
        });
        return column;
    }
}
