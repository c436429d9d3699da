using Game.Event;
using Game.Save;

namespace Game.Tests.Battle;

/// <summary>What the catch of a season's fish brings.</summary>
public sealed class SeasonCatchTests : IslandStage
{
    const int Winter = 6, FirstChallenge = 105011;

    readonly int fish;

    public SeasonCatchTests()
    {
        Server.Clock.Set(new DateTime(2026, 12, 26));
        Finish(10801);
        EnterIsland();
        Seconds(1);
        fish = Master.SeasonalFishData.GetSeasonFishingData(Winter)!.fishStates.First(kind => kind.Value.point == 10).Key;
    }

    static int Points => User.seasonalData.GetSeasonalState(Winter).m_point;

    [Fact]
    public void The_rods_of_the_season_bring_more_points()
    {
        Catch();
        Assert.Equal(10, Points);

        int best = Master.SeasonalFishData.GetCurrentEventRod().First(rod => Master.itemData.GetItemData(rod)!.rarity is ItemData.Rarity.SR);
        User.itemData.AddItem(best, 1);
        Catch();
        Assert.Equal(10 + 12, Points);
    }

    [Fact]
    public void A_challenge_that_it_meets_is_celebrated_at_the_end_of_the_fight_and_not_with_the_card()
    {
        var banner = main.Object.All<QuestTitleAnime>()[0];
        User.seasonalData.AddSeasonalPoint(Winter, 95);
        Catch();
        Assert.Equal(UserEventData.EventState.COMPLETE, User.eventData.GetEventState(FirstChallenge));
        Assert.False(banner.Active);
        world.EndBattle(isEventStart: false, isIkesuBtnActive: false);
        Assert.True(banner.Active);
    }

    void Catch() => world.FishingClear(fish, Master.fishData.GetFishData(fish)!.sizeMax, 0, 0);
}
