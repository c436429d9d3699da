using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.MasterData;
using Game.Popups.Aquarium;
using Game.Popups.GachaShop.Shops;
using Game.Popups.ItemsMap;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;
using static Game.MasterData.ItemData;

namespace Play;

/// <summary>What he does beside the story, because it asks for coins, species or strength, or because he likes to.</summary>
static class Errands
{
    /// <summary>Parts of his strength below which he does not cast for an ordinary fish, and for a lord.</summary>
    public const float Tired = 0.5f, Fresh = 0.95f;

    /// <summary>How many meals the player likes to have with him.</summary>
    const int Provisions = 12;

    /// <summary>How many catches the player stays at a spot for.</summary>
    const int Stay = 5;

    const int Outside = OutsideArea.OUTSIDE_AREA_ID;

    static (FishSpawner? Spot, int Until) staying;

    /// <summary>The species and coins that a barrier has demanded of the player.</summary>
    public static (int Species, int Coins) Demanded { get; set; }

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;
    static int Coins => User.mainData.GetMoney();
    static int PondValue => User.fishItemData.GetIFishItemList().Where(fish => fish is { m_id: > 0, m_isLock: 0 }).Sum(Price);

    public static T? Nearest<T>(IEnumerable<T> things) where T : Component =>
        things.MinBy(thing => Vector2.Distance(thing.Object.World, World.player.GetPos()));

    /// <summary>An ordinary player fishes in every chapter as much as its table says, and spends what that brings. Null: he has done so.</summary>
    public static Doing? Leisure()
    {
        if (Diary.Plan is not { Number: > 0 } plan || World is not { IsOutSide: true, IsLimitation: false, IsFishing: true } || Diary.Page.HasHadLeisure)
            return null;
        if (Diary.Page.Catches < plan.Catches && Angling.Spots(IsOrdinary).Count > 0) return Fish(fish => (Novelty(fish) + 0.2f) * Worth(fish));
        if (PondValue > 0 && !StorySteps.HoldsWantedFish()) return SellFish();
        if (Improvement() is { } improvement && Road.TriesInVain < 12) return improvement;
        Diary.Page.HasHadLeisure = true;
        return null;
    }

    /// <summary>The errand that meets a barrier's demand; null when the player has what it asks.</summary>
    public static Doing? MeetDemand()
    {
        if (User.fishData.GetDefaultFishNum() < Demanded.Species) return MeetSpecies();
        if (Coins < Demanded.Coins) return Earn(Demanded.Coins);
        Demanded = default;
        return null;
    }

    static Doing Earn(int coins) => Grind(Coins + PondValue >= coins ? SellFish() : Fish(Worth));

    static Doing MeetSpecies()
    {
        bool isFishedOut = World.IsOutSide && Angling.Spots(IsOrdinary).All(spot => Yield(spot, Novelty) < 0.15f);
        if (isFishedOut && Unpaid().MinBy(Journeys.PriceOf) is { } way)
            return Journeys.PriceOf(way) > Coins ? Earn(Journeys.PriceOf(way)) : Grind(Journeys.Pay(way));
        return Grind(Fish(fish => Novelty(fish) + Worth(fish) / 100));
    }

    /// <summary>For a fish that is too strong: levels, and better rods.</summary>
    public static Doing Train() => Grind(World.IsOutSide && Road.TriesInVain < 12 && Improvement() is { } improvement ? improvement : Fish(Worth));

    public static Doing SellFish()
    {
        yield return Hand.TapOnScreen("ikesu");
        yield return Answers.Press<AquaPop>("Sell");
        yield return Answers.Press<AquaFishSellPop>("All");
        yield return Answers.Press<AquaFishSellPop>("Ok");
        yield return Answers.Press<FishSellConfirmPop>("Sell");
        yield return Answers.Press<AquaPop>("Close");
    }

