using Game.Popups.SocialQuest;
using Game.Save;

namespace Game.Tests.MainScreen;

/// <summary>The windows of the seasons' events.</summary>
public sealed class SeasonWindowTests : IslandStage
{
    const int Winter = 6;

    public SeasonWindowTests()
    {
        Server.Clock.Set(new DateTime(2026, 12, 26));
        EnterIsland();
        Seconds(1);
    }

    static UserSeasonalData Store => User.seasonalData;

    [Fact]
    public void Every_event_has_all_that_its_windows_show()
    {
        main.TutrialPopOpen((int)TutorialType.SEASON, true);
        var pages = main.pops.Get<TutorialPop>().Object.All<SeasonPlayScreen>();
        Assert.All(Master.seasonalEventData.GetAllSeasonParams(), param =>
        {
            var season = new Season(param);
            Assert.Equal(param.type is SeasonEventType.ISLAND ? 5 : 4, pages.Count(page => page.SetData(season)));
            Assert.NotNull(season.Avatar);
            Assert.Equal(season.Rods, season.Gacha!.gachaItem.Where(prize => prize.isPickup).Select(prize => prize.id));
            Assert.All(Enum.GetValues<SeasonSpriteType>(), type => Assert.NotNull(season.Picture(type)));
            Assert.All(season.Rewards, reward => Assert.NotNull(Master.itemData.GetItemSprite(reward.id)));
        });
        Assert.DoesNotContain(pages, page => page.SetData(null));
    }

    [Fact]
    public void Rewards_that_wait_come_first_and_those_that_were_taken_last()
    {
        Store.AddSeasonalPoint(Winter, 120);
        var hub = main.Open<SeasonalPop>();
        hub.onButtonNo = 0;
        hub.ReceiveAction();
        var points = Season.Current!.Rewards.Select((_, row) => hub.GetRewardItem(row)!.point).ToList();
        Assert.Equal([100, 150], points[..2]);
        Assert.Equal([3500, 50], points[^2..]);
    }

    [Fact]
    public void Diamonds_that_repeat_come_from_the_server_once_for_each_round()
    {
        Store.AddSeasonalPoint(Winter, 4100);
        var hub = main.Open<SeasonalPop>();
        hub.onButtonNo = Season.Current!.Rewards.Single(reward => reward.loopNum > 0).index;
        foreach (int total in (int[])[300, 600, 600])
        {
            hub.ReceiveAction();
            hub.ReceiveAction();            // before the answer
            Seconds(1);
            Assert.Equal(total, FreeDia);
        }
        Assert.Equal(4500, Store.GetNextLoopPoint(Winter, hub.onButtonNo));
    }
}
