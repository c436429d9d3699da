using Engine;

namespace Game.MasterData;

/// <summary>The counters of achievements. A number is the place of a counter in the save.</summary>
public enum AchieveType
{
    FISH_HIT, FISH_WIN, FISH_ESCAPE, POMUSUBI, MINING, BOX_COPPER, BOX_SILVER, BOX_GOLD, COOKING, OYATU,
    ROD_GACHA, SKIN_GACHA, ACCESSORY_GACHA, HOUSE_GACHA, TOTAL_COIN, USE_COIN, TOTAL_DIA, USE_DIA, RETRY, REWARD,
    ROD_GET, MINING_FLOOR, SHOP_COUNT, GACHA_COUNT, PLAY_TIME, PLAY_DAYS, FISH_RECORD, BOAT_GET, ACCE_GET, CRIT_COUNT,
    BAD_COUNT, RETRY_COUNT, RETIRE_COUNT, AFK, SAVE_COIN, GOLDEN_TOOL, PRESENT_MILK, DESSERT, TALK, PIG_LEAVE,
    ENTER_HOUSE, STAY_HOUSE, SEE_SIGN, OPEN_BOOK, WINDOW_SHOPING, MAP_JUMP, MAP_OPEN, SHARE, IKESU_MOYOUGAE, KISEKAE,
    HOUSE_MOYOUGAE, TRASH, ACHIEVE, TALK_UMI, TALK_TETRA, TALK_SIO, CRIT_STRAIGHT, AQUA_FISH_MAX, COOKIE_STRAIGHT, PANNEL_STANDBY,
    CURRENT_COIN, FIRST_ANNI, RetryInBattle, AfkPikagoro, SioPinpon, AfkSioBath, UseAdvancedItem, GiveFeed, GetFed, RebuildCount,
    IslandFishing, StoryClear, Zukan600, ZukanStar2, ZukanStar3, AllAchieve,

    TROPHY_ZUKAN_1 = 101, TROPHY_MINING, TROPHY_SPR_1, TROPHY_SPR_2, TROPHY_SPR_3, TROPHY_ZUKAN_2, TROPHY_ZUKAN_3,
    MAX,
}

/// <param name="number">Shown and sorted by.</param>
/// <param name="value">What the counter must reach.</param>
public sealed record AchieveParam(
    int id,
    int number,
    AchieveData.AchieveCategory category,
    string name,
    string text,
    AchieveType type,
    int value);

public sealed class AchieveData() : RowTable<AchieveParam>("achieveData", "実績IDが重複しています！！: id = {0}", Begins.AtNonZeroId)
{
    public enum AchieveCategory { NONE, DEFAULT, SECRET, TROPHY }

    protected override AchieveParam? Read(int id, Row row) => row.Int(2) == 0 ? null : new(
        id: id,
        number: row.Int(2),
        category: (AchieveCategory)row.Strict(3),
        name: row.Lines(4),
        text: row.Lines(5),
        type: (AchieveType)row.Strict(6),
        value: row.Strict(7));

    public AchieveParam? GetAchieveData(int id) => Find(id);

    /// <summary>The ids of all achievements, in the order of their numbers.</summary>
    public List<int> GetAchieveDataFromNumber() => ByNumber(_ => true);

    /// <summary>The ids of a category's achievements, in the order of their numbers.</summary>
    public List<int> GetCategoryAchieveDataList(AchieveCategory category) => ByNumber(achieve => achieve.category == category);

    public List<int> GetTypeAchieveDataList(AchieveType type) => IdsWhere(achieve => achieve.type == type);

    public Sprite? GetSprite(int id) => Find(id) switch
    {
        null => null,
        { category: not AchieveCategory.TROPHY } => Content.Sprite($"{id:000}_zisseki"),
        var trophy => trophy.type switch
        {
            AchieveType.TROPHY_ZUKAN_1 => Item(ItemData.FISH_TROPHY_ID),
            AchieveType.TROPHY_ZUKAN_2 => Item(ItemData.FISH_TROPHY_ID_SILVER),
            AchieveType.TROPHY_ZUKAN_3 => Item(ItemData.FISH_TROPHY_ID_GOLD),
            AchieveType.TROPHY_MINING => Item(ItemData.MINING_TROPHY_ID),
            AchieveType.TROPHY_SPR_1 => Item(ItemData.SEASON_TROPHY_ID_1),
            AchieveType.TROPHY_SPR_2 => Item(ItemData.SEASON_TROPHY_ID_2),
            AchieveType.TROPHY_SPR_3 => Item(ItemData.SEASON_TROPHY_ID_3),
            _ => null,
        },
    };

    static Sprite? Item(int id) => Content.Sprite($"{id}");

    List<int> ByNumber(Func<AchieveParam, bool> condition) =>
        [.. records.Values.Where(condition).OrderBy(achieve => achieve.number).Select(achieve => achieve.id)];
}
