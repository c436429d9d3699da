using Game.Event;
using Game.MasterData;
using Game.Popups;
using Game.Popups.GachaShop.Shops;
using Game.Save;
using Game.Story;
using Game.World;
using static Game.MasterData.EventData;
using static Game.Save.UserHarvestData;

namespace Play;

/// <summary>Gets an item where the tables say that it is to be had: in a mart, on a field, from an animal, in a kitchen, on the beach.</summary>
static class Supplies
{
    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>One step towards one more of an item.</summary>
    public static Doing Fetch(int item)
    {
        if (Kitchen(item) is { } kitchen && Journeys.AreaOf(kitchen) == World.nowAreaID && !World.IsOutSide) return Cook(kitchen, item);
        if (!World.IsOutSide) return Journeys.GoInto(OutsideArea.OUTSIDE_AREA_ID);
        var shop = Errands.ShopWith(item);
        if (shop is not null && IsInReach(shop)) return Errands.Buy(item);
        return Harvest(item) ?? Beg(item) ?? (Kitchen(item) is { } far ? Cook(far, item) : shop is not null ? Errands.Buy(item) : PickUp(item));
    }

    static bool IsInReach(TouchEvent point) => Journeys.AreaOf(point) == OutsideArea.OUTSIDE_AREA_ID && Journeys.Reaches(point.GetPos(), 100);

    static IEnumerable<TouchEvent> Points(EventType type) =>
        World.GetEventIDList(type).Select(id => World.m_eventManager.GetTouchEvent(type, id)!).Where(point => point.Active);

    static Doing ComeBackAfter(float seconds) => Diary.Rest((int)seconds + 2);

    static float SecondsToRipen(int harvest) => User.harvestData.GetPickupTime(harvest, HarvestType.HAVEST);

    /// <summary>A field or a tree gives the first item of its row. Null: none that he can reach gives this one.</summary>
    static Doing? Harvest(int item)
    {
        var field = Points(EventType.HARVEST).Where(one => Master.harvestData.GetHarvestData(one.id)!.harvestItem[0].id == item && IsInReach(one))
            .MinBy(one => SecondsToRipen(one.id));
        return field is null ? null : SecondsToRipen(field.id) > 0 ? ComeBackAfter(SecondsToRipen(field.id)) : Reap(field);
    }

    static Doing Reap(TouchEvent field)
    {
        yield return Journeys.StepUpTo(field);
        yield return Pass(0.3f);
        if (Answers.TopWindow() is not VegetablePop) yield break;
        yield return Answers.Press<VegetablePop>("Harvest");
    }

    /// <summary>The cow, the hen and the bushes give when one speaks to them; the cow one of three things. Null: none gives this item.</summary>
    static Doing? Beg(int item) => (
        from giver in Master.eventData.Records.Values
        let harvest = MOB_EVENT.HarvestOf(giver.id)
        where harvest is not null && User.eventData.IsUnderWay(giver.id)
            && Master.harvestData.GetHarvestData(harvest.Value)!.harvestItem.Any(gift => gift.id == item)
        let wait = SecondsToRipen(harvest.Value)
        select wait > 0 ? ComeBackAfter(wait) : Journeys.Visit(Journeys.Waiting(giver), presses: true)).FirstOrDefault();

    /// <summary>The open kitchen that makes a dish: one in the room where he is, else one that he can walk to.</summary>
    static TouchEvent? Kitchen(int dish) => Points(EventType.TRADE)
        .Where(kitchen => Errands.IsOpen(kitchen) && Recipe(kitchen, dish) is not null)
        .OrderBy(kitchen => World.IsOutSide ? !IsInReach(kitchen) : Journeys.AreaOf(kitchen) != World.nowAreaID).FirstOrDefault();

    static TradeItemParam? Recipe(TouchEvent kitchen, int dish) =>
        Shelves.Trades(Master.tradeShopData.GetTradeShopData(kitchen.id)!).Find(offer => offer.id == dish);

    static Doing Cook(TouchEvent kitchen, int dish)
    {
        if (Recipe(kitchen, dish)!.passItemList.FirstOrDefault(part => User.itemData.GetItemCount(part.id) < part.count) is { } lacking)
        {
            yield return Fetch(lacking.id);
            yield break;
        }
        string name = Master.itemData.GetItemData(dish)!.name;
        yield return Errands.CallAt(kitchen);
        if (!Journeys.HasArrived) yield break;
        yield return Answers.Await<TradeShopPop>();
        yield return Answers.ScrollTo(name);
        yield return Answers.Press<TradeShopPop>(name);
        yield return Answers.Press<TradePop>("Trade");
    }

    /// <summary>Looks at the nearest thing lying about that may be the item. When he has picked up all, he comes back for new ones.</summary>
    static Doing PickUp(int item)
    {
        if (Errands.IsWeakerThan(Errands.Tired)) return Errands.Recover();
        var places = (
            from place in Master.lostItemData.Records.Values
            where Master.lostItemBoxData.Records.GetValueOrDefault(place.boxID)?.boxItemList.Any(content => content.id == item) == true
            let thing = World.m_eventManager.GetTouchEvent(EventType.LOST_ITEM, place.id)
            where thing is not null && Journeys.Reaches(thing.GetPos(), 60)
            select thing).ToList();
        if (Errands.Nearest(places.Where(thing => thing.Active)) is { } nearest) return Journeys.Visit(nearest, presses: true);
        float wait = places.Select(thing => User.lostItemData.GetPickupTime(thing.id)).Append(0).Max();
        return wait > 0 ? ComeBackAfter(wait) : throw new Hindered($"item {item} is nowhere");
    }
}
