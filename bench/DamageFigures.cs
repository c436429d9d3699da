using Engine;
using Game.MasterData;
using Game.Save;
using Microsoft.Data.Sqlite;

namespace Bench;

/// <summary>
/// Damages copies of a played save at random and starts the stores on each. Either the player goes on and what he earns is
/// saved, or the game knows that it cannot, leaves the file's contents alone, and a new save can begin beside it.
/// </summary>
static class DamageFigures
{
    const int Saves = 500, Thing = 401;

    static readonly (string Name, Action<string, Random> Do)[] damages =
    [
        ("cut short", (path, dice) => File.WriteAllBytes(path, File.ReadAllBytes(path)[..dice.Next((int)new FileInfo(path).Length)])),
        ("bytes flipped", Flip),
        ("a row garbled", (path, dice) => OnRow(path, dice, $"UPDATE {{0}} SET value = '{Garbage(dice)}' || substr(value, {dice.Next(1, 9)})")),
        ("a row dropped", (path, dice) => OnRow(path, dice, "DELETE FROM {0}")),
        ("a table dropped", (path, dice) => Ask(path, $"DROP TABLE {Pick(Tables(path), dice)}")),
    ];

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        var root = Directory.CreateTempSubdirectory("reelo-damage-");
        byte[] sound = PlayedSave(root.CreateSubdirectory("sound").FullName);
        List<string> faults = [];
        Log.Written += Collect;
        foreach (var (name, damage) in damages)
        {
            int playedOn = 0, each = Saves / damages.Length;
            for (int seed = 0; seed < each; seed++)
            {
                App.DataFolder = root.CreateSubdirectory($"{name} {seed}").FullName;
                File.WriteAllBytes(MySqlLiteManager.LivePath, sound);
                damage(MySqlLiteManager.LivePath, new(seed));
                try { playedOn += PlaysOn() ? 1 : 0; }
                catch (Exception e) { faults.Add($"{name}, seed {seed}: {e.Message} {e.StackTrace?.Split('\n')[0]}"); }
                SaveFigures.End();
            }
            yield return ($"{each} saves, {name}", "", $"{playedOn} play on, {each - playedOn} are told of and kept");
        }
        Log.Written -= Collect;
        root.Delete(recursive: true);
        yield return ($"faults in {Saves} damaged saves", "0", $"{faults.Count}{string.Concat(faults.Take(5).Select(fault => $"; {fault}"))}");

        void Collect(LogLevel level, string line)
        {
            if (level == LogLevel.Error) faults.Add(line);
        }
    }

    /// <summary>False: it was found damaged. Throws where a player would be stuck or lose something in silence.</summary>
    static bool PlaysOn()
    {
        byte[] before = File.ReadAllBytes(MySqlLiteManager.LivePath);
        var trouble = SaveStart.Open();
        if (trouble is not SaveTrouble.None)
        {
            string aside = SaveStart.AsidePath();
            if (trouble is SaveTrouble.Disk || SaveStart.SetAsideAndOpen() is not SaveTrouble.None) throw new InvalidDataException("there is no way on");
            if (!File.ReadAllBytes(aside).SequenceEqual(before)) throw new InvalidDataException("the damaged file was written to");
        }
        else if (UserData.Instance.mainData.GetLv() == 1 && UserData.Instance.fishItemData.GetIFishItemList().Count == 0)
            throw new InvalidDataException("a known player is taken for a new one");

        int things = UserData.Instance.itemData.GetItemCount(Thing);
        Earn(1);
        if (SaveStart.Open() is not SaveTrouble.None || UserData.Instance.itemData.GetItemCount(Thing) != things + 1)
            throw new InvalidDataException("what was earned is not saved");
        return trouble is SaveTrouble.None;
    }

    static byte[] PlayedSave(string folder)
    {
        SaveFigures.Begin(folder);
        for (int fish = 1; fish <= 40; fish++) Earn(fish);
        UserData.Instance.eventData.ResetEventState(10015, UserEventData.EventState.COMPLETE);
        Loop.Step();
        byte[] file = MySqlLiteManager.ReadDBFile();
        SaveFigures.End();
        return file;
    }

    static void Earn(int fish)
    {
        var user = UserData.Instance;
        user.SetFishingData(fish, 20);
        user.itemData.AddItem(Thing, 1);
        user.itemData.AddItem(ItemData.MONEY_ID, 100);
        user.harvestData.Pickup(1, UserHarvestData.HarvestType.HAVEST);
        _ = Game.Server.ServerAccessManager.Player!.CreateProfile();
        Loop.Step();
    }

    static void Flip(string path, Random dice)
    {
        byte[] bytes = File.ReadAllBytes(path);
        for (int flips = dice.Next(1, 40); flips > 0; flips--) bytes[dice.Next(bytes.Length)] ^= (byte)dice.Next(1, 256);
        File.WriteAllBytes(path, bytes);
    }

    static void OnRow(string path, Random dice, string statement)
    {
        var (table, key) = Pick([.. Tables(path).SelectMany(table => Ask(path, $"SELECT key FROM {table}").Select(key => (table, key)))], dice);
        Ask(path, $"{string.Format(statement, table)} WHERE key = '{key}'");
    }

    static string Garbage(Random dice) => Pick(["abc", ",,", "-1", "99999999999999999999", "1e99,", "\t", "NaN,", "7"], dice);

    static T Pick<T>(List<T> all, Random dice) => all[dice.Next(all.Count)];

    static List<string> Tables(string path) => Ask(path, "SELECT name FROM sqlite_master WHERE type = 'table'");

    static List<string> Ask(string path, string statement)
    {
        using var file = new SqliteConnection($"Data Source={path};Pooling=False");
        file.Open();
        using var command = new SqliteCommand(statement, file);
        using var reader = command.ExecuteReader();
        List<string> column = [];
        while (reader.Read()) column.Add(reader.GetString(0));
        return column;
    }
}
