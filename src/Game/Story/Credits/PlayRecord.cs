using System.Globalization;
using Game.Save;
using static Game.MasterData.AchieveData;
using static Game.MasterData.ItemData;
using static Game.Save.UserQuestData;

namespace Game.Story.Credits;

/// <summary>What the credits tell of the player's own time on the island, in the order of the lines that ask for it.</summary>
public static class PlayRecord
{
    const string Never = "未経験";
    const int Favourites = 3;

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>A save that was made before the server had told the time has no date.</summary>
    static DateTime FirstDay => User.systemData.GetStartDate() is > 0 and var ticks ? new(ticks) : ServerClock.Now;

    /// <summary>Days, fish hooked, fish lost, kinds met, rods, time played.</summary>
    public static List<string> Short() =>
    [
        $" {Days()} ",
        $" {Count(AchieveType.FISH_HIT)} ",
        $" {Count(AchieveType.FISH_ESCAPE)} ",
        $" {User.fishData.GetFishIDList().Count} ",
        $" {Owned(ItemCategory.ROD)} ",
        PlayTime(),
    ];

    /// <summary>The sixteen values of the final credits.</summary>
    public static List<string> Long() =>
    [
        GameUtils.DateText(FirstDay, "yyyy年MM月d日"),
        $"{Days()}",
        PlayTime(),
        Number(Count(AchieveType.FISH_HIT)),
        .. GetTop3FishIDList().Select(Catches).Concat(Enumerable.Repeat(Never, Favourites)).Take(Favourites),
        $"{Owned(ItemCategory.ROD)}",
        $"{Owned(ItemCategory.SKIN)}",
        Number(Count(AchieveType.TOTAL_COIN)) + "コイン",
        Number(Count(AchieveType.GACHA_COUNT)),
        $"{User.achieveData.GetClearCount()}/{Achievements()}種類",
        $"{GetSubQuestClearNum()}",
        MostVisitedIsland(),
        Caught(ZukanType.Season),
        Caught(ZukanType.Island),
    ];

    /// <summary>The kinds that were caught most often; among equals the lower id. Fewer when fewer were caught.</summary>
    public static List<int> GetTop3FishIDList() =>
    [
        .. Enumerable.Range(1, Master.fishData.GetFishMax())
            .Where(id => Master.fishData.GetFishData(id) is not null && User.fishData.CheckFishState(id))
            .OrderByDescending(User.fishData.GetFishCount)
            .Take(Favourites),
    ];

    static int GetSubQuestClearNum() => User.questData.GetSubQuestStateCount(QuestState.COMPLETE) + User.questData.GetSubQuestStateCount(QuestState.CLEAR);

    static int Days() => (int)MathF.Ceiling((ServerClock.Now - FirstDay).Ticks / (float)TimeSpan.TicksPerDay);

    static string PlayTime()
    {
        int minutes = (int)(User.systemData.GetPlayTime() / 60);
        return $"{minutes / 60:00}：{minutes % 60:00}";
    }

    static int Count(AchieveType type) => User.achieveData.GetAchieveCount(type);
    static int Owned(ItemCategory category) => User.itemData.GetCategoryItemCount(category);
    static string Number(int value) => string.Format(CultureInfo.InvariantCulture, " {0:N0}", value);
    static string Catches(int fish) => $"{Master.fishData.GetFishData(fish)!.name}　{Number(User.fishData.GetFishCount(fish))}匹";

    static int Achievements() =>
        new[] { AchieveCategory.DEFAULT, AchieveCategory.SECRET, AchieveCategory.TROPHY }
            .Sum(kind => Master.achieveData.GetCategoryAchieveDataList(kind).Count);

    static string MostVisitedIsland() =>
        User.islandData.GetMostVisitedIsland() is { Count: > 0 } visits && Master.MysteryIslandData.GetIslandData(visits.ID) is { } island
            ? $"{island.name} {visits.Count}回"
            : Never;

    static string Caught(ZukanType section)
    {
        var kinds = Master.fishData.GetFishIDList(section);
        return $"{kinds.Count(User.fishData.CheckFishState)}/{kinds.Count}種";
    }
}
