namespace Game.Tests;

/// <summary>The seasonal events by the server's clock.</summary>
public class SeasonTests
{
    static readonly DateTime start = new(2026, 3, 1, 12, 0, 0), end = new(2026, 3, 20), finish = new(2026, 3, 27);

    const string Seasons =
        "|3|7|0|2026/03/01 12:00|2026/03/20 00:00|2026/03/27 00:00|1|2|3|-1|501|101|-1|21|31\n" +
        "|3||||||||||502|||22|32\n" +
        "|4|7|0|2026/03/26 00:00|2026/04/20 00:00|2026/04/27 00:00|1|2|3|-1||0||0|0";

    [Fact]
    public void A_moment_between_two_phases_belongs_to_the_later()
    {
        using var _ = TestTables.Use(("seasonalEventData", Seasons));
        var seasons = GameMasterData.Instance.seasonalEventData;
        foreach (var (now, state, id) in ((DateTime, SeasonEventState, int)[])
        [
            (default, SeasonEventState.NONE, -1),
            (start.AddTicks(-1), SeasonEventState.NONE, -1), (start, SeasonEventState.START, 3),
            (end.AddTicks(-1), SeasonEventState.START, 3), (end, SeasonEventState.END, 3),
            (finish.AddTicks(-1), SeasonEventState.END, 3), (finish, SeasonEventState.START, 4),
        ])
        {
            ServerClock.Set(now);
            Assert.Equal((state, id), (seasons.GetCurrentState(), seasons.GetCurrentEventID()));
        }
    }

    [Fact]
    public void What_was_looked_up_stays_until_the_next_look()
    {
        using var _ = TestTables.Use(("seasonalEventData", Seasons));
        var seasons = GameMasterData.Instance.seasonalEventData;
        ServerClock.Set(start);
        Assert.Null(seasons.GetCurrentSeasonalData());
        Assert.Equal(3, seasons.GetCurrentSeasonalID());
        Assert.Equal(-1, seasons.CheckSeasonalGacha(502));

        seasons.CheckCurrentEventState();
        Assert.Equal([501, 502], seasons.GetCurrentSeasonalGachaID());
        Assert.Equal(3, seasons.CheckSeasonalGacha(502));
        ServerClock.Set(end);
        Assert.Equal(-1, seasons.CheckSeasonalGacha(502));
        Assert.Equal(4, seasons.GetSeasonalDataFromParentId(7)?.id);
    }

    [Fact]
    public void A_period_ends_in_two_ways()
    {
        ServerClock.Set(end);
        Assert.False(MyUtil.GetTimeFlag(start, end));
        Assert.Equal(DATE_STATE.MIDDLE, MyUtil.GetDateState(start, end));
        ServerClock.Forget();
        Assert.False(MyUtil.GetTimeFlag(start, end));
        Assert.Equal(DATE_STATE.BEFORE, MyUtil.GetDateState(start, end));
    }
}
