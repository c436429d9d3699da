using Game.Event;
using Game.Popups;
using Game.Story;
using Game.Ui;

namespace Game.Tests.World;

/// <summary>One start with a clock that shows another day, and then the right one again.</summary>
public sealed class WrongClockTests : IslandStage
{
    const int Winter = 6, Letter = 105101, Coins = 9;

    static readonly DateTime today = new(2026, 12, 26, 10, 0, 0);

    public WrongClockTests()
    {
        Finish(10801);
        PlayOn(today);
        User.itemData.AddItem(ItemData.ROD_COIN, Coins);
    }

    /// <summary>A month, and ten years: a season has begun then, and everything has ended.</summary>
    [Theory]
    [InlineData("2027/02/05", 7)]
    [InlineData("2027/06/05", 2)]
    [InlineData("2036/12/26", -1)]
    public void A_date_ahead_takes_no_season_away(string wrong, int running)
    {
        var before = Open();
        Assert.Contains(Letter, before);
        PlayOn(DateTime.Parse(wrong));
        Assert.Equal(running, Master.seasonalEventData.currentEventID);
        Assert.DoesNotContain(Letter, Open());
        if (running != -1) Finish(Open().First(id => Master.textData.GetTextData(id) is not null));
        Assert.Equal(0, User.itemData.GetItemCount(ItemData.ROD_COIN));

        PlayOn(today.AddDays(1));
        Assert.Equal(before, Open());
        Assert.All(before, id => Assert.True(world.m_eventManager.GetEvent(id) is not null, $"{id} does not wait"));
        Assert.IsType<SEASON_6_EVENT>(Assert.Single(world.m_eventManager.Object.All<SeasonStage>()));
        Assert.Equal(Coins, User.itemData.GetItemCount(ItemData.ROD_COIN));

        // The real end comes as ever, and so does the next season.
        PlayOn(new(2027, 1, 19));
        Assert.Empty(Open());
        Assert.Equal(0, User.itemData.GetItemCount(ItemData.ROD_COIN));
        PlayOn(new(2027, 2, 3));
        Assert.True(main.seasonNewsFlag);
        Assert.NotEmpty(Open());
    }

    [Theory]
    [InlineData("1970/01/01")]
    [InlineData("2026/12/11")]
    public void A_date_behind_takes_nothing_of_the_season_that_runs(string wrong)
    {
        PlayOn(new(2027, 2, 3));
        User.itemData.AddItem(ItemData.ROD_COIN, Coins);
        var before = Open();
        PlayOn(DateTime.Parse(wrong));
        PlayOn(new(2027, 2, 4));
        Assert.Equal(before, Open());
        Assert.Equal(Coins, User.itemData.GetItemCount(ItemData.ROD_COIN));
    }

    /// <summary>After a flight westwards it is the evening before again, for which the fountain has paid.</summary>
    [Fact]
    public void A_fountain_that_has_paid_for_a_half_day_costs_no_ticket_in_it_again()
    {
        const int fountain = 1;
        User.itemData.AddItem(ItemData.ADSKIP_ID, 5);
        int dia = FreeDia;
        foreach (var (hours, paid) in ((int, int)[])[(20, 1), (32, 2), (19, 2), (45, 3)])
        {
            PlayOn(today.Date.AddHours(hours));
            main.DiaFountainPopOpen((DiaFountainEvent)world.m_eventManager.GetTouchEvent(EventData.EventType.DIA_FOUNTAIN, fountain)!);
            Press<DiaFountainPop>(OfferPop.BtnSkip, seconds: 2);
            Assert.Equal((dia + 100 * paid, 5 - paid), (FreeDia, User.itemData.GetItemCount(ItemData.ADSKIP_ID)));
            Press<DiaFountainPop>(PopBase.BtnClose);
        }
    }

    /// <summary>The seasons' events that wait for the player, in all years.</summary>
    static List<int> Open() => [.. Master.eventData.Records.Keys.Where(id => id > 100_000 && id % 1000 > 3 && User.eventData.IsUnderWay(id))];

    void PlayOn(DateTime day)
    {
        Server.Clock.Set(day);
        LogIn();
        EnterIsland();
        Seconds(1);
    }
}
