using Engine;
using Game.Save;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop.Shops;

/// <summary>An item as a shop offers it.</summary>
/// <param name="DiaUse">What the server takes the diamonds for; it sets their number.</param>
/// <param name="Max">The most that one purchase may be; null: as many as can be paid and held.</param>
public sealed record Ware(int ItemID, ShopPayCase Pay, DiaUse DiaUse = DiaUse.None, int? Max = null)
{
    /// <summary>For diamonds where the server knows a price for it, else for coins.</summary>
    public static Ware Usual(int itemID, int? max = null) => DiaUseUtil.FindDiaUseFromItemId(itemID) is not DiaUse.None and var use
        ? new(itemID, ShopPayCase.Dia, use, max)
        : new(itemID, ShopPayCase.Coin, Max: max);

    /// <summary>A text shown under the ware's name, in place of how many the player has.</summary>
    public string? Note { get; init; }

    public ItemParam Item => GameMasterData.Instance.itemData.GetItemData(ItemID)!;
    public int Price => UserData.GetPrice(Item, Pay, DiaUse);
    public Currency Currency => Currency.Of(Pay);
    public ShopBuyState State => User.GetShopBuyState(ItemID, 1, Pay, DiaUse);
    public bool IsSoldOut => Max <= 0 || State is ShopBuyState.PURCHASED;
    public bool IsRod => Item.category is ItemCategory.ROD;

    /// <summary>Whether there is a number to choose. For some things the server takes one price at a time.</summary>
    public bool ComesInNumbers => Max is not 1 && User.itemData.CheckBuyType(ItemID) && (DiaUse is DiaUse.None || DiaUseUtil.IsAllowMultipleUseDia(DiaUse, 2));

    /// <summary>
    /// Whether the question reckons with one piece also when that is too dear, and shows a rest below 0: for rods, pond pieces
    /// and furniture. For all else nothing goes as long as nothing can be bought.
    /// </summary>
    public bool ShowsDebt => IsRod
        ? Pay is ShopPayCase.Coin or ShopPayCase.PreTicket or ShopPayCase.TuriCoin
        : DiaUse is DiaUse.BuyIkesuMoyougae or DiaUse.PremiumHouseGacha;

    /// <summary>How many the player can buy now.</summary>
    public int Most
    {
        get
        {
            if (IsSoldOut || State is not ShopBuyState.NONE) return 0;
            if (!ComesInNumbers) return 1;
            int room = User.itemData.GetAvailableCount(ItemID) is >= 0 and var left ? left : int.MaxValue;
            return Math.Min(User.GetHolding(Pay) / Price, Math.Min(room, Max ?? int.MaxValue));
        }
    }

    static UserData User => UserData.Instance;
}

/// <summary>What one pays with, as windows name and show it.</summary>
/// <param name="Unit">The word by which it is counted.</param>
public sealed record Currency(string Name, string Unit, string Picture)
{
    public Sprite? Sprite => Content.Sprite(Picture);

    public static Currency Of(ShopPayCase pay) => pay switch
    {
        ShopPayCase.Dia => new("ダイヤ", "個", "ダイヤ_小"),
        ShopPayCase.Ticket => new("チケット", "枚", "thing-ticket"),
        ShopPayCase.PreTicket => new("プレミアムチケット", "枚", $"{PRE_TICKET}"),
        ShopPayCase.TuriCoin => new("つりざおコイン", "枚", "thing-rodcoin"),
        _ => new("コイン", "枚", "コイン_小"),
    };
}
