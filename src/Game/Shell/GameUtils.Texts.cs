using System.Globalization;
using Game.Save;

namespace Game.Shell;

/// <summary>Words between two "@" in conversations, hints and quests become what they stand for.</summary>
public static partial class GameUtils
{
    const string ValueColor = "0874B7", StaffColor = "0F204A";
    const int StaffNames = 12;

    /// <summary>What stands for something of the player's, in the order in which it is put in: a later word is found in an earlier one's value too.</summary>
    static readonly (string Word, Func<UserData, string> Value)[] ofThePlayer =
    [
        ("@fishCount@", user => $"{user.fishData.GetDefaultFishNum()}"),
        ("@housingCount@", user => $"{user.eventData.GetCount(10458)}"),
        ("@islandCount@", user => $"{user.islandData.GetIslandShipCount()}"),
        ("@fishingHitCount@", user => $"{user.achieveData.GetAchieveCount(AchieveType.FISH_HIT)}"),
        ("@boatCount@", user => $"{user.itemData.GetCategoryItemCount(ItemData.ItemCategory.BOAT)}"),
        ("@accessoryCount@", user => $"{user.itemData.GetCategoryItemCount(ItemData.ItemCategory.IKESU_ACCESSORY)}"),
        ("@rodName@", user => ItemName(user.systemData.GetRodSkinID()) ?? "おさがりロッド"),
        ("@skinName@", user => ItemName(user.systemData.GetBodySkinID()) ?? "ラインTシャツ"),
    ];

    /// <param name="data">For "@data@".</param>
    /// <param name="color">Of what is put in, six hexadecimal digits.</param>
    /// <param name="unique">For "@scriptVal@".</param>
    /// <param name="nameList">For "@name1@" to "@name12@"; entry 0 is not used.</param>
    /// <param name="endingVal">When it is not empty, "@EndingVal@" is taken out of the text.</param>
    public static string ReplaceText(
        string text, string data = "", string color = ValueColor, string unique = "", IReadOnlyList<string>? nameList = null, string endingVal = "")
    {
        if (!text.Contains('@')) return text;

        text = Put(text, "@player@", () => Colored(UserData.Instance.systemData.GetPlayerName(), color));
        text = Put(text, "@data@", () => Colored(data, color));
        foreach (var (word, value) in ofThePlayer) text = Put(text, word, () => Colored(value(UserData.Instance), color));
        text = Put(text, "@scriptVal@", () => unique == "" ? "" : Colored(unique, color));
        return ReplaceTextStaffRoll(text, nameList, StaffColor, endingVal).Replace("@@", "\n");
    }

    public static string ReplaceTextStaffRoll(string text, IReadOnlyList<string>? nameList, string color, string endingVal = "")
    {
        for (int i = 1; i <= StaffNames; i++) text = Put(text, $"@name{i}@", () => nameList is null ? "" : Colored(nameList[i], color));
        if (endingVal != "") text = text.Replace("@EndingVal@", "");
        return text.Replace("@TextWait@", "");
    }

    /// <summary>Fills a quest's text. Item and count are put in first: side by side their "@@" would read as a line break.</summary>
    public static string ReplaceTextQuest(string text, string questItem, string count) =>
        ReplaceText(text.Replace("@QuestItem@", questItem).Replace("@Count@", count));

    /// <summary>A date as text, the same in every locale.</summary>
    public static string DateText(DateTime date, string format = "yyyy/MM/dd HH:mm") => date.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Seconds as text: "00:42:18".</summary>
    public static string TimeLeftText(int seconds) => $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";

    /// <summary>Two lines: the year, then month and day.</summary>
    public static string DateTimeToString(DateTime date) => DateText(date, "yyyy年\nMM月dd日");

    static string Put(string text, string word, Func<string> value) => text.Contains(word) ? text.Replace(word, value()) : text;

    static string Colored(string text, string color) => $"<color=#{color}>{text}</color>";

    static string? ItemName(int id) => GameMasterData.Instance.itemData.GetItemData(id)?.name;
}
