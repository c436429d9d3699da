using Engine;
using Game.Popups.Aquarium.Tank;
using Game.Save;
using Game.Ui;
using GameServer;
using static Game.MasterData.FishPresentData;
using static Game.Save.UserTankData;

namespace Game.Tests.MainScreen;

/// <summary>The display tank and feeding, in the real main screen and with a real server.</summary>
public sealed class TankTests : IslandStage
{
    const int Gift = FishData.TUTORIAL_MADAI_ID, Horse = 1, Puffer = 2;
    const string Friend = "OsanpoDaijin";

    public TankTests()
    {
        Finish(Opening);
        EnterIsland();
        Seconds(1);
    }

    static UserTankData Own => User.tankData;

    static List<int> Slots(params int[] first) => [.. first, .. Enumerable.Repeat(NoFish, FISH_MAX - first.Length)];

    static int Presents => User.itemData.GetCategoryItemList(ItemData.ItemCategory.GIFT).Sum(User.itemData.GetItemCount);

    static void EarnThreeStars(int id)
    {
        var kind = Master.fishData.GetFishData(id)!;
        User.fishData.SetFishState(id, kind.sizeMin);
        User.fishData.SetFishState(id, kind.sizeMax);
    }

    /// <summary>Lets days pass; islanders feed the tank in every half day.</summary>
    void StayAway(int days)
    {
        Server.Clock.Advance(TimeSpan.FromDays(days));
        Manager.ResetFeedingListInterval();
    }

    TankPop OpenTank(TANK_TYPE type = TANK_TYPE.OWN)
    {
        if (type is TANK_TYPE.FRIEND) User.profileData.FoundUser(Friend);
        Seconds(0.5f);
        main.TankPopOpen((int)type);
        Seconds(0.6f);
        return main.pops.Shown<TankPop>()!;
    }

