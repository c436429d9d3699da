using Engine;
using Game.Popups.GachaShop.Shops;
using Game.Save;
using Game.Ui;
using static Game.MasterData.EventData;
using static Game.MasterData.ItemData;
using static Game.Save.UserEventData;

namespace Game.Tests.MainScreen;

/// <summary>Shops, trades and selling, with the game's own tables.</summary>
public sealed class ShopTests : IslandStage
{
    const int RiceBall = 201, Tea = 204, Coral = 10001, Rice = 1019, Fillet = 1018, Wheat = 1001, FishMeal = 401;

    /// <summary>How many letters a line in a keeper's speech bubble has room for, beside its last mark.</summary>
    const int LettersInBubble = 13;

    public ShopTests()
    {
        Finish(Master.eventData.GetEventIDList().Where(id => id is >= 10000 and < 20000));
        LogIn();
        EnterIsland();
        Seconds(1);
        for (int i = 0; i < 20 && Top is { } news; i++) Press(news, PopBase.BtnClose);
    }

    static UserItemData Bag => User.itemData;

    PopBase? Top => main.popLayer.Children.LastOrDefault(o => o.Active)?.Get<PopBase>();

    [Fact]
    public void Every_counter_opens_its_window_and_ends_its_event_when_that_closes()
    {
        var counters = Master.eventData.GetEventIDList().Select(id => Master.eventData.GetEventData(id)!)
            .Where(e => e.type is EventType.SHOP or EventType.TRADE or EventType.SELL).ToList();
        Assert.Equal(Master.shopData.Count, counters.Count(e => e.type is EventType.SHOP));
        Assert.Equal(Master.tradeShopData.Count, counters.Count(e => e.type is EventType.TRADE));
        foreach (var counter in counters)
        {
            var window = Visit(counter.id);
            switch (counter.type)
            {
                case EventType.SHOP:
                    var shop = Master.shopData.GetShopData(counter.targetID)!;
                    Assert.IsType(shop.category is ShopData.ShopCategory.VENDING_MACHINE ? typeof(ZihankiPop) : typeof(ShopPop), window);
                    Assert.Equal(counter.name, shop.name);
                    Assert.Equal(shop.itemIDList, ((WaresPop)window).Entries.Select(ware => ware.ItemID).TakeLast(shop.itemIDList.Count));
                    break;
                case EventType.TRADE:
                    Assert.Equal(Master.tradeShopData.GetTradeShopData(counter.targetID)!.tradeItem[0], Assert.IsType<TradeShopPop>(window).Entries[0]);
                    break;
                default:
                    Assert.IsType<ItemSellPop>(window);
                    break;
            }
            Assert.True(window is ZihankiPop || Storefront.LookOf($"{counter.type} {counter.targetID}") is not null,
                $"nobody keeps {counter.name} {counter.id}");
            Press(window, PopBase.BtnClose);
            Assert.True(main.gameManager is { IsEvent: false, IsOperation: true } && Top is null, $"{counter.id} has not ended");
        }
    }

    [Fact]
    public void Whatever_is_offered_has_a_price_and_a_picture_and_so_has_every_keeper()
    {
        List<Ware> wares = [.. Shelves.ForPremiumTickets(), .. Shelves.FanShop().Select(offer => offer.Ware)];
        wares.AddRange(Enumerable.Range(1, 404).Select(Master.shopData.GetShopData).OfType<ShopParam>().SelectMany(Shelves.Shop));
        foreach (var day in Master.seasonalEventData.GetAllSeasonParams().Select(season => season.startDate)
            .Concat(Master.GachaEventData.GetGachaEventParams().Values.Select(fair => fair.StartDate)))
        {
            ServerClock.Set(day.AddDays(1));
            Assert.NotEmpty(Shelves.ForRodCoins());
            wares.AddRange([.. Shelves.ForRodCoins(), .. Shelves.Shop(Master.shopData.GetShopData(1)!)]);
        }
        Assert.Empty(wares.Where(ware => ware.Price < 1 || ware.State is ShopBuyState.ITEM_NOT_FIND).Select(ware => $"{ware.ItemID} {ware.Pay}").Distinct());

        var trades = Enumerable.Range(1, 99).Select(Master.tradeShopData.GetTradeShopData).OfType<TradeShopParam>().SelectMany(shop => shop.tradeItem).ToList();
        Assert.All(trades, offer => Assert.InRange(offer.passItemList.Count, 1, 5));
        var items = wares.Select(ware => ware.ItemID).Concat(trades.SelectMany(offer => offer.passItemList.Select(material => material.id).Append(offer.id)));
        Assert.DoesNotContain(items.Distinct(), id => Master.itemData.GetItemSprite(id) is null);

        var looks = Content.Text("counters")!.Split('\n', StringSplitOptions.RemoveEmptyEntries)[1..]
            .Select(row => Storefront.LookOf(row.Split('\t')[0])!).ToList();
        Assert.DoesNotContain(looks.SelectMany(look => (string[])[look.Keeper + "u", look.Keepsake]), name => Content.Sprite(name) is null);
        var words = looks.SelectMany(look => (string[])[look.Line, look.Thanks]).Select(text => text.Split("@@"));
        Assert.DoesNotContain(words, lines => lines.Length > 2 || lines.Any(line => line.TrimEnd('。', '、').Length > LettersInBubble));
    }