    /// <summary>Puts on one of his outfits, counted from the last in his wardrobe.</summary>
    public static Doing Dress(int fromLast)
    {
        const int onPage = 10;
        int count = User.itemData.GetCategoryItemCount(ItemCategory.SKIN), place = count - 1 - fromLast % count;
        yield return Hand.TapOnScreen("sumapo");
        yield return Answers.Press<Game.Popups.SocialQuest.SumapoPop>("Clothes");
        yield return Answers.Press<KisekaePop>("Have");
        yield return Answers.Press<KisekaePop>("Left10");
        for (int page = 0; page < place / onPage; page++) yield return Answers.Press<KisekaePop>("Right");
        yield return Answers.Press<KisekaePop>($"Cell{place % onPage}");
    }

    public static bool IsWeakerThan(float part) => User.mainData.GetHP() < part * User.mainData.GetMaxHP();

    /// <summary>Recovers HP: the player eats, or comes back a minute later.</summary>
    public static Doing Recover()
    {
        if (Meals() == 0 && World is { IsOutSide: true, IsLimitation: false } && Road.TriesInVain < 12 && Provide() is { } shopping)
        {
            yield return shopping;
            yield break;
        }
        if (Meals() == 0 || Sight.Find("UILayer/item") is null)
        {
            yield return Diary.Rest(60);
            yield break;
        }
        yield return Hand.TapOnScreen("item");
        yield return Answers.Press<ItemPop>("Food");
        yield return Answers.Press<ItemPop>("Use");
        yield return Answers.Press<UseItemPop>("Ok");
        yield return Pass(1.5f);
    }

    public static TouchEvent? ShopWith(int item) => Shops().Where(shop => Wares(shop).Exists(ware => ware.ItemID == item))
        .OrderBy(shop => !Journeys.Reaches(shop.GetPos(), 100)).ThenBy(shop => Vector2.Distance(shop.GetPos(), World.player.GetPos())).FirstOrDefault();

    /// <summary>Whether somebody serves at a counter: the story opens it, and may shut it for a while.</summary>
    public static bool IsOpen(TouchEvent counter) => World.m_eventManager.HasAction(counter) && counter.IsEventEnabled;

    /// <summary>Buys an item at the nearest mart that has it.</summary>
    public static Doing Buy(int item, int count = 1)
    {
        var (shop, price) = (ShopWith(item)!, Master.itemData.GetItemData(item)!.coinPrice * count);
        if (Coins < price)
        {
            yield return Earn(price);
            yield break;
        }
        yield return CallAt(shop);
        if (!Journeys.HasArrived) yield break;
        yield return Answers.Await<ShopPop>();
        yield return Answers.ScrollTo(Master.itemData.GetItemData(item)!.name);
        yield return Answers.Press<ShopPop>(Master.itemData.GetItemData(item)!.name);
        for (int i = 1; i < count; i++) yield return Answers.Press<BuyPop>("more");
        yield return Answers.Press<BuyPop>("Buy");
    }

    /// <summary>A stretch of the way to a counter or an islander; once there, he listens until a window opens.</summary>
    public static Doing CallAt(Component counter)
    {
        yield return Journeys.Visit(counter, presses: true);
        if (!Journeys.HasArrived) yield break;
        yield return Pass(0.3f);
        while (World.IsEvent && Answers.TopWindow() is null) yield return Then(Reading.ReadOn(), Pass(0));
    }

    /// <summary>Fishes where it pays, for whatever bites.</summary>
    public static Doing FishAnything() => Fish(Worth);

    static Doing Grind(Doing work)
    {
        Diary.IsGrinding = true;
        yield return work;
    }

    /// <summary>A way that he can pay for, a box within reach, the best rod for its price, or something to eat. Null: nothing.</summary>
    static Doing? Improvement()
    {
        if (Unpaid().Where(way => Journeys.PriceOf(way) <= Coins).MinBy(Journeys.PriceOf) is { } way) return Journeys.Pay(way);
        if (Nearest(Points(EventType.MAP_BOX).Where(box => Journeys.Reaches(box.GetPos(), 70))) is { } box) return Journeys.Visit(box, presses: true);

        if (Meals() < Provisions / 2 && Provide() is { } shopping) return shopping;
        return WaresInReach().Where(ware => ware.IsRod && ware.Price <= Spare).MinBy(ware => ware.Price / ware.Item.value) is { } rod ? Buy(rod.ItemID) : null;
    }

