using System.Numerics;
using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Ui;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Tests.MainScreen;

/// <summary>The real main screen over the real island.</summary>
public sealed class ScreenTests : IslandStage
{
    public ScreenTests() => EnterIsland();

    GameObject Part(string name) => main.UILayer.Find(name)!;

    [Fact]
    public void What_is_unlocked_during_a_scene_comes_with_the_screen()
    {
        var map = Part("map");
        Assert.True(map.Active);
        main.SetUIAble(false);
        Assert.False(map.Active);

        main.SetUIAble(map, false);
        main.SetUIAble(map, true);
        Assert.False(map.Active);
        main.SetUIAble(true);
        Assert.True(map.Active);

        main.SetMapActive(false, isOnce: true);
        Assert.False(map.Active);
        main.SetUIAble(true);
        Assert.True(map.Active);
    }

    [Fact]
    public void The_quest_button_counts_the_rewards_of_side_quests_too()
    {
        User.questData.SetQuestState(3, UserQuestData.QuestState.CLEAR);
        User.questData.SetQuestState(20001, UserQuestData.QuestState.CLEAR);
        User.questData.SetQuestState(20081, UserQuestData.QuestState.START);
        main.UpdateQuestNotice();
        Assert.Equal(2, Part("quest").All<NoticeIcon>()[0].count);
    }