    [Fact]
    public void The_story_and_the_season_put_things_ahead_in_a_mart()
    {
        int[] Head(int shop) => [.. Shelves.Shop(Master.shopData.GetShopData(shop)!).Select(ware => ware.ItemID).TakeWhile(id => id != RiceBall)];
        Assert.Empty(Head(8));
        User.eventData.ResetEventState(13202, EventState.READY);
        ServerClock.Set(Master.seasonalEventData.GetSeasonalData(8)!.startDate.AddDays(1));
        Assert.Equal([35, 3150, 218], Head(8));
        Assert.Equal([3150, 218], Head(1));
        Assert.DoesNotContain(Shelves.ForRodCoins(), ware => ware.ItemID == 3150);

        User.mainData.SetMoney(99999);
        foreach (int most in (int[])[2, 1, 0, 0])
        {
            Assert.Equal(most, Shelves.Shop(Master.shopData.GetShopData(8)!)[0].Most);
            Bag.AddItem(35, 1);
        }
    }

    [Fact]
    public void The_count_goes_round_within_what_can_be_paid_and_held()
    {
        User.mainData.SetMoney(200);
        for (int quest = 1; quest <= 4; quest++) Grant(DiaAdd.ScenarioReward, $"{quest}");
        Bag.AddItem(PRE_TICKET, 999);
        Bag.AddItem(Coral, 97 - Bag.GetItemCount(Coral));
        (Ware Ware, int Most)[] cases =
        [
            (Ware.Usual(RiceBall), 3), (Ware.Usual(RiceBall, max: 2), 2), (Ware.Usual(RiceBall, max: 0), 0), (Ware.Usual(202), 0),
            (Ware.Usual(203), 12),
            (Ware.Usual(228), 1),                               // there are diamonds for two, but the server sells one at a time
            (Ware.Usual(215), 0), (Ware.Usual(217), 0),         // without the radar; below level 20
            (new(Coral, ShopPayCase.PreTicket), 2),
        ];
        foreach (var (ware, most) in cases)
        {
            main.BuyPopOpen(ware, _ => { });
            var question = main.pops.Get<BuyPop>();
            question.AddCount(-1);
            Assert.Equal((ware.ItemID, most), (ware.ItemID, question.Count));
            question.AddCount(1);
            Assert.Equal(Math.Min(1, most), question.Count);
        }
    }