    /// <summary>Buys meals that fill about half of his bar. Null: a sure hand needs none, or he cannot pay for them.</summary>
    static Doing? Provide()
    {
        const int fewest = 3;
        var meal = WaresInReach().Where(ware => ware.Item.category is ItemCategory.EAT)
            .MinBy(ware => Math.Abs(ware.Item.value - User.mainData.GetMaxHP() / 2f));
        if (!Fights.IsOrdinary || meal is null) return null;
        int count = Math.Min(Provisions, (Spare + PondValue) / 2 / meal.Price);
        return count < fewest ? null : Buy(meal.ItemID, count);
    }

    /// <summary>He keeps a tenth of his coins, and what the garden of this chapter costs.</summary>
    static int Spare => Coins * 9 / 10 - (Unpaid().Any(way => Journeys.PriceOf(way) == Diary.Plan?.Garden) ? Diary.Plan!.Garden : 0);

    static IEnumerable<Ware> WaresInReach() => Shops().Where(shop => Journeys.Reaches(shop.GetPos(), 100)).SelectMany(Wares);

    /// <summary>Fishes for some catches at the spot that promises most.</summary>
    static Doing Fish(Func<FishParam, float> value)
    {
        if (!World.IsOutSide) return Journeys.GoInto(Outside);
        if (staying.Spot is not { IsAlive: true } spot || Diary.Catches >= staying.Until || !IsOrdinary(spot))
        {
            const float farAway = 30000;
            spot = Angling.Spots(IsOrdinary).MaxBy(one => Yield(one, value) / (1 + Vector2.Distance(one.Object.World, World.player.GetPos()) / farAway))
                ?? throw new Hindered("there is nowhere to fish");
            staying = (spot, Diary.Catches + Stay);
        }
        return Angling.FishAt(spot, isMust: false);
    }

    static bool IsOrdinary(FishSpawner spot) =>
        spot is { AreaID: > 0 and <= FishSpawner.EVENT_AREA, SpawnEventState: not SpawnArea.EventState.INACTIVE } && !Angling.IsBarren(spot)
            && Angling.IsInReach(spot);

    /// <summary>What a cast there brings on average.</summary>
    static float Yield(FishSpawner spot, Func<FishParam, float> value) =>
        Angling.Stock(spot).Sum(swimmer => Master.fishData.GetFishData(swimmer.ID) is { } fish && !Fights.IsTooStrong(fish) ? swimmer.Percent * value(fish) : 0)
        / Math.Max(1, Angling.Stock(spot).Sum(swimmer => swimmer.Percent));

    static float Novelty(FishParam fish) => User.fishData.CheckFishState(fish.id) ? 0 : 1;

    /// <summary>1 for a fish of his own level. Weaker ones bring little, stronger ones cost much.</summary>
    static float Worth(FishParam fish) => (fish.lv + 5f) / (User.mainData.GetLv() + 5) is var part && part <= 1 ? part * part : 1 / MathF.Pow(part, 4);

    static int Price(UserFishItemState fish) => Master.fishData.CheckFishValue(fish.m_id, fish.m_size);

    static int Meals() => User.itemData.GetCategoryItemList(ItemCategory.EAT).Sum(User.itemData.GetItemCount);

    static IEnumerable<TouchEvent> Points(EventType type) => World.GetEventIDList(type).Select(id => World.m_eventManager.GetTouchEvent(type, id)!)
        .Where(point => point.Active && !Journeys.OutOfReach.Contains(point) && Journeys.AreaOf(point) == Outside);

    static IEnumerable<AreaUnlock> Unpaid() =>
        Points(EventType.UNLOCK).OfType<AreaUnlock>()
            .Where(way => way.Object.Get<Collider>()!.Bounds is var zone && Journeys.Reaches(zone.Centre, zone.Size.Length() / 2));

    static IEnumerable<TouchEvent> Shops() =>
        Points(EventType.SHOP)
            .Where(shop => IsOpen(shop) && Master.shopData.GetShopData(shop.id) is { category: ShopData.ShopCategory.TURI });

    static List<Ware> Wares(TouchEvent shop) =>
        Shelves.Shop(Master.shopData.GetShopData(shop.id)!).FindAll(ware => ware is { Pay: ShopPayCase.Coin, IsSoldOut: false });
}
