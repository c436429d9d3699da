/*
 * Checks the state of the running game against the words of a line, either once or again in each
 * step until a time limit. The first word picks the kind of check in Holds, and the words after it
 * say what is looked for and which value it must have. Until and Expect both rest on Holds. When
 * Expect fails, Instead reads the same value again through the same helpers, so that the message
 * tells what was there.
 */
using System.Collections;
using System.Globalization;
using Engine;
using Game.Save;

namespace Play;

/// <summary>What a play waits for and insists on.</summary>
static class Expectations
{
    public static Doing Wait(Line line) => Pass(line.Float(0));

    /// <summary>
    /// The condition is tested before the time, so one that already holds costs no step, and even a
    /// limit of 0 seconds gets one look.
    /// </summary>
    public static Doing Until(Line given)
    {
        var (line, seconds) = given.Within(Patience);
        double end = Clock.Now + seconds;
        while (!Holds(line))
        {
            if (Clock.Now >= end) throw new PlayFailed($"did not come within {seconds} s of game time");
            yield return null;
        }
    }

    /// <summary>
    /// Being an iterator, it looks only when the routine is stepped, after the lines before it have
    /// played.
    /// </summary>
    public static Doing Expect(Line line)
    {
        if (!Holds(line)) throw new PlayFailed($"does not hold{Instead(line)}");
        yield break;
    }

    /// <summary>
    /// An unknown first word throws, so Until fails at once instead of waiting out its limit.
    /// "credits" holds for neither answer while there are none, since null equals neither true nor
    /// false.
    /// </summary>
    static bool Holds(Line line) => line[0] switch
    {
        "scene" => Scenes.Current == line[1],
        "object" => Sight.FindAnywhere(line[1]) is not null,
        "gone" => Sight.FindAnywhere(line[1]) is null,
        "dead" => Sight.FindAnywhere(line[1])?.Get<Button>() is { IsDead: true },
        "text" => Sight.Shows(line.Rest(1)),
        "save" => SavedValue(line[1]) == line.Rest(2),
        "state" => GameState.At(line[1]) == line.Rest(2),
        "event" => StateOf(line).Equals(line[2], StringComparison.OrdinalIgnoreCase),
        "achieved" => UserData.Instance.achieveData.GetAchieveCount(Enum.Parse<Game.MasterData.AchieveType>(line[1])) == line.Float(2),
        "credits" => Reading.Credits?.TakesTap == (line[1] == "waiting"),
        "spot" => SpotState(line) == line[2],
        "item" or "fish" => Held(line) == line.Float(2),
        "waters" => !Collecting.OutOfReach().Any(),
        var other => throw new PlayFailed($"cannot look for {other}"),
    };

    static string Instead(Line line) => line[0] switch
    {
        "scene" => $": it is {Scenes.Current}",
        "save" => $": it is {SavedValue(line[1]) ?? "absent"}",
        "state" => $": it is {GameState.At(line[1]) ?? "absent"}",
        "event" => $": it is {StateOf(line)}",
        "spot" => $": it is {SpotState(line)}",
        "item" or "fish" => $": it is {Held(line)}",
        "waters" => $": no open spot has {string.Join(", ", Collecting.OutOfReach().Select(fish => $"{fish.id} {fish.name}"))}",
        _ => "",
    };

    /// <summary>"event ID": how far it has come.</summary>
    static string StateOf(Line line) => $"{UserData.Instance.eventData.GetEventState((int)line.Float(1))}";

    /// <summary>"spot ID": what the story has made of a fishing spot.</summary>
    static string SpotState(Line line) => $"{World.m_battleManager.Spots.FirstOrDefault(spot => spot.AreaID == line.Float(1))?.SpawnEventState}";

    /// <summary>"item ID": how many are in the bag; "fish KIND": how many swim in all ponds.</summary>
    static int Held(Line line) => line[0] == "item" ? UserData.Instance.itemData.GetItemCount((int)line.Float(1))
        : UserData.Instance.fishItemData.GetIFishItemList().Count(fish => fish.m_id == line.Float(1));

    /// <summary>A value as the file has it, as text, lists with commas; null when there is no such key.</summary>
    static string? SavedValue(string key)
    {
        // With the save closed a key counts as absent, so Until can wait through it.
        if (!MySqlLiteManager.IsOpen) return null;
        // The first area with a value wins. Text must be matched before lists, because a string is
        // enumerable too: "abc" would become "a,b,c".
        return MySqlLiteManager.Areas.Select(area => area.ReadFile(key)).FirstOrDefault(value => value is not null) switch
        {
            null => null,
            string text => text,
            IEnumerable list => string.Join(',', list.Cast<object>().Select(v => Convert.ToString(v, CultureInfo.InvariantCulture))),
            var value => Convert.ToString(value, CultureInfo.InvariantCulture),
        };
    }
}
