using Game.Save;
using static Game.MasterData.ItemData;
using static Game.MasterData.ShopData;

namespace Game.Popups.GachaShop.Shops;

/// <summary>What each counter has to offer just now, in the order of its list.</summary>
public static class Shelves
{
    /// <summary>The one ticket counter that takes premium tickets.</summary>
    public const int CatPre = 404;

    const int SpringRodID = 3150, SpringRodSeason = 8;

    /// <summary>The story sends the player to one mart for a ground bait that it has only then.</summary>
    const int ShopSugoMaki = 8, SugoMaki = 35, SugoMakiEvent = 13202, SugoMakiMax = 2;

    static readonly int[] ticketHead = [209, 212, 216];

    /// <summary>Rods of a season that are not to be had for rod coins.</summary>
    static readonly int[] notTradeItemID = [3148, 3149, SpringRodID];

    static GameMasterData Master => GameMasterData.Instance;
    static UserData User => UserData.Instance;
    static bool IsSeason => Master.seasonalEventData.GetCurrentState() is SeasonEventState.START;
    static int Season => Master.seasonalEventData.GetCurrentSeasonalID();

    public static List<Ware> Shop(ShopParam shop) => Known(shop.category switch
    {
        ShopCategory.TURI =>
            Specials(shop.id).Concat(shop.itemIDList).Select(id => Ware.Usual(id, id == SugoMaki ? SugoMakiMax - User.itemData.GetItemCount(id) : null)),
        ShopCategory.FANCY => shop.itemIDList.Select(id => new Ware(id, ShopPayCase.Dia, DiaUse.BuyIkesuMoyougae)),
        ShopCategory.HOUSE => shop.itemIDList.Select(id => new Ware(id, ShopPayCase.Dia, DiaUse.PremiumHouseGacha)),
        ShopCategory.TICKET => shop.itemIDList.Select(id => new Ware(id, shop.id == CatPre ? ShopPayCase.PreTicket : ShopPayCase.Ticket, Max: 1)),
        _ => shop.itemIDList.Select(id => Ware.Usual(id)),
    });

    /// <summary>The fan shop's wares; those that are sold out come last.</summary>
    public static List<(int ID, Ware Ware)> FanShop() =>
    [
        .. from id in Master.FanShopData.GetIDList()
           let offer = Master.FanShopData.GetFanShopParam(id)!
           let left = Math.Max(0, offer.Num - User.FanShopData.GetBuyCount(id))
           where Item(offer.ItemID) is not null
           orderby User.GetFanShopCompFlag(id), offer.SortNum, id
           select (id, new Ware(offer.ItemID, ShopPayCase.Dia, offer.DiaUse, left) { Note = $"残り購入回数：{left}回" }),
    ];

    /// <summary>The wares for premium tickets: good baits, then the best rods and things for the pond, with those sold out last.</summary>
    public static List<Ware> ForPremiumTickets()
    {
        var rods = Prizes(Master.gachaData.GetGachaList(GachaData.CapsuleCategory.PREMIUM_ROD)).Select(prize => prize.id)
            .Where(id => Item(id) is { rarity: Rarity.UR, premiumTicket: > 0 });
        var rest = rods.Prepend(PIG_ROD).Distinct().Concat(Master.shopData.GetShopData(CatPre)?.itemIDList ?? [])
            .OrderBy(id => User.itemData.GetAvailableCount(id) == 0).ThenBy(id => id);
        return Known(ticketHead.Concat(rest).Select(id => PondThing(id) ?? new Ware(id, ShopPayCase.PreTicket)));
    }

    /// <summary>The wares for rod coins: the season's, and the pick-ups of the machines that run now.</summary>
    public static List<Ware> ForRodCoins()
    {
        IEnumerable<int> head = [], rods = [], gachas = [];
        var running = Master.GachaDateData.GetCurrentGachaIDs();
        if (IsSeason)
            (head, rods, gachas) =
                (Master.RodCoinTradeData.GetTradeParam(Season).itemIDs, Master.SeasonalFishData.GetCurrentEventRod().Except(notTradeItemID), running);
        else if (Master.GachaEventData.GetGachaEventParam(User.GachaEventData.GetCurrentGachaEvent()) is { } fair)
            gachas = running.Count > 0 ? running : fair.GachaIDList;
        var rest = rods.Concat(from prize in Prizes(gachas) where prize.isPickup select prize.id)
            .OrderBy(id => Item(id)?.seriesID).ThenByDescending(id => Item(id)?.rarity);
        return Known(head.Concat(rest).Distinct().Select(id => PondThing(id) ?? new Ware(id, ShopPayCase.TuriCoin, Max: 1)));
    }

    /// <summary>A counter's offers, with only the next hammer that the player lacks, and without boats that he owns.</summary>
    public static List<TradeItemParam> Trades(TradeShopParam shop)
    {
        var offers = shop.tradeItem.Where(offer => Item(offer.id) is not null).ToList();
        if (shop.category is TradeShopData.TradeShopCategory.MINING)
        {
            var next = offers.Find(offer => Is(offer, ItemCategory.HAMMER) && !IsOwned(offer));
            offers.RemoveAll(offer => Is(offer, ItemCategory.HAMMER) && offer != next);
        }
        else if (offers is [var first, ..] && Is(first, ItemCategory.BOAT)) offers.RemoveAll(offer => Is(offer, ItemCategory.BOAT) && IsOwned(offer));
        return offers;

        static bool Is(TradeItemParam offer, ItemCategory category) => Item(offer.id)!.category == category;
        static bool IsOwned(TradeItemParam offer) => User.itemData.IsExistItem(offer.id);
    }

    /// <summary>The wares that a mart has only for a while; they are listed first.</summary>
    static IEnumerable<int> Specials(int shopID)
    {
        if (shopID == ShopSugoMaki && User.eventData.GetEventState(SugoMakiEvent) is UserEventData.EventState.READY) yield return SugoMaki;
        if (!IsSeason) yield break;
        if (Season == SpringRodSeason) yield return SpringRodID;
        yield return Master.SeasonalFishData.GetSeasonSprID(Season);
    }

    /// <summary>A pond's accessory as a ware, else null: these cost premium tickets on both tabs of the exchange.</summary>
    static Ware? PondThing(int id) => Item(id)?.category is ItemCategory.IKESU_ACCESSORY ? new(id, ShopPayCase.PreTicket, Max: 1) : null;

    static IEnumerable<GachaItemParam> Prizes(IEnumerable<int> gachas) => gachas.SelectMany(id => Master.gachaData.GetGachaData(id)?.gachaItem ?? []);

    static List<Ware> Known(IEnumerable<Ware> wares) => [.. wares.Where(ware => Item(ware.ItemID) is not null)];

    static ItemParam? Item(int id) => Master.itemData.GetItemData(id);
}