    /// <summary>Letters get narrower to fit, by a fifth at most; after that they are cut.</summary>
    [Fact]
    public void The_largest_amounts_are_not_cut()
    {
        User.mainData.AddMoney(int.MaxValue);
        User.itemData.AddItem(ItemData.NORMAL_TICKET, 20000);
        Steps(1);
        foreach (var amount in main.UILayer.All<CoinUI>()[0].Object.All<Label>())
            Assert.InRange(amount.Preferred.X * 0.8f, 0, amount.Object.Size.X);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_picture_shakes_at_a_bite_and_in_scenes_unless_that_is_switched_off(bool isOn)
    {
        bool Shakes(Action begin)
        {
            var still = Camera.Main.Object.World;
            begin();
            float farthest = 0;
            for (int i = 0; i < 60; i++)
            {
                Steps(1);
                farthest = Math.Max(farthest, Vector2.Distance(still, Camera.Main.Object.World));
            }
            return farthest > 1;
        }

        world.EventCameraShake(0.1f);       // this camera comes first, then it shakes
        Seconds(2);
        VibrationUtil.IsEnableVibration = isOn;
        Assert.Equal(isOn, Shakes(() => VibrationUtil.Vibrate(VibrationPattern.Week2)));
        Assert.Equal(isOn, Shakes(() => world.EventCameraShake(1)));
    }

    [Fact]
    public void The_stamp_for_an_achievement_lies_over_no_fight()
    {
        var stamp = main.UILayer.All<NoticeAnimation>()[0];
        User.achieveData.AddAchieveCount(AchieveType.FISH_HIT, 1000);
        main.SetSumapoBtnActive(true, isOnce: true);
        stamp.CheackAnim();
        Seconds(1);
        Assert.Equal(1, stamp.Object.Get<Group>()!.Alpha);
        main.SetUIAble(false);
        Steps(1);
        Assert.Equal(0, stamp.Object.Get<Group>()!.Alpha);
    }

    [Fact]
    public void A_new_season_leads_to_the_title_but_not_out_of_a_window()
    {
        world.player.SetPos(new(300, -700));
        main.Open<CreditPop>();
        ServerClock.Set(new(2026, 12, 15));
        Seconds(2);
        Assert.Null(main.pops.Shown<ErrorPop>());

        main.pops.Get<CreditPop>().Close();
        Seconds(1);
        var told = main.pops.Shown<ErrorPop>();
        Assert.NotNull(told);
        told.onButtonFlag = ErrorPop.BtnClose;
        Seconds(3);
        Assert.Equal(MainEngine.TitleSceneName, Scenes.Current);
        Assert.Equal(new(300, -700), User.systemData.GetStartPos());
    }

    /// <summary>Whoever was away for long finds that both dates have passed; each is counted once.</summary>
    [Fact]
    public void Dates_of_the_calendar_count_once()
    {
        var events = User.eventData;
        var row = Master.EventTimeData.GetAllEventTimeParams()[^1];
        ServerClock.Set(row.EndTime.AddSeconds(-1));
        main.gameManager.UpdateTimeEvent();
        Assert.Equal((1, row.StartEventID), (events.GetCount(row.StartEventID), row.EndEventID));
        ServerClock.Set(row.EndTime);
        main.gameManager.UpdateTimeEvent();
        main.gameManager.UpdateTimeEvent();
        Assert.Equal(2, events.GetCount(row.StartEventID));
        Assert.False(User.CheckTimeEventState());
    }

    [Fact]
    public void A_press_on_the_screen_is_lost_while_a_window_covers_it()
    {
        main.Open<MenuPop>();
        main.onButtonFlag = 2;
        Seconds(0.5f);
        Assert.Null(main.pops.Shown<OptionPop>());

        main.pops.Get<MenuPop>().onButtonFlag = MenuPop.BtnClose;
        Seconds(0.5f);
        Assert.Null(main.pops.Shown<MenuPop>());
        main.onButtonFlag = 2;
        Steps(2);
        Assert.NotNull(main.pops.Shown<OptionPop>());
    }

    [Fact]
    public void The_guide_line_is_there_when_it_is_wanted_and_has_a_goal()
    {
        var line = main.guideMarker;
        line.SetActive(false);
        line.SetTarget(900, -100);
        Assert.False(line.Active);
        line.SetActive(true);
        Assert.True(line.Active);
        line.SetTarget(0, 0);
        line._update();
        Assert.False(line.Active);
        line.SetTarget(900, -100);
        Assert.True(line.Active);
    }

    [Fact]
    public void The_action_button_says_what_it_does()
    {
        var button = main.action;
        string Texts() => string.Join(' ', button.Object.All<Label>().Where(l => l.Object.ActiveInHierarchy).Select(l => l.Text));

        button.SetTargetObj(7, "ふるい@@かんばん", EventType.CUSTOM);
        Assert.Equal("調べる ふるい\nかんばん", Texts());
        button.SetTargetDoor(7, "ケンの家");      // another kind of target with the same id
        Assert.Equal("入る ケンの家", Texts());
        int machine = Master.shopData.Records.Values.First(shop => shop.category == ShopData.ShopCategory.VENDING_MACHINE).id;
        button.SetTargetObj(machine, "", EventType.SHOP);
        Assert.StartsWith("調べる", Texts());
        Assert.Equal((machine, EventType.SHOP, true), (button.eventID, button.eventType, button.isActive));

        button.SetFishingActive(true, tutorial: true);
        Assert.Equal(("", -1, true), (Texts(), button.eventID, button.isActive));
        User.mainData.SetDamage(50);
        button.SetFishingActive(true, tutorial: false);
        button._update(default, isOfUse: true);
        Assert.Contains("100 / 150", Texts());
    }

    /// <summary>In the corner of a room there is no other place for him.</summary>
    [Fact]
    public void Whoever_stands_behind_a_button_that_is_of_no_use_there_is_seen_through_it()
    {
        var face = main.action.Object.All<BattleButtonStatus>()[0].Object;
        Assert.Equal(0.3f, AlphaOver(face.World, isUseful: false));
        Assert.Equal(1, AlphaOver(face.World, isUseful: true));
        Assert.Equal(1, AlphaOver(default, isUseful: false));
        Assert.Equal(1, Disc().Alpha);
        Assert.Equal(1, AlphaOver(default, isUseful: false, isOfUse: false));
        Assert.Equal(0.3f, Disc().Alpha);

        Group Disc() => face.All<Button>()[0].Object.Get<Group>()!;

        float AlphaOver(System.Numerics.Vector2 player, bool isUseful, bool isOfUse = true)
        {
            main.action.SetFishingActive(isUseful, tutorial: false);
            for (int i = 0; i < 30; i++) main.action._update(player, isOfUse);
            return face.Get<Group>()!.Alpha;
        }
    }
}