    /// <summary>Behind the arrow stands what would be left of a price that is too high, or all as long as nothing can be bought.</summary>
    [Fact]
    public void Rods_furniture_pond_pieces_and_single_trades_show_a_rest_below_zero_and_nothing_else_does()
    {
        User.mainData.SetMoney(70);
        Bag.AddItem(PRE_TICKET, 5);
        Bag.AddItem(ROD_COIN, 7);
        Bag.AddItem(NORMAL_TICKET, 3);
        (Ware Ware, string After)[] cases =
        [
            (Ware.Usual(3003), "-460"), (new(PIG_ROD, ShopPayCase.PreTicket), "-1,495"), (new(PIG_ROD, ShopPayCase.TuriCoin, Max: 1), "-293"),
            (new(7003, ShopPayCase.Dia, DiaUse.BuyIkesuMoyougae), "-50"), (new(20002, ShopPayCase.Dia, DiaUse.PremiumHouseGacha), "-50"),
            (Ware.Usual(202), "70"), (Ware.Usual(203), "0"), (new(209, ShopPayCase.PreTicket), "5"), (new(Coral, ShopPayCase.PreTicket, Max: 1), "5"),
            (new(3103, ShopPayCase.Ticket, Max: 1), "3"), (Shelves.FanShop().Single(offer => offer.Ware.ItemID == 3990).Ware, "0"),
        ];
        foreach (var (ware, rest) in cases)
        {
            main.BuyPopOpen(ware, _ => { });
            Seconds(0.5f);
            Assert.Equal((ware.ItemID, rest), (ware.ItemID, Assert.Single(Left("after"))));
            Press(Top!, PopBase.BtnClose);
        }

        Bag.AddItem(Rice, 7);
        Pick((TradeShopPop)Visit(3503), offer => offer.id == FishMeal);
        Assert.Equal(["7", "0"], Left("afterText"));
        Press(Top!, PopBase.BtnClose);
        Press(Top!, PopBase.BtnClose);
        Bag.AddItem(1101, 1);
        Pick((TradeShopPop)Visit(3501), _ => true);
        Assert.Equal(["-6", "-3"], Left("afterText"));

        IEnumerable<string> Left(string name) =>
            from label in Top!.Object.All<Label>() where label.Object.ActiveInHierarchy && label.Object.Name == name select label.Text;
    }

    [Fact]
    public void Who_leaves_without_buying_has_only_looked()
    {
        User.mainData.SetMoney(60);
        Press(Visit(3001), PopBase.BtnClose);
        Press(Visit(3401), PopBase.BtnClose);
        var mart = (ShopPop)Visit(3001);
        Press(Pick(mart, ware => ware.ItemID == Tea), CountPop.BtnOk);
        Press(mart, PopBase.BtnClose);
        Assert.Equal((1, 0, 1), (Bag.GetItemCount(Tea), User.mainData.GetMoney(), User.achieveData.GetAchieveCount(AchieveType.WINDOW_SHOPING)));
    }

    [Fact]
    public void A_fan_pays_once_however_often_he_presses_and_what_is_used_up_goes_last()
    {
        Grant(DiaAdd.ScenarioReward, "1");
        Grant(DiaAdd.ScenarioReward, "2");
        User.FanShopData.SetFanShopState(1, 97);
        main.FanShopPopOpen();
        Seconds(0.5f);
        var shop = main.pops.Get<FanShopPop>();
        var question = (BuyPop)Pick(shop, ware => ware.ItemID == 38);
        question.AddCount(-1);
        question.BuyItem();
        question.BuyItem();
        Seconds(1);
        Assert.Equal((2, 500, 99), (Bag.GetItemCount(38), User.mainData.GetDia(), User.FanShopData.GetBuyCount(1)));
        Assert.True(shop.Entries[^1] is { ItemID: 38, IsSoldOut: true });
    }

    [Fact]
    public void A_long_list_keeps_its_place_after_a_purchase()
    {
        Bag.AddItem(NORMAL_TICKET, 9999);
        var shop = (ShopPop)Visit(3403);
        var list = shop.Object.All<MyInfiniteScroller>().Single(list => list.Object.ActiveInHierarchy);
        list.Percent = 1;
        Press(Pick(shop, ware => ware == shop.Entries[^1]), CountPop.BtnOk);
        Assert.True(shop.Entries[^1].IsSoldOut);
        Assert.Equal(1, list.Percent);
    }

    [Fact]
    public void The_exchange_begins_with_baits_and_puts_last_what_the_player_has()
    {
        Assert.Equal([209, 212, 216, PIG_ROD], Shelves.ForPremiumTickets().Take(4).Select(ware => ware.ItemID));
        Bag.AddItem(PIG_ROD, 1);
        Assert.Equal(PIG_ROD, Shelves.ForPremiumTickets()[^1].ItemID);
        Assert.Distinct(Shelves.ForPremiumTickets());
        Assert.Empty(Shelves.ForRodCoins());
    }

