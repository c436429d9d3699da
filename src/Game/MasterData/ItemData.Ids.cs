/*
 * Names the item numbers that code refers to and groups some of them into lists for the look-ups
 * of ItemData and for other features. ItemData's Read casts the category and rarity cells straight
 * to the enums, so their order is part of the table's format. Some constants also serve as the
 * ends of ranges in GetEspecialItem and GetItemSprite, where changing one number can move other
 * items in or out. The lists are shared by all callers and must only be read.
 */
namespace Game.MasterData;

/// <summary>Kinds of items, and the items that code knows by id.</summary>
public sealed partial class ItemData
{
    public enum ItemCategory
    {
        /// <summary>
        /// Counted from 0 in the order written, so a 7 in the table is ROD and 33 is PIG. A new
        /// kind belongs at the end, or the later numbers change their meaning.
        /// </summary>
        NONE, FISHING, FOOD, AQUA, EAT, MATERIAL, FOOD_STUFF, ROD, BOAT, SKIN,
        IKESU_THEME, IKESU_BACK, IKESU_FLOOR, IKESU_ACCESSORY, MINING, HAMMER,
        WALL, WINDOW, LIGHT, FLOOR_H, MATTE_L, MATTE_S, TABLE, TABLETOP, FISH_TANK, TROPHY_SHELF, TROPHY,
        FIGURE_S, FIGURE_L, PARTITION, OTHER, TREASURE, GIFT, PIG,
    }

    /// <summary>
    /// Cast from the table too: 0 is N and 3 is UR.
    /// </summary>
    public enum Rarity { N, R, SR, UR }

    /// <summary>
    /// None must stay first. It is the default value, which GetTypeFromID returns when no list in
    /// FishingItemList contains the id.
    /// </summary>
    public enum FishingItemType { None, Pomu, Tea, FishingBait, GroundBait, SeasonGroundBait, Radar, Battery, Whistle, Bromide, Music }

    /// <summary>
    /// Look-ups such as GetItemData go by these numbers, so renumbering a row in the table needs
    /// the same change here.
    /// </summary>
    public const int MONEY_ID = 1;
    public const int DIA_ID = 2;
    public const int ADSKIP_ID = 3;
    public const int MONEY_ITEM_S_ID = 3;
    public const int MONEY_ITEM_M_ID = 3;
    public const int MONEY_ITEM_L_ID = 3;
    public const int PRE_TICKET = 4;
    public const int NORMAL_TICKET = 5;
    public const int ADSKIP_TRIAL = 31;
    public const int ROD_COIN = 39;

    public const int RaindowIslandTicket = 51;
    public const int RED_ISLAND_TICKET = 52;
    public const int GREEN_ISLAND_TICKET = 53;
    public const int MAGIC_ISLAND_TICKET = 54;
    /// <summary>
    /// The number 55 lies between this ticket and the one before, so the island tickets do not form
    /// an unbroken range.
    /// </summary>
    public const int SNOW_ISLAND_TICKET = 56;

    public const int PIG_ROD = 3040;
    /// <summary>
    /// Lower end of a range in GetEspecialItem that runs up to MAIN_TET_ROD: ids 3988 to 3996 are
    /// hidden until owned, while PIG_ROD at 3040 lies outside.
    /// </summary>
    public const int MAIN_NOA_ROD = 3988;
    public const int MAIN_POD_ROD = 3989;
    public const int OUEN_ROD = 3990;
    public const int FRIEND_ROD = 3991;
    public const int SHIO_ROD = 3992;
    public const int GAMING_ROD_2 = 3993;
    public const int MAIN_SIO_ROD = 3994;
    public const int MAIN_HL_ROD = 3995;
    public const int MAIN_TET_ROD = 3996;

    /// <summary>
    /// Starts the boat range of GetEspecialItem, which ends at 4992. Boat 4993 is past the end and
    /// is hidden by its entry in NotShowItemID instead.
    /// </summary>
    public const int AZARASHI_BOAT = 4990;
    public const int FRIEND_BOAT = 4991;
    public const int GOMA_AZARASHI_BOAT = 4992;

