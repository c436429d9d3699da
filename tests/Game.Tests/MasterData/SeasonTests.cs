/*
 * Checks when seasonal events come to a player, counted from the day on which the story opens
 * them. The tests set the server's clock by hand: OpenSeasonsOn clears the first day and completes
 * the opening event, and PlayOn then acts out a start of the game on that day. First day, start
 * date and event states live in the save, so one call of PlayOn builds on those before it. Where
 * exact dates matter, Tables puts a small season table in place of the usual one for the length of
 * a test.
 */
using Game.Save;
using Game.Tests.Save;

namespace Game.Tests;

/// <summary>The seasonal events by the server's clock.</summary>
public sealed class SeasonTests : PlayerSave
{
    const int Opening = 10801;

    /// <summary>
    /// These are the three dates of season 3 in the table below and must change together with it.
    /// </summary>
    static readonly DateTime start = new(2027, 3, 1, 12, 0, 0), end = new(2027, 3, 20), finish = new(2027, 3, 27);

    /// <summary>
    /// Seasons 3 and 4 share the parent 7. Season 4 starts on 26 March, a day before 3 finishes, so
    /// the two overlap. The second row only adds further entries to season 3.
    /// </summary>
    const string Seasons =
        "|3|7|0|2027/03/01 12:00|2027/03/20 00:00|2027/03/27 00:00|1|2|3|-1|501|101|-1|21|31\n" +
        "|3||||||||||502|||22|32\n" +
        "|4|7|0|2027/03/26 00:00|2027/04/20 00:00|2027/04/27 00:00|1|2|3|-1||0||0|0";

    /// <summary>The day on which the story opens the seasons, and the first years of all twelve.</summary>
    [Theory]
    [InlineData("2026/12/27", "2027 2027 2027 2027 2027 2026 2027 2028 2028 2028 2028 2028")]
    [InlineData("2027/01/03", "2027 2027 2027 2027 2027 2026 2027 2028 2028 2028 2028 2028")]
    [InlineData("2027/01/05", "2027 2027 2027 2027 2027 2027 2027 2028 2028 2028 2028 2028")]
    [InlineData("2027/01/15", "2027 2027 2027 2027 2027 2027 2027 2028 2028 2028 2028 2028")]
    [InlineData("2027/06/25", "2028 2028 2027 2027 2027 2027 2028 2029 2029 2028 2028 2028")]
    [InlineData("2028/06/10", "2029 2028 2028 2028 2028 2028 2029 2030 2029 2029 2029 2029")]
    [InlineData("2031/03/18", "2031 2031 2031 2031 2031 2031 2032 2032 2032 2032 2032 2032")]
    public void Each_season_comes_to_every_player(string day, string years)
    {
        // The years stand in the order of the IDs, not of the dates. The sixth season is still
        // that of 2026 for a start on 3 January 2027, but that of 2027 two days later.
        OpenSeasonsOn(DateTime.Parse(day));
        Assert.Equal(years, string.Join(' ', AllSeasons.OrderBy(season => season.id).Select(season => season.startDate.Year)));
    }

    [Fact]
    public void Whoever_begins_on_any_day_never_has_two_seasons_at_once()
    {
        for (var day = new DateTime(2027, 1, 1); day.Year < 2029; day = day.AddDays(1))
        {
            OpenSeasonsOn(day);
            // Sorted by start, each season is compared with the next. An overlap makes the
            // difference negative and fails, while a gap must be zero or at least a day.
            var inOrder = AllSeasons.OrderBy(season => season.startDate).ToList();
            // Each change leads to the title, so two must not come within a minute.
            Assert.All(inOrder.Zip(inOrder.Skip(1)), pair =>
                Assert.True((pair.Second.startDate - pair.First.finishDate).TotalDays is 0 or >= 1, $"{day}: {pair}"));
            Assert.All(inOrder.GroupBy(season => season.parentId), years =>
            {
                // The first season of each kind must leave at least seven days before its end and
                // come within a year and a week.
                Assert.InRange((years.First().endDate - day).TotalDays, 7, 7 + 366);
                // A repetition starts exactly one year after the first, so its date is not worked
                // out anew from the player's day.
                Assert.All(years.Skip(1), second => Assert.Equal(years.First().startDate.AddYears(1), second.startDate));
            });
        }
    }

