using Game.MasterData;
using Game.Popups.GachaShop;
using Game.Popups.GachaShop.Shops;
using Game.Save;
using Game.Shell;
using static Game.MasterData.EventData;
using static Game.MasterData.ItemData;

namespace ContentTool.Collecting;

/// <summary>What one buys, exchanges and draws. The game's own counters are asked, at every time at which they offer something else.</summary>
static class Counters
{
    static GameMasterData Data => GameMasterData.Instance;

    public static IEnumerable<Source> All(Places places)
    {
        // Some wares are there only while the story sends somebody for them.
        foreach (int id in Data.eventData.Records.Keys) UserData.Instance.eventData.SetEventState(id, UserEventData.EventState.READY);
        List<Source> found = [.. Trades(places), .. Houses()];

        // The seasons come by the day on which somebody plays for the first time, so that must stay.
        ServerClock.Set(ServerClock.Release);
        UserData.Instance.systemData.SetLastDate();
        foreach (var time in Calendar())
        {
            ServerClock.Set(time);
            found.AddRange([.. Shops(places), .. Exchanges(), .. PremiumGachaPop.GachasOnOffer().Concat(places.All(EventType.GACHA)).SelectMany(Capsules)]);
        }
        return found;
    }

    /// <summary>An ordinary day, and the beginnings of all seasons and fairs.</summary>
    static IEnumerable<DateTime> Calendar() =>
    [
        new(2020, 1, 1),
        .. Data.seasonalEventData.Records.Values.Select(season => season.startDate),
        .. Data.GachaDateData.Records.Values.Select(period => period.startDate),
    ];

    static IEnumerable<Source> Shops(Places places) =>
        from shop in Data.shopData.Records.Values
        where places.Has(EventType.SHOP, shop.id)
        let how = shop.category is ShopData.ShopCategory.TICKET ? How.TICKET : How.MART
        from ware in Shelves.Shop(shop)
        select Sold(ware, $"shop {shop.id}", how) with { Needs = Opening(EventType.SHOP, shop.id) };

    static IEnumerable<Source> Exchanges() =>
    [
        .. Shelves.FanShop().Select(offer => Sold(offer.Ware, "the fan shop", How.FAN)),
        .. Shelves.ForPremiumTickets().Select(ware => Sold(ware, "the exchange for premium tickets", How.TICKET)),
        .. Shelves.ForRodCoins().Select(ware => Sold(ware, "the exchange for rod coins", How.SEASON)),
    ];

    static Source Sold(Ware ware, string place, How how) => new(Thing.Item(ware.ItemID), place, how) { Price = [(CoinOf(ware.Pay), ware.Price)] };

    static int CoinOf(ShopPayCase pay) => pay switch
    {
        ShopPayCase.Dia or ShopPayCase.FanShop => DIA_ID,
        ShopPayCase.Ticket => NORMAL_TICKET,
        ShopPayCase.PreTicket => PRE_TICKET,
        ShopPayCase.TuriCoin => ROD_COIN,
        _ => MONEY_ID,
    };

    static IEnumerable<Source> Trades(Places places) =>
        from counter in Data.tradeShopData.Records.Values
        where places.Has(EventType.TRADE, counter.id)
        from offer in counter.tradeItem
        select new Source(Thing.Item(offer.id), $"exchange {counter.id}", How.TRADE)
        {
            Count = offer.count,
            Price = [.. offer.passItemList.Select(price => (price.id, price.count))],
            Needs = Opening(EventType.TRADE, counter.id),
        };

    /// <summary>The event that opens a counter.</summary>
    static Thing[] Opening(EventType kind, int counter) =>
        [.. Data.eventData.Records.Values.Where(e => e.type == kind && e.targetID == counter).Select(e => Thing.Event(e.id))];

    static IEnumerable<Source> Houses() =>
        from house in Data.HouseData.Records.Values
        select new Source(Thing.House(house.id), "the carpenter")
        {
            Price = [(MONEY_ID, house.coin), .. house.itemIDs.Zip(house.itemCounts).Where(material => material.Second > 0)],
            Needs = house.receip == 0 ? [] : [Thing.Item(house.receip)],
        };

    /// <summary>The prizes of a machine, and what it gives for those that one has already.</summary>
    static IEnumerable<Source> Capsules(int id)
    {
        if (Data.gachaData.GetGachaData(id) is not { } machine) yield break;
        string place = $"capsule machine {id}";
        bool isPremium = UserGachaData.IsPremium(machine.category);
        var how = !isPremium ? How.CAPSULE : PremiumGachaPop.Permanent.Contains(id) ? How.PREMIUM : How.SEASON;
        (int, int) price = (DIA_ID, UserGachaData.CalcNeedDiaUse(machine.category, is10Ren: false).Dia());

        // Of ten premium capsules the last has better odds.
        var odds = UserGachaData.OddsOf(machine, isTenth: false);
        if (isPremium) odds = [.. odds.Zip(UserGachaData.OddsOf(machine, isTenth: true), (usual, tenth) => (9 * usual + tenth) / 10)];
        foreach (var (prize, percent) in machine.gachaItem.Zip(odds))
            yield return new(Thing.Item(prize.id), place, how) { Price = [price], Odds = (double)percent / 100 };

        var (ticket, counts) = isPremium
            ? (PRE_TICKET, GAME_DEF.Instance.PRE_TURI_GACHA_TICKET)
            : (NORMAL_TICKET, GAME_DEF.Instance.PRE_SKIN_GACHA_TICKET);
        yield return new(Thing.Item(ticket), place) { Price = [price], Count = counts.Where(count => count > 0).Min() };
        if (isPremium && UserGachaData.PaysRodCoins()) yield return new(Thing.Item(ROD_COIN), place) { Price = [price] };
    }
}
