namespace Game.MasterData;

/// <summary>What diamonds are spent on.</summary>
public enum DiaUse
{
    None,
    FishingRetry,
    MiningRetry,
    HpRecharge,
    PremiumRodGacha,
    BuyPremiumFishingBait,
    BuyPremiumGroundBait,
    BuyTenPomusubi,
    BuySugoCha,
    BuyRadar50,
    BuyRadar100,
    BuyDeepSeaWhistle,
    MapRareBoxOpen,
    PremiumFashionGacha,
    PremiumHouseGacha,
    BuyIkesuMoyougae,
    IkesuAccessoryGacha,
    MiningRareBoxOpen,
    PremiumRodGacha10,
    PremiumFashionGacha10,
    PremiumHouseGacha10,
    IkesuAccessoryGacha10,
    BuySakuraGroundBait,
    BuySakuraBait,
    BuyRainGroundBait,
    BuyStarGroundBait,
    BuyMaturiGroundBait,
    GreenShipTicket,
    RedShipTicket,
    MagicGroundBait,
    SnowGroundBait,
    ChocolateGroundBait,
    BuyUnaPom,
    BuyMonoSugoCha,
    BuySioBromide,
    BuyMusicBox,
    FanShop1,
    FanShop2,
    FanShop3,
    FanShop4,
    FanShop5,
    FanShop6,
    FanShop7,
    FanShop8,
    FanShop9,
    FanShop10,
    FanShop11,
    FanShop12,
    FanShop13,
    FanShop14,
    FanShop15,
    FanShop16,
    System,
}

/// <param name="Id">What the game server calls the reason.</param>
/// <param name="ItemId">The item bought, -1 for none.</param>
/// <param name="Dia">Diamonds for one unit.</param>
/// <param name="Several">Whether one request may buy more than one unit.</param>
public readonly record struct DiaUseRow(int Id, int ItemId, int Dia, bool Several = false);

public static class DiaUseExtension
{
    /// <summary>All reasons, in the order in which they are searched. Server ids 13/14 and 19/20 are crossed: the server knows them so.</summary>
    public static readonly OrderedDictionary<DiaUse, DiaUseRow> DiaUseList = new()
    {
        [DiaUse.FishingRetry] = new(1, -1, 100),
        [DiaUse.MiningRetry] = new(2, -1, 100),
        [DiaUse.HpRecharge] = new(3, -1, 100),
        [DiaUse.PremiumRodGacha] = new(4, -1, 300),
        [DiaUse.BuyPremiumFishingBait] = new(5, 209, 50, Several: true),
        [DiaUse.BuyPremiumGroundBait] = new(6, 212, 100, Several: true),
        [DiaUse.BuyTenPomusubi] = new(7, 203, 100, Several: true),
        [DiaUse.BuySugoCha] = new(8, 206, 100, Several: true),
        [DiaUse.BuyRadar50] = new(9, 215, 100, Several: true),
        [DiaUse.BuyRadar100] = new(10, 216, 150, Several: true),
        [DiaUse.BuyDeepSeaWhistle] = new(11, 217, 100, Several: true),
        [DiaUse.MapRareBoxOpen] = new(12, -1, 100),
        [DiaUse.PremiumHouseGacha] = new(13, -1, 50),
        [DiaUse.PremiumFashionGacha] = new(14, -1, 50),
        [DiaUse.BuyIkesuMoyougae] = new(15, -1, 50),
        [DiaUse.IkesuAccessoryGacha] = new(16, -1, 50),
        [DiaUse.MiningRareBoxOpen] = new(17, -1, 100),
        [DiaUse.PremiumRodGacha10] = new(18, -1, 3000),
        [DiaUse.PremiumHouseGacha10] = new(19, -1, 500),
        [DiaUse.PremiumFashionGacha10] = new(20, -1, 500),
        [DiaUse.IkesuAccessoryGacha10] = new(21, -1, 500),
        [DiaUse.BuySakuraGroundBait] = new(22, 218, 100, Several: true),
        [DiaUse.BuySakuraBait] = new(23, 219, 200),
        [DiaUse.BuyRainGroundBait] = new(24, 220, 100, Several: true),
        [DiaUse.BuyStarGroundBait] = new(25, 221, 100, Several: true),
        [DiaUse.BuyMaturiGroundBait] = new(26, 222, 100, Several: true),
        [DiaUse.GreenShipTicket] = new(27, 53, 300),
        [DiaUse.RedShipTicket] = new(28, 52, 500),
        [DiaUse.MagicGroundBait] = new(29, 225, 100, Several: true),
        [DiaUse.SnowGroundBait] = new(30, 226, 100, Several: true),
        [DiaUse.ChocolateGroundBait] = new(31, 227, 100, Several: true),
        [DiaUse.BuyUnaPom] = new(32, 223, 200, Several: true),
        [DiaUse.BuyMonoSugoCha] = new(33, 224, 200, Several: true),
        [DiaUse.BuySioBromide] = new(34, 228, 500),
        [DiaUse.BuyMusicBox] = new(35, 229, 50, Several: true),
        [DiaUse.FanShop1] = new(101, -1, 500, Several: true),
        [DiaUse.FanShop2] = new(102, -1, 600, Several: true),
        [DiaUse.FanShop3] = new(103, -1, 700, Several: true),
        [DiaUse.FanShop4] = new(104, -1, 500, Several: true),
        [DiaUse.FanShop5] = new(105, -1, 600, Several: true),
        [DiaUse.FanShop6] = new(106, -1, 100, Several: true),
        [DiaUse.FanShop7] = new(107, -1, 50, Several: true),
        [DiaUse.FanShop8] = new(108, -1, 100, Several: true),
        [DiaUse.FanShop9] = new(109, -1, 100000, Several: true),
        [DiaUse.FanShop10] = new(110, -1, 3000, Several: true),
        [DiaUse.FanShop11] = new(111, -1, 3000, Several: true),
        [DiaUse.FanShop12] = new(112, -1, 100, Several: true),
        [DiaUse.FanShop13] = new(113, -1, 10000),
        [DiaUse.FanShop14] = new(114, -1, 3000),
        [DiaUse.FanShop15] = new(115, -1, 1500),
        [DiaUse.FanShop16] = new(116, -1, 1000),
        [DiaUse.System] = new(999, -1, 0),
    };

    public static int Id(this DiaUse reason) => DiaUseList[reason].Id;
    public static int ItemId(this DiaUse reason) => DiaUseList[reason].ItemId;
    public static int Dia(this DiaUse reason) => DiaUseList[reason].Dia;
}

public static class DiaUseUtil
{
    public static DiaUse FindDiaUseFromID(int id) => DiaUseExtension.DiaUseList.FirstOrDefault(row => row.Value.Id == id).Key;

    public static DiaUse FindDiaUseFromItemId(int itemId) => DiaUseExtension.DiaUseList.FirstOrDefault(row => row.Value.ItemId == itemId).Key;

    public static bool IsAllowMultipleUseDia(DiaUse reason, int count) =>
        count == 1 || count > 1 && DiaUseExtension.DiaUseList[reason].Several;
}