    [Fact]
    public void A_first_day_that_a_wrong_clock_has_shown_is_made_good()
    {
        var (today, ahead) = (new DateTime(2027, 6, 25, 18, 0, 0), new DateTime(2036, 4, 1));
        OpenSeasonsOn(ahead);
        User.systemData.SetStartDate();
        // The clock has gone back from 2036 to 2027, and both dates follow it. The first day keeps
        // only the date, the start date also the time.
        PlayOn(today);
        Assert.Equal((today.Date, today.Ticks), (User.seasonalData.FirstDay, User.systemData.GetStartDate()));
        PlayOn(today.AddDays(1));
        PlayOn(today.AddDays(40));
        // After starts on the next day and on day 40 the first day is 26 June. It still moved by a
        // day, but did not follow the clock to day 40.
        Assert.Equal((today.Date.AddDays(1), today.AddDays(1).Ticks), (User.seasonalData.FirstDay, User.systemData.GetStartDate()));

        // One start with a clock that is behind changes nothing for good; nor does an empty battery.
        PlayOn(today.AddDays(-100));
        PlayOn(new DateTime(1970, 1, 1));
        PlayOn(new DateTime(1970, 1, 2));
        PlayOn(today.AddDays(41));
        Assert.Equal((today.Date.AddDays(1), today.AddDays(1).Ticks), (User.seasonalData.FirstDay, User.systemData.GetStartDate()));

        // A first day noted under a clock at 1970 gives way to the day of the next start, and the
        // start 40 days later leaves that alone.
        OpenSeasonsOn(new DateTime(1970, 1, 1));
        PlayOn(today);
        PlayOn(today.AddDays(40));
        Assert.Equal(today.Date, User.seasonalData.FirstDay);
    }

    [Fact]
    public void An_old_save_counts_from_its_first_day_and_one_before_the_seasons_from_today()
    {
        User.systemData.SetStartDate();
        // Removing the key makes the save look like one that never knew a first day. Restart then
        // has to come before the next start is played.
        MySqlLiteManager.so_event.data.Remove("SeasonalState.FirstDay");
        ServerClock.Set(start);
        Restart();
        PlayOn(start);
        Assert.Equal(start.Date, User.seasonalData.FirstDay);
        PlayOn(end);
        // The story has not opened the seasons in this half, so the first day moves along with
        // each start.
        Assert.Equal(end.Date, User.seasonalData.FirstDay);

        // The clock still stands at end, so that becomes the start date. This must happen before
        // the clock is set to finish, as the last check expects end.
        User.systemData.SetStartDate();
        User.eventData.SetEventState(Opening, UserEventData.EventState.COMPLETE);
        MySqlLiteManager.so_event.data.Remove("SeasonalState.FirstDay");
        ServerClock.Set(finish);
        Restart();
        PlayOn(finish);
        Assert.Equal(end.Date, User.seasonalData.FirstDay);
    }

    [Fact]
    public void A_moment_between_two_phases_belongs_to_the_later()
    {
        using var _ = Tables(("seasonalEventData", Seasons));
        OpenSeasonsOn(start);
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
        using var _ = Tables(("seasonalEventData", Seasons));
        OpenSeasonsOn(start);
        var seasons = GameMasterData.Instance.seasonalEventData;
        ServerClock.Set(start);
        // The ID is worked out at once, but the data and the gacha lookup stay empty until
        // CheckCurrentEventState has run.
        Assert.Null(seasons.GetCurrentSeasonalData());
        Assert.Equal(3, seasons.GetCurrentSeasonalID());
        Assert.Equal(-1, seasons.CheckSeasonalGacha(502));

        seasons.CheckCurrentEventState();
        Assert.Equal([501, 502], seasons.GetCurrentSeasonalGachaID());
        Assert.Equal(3, seasons.CheckSeasonalGacha(502));
        ServerClock.Set(end);
        // No new look was taken, so this answer must also depend on the clock: the gacha is over
        // once the season is in its END phase.
        Assert.Equal(-1, seasons.CheckSeasonalGacha(502));
        // The lookup by parent gives season 4, although 3 is still the current one at this moment.
        Assert.Equal(4, seasons.GetSeasonalDataFromParentId(7)?.id);
    }

    [Fact]
    public void A_period_ends_in_two_ways()
    {
        ServerClock.Set(end);
        // At the very end GetTimeFlag already says no, while GetDateState still counts the moment
        // as within the period.
        Assert.False(MyUtil.GetTimeFlag(start, end));
        Assert.Equal(DATE_STATE.MIDDLE, MyUtil.GetDateState(start, end));
        // Without a server time the period counts as not yet begun.
        ServerClock.Forget();
        Assert.False(MyUtil.GetTimeFlag(start, end));
        Assert.Equal(DATE_STATE.BEFORE, MyUtil.GetDateState(start, end));
    }

    /// <summary>
    /// Asked for anew at each use, since the years depend on the first day, which the tests keep
    /// changing.
    /// </summary>
    static IReadOnlyList<SeasonalEventParam> AllSeasons => GameMasterData.Instance.seasonalEventData.GetAllSeasonParams();

    /// <summary>The story opens the seasons on a day, for a player who has known none.</summary>
    static void OpenSeasonsOn(DateTime day)
    {
        // Zero means that no first day is known. It must be written before PlayOn, or the day of
        // an earlier call would remain.
        MySqlLiteManager.so_event.data["SeasonalState.FirstDay"] = 0L;
        User.eventData.SetEventState(Opening, UserEventData.EventState.COMPLETE);
        PlayOn(day);
    }

    /// <summary>The main scene begins on a day.</summary>
    static void PlayOn(DateTime day)
    {
        // The clock comes first, since both calls below take the day from it.
        ServerClock.Set(day);
        User.systemData.SetLastDate();
        User.seasonalData.NoteFirstDay();
    }
}