    /// <summary>
    /// GetItemSprite gives a skin its own picture from this id up to LastSkin, and the picture of
    /// 5001 to a skin outside that range.
    /// </summary>
    public const int FirstSkin = 5001;
    const int LastSkin = 6000;
    /// <summary>
    /// First of ten consecutive ids that GetEspecialItem tests as one range, 5975 to 5984; 5985 is
    /// covered by NotShowItemID.
    /// </summary>
    public const int UpdateSkinId1 = 5975;
    public const int UpdateSkinId2 = 5976;
    public const int UpdateSkinId3 = 5977;
    public const int UpdateSkinId4 = 5978;
    public const int UpdateSkinId5 = 5979;
    public const int UpdateSkinId6 = 5980;
    public const int UpdateSkinId7 = 5981;
    public const int UpdateSkinId8 = 5982;
    public const int UpdateSkinId9 = 5983;
    public const int UpdateSkinId10 = 5984;
    /// <summary>
    /// Starts the last range of GetEspecialItem, which ends with WHITE_SIO_SKIN at 5994.
    /// </summary>
    public const int PIG_AVATAR = 5990;
    public const int PURE_SUMMER_SKIN = 5991;
    public const int WHITE_UMI_SKIN = 5992;
    public const int WHITE_TET_SKIN = 5993;
    public const int WHITE_SIO_SKIN = 5994;

    public const int PIYO_NUI = 31110;
    public const int GOLD_PELU_NUI = 31111;
    public const int FISH_TROPHY_ID = 33001;
    public const int FISH_TROPHY_ID_SILVER = 33002;
    public const int FISH_TROPHY_ID_GOLD = 33003;
    public const int MINING_TROPHY_ID = 33004;
    public const int SEASON_TROPHY_ID_1 = 33007;
    public const int SEASON_TROPHY_ID_2 = 33008;
    public const int SEASON_TROPHY_ID_3 = 33009;

    /// <summary>Items that the dress-up list hides until they are owned.</summary>
    public static readonly int[] NotShowItemID =
    [
        9022, 9023, 9024, 9025, 9026, 9027, 9028, 9029, 9030, 9031, 9032, 9033, 9034, 9035, 9036, 9037,
        5985, 5986, 5987, 5988, 5989, 5995, 5996, 9042, 4993, 5997, 5998, 9043, 4994, 5972, 9044, 4995, 5973, 9045, 4996, 5974, 9046, 4997,
    ];

    /// <summary>Rods that the story lends and never gives.</summary>
    public static readonly int[] NoGetItemList = [MAIN_NOA_ROD, MAIN_POD_ROD, MAIN_HL_ROD, MAIN_TET_ROD];

    /// <summary>Pig skins given to older saves by the upgrade to version 500.</summary>
    public static readonly int[] InitPigSkin = [9001, 9003, 9006];

    /// <summary>Outfits given to older saves by the upgrade to version 510.</summary>
    public static readonly int[] WabiSkinList = [5262, 5263, 5264, 5265, 5266, 5267, 5268, 5269, 5270, 5271];

    /// <summary>Items whose use counts for an achievement.</summary>
    public static readonly int[] AdvancedItemList = [212, 209, 223, 224];

    /// <summary>Fishing items by type, in the order in which <see cref="GetTypeFromID"/> searches.</summary>
    public static readonly OrderedDictionary<FishingItemType, int[]> FishingItemList = new()
    {
        [FishingItemType.Pomu] = [201, 202, 203, 223],
        [FishingItemType.Tea] = [204, 205, 206, 224],
        [FishingItemType.FishingBait] = [207, 208, 209, 219],
        [FishingItemType.GroundBait] = [210, 211, 212],
        [FishingItemType.SeasonGroundBait] = [218, 220, 221, 222, 225, 226, 227],
        [FishingItemType.Radar] = [213, 214],
        [FishingItemType.Battery] = [215, 216],
        [FishingItemType.Whistle] = [217],
        [FishingItemType.Bromide] = [228],
        [FishingItemType.Music] = [229],
    };

    /// <summary>
    /// Keyed by the seriesID of an item. GetSeriesName appends シリーズ, so 24 gives 和風シリーズ, and a
    /// number without an entry, such as -1, gives an empty string.
    /// </summary>
    public static readonly Dictionary<int, string> SERIES_NAME = new()
    {
        [1] = "ボロ",
        [2] = "ナチュラル",
        [3] = "スタイリッシュ",
        [4] = "本好き",
        [5] = "森の中",
        [6] = "クール",
        [7] = "ダイナー",
        [8] = "キュート",
        [9] = "子ども部屋",
        [10] = "モダン",
        [11] = "スノー",
        [12] = "ラブリー",
        [13] = "アンティーク",
        [14] = "キャンプ",
        [15] = "マーメイド",
        [16] = "サマービーチ",
        [17] = "スペース",
        [18] = "ストリート",
        [19] = "ゴースト",
        [20] = "ハロウィン",
        [21] = "ダークウッド",
        [22] = "モノクロ",
        [23] = "ポップ",
        [24] = "和風",
        [25] = "ゲーミング",
        [26] = "スウィーツ",
        [27] = "ブリーダー",
        [28] = "スイートカフェ",
        [29] = "ビターカフェ",
    };
}