    [Fact]
    public void Hammers_come_one_after_the_other_and_no_boat_twice()
    {
        int[] Offers(int shop) => [.. Shelves.Trades(Master.tradeShopData.GetTradeShopData(shop)!).Select(offer => offer.id)];
        foreach (int id in (int[])[2024, 4002, 3105]) Bag.AddItem(id, 1);
        Assert.Equal([2025], Offers(1));
        Assert.Equal(4003, Offers(2)[0]);
        Assert.Contains(3105, Offers(2));
    }

    /// <summary>The mine's counter offers one hammer at a time.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Keys_reach_the_only_row_of_a_list_also_while_it_springs_back(bool isPulled)
    {
        var shop = Visit(3501);
        var list = shop.Object.All<MyInfiniteScroller>().Single(list => list.Object.ActiveInHierarchy);
        if (isPulled)
        {
            list.Press(0);
            list.Drag(100);
            list.Release();
        }
        foreach (var key in (Key[])[Key.Down, Key.Space])
        {
            Input.KeyWentDown(key);
            Steps(1);
            Input.KeyWentUp(key);
            Seconds(0.5f);
        }
        Assert.IsType<TradePop>(Top);
    }

    [Fact]
    public void The_player_stays_at_the_counter_after_a_trade()
    {
        Bag.AddItem(Rice, 7);
        Bag.AddItem(Fillet, 2);
        var question = Pick((TradeShopPop)Visit(3503), offer => offer.id == FishMeal);
        Press(question, CountPop.BtnMinus);
        Press(question, CountPop.BtnOk);
        Assert.Equal((2, 5, 0), (Bag.GetItemCount(FishMeal), Bag.GetItemCount(Rice), Bag.GetItemCount(Fillet)));
        Assert.True(Top is TradeShopPop && main.gameManager is { IsEvent: true, IsOperation: false });
    }

    [Fact]
    public void A_sale_takes_what_is_chosen_on_all_tabs_and_still_there()
    {
        foreach (var (id, count) in new[] { (RiceBall, 5), (Tea, 9), (Wheat, 3), (FishMeal, 2), (50001, 1), (213, 1) }) Bag.AddItem(id, count);
        User.mainData.SetMoney(0);
        var counter = (ItemSellPop)Visit(3601);
        int[] Shown() => [.. counter.Entries.Select(entry => entry.Item.id)];
        void Answer(int id, int button) => Press(Pick(counter, entry => entry.Item.id == id), button);

        Assert.Equal([Tea, RiceBall], Shown());
        counter.Sale.SetSort(Sale.SortKey.Select);
        Answer(RiceBall, CountPop.BtnOk);
        Assert.Equal([RiceBall, Tea], Shown());
        Answer(Tea, CountPop.BtnOk);
        Answer(Tea, PopBase.BtnClose);
        counter.SetTagData(1);
        Answer(FishMeal, CountPop.BtnOk);
        counter.SetTagData(2);
        Answer(Wheat, CountPop.BtnOk);
        Assert.Equal([RiceBall, FishMeal, Wheat], counter.Sale.Chosen.Select(entry => entry.Item.id));

        Bag.RemoveItem(FishMeal, 2);
        counter.SellAction();
        Assert.Equal((10 + 8, 4, 9), (User.mainData.GetMoney(), Bag.GetItemCount(RiceBall), Bag.GetItemCount(Tea)));
        Assert.True(counter.Sale is { TotalPrice: 0, Key: Sale.SortKey.ID });
    }

    /// <summary>Begins the event of a counter and reads its greeting.</summary>
    PopBase Visit(int eventID)
    {
        var world = main.gameManager;
        world.m_eventManager.SetReadyEventID(eventID);
        world.EventStart(0);
        for (int i = 0; i < 20 && Top is null; i++)
        {
            Seconds(0.5f);
            if (Top is null && world.messageControl.Active) world.messageControl.WindowClose();
        }
        Seconds(0.5f);
        return Top ?? throw new InvalidOperationException($"{eventID} opens nothing");
    }

    PopBase Pick<T>(ChoicePop<T> list, Predicate<T> wanted)
    {
        list.PressRow(ChoicePop<T>.BtnSelect, list.Entries.ToList().FindIndex(wanted));
        Seconds(0.5f);
        return Top!;
    }
}
