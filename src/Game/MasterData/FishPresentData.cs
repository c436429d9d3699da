
/*
 * Decides which item a fed fish gives. GetPresentID sorts the fish into a DATA_TYPE with TypeOf,
 * then GetItemID takes that type's number as a row id and draws between the row's ordinary and
 * rare item. The order of the enum is therefore tied both to the ids in the table and to the steps
 * of one and two in BySwimming.
 */
namespace Game.MasterData;

public sealed record FishPresentParam(int dataType, int itemID, int rareID, int fishID);

/// <summary>What a fed fish gives, by where it lives and how it swims.</summary>
public sealed class FishPresentData() : RowTable<FishPresentParam>("fishPresentData", "お土産のアイテムが複数あります", Begins.AtFilledId)
{
    public enum DATA_TYPE
    {
        /// <summary>
        /// Each number is a row id, so a member put in the middle would shift the rows of those
        /// after it. Groups of three must stay adjacent: DEEP_1 is 4, DEEP_2 is 5, DEEP_3 is 6.
        /// </summary>
        MADAI, NORMAL_1, NORMAL_2, NORMAL_3, DEEP_1, DEEP_2, DEEP_3,
        SEASON_SPRING, SEASON_RAIN, SEASON_SUMMER_1, SEASON_SUMMER_2, SEASON_SUMMER_3, SEASON_SUMMER_FES,
        ISLAND_1, ISLAND_2, ISLAND_3, Ito, Omugai, Ryugu, RainbowShadow, SEASON_HALLOWEEN, Christmas, Valentine, Zinbe,
    }

    public const int NormalBaitID = 37;
    public const int SpecialBaitID = 38;

    /// <summary>The most ordinary snacks that the feeding gauge counts.</summary>
    public const int NormalMaxNum = 20;

    public const int TotalPercent = 10000;
    public const float RarePercent = 0.05f;
    const float MadaiRarePercent = 0.2f;
    const int Madai = 96;

    protected override FishPresentParam Read(int id, Row row) => new(
        dataType: id,
        itemID: row.Int(2),
        rareID: row.Int(3),
        fishID: row.Int(4));

    /// <param name="onlyData">Names the rare item without drawing; so does <paramref name="isDecision"/>.</param>
    public int GetPresentID(int fishID, bool onlyData, bool isDecision)
    {
        var type = TypeOf(fishID);
        return GetItemID(type, onlyData, isDecision, type is DATA_TYPE.MADAI ? MadaiRarePercent : RarePercent);
    }

    public int GetItemID(DATA_TYPE type, bool onlyData, bool isDecision, float rareRate)
    {
        var present = records[(int)type];
        // A rate of 0.05 makes the limit 500, so a draw of 500 or less out of 10000 gives the rare
        // item; at 0.2 the limit is 2000.
        return onlyData || isDecision || TotalPercent * rareRate >= MyUtil.xGetRandom(1, TotalPercent) ? present.rareID : present.itemID;
    }

    /// <summary>The row from which a fish gives.</summary>
    public static DATA_TYPE TypeOf(int fishID)
    {
        // Tested first, so these two ids get their own row and the higher rare rate whatever their
        // season or area.
        if (fishID is FishData.TUTORIAL_MADAI_ID or Madai) return DATA_TYPE.MADAI;
        var data = GameMasterData.Instance;
        // Any number but -1 is cast straight to a row, so a seasonal fish never reaches the choice
        // by area.
        if (data.SeasonalFishData.GetPresentIDFromFishID(fishID) is var seasonal and not -1) return (DATA_TYPE)seasonal;
        if (data.fishData.GetFishData(fishID) is not { } fish) return DATA_TYPE.NORMAL_1;

        // The guarded ISLAND arm must stand before the plain one, which would take its fish too.
        return fish.areaCategory switch
        {
            FISH_AREA.DEEP_SEA => BySwimming(DATA_TYPE.DEEP_1),
            FISH_AREA.Rainbow => DATA_TYPE.RainbowShadow,
            FISH_AREA.ISLAND when data.fishData.IsLegendNushi(fishID) => fish.areaID switch
            {
                10001 => DATA_TYPE.Ito,
                10002 => DATA_TYPE.Omugai,
                10003 => DATA_TYPE.Ryugu,
                10005 or 10006 => DATA_TYPE.Zinbe,
                _ => BySwimming(DATA_TYPE.ISLAND_1),
            },
            FISH_AREA.ISLAND => BySwimming(DATA_TYPE.ISLAND_1),
            _ => BySwimming(DATA_TYPE.NORMAL_1),
        };

        // Adds 0, 1 or 2 to the first row of a group: a WALK fish of the deep sea gets 4 + 1 = 5,
        // DEEP_2.
        DATA_TYPE BySwimming(DATA_TYPE first) => fish.swimType switch
        {
            FishParam.SwimType.ACTIVE or FishParam.SwimType.MAGURO => first,
            FishParam.SwimType.FLOATING or FishParam.SwimType.WALK => first + 1,
            _ => first + 2,
        };
    }
}
