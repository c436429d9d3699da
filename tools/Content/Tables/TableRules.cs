using Game.MasterData;
using Game.Shell;

namespace ContentTool;

/// <summary>What features take for granted about single rows.</summary>
sealed class TableRules : IContentRule
{
    /// <summary>The event of the last challenge, which asks for every kind in the picture book.</summary>
    const int FullBook = 17798;

    public string About => "prices, weights, counters, periods and odds are such that features can work with them";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) return [];
        int kinds = data.fishData.GetFishIDList(ZukanType.Default).Count;
        return
        [
            .. Broken(data.areaUnlockData, "costs nothing", unlock => unlock.price <= 0),
            .. Broken(data.achieveData, "watches no counter of the save", achieve => !Enum.IsDefined(achieve.type) || achieve.type == AchieveType.MAX),
            .. Broken(data.itemData, "has no text that says how to get it", item => item.obtain < 0 || item.obtain >= GAME_DEF.OBTAIN_TEXT.Length),
            .. Broken(data.fishData, "is larger at its smallest than at its largest", fish => fish.sizeMin > fish.sizeMax),
            .. Broken(data.fishData, "has no hit points", fish => fish.hp <= 0),
            .. Broken(data.fishData, "must have a power below 100", fish => fish.id is 956 or 957 && fish.power >= 100),
            .. Broken(data.fishData, "must have more than 6,000 hit points", fish => fish.id == 956 && fish.hp <= 6000),
            .. Broken(data.itemData, "must have the value 20", item => item.id == 212 && item.value != 20),
            .. Broken(data.fishAreaData, "has fish, but none with a weight",
                spot => spot.AreaFishList.Count > 0 && spot.AreaFishList.All(fish => fish.Percent <= 0)),
            .. Broken(data.miningAreaData, "has no rock with a weight", area => area.areaStones.All(rock => rock.percent <= 0)),
            .. Broken(data.lostItemBoxData, "has no item with a weight", box => box.boxItemList.All(item => item.percent <= 0)),
            .. Broken(data.mapBoxData, "is empty", box => box.mapBoxItem.Count == 0),
            .. Broken(data.tradeShopData, "trades something for nothing", shop => shop.tradeItem.Any(offer => offer.passItemList.Count == 0)),
            .. Broken(data.gachaData, "has no prize of a rarity that can be drawn", gacha => !HasAllRarities(data, gacha)),
            .. Broken(data.gachaData, "must have exactly ten prizes", gacha => gacha.id == GAME_DEF.TUTORIAL_GACHA_ID && gacha.gachaItem.Count != 10),
            .. Broken(data.GachaDateData, "ends before it begins", period => period.startDate >= period.endDate),
            .. Broken(data.GachaEventData, "ends before it begins", period => period.StartDate >= period.EndDate),
            .. Broken(data.EventTimeData, "ends before it begins", period => period.StartTime >= period.EndTime),
            .. Broken(data.seasonalEventData, "has its dates out of order", season => season.table is var dates
                && (dates.Start >= dates.End || dates.End > dates.Finish)),
            .. Broken(data.seasonalEventData, "needs a quest for each of its point events", season => season.eventIDs.Count != season.questIDs.Count),
            .. Broken(data.eventData, "must wait for the start of its season, and go with its end", step => SeasonOf(data, step) is { } season
                && !(step.premiseEventIDs.Contains(season.startID) && data.eventData.GetEventData(season.endID)!.deletEventIDs.Contains(step.id))),
            .. Broken(data.seasonalRewardData, "has more than one repeating reward", season => season.rewards.Count(reward => reward.loopNum > 0) > 1),
            .. Broken(data.eventData, $"must count to {kinds}, the kinds in the picture book", step => step.id == FullBook && step.count != kinds),
            .. Broken(data.questData, $"must name {kinds}, the kinds in the picture book",
                quest => quest.eventIDList is [FullBook] && !quest.textList[0].Contains($"{kinds}しゅるい")),
            .. Broken(data.questData, "has no step", quest => quest.eventIDList.Count == 0),
            .. Broken(data.interQuizData, "has fewer than three wrong readings to show", quiz => quiz.GetErrorTexts().Count < 3),
            .. Broken(data.npcData, "has the name of somebody with another skin: one name has one face",
                npc => data.npcData.Records.Values.First(other => other.name == npc.name).fileName != npc.fileName),
            .. Gaps(data.tipsData),
            .. Gaps(data.interQuizData),
        ];
    }

    /// <summary>The season to which a scene or talk belongs.</summary>
    static SeasonalEventParam? SeasonOf(GameMasterData data, EventParam step) =>
        data.seasonalEventData.Records.Values.FirstOrDefault(season => step.id > season.finishID && step.id / 1000 == season.startID / 1000);

    /// <summary>Accessories are drawn by weight, all others by the rates of their kind.</summary>
    static bool HasAllRarities(GameMasterData data, GachaParam gacha)
    {
        var rates = gacha.category switch
        {
            GachaData.CapsuleCategory.SKIN => GAME_DEF.Instance.PRE_SKIN_GACHA_RATE,
            GachaData.CapsuleCategory.HOUSE => GAME_DEF.Instance.PRE_HOUSE_GACHA_RATE,
            GachaData.CapsuleCategory.ACCESSORY => [],
            _ => GAME_DEF.Instance.PRE_TURI_GACHA_RATE,
        };
        var offered = gacha.gachaItem.Select(prize => (int?)data.itemData.GetItemData(prize.id)?.rarity).ToHashSet();
        return gacha.gachaItem.Count > 0 && rates.Index().All(rate => rate.Item == 0 || offered.Contains(rate.Index));
    }

    static IEnumerable<Problem> Broken<T>(Table<T> table, string what, Func<T, bool> isBroken) where T : class =>
        from record in table.Records
        where isBroken(record.Value)
        select table.At(record.Key, what);

    static IEnumerable<Problem> Gaps<T>(Table<T> table) where T : class =>
        from id in Enumerable.Range(1, table.Count)
        where !table.Records.ContainsKey(id)
        select table.At(id, "is missing: the ids run from 1 without gaps");
}
