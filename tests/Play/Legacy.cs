using System.Diagnostics;
using System.Text.Json;
using Engine;
using Game.MasterData;
using Game.Save;
using Game.World;

namespace Play;

/// <summary>What one life of the game leaves to the next, in a file beside the save.</summary>
/// <param name="Line">Where the play goes on.</param>
/// <param name="Had">How far the story had come and what the player owned, as the game had it in memory.</param>
/// <param name="Stage">Who and what was on the map; null where something was being played, or a command had changed the story behind its back.</param>
/// <param name="Notes">What commands want to remember, by their names.</param>
sealed record Legacy(
    int Line, DateTime? ServerTime, int Life, double Seconds, DateTime FirstStart, Dictionary<string, string> Had,
    Dictionary<string, string>? Stage, Dictionary<string, string> Notes)
{
    static Legacy taken = new(0, null, 0, 0, Process.GetCurrentProcess().StartTime, [], null, []);

    /// <summary>How many lives of the game have ended before this one.</summary>
    public static int Lives => taken.Life;

    /// <summary>Seconds of game time in all lives.</summary>
    public static double Played => taken.Seconds + Clock.Now;

    public static DateTime Began => taken.FirstStart;

    public static bool IsLeft => File.Exists(FileName);

    /// <summary>Comes before a life ends, for whoever has something to <see cref="Note"/>.</summary>
    public static event Action? Leaving;

    static string FileName => Path.Combine(Options.Game.DataFolder, "play-legacy.json");

    public static void Note<T>(T what) => taken.Notes[typeof(T).Name] = JsonSerializer.Serialize(what);

    public static T? Recall<T>() => taken.Notes.TryGetValue(typeof(T).Name, out string? note) ? JsonSerializer.Deserialize<T>(note) : default;

    public static void Forget() => File.Delete(FileName);

    /// <summary>Reads what the last life has left; null in the first life.</summary>
    public static Legacy? Take()
    {
        if (!IsLeft) return null;
        taken = JsonSerializer.Deserialize<Legacy>(File.ReadAllText(FileName))!;
        Forget();
        return taken;
    }

    public static void Leave(int line)
    {
        Leaving?.Invoke();
        var legacy = taken with { Line = line, ServerTime = Server?.Clock.Now, Life = Lives + 1, Seconds = Played, Had = Stock(), Stage = Map() };
        File.WriteAllText(FileName, JsonSerializer.Serialize(legacy));
    }

    /// <summary>Checks, as soon as the save is read, that all is as the last life left it.</summary>
    public Doing Compare()
    {
        if (Computers.HasJustChanged()) yield break;
        while (!MySqlLiteManager.IsOpen) yield return null;
        var has = Stock();
        foreach (var (what, had) in Had.Where(pair => has.GetValueOrDefault(pair.Key) != pair.Value))
            throw new PlayFailed($"{what} was {had} when the game ended, and is {has.GetValueOrDefault(what) ?? "gone"} now");
    }

    /// <summary>
    /// Checks, as soon as the player stands on the map again, that it is as the last life left it. Comes before every step, and does so once.
    /// </summary>
    public static void CompareStage()
    {
        if (taken.Stage is not { } left || GameObject.First<GameManager>() is not { } world || !StageRecord.IsAtRest(world)) return;
        taken = taken with { Stage = null };
        bool isSameMoment = Stock().All(pair => !pair.Key.StartsWith("event ") || taken.Had.GetValueOrDefault(pair.Key) == pair.Value);
        if (!isSameMoment || Computers.HasJustChanged()) return;            // something of the story has begun meanwhile
        if (StageRecord.Differences(left, StageRecord.Read(world)).ToList() is [_, ..] found)
            throw new PlayFailed($"the map differs after a restart\n  {string.Join("\n  ", found)}");
    }

    static Dictionary<string, string>? Map() =>
        !SaveChanges.HasSetKeys && !SaveChanges.HasSetStage && GameObject.First<GameManager>() is { } world && StageRecord.IsAtRest(world)
            ? StageRecord.Read(world) : null;

    static Dictionary<string, string> Stock()
    {
        if (!MySqlLiteManager.IsOpen || SaveChanges.HasDamagedSave) return [];
        var user = UserData.Instance;
        var all = GameMasterData.Instance.eventData.GetEventIDList().ToDictionary(id => $"event {id}", id => $"{user.eventData.GetEventState(id)}");
        if (SaveChanges.HasSetKeys) return all;
        (all["the purse"], all["the experience"]) = ($"{user.mainData.GetMoney()}", $"{user.mainData.GetExp()}");
        foreach (var item in user.itemData.GetItemList()) all[$"item {item.m_id}"] = $"{item.m_count}";
        foreach (var fish in user.fishItemData.GetIFishItemList().Where(fish => fish.m_id != -1)) all[$"fish number {fish.m_uid}"] = $"{fish.m_id}";
        return all;
    }
}

/// <summary>The play wants the program ended, without warning or by closing its window, and started again on the same data.</summary>
/// <param name="isLineOver">False: the next life plays the same line again.</param>
sealed class RestartAsked(bool killed, bool isLineOver = true) : Exception
{
    public bool Killed => killed;
    public bool IsLineOver => isLineOver;
}
