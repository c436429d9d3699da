using System.Globalization;

namespace GameServer;

/// <summary>
/// The island's circular: news for everybody, each so many days after a player came, and letters to one player.
/// A number is the day's, times a hundred, plus the letter's place in the day, so all of them sort by date.
/// </summary>
sealed class Notices(Database data, IslandClock clock)
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS letter (account INTEGER, number INTEGER, title TEXT NOT NULL, text TEXT NOT NULL, " +
        "PRIMARY KEY (account, number)) WITHOUT ROWID;";

    const string Everybody = "all", OnePlayer = "only";
    const int PerDay = 100;

    /// <summary>The campaign notice is built into the game itself; only its gift is here.</summary>
    const int CampaignGift = 300;

    static readonly DateOnly FirstDay = new(2000, 1, 1);

    static readonly News[] news = Resource.Read<News[]>("notices.json");

    public Answer Newer(Call call)
    {
        var all = ForEverybody(call.Account);
        var only = data.Rows("SELECT number, title, text FROM letter WHERE account = ?1 ORDER BY number",
            row => new Notice(row.GetInt32(0), row.GetString(1), row.GetString(2), 0), call.Account);
        int allRead = Read("info_all_last_no"), onlyRead = Read("info_only_last_no");
        return new Answer
        {
            ["info_all_last_no"] = all.Select(notice => notice.Number).LastOrDefault(),
            ["info_all_num"] = all.Count,
            ["info_only_last_no"] = only.Select(notice => notice.Number).LastOrDefault(),
            ["info_only_num"] = only.Count,
            ["info"] = all.Where(notice => notice.Number > allRead).Select(notice => notice.Entry(Everybody))
                .Concat(only.Where(notice => notice.Number > onlyRead).Select(notice => notice.Entry(OnePlayer))).ToArray(),
        };

        // Who has read what is still to come, because a clock was ahead, gets everything again.
        int Read(string name) => call.Number(name) is var number && number < Tomorrow ? number : 0;
    }

    /// <summary>The diamonds that come with a notice; null when there is no such notice.</summary>
    public int? Gift(long account, int number, string division) => (number, division) switch
    {
        (0, Everybody) => CampaignGift,
        (_, Everybody) => ForEverybody(account).Find(notice => notice.Number == number)?.Gift,
        _ => null,
    };

    public void Write(long account, string title, string text)
    {
        int first = Number(Today) + 1;
        long number = data.Value<long?>("SELECT MAX(number) + 1 FROM letter WHERE account = ?1 AND number >= ?2", account, first) ?? first;
        if (number < first + PerDay - 1) data.Run("INSERT INTO letter VALUES (?1, ?2, ?3, ?4)", account, number, title, text);
    }

    /// <summary>Letters from days that are still to come were written today.</summary>
    public void BringForward(long account)
    {
        var early = data.Rows("SELECT title, text FROM letter WHERE account = ?1 AND number >= ?2 ORDER BY number",
            row => (Title: row.GetString(0), Text: row.GetString(1)), account, Tomorrow);
        if (early.Count == 0) return;
        data.Run("DELETE FROM letter WHERE account = ?1 AND number >= ?2", account, Tomorrow);
        foreach (var (title, text) in early) Write(account, title, text);
    }

    List<Notice> ForEverybody(long account)
    {
        var came = DateOnly.FromDateTime(new DateTime(data.Value<long>("SELECT created FROM account WHERE id = ?1", account)));
        return
        [
            .. from item in news
               let day = came.AddDays(item.Day)
               where day > FirstDay && day <= Today
               select new Notice(Number(day), item.Title, item.Text, item.Gift),
        ];
    }

    DateOnly Today => DateOnly.FromDateTime(clock.Now);

    /// <summary>The least number of a later day.</summary>
    int Tomorrow => Number(Today) + PerDay;

    /// <summary>The game can only ask for numbers from 0 on, whatever day a clock has shown.</summary>
    static int Number(DateOnly day) => Math.Max(0, day.DayNumber - FirstDay.DayNumber) * PerDay;

    sealed record News(int Day, string Title, string Text, int Gift);

    sealed record Notice(int Number, string Title, string Text, int Gift)
    {
        public Dictionary<string, object> Entry(string division) => new()
        {
            ["info_no"] = Number,
            ["info_div"] = division,
            ["info_date"] = FirstDay.AddDays(Number / PerDay).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
            ["info_hour"] = 0,
            ["info_title"] = Title,
            ["info_msg"] = Text,
            ["add_daiya"] = Gift,
        };
    }
}