    void ChooseMain(int kind)
    {
        Press<TankPop>(TankPop.BtnList);
        Press<TankFishListPop>(TankFishListPop.BtnMainChange);
        Press<TankFishSelectPop>(TankFishSelectPop.BtnCell, User.fishData.GetThreeStarsFishIDs().IndexOf(kind));
        Press<TankFishSelectPop>(TankFishSelectPop.BtnOk);
        Press<TankFishListPop>(TankFishListPop.BtnOk);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 4)]
    [InlineData(25, 10)]
    public void Ten_slots_at_most_show_and_who_leaves_is_replaced_from_another(int filled, int shown)
    {
        Own.SetFishIDList(Slots([.. Enumerable.Repeat(Horse, filled)]));
        var shoal = OpenTank().Object.All<TankShoal>().Single();
        var seen = new HashSet<int>();
        for (int look = 0; look < 10; look++)
        {
            Assert.Equal(shown, shoal.Swimmers.Count(fish => fish.Active));
            Assert.Equal(shown, shoal.ShownSlots.Distinct().Count(slot => slot < filled));
            seen.UnionWith(shoal.ShownSlots);
            Seconds(10);
        }
        Assert.Equal(filled > shown, seen.Count > shown);
    }

    [Fact]
    public void Counts_fill_from_the_front_and_empty_from_the_back_and_nothing_is_kept_without_a_yes()
    {
        EarnThreeStars(Horse);
        int[] before = [Horse, NoFish, Horse, Horse, NoFish, .. Enumerable.Repeat(Puffer, FISH_MAX - 5)];
        Own.SetFishIDList([.. before]);
        OpenTank();
        Press<TankPop>(TankPop.BtnList);
        Press<TankFishListPop>(TankFishListPop.BtnBatchChange);
        var slots = main.pops.Get<TankFishListPop>().subTempIDs;

        Count(TankFishNumPop.BtnMinus, times: 2);
        Assert.Equal([Horse, NoFish, NoFish, NoFish, NoFish], slots[..5]);
        Count(TankFishNumPop.BtnPlus, times: 2);
        Assert.Equal([Horse, Horse, Horse, NoFish, NoFish], slots[..5]);
        Count(TankFishNumPop.BtnPlus, times: 4);
        Assert.Equal((5, FISH_MAX - 5), (slots.Count(id => id == Horse), slots.Count(id => id == Puffer)));

        Press<TankFishSelectPop>(TankFishSelectPop.BtnOk);
        Press<TankFishListPop>(TankFishListPop.BtnCell, row: 1);
        Press<TankFishSelectPop>(TankFishSelectPop.BtnCell, row: 1);
        Assert.Equal(NoFish, slots[1]);

        Press<TankFishSelectPop>(TankFishSelectPop.BtnOk);
        Press<TankFishListPop>(PopBase.BtnClose);
        Assert.Equal(before, Own.GetFishIDList());

        void Count(int button, int times)
        {
            Press<TankFishSelectPop>(TankFishSelectPop.BtnCell, row: 1);
            for (int i = 0; i < times; i++) Press<TankFishNumPop>(button);
            Press<TankFishNumPop>(PopBase.BtnClose);
        }
    }

    [Fact]
    public void A_first_main_fish_begins_empty_and_another_one_costs_the_gauge_after_a_warning()
    {
        EarnThreeStars(Horse);
        StayAway(days: 14);
        var gauge = OpenTank().Object.All<FeedGauge>().Single();
        ChooseMain(Gift);
        Assert.Equal((Gift, 0), (Own.GetFavoriteFishID(), gauge.currentPoint));

        StayAway(days: 2);
        ChooseMain(Horse);
        Press<MainFishWarningPop>(PopBase.BtnClose);
        Assert.Equal(Gift, Own.GetFavoriteFishID());
        Assert.NotEqual(0, Own.GetCorrectedPoint(Manager.BaitCountList));

        Press<TankFishListPop>(TankFishListPop.BtnOk);
        Press<MainFishWarningPop>(MainFishWarningPop.BtnOk);
        Assert.Equal((Horse, 0), (Own.GetFavoriteFishID(), gauge.currentPoint));
    }

    [Fact]
    public void The_list_of_guests_has_who_came_since_the_start_and_opens_without_a_server_too()
    {
        Assert.Equal(0, Guests());
        StayAway(days: 1);
        int came = Guests();
        Assert.NotEqual(0, came);
        StayAway(days: 1);
        Server.Faults["get_feeding_list"] = new Fault { Drop = true };
        Assert.Equal(came, Guests());

        int Guests()
        {
            main.FeedLogPopOpen();
            Seconds(1);
            var log = main.pops.Shown<FeedLogPop>()!;
            int count = Enumerable.Range(0, 100).Count(i => log.GetProfile(i) is not null);
            Press<FeedLogPop>(PopBase.BtnClose);
            return count;
        }
    }

    [Fact]
    public void A_full_gauge_gives_twenty_presents_and_is_empty_at_once()
    {
        Own.SetFavoriteFishID(Gift);
        Seconds(0.5f);
        StayAway(days: 14);
        var gauge = OpenTank().Object.All<FeedGauge>().Single();
        Assert.True(gauge.IsFull);
        Press<TankPop>(TankPop.BtnReceive);
        Assert.Equal((20, 0), (Presents, gauge.currentPoint));
    }

    [Fact]
    public void Feeding_costs_a_bait_only_when_the_server_has_counted_it_and_the_button_comes_back_in_time()
    {
        var tank = OpenTank(TANK_TYPE.FRIEND);
        Server.Faults["feeding_tank"] = new Fault { Drop = true, Times = 1 };
        Press<TankPop>(TankPop.BtnFeed);
        Press<FeedSelectPop>(FeedSelectPop.BtnNormal);
        Assert.Equal((NormalMaxNum, 0, true), (User.itemData.GetItemCount(NormalBaitID), Presents, Own.CanFeeding(Friend)));

        Screen.Error!.PressRetry();
        Seconds(4);
        Assert.NotNull(main.pops.Shown<FeedingPop>());
        Assert.Equal((NormalMaxNum - 1, 1), (User.itemData.GetItemCount(NormalBaitID), Presents));
        Assert.Equal(1, User.achieveData.GetAchieveCount(AchieveType.GiveFeed));

        var cover = tank.Object.All<Countdown>().Single();
        Assert.True(cover.Active);
        ServerClock.Set(Own.GetNextTime(Friend).AddSeconds(-1));
        Seconds(2);
        Assert.False(cover.Active);
    }

    [Fact]
    public void Words_are_kept_by_the_editors_OK_and_dropped_by_its_cross()
    {
        const int Evening = 2003;
        OpenTank(TANK_TYPE.FRIEND);
        Press<TankPop>(TankPop.BtnFeed);
        Press<FeedSelectPop>(FeedSelectPop.BtnLeft);
        Press<FeedSelectPop>(FeedSelectPop.BtnChange);
        Press<ChatPop>(ChatPop.BtnText, row: 2);
        Press<ChatPop>(ChatPop.BtnWord, Evening);
        Press<ChatPop>(PopBase.BtnClose);

        var choice = main.pops.Get<FeedSelectPop>();
        Assert.Equal(3, choice.page);
        Assert.Equal([0, 0, 0, 0], choice.WordIDs);

        Press<FeedSelectPop>(FeedSelectPop.BtnChange);
        Press<ChatPop>(ChatPop.BtnWord, Evening);
        Press<ChatPop>(ChatPop.BtnTextRight);
        Press<ChatPop>(ChatPop.BtnOk);
        Assert.Equal(1, choice.page);

        Press<FeedSelectPop>(FeedSelectPop.BtnLeft);
        Assert.Equal([Evening, 0, 0, 0], choice.WordIDs);
        Assert.Contains(choice.Object.All<Label>(), label => label.Text == "こんばんは");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_own_tank_leaves_its_picture_and_closes_even_where_it_cannot(bool canWrite)
    {
        if (!canWrite) Forgive("画像ファイルの保存に失敗");
        if (!canWrite) File.WriteAllText(Path.Combine(App.DataFolder, "Images"), "in the way");
        OpenTank();
        Press<TankPop>(PopBase.BtnClose);
        Assert.Null(main.pops.Shown<TankPop>());
        Assert.Equal(canWrite, SysUtil.LoadImageFile("TankThumb") is { Width: 100, Height: 200 });
    }
}
