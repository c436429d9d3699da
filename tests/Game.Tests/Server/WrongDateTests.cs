/*
 * Plays with the server clock set to wrong dates, then checks that news, letters and visits go on
 * as usual once it is right. PlayOn sets the clock, logs in and fetches visits and notices; Write
 * sends a letter and fetches again. Both theories end in ComesWhatHasToCome, which moves on from
 * today and holds the shared checks. The constructor does not log in, so the first PlayOn decides
 * the day on which the account begins.
 */
using Game.Save;
using Game.Server;

namespace Game.Tests.Server;

/// <summary>News, letters and visits of somebody whose server has shown a wrong date for a while.</summary>
public sealed class WrongDateTests : ServerStage
{
    static readonly DateTime today = new(2026, 12, 27, 9, 0, 0);

    public WrongDateTests() => So["System.install_date_label"] = "2026-12-07";

    /// <summary>The player comes for the first time, writes a letter, and comes again when the date is right.</summary>
    [Theory]
    [InlineData("1970/01/01")]
    [InlineData("1999/12/31")]
    [InlineData("2020/01/01")]
    [InlineData("2036/02/01")]
    public void Whoever_came_on_a_wrong_day_has_come_today(string wrong)
    {
        PlayOn(DateTime.Parse(wrong));
        Write();
        ComesWhatHasToCome();
    }

    [Theory]
    [InlineData("1970/01/01")]
    [InlineData("2027/01/28")]
    [InlineData("2036/02/01")]
    public void One_start_on_a_wrong_day_stops_nothing(string wrong)
    {
        PlayOn(today);
        Write();
        PlayOn(DateTime.Parse(wrong));
        Write();
        ComesWhatHasToCome();
    }

    [Fact]
    public void A_save_that_has_read_news_of_a_day_before_all_numbers_gets_news_again()
    {
        (So["AppServer.InfoAllLastNo"], So["AppServer.InfoOnlyLastNo"]) = (-1095700, -1095699);
        // Written out first, because StartGame closes the databases and loads the save again.
        MySqlLiteManager.so.flush();
        StartGame(Folder);
        PlayOn(today);
        Assert.Equal(2, Manager.InfoMessages.Count);
    }

    /// <summary>From now on, everything comes as for everybody else: each half day's visitors, the news of three days, the reception's answer.</summary>
    void ComesWhatHasToCome()
    {
        PlayOn(today.AddHours(1));
        int fed = Manager.BaitCountList.Sum(), letters = Letters;
        PlayOn(today.AddHours(13));
        // Twelve hours bring one to three new visitors: neither none, nor a pile for the time the
        // wrong date seemed to skip.
        Assert.InRange(Manager.BaitCountList.Sum() - fed, 1, 3);
        Write();
        Assert.Equal(letters + 1, Letters);

        PlayOn(today.AddDays(3).AddHours(2));
        // A number above 0 leaves out the campaign that each player has from the start.
        var withGift = Manager.InfoMessages.First(notice => notice is { Div: "all", Dia: > 0, No: > 0 });
        Assert.Equal("2026-12-30", withGift.Date);
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetInfoDiaRequest(withGift, null, success, failure)));
        Assert.Equal(withGift.Dia, FreeDia);
        // Dates written year first sort as plain text, so this finds any notice left over from a
        // later, wrong day.
        Assert.DoesNotContain(Manager.InfoMessages, notice => string.CompareOrdinal(notice.Date, "2026-12-30") > 0);
        // News may not repeat a title, whatever its number. Letters are told apart by number too,
        // since several answers can share a title.
        Assert.Equal(Manager.InfoMessages.Count, Manager.InfoMessages.DistinctBy(notice => (notice.Title, notice.Div == "all" ? 0 : notice.No)).Count());
    }

    static int Letters => Manager.InfoMessages.Count(notice => notice.Div == "only");

    void PlayOn(DateTime time)
    {
        // Set before the login, so that the game starts with this date.
        Server.Clock.Set(time);
        Assert.Equal(ApiResult.Success, LogIn());
        Manager.ResetFeedingListInterval();
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetFeedingListRequest(null, success, failure)));
        Receive();
    }

    static void Write()
    {
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.SendMessageRequest(2, "魚", null, null, success, failure)));
        Receive();
    }

    static void Receive()
    {
        Manager.ResetGetInfoInterval();
        Assert.Equal(ApiResult.Success, Ask((success, failure) => Manager.GetInfoRequest(null, success, failure)));
    }
}
