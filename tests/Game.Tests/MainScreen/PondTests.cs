using Game.Ads;
using Game.Popups;
using Game.Popups.Aquarium;
using Game.Save;
using Game.Ui;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Tests.MainScreen;

/// <summary>The ponds' windows, and those of the island's trees and fields, in the real main screen.</summary>
public sealed class PondTests : IslandStage
{
    const int Horse = 1, Puffer = 2, Bream = 96, Goby = 29;

    public PondTests()
    {
        Finish(Opening);
        EnterIsland();
    }

    static UserAquaData Ponds => User.aquaData;

    static int Put(int kind, float size, int pond = 0)
    {
        while (Ponds.GetAquaSize() <= pond) Ponds.AddAqua();
        int uid = User.fishItemData.AddFishItem(kind, size);
        Assert.True(Ponds.AddAquaState(uid, pond));
        return uid;
    }

    T List<T>() where T : AquaFishPopBase, new()
    {
        main.pops.Get<T>().SetInitData(0);
        var list = main.Open<T>();
        Seconds(0.5f);
        return list;
    }

    static int[] Order(AquaFishPopBase list, int count) => [.. Enumerable.Range(0, count).Select(list.GetFishUID)];

    [Fact]
    public void A_list_refines_its_last_order_and_turns_only_what_differs()
    {
        int small = Put(Horse, 10), bream = Put(Bream, 50), large = Put(Goby, 20);
        var list = List<AquaFishListPop>();

        list.SetSortType(AquaSortType.Size);
        Assert.Equal([small, large, bream], Order(list, 3));
        list.SetOrderDir();
        list.SetSortType(AquaSortType.Rare);
        Assert.Equal([bream, large, small], Order(list, 3));
        list.SetOrderDir();
        Assert.Equal([large, small, bream], Order(list, 3));
    }

    [Theory]
    [InlineData(AquaFishPopBase.BtnAllSel, AquaFishPopBase.BtnLock)]
    [InlineData(AquaFishPopBase.BtnLock, AquaFishPopBase.BtnAllSel)]
    public void A_locked_fish_is_neither_chosen_nor_sold(int first, int then)
    {
        int kept = Put(Bream, 50), sold = Put(Goby, 20);
        int coins = User.mainData.GetMoney(), price = Master.fishData.CheckFishValue(Goby, 20);
        var list = List<AquaFishSellPop>();

        Press<AquaFishSellPop>(first, row: 0);
        Press<AquaFishSellPop>(then, row: 0);
        Assert.Equal([sold], list.selectUIDs);
        Assert.True(list.IsAllSelect());
        Press<AquaFishSellPop>(AquaFishPopBase.BtnOk);
        Press<FishSellConfirmPop>(FishSellConfirmPop.BtnSell);

        Assert.Equal(coins + price, User.mainData.GetMoney());
        Assert.Equal([kept], Ponds.GetAquaData(0)!.uid);
    }

    [Fact]
    public void Fish_move_only_where_there_is_room_for_all()
    {
        int[] movers = [Put(Horse, 10), Put(Goby, 20), Put(Bream, 50)];
        for (int i = 0; i < 48; i++) Put(Puffer, 10, pond: 1);
        Put(Puffer, 10, pond: 2);
        main.IkesuPopOpen();
        List<AquaFishMovePop>();
        Press<AquaFishMovePop>(AquaFishPopBase.BtnAllSel);
        Press<AquaFishMovePop>(AquaFishPopBase.BtnOk);

        var rows = main.pops.Shown<AquaSelectPop>()!.Object.All<MoveIkesuNode>();
        foreach (int refused in (int[])[0, 1, 3]) rows[refused].OnSelectButton();       // their own, one too full, one not open
        Seconds(0.1f);
        Assert.Equal(-1, main.pops.Shown<AquaSelectPop>()!.selNum);

        Press<AquaSelectPop>(AquaSelectPop.BtnClose);
        Assert.Equal(movers, main.pops.Shown<AquaFishMovePop>()!.selectUIDs);           // still chosen
        Press<AquaFishMovePop>(AquaFishPopBase.BtnOk);
        rows[2].OnSelectButton();
        Seconds(0.1f);
        Press<AquaSelectPop>(AquaSelectPop.BtnMove);
        Assert.Empty(Ponds.GetAquaData(0)!.uid);
        Assert.Equal(4, Ponds.GetAquaData(2)!.uid.Count);
    }

    [Fact]
    public void Ten_fish_swim_and_all_have_their_turn()
    {
        for (int i = 0; i < 14; i++) Put(Goby, 20);
        main.IkesuPopOpen();
        var pond = main.pops.Shown<AquaPop>()!;
        var seen = new HashSet<int>();
        for (int i = 0; i < 200; i++)
        {
            Seconds(1);
            var now = pond.Object.All<FishNode>().Where(fish => fish.Active).Select(fish => fish.nodeNum).ToList();
            Assert.Equal(now.Count, now.Distinct().Count());
            Assert.InRange(now.Count, 5, FishMovingList.maxFishNum);
            seen.UnionWith(now);
        }
        Assert.Equal(14, seen.Count);

        Ponds.AddAqua();
        pond.AddPage(1);
        Assert.DoesNotContain(pond.Object.All<FishNode>(), fish => fish.Active);
    }

    [Theory]
    [InlineData(RewardedAdResult.Finished, 30)]
    [InlineData(RewardedAdResult.Canceled, 0)]
    [InlineData(RewardedAdResult.Failed, 0)]
    public void Whatever_becomes_of_a_notice_the_player_walks_on(RewardedAdResult result, int coins)
    {
        AdManager.Instance.Outcome = result;
        var world = main.gameManager;
        world.m_eventManager.TouchEventStart(world.m_eventManager.GetTouchEvent(EventType.MONEY_TREE, 2)!);
        Seconds(1);
        Assert.False(world.IsOperation);
        Press<CoinTreePop>(OfferPop.BtnWatch);
        if (result is RewardedAdResult.Failed) Press<AdErrorPop>((int)AdErrorPop.BtnState.Close);
        if (result is RewardedAdResult.Finished) Press<CoinTreePop>(OfferPop.BtnClose);
        Seconds(1);

        Assert.True(world.IsOperation);
        Assert.Equal(coins, User.mainData.GetMoney());
        Assert.Equal(coins == 0, User.harvestData.IsPick(2, UserHarvestData.HarvestType.MONEY_TREE));
    }
}
