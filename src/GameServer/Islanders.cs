using System.Text.Json.Nodes;

namespace GameServer;

/// <summary>
/// The made-up players who live here, so that nobody is alone: they have profiles like everybody else, some follow
/// a newcomer, and each half day one to three of them feed the newcomer's fish.
/// </summary>
sealed class Islanders(Database data, IslandClock clock, int seed)
{
    const int HoursOfHalfDay = 12, FirstHour = 6;

    /// <summary>Half days made up for when a player comes back after a long time.</summary>
    const int HalfDaysBack = 28;

    const int FollowersOfNewcomer = 5;

    /// <summary>The percentage of islanders' visits that bring the special bait.</summary>
    const int SpecialBait = 15;

    /// <summary>The placeholder in islanders' profiles for the date of the last visit, which is always today.</summary>
    const string Seen = "\"UpdatedDate\":\"today\"";

    static readonly Islander[] all = Resource.Read<Islander[]>("islanders.json");

    /// <summary>Gives every islander an account, or brings it up to date.</summary>
    public void Settle()
    {
        foreach (var islander in all)
        {
            data.Run("""
                INSERT INTO account (friend_hash, created, recommended, islander) VALUES (?1, ?2, 1, 1) ON CONFLICT (friend_hash) DO NOTHING
                """, islander.Code, clock.Now.Ticks);
            data.Run("UPDATE account SET profile = ?2, name = ?3, body_skin = ?4 WHERE friend_hash = ?1",
                islander.Code, islander.Profile.ToJsonString(GameScripts.Json), islander.Name, (int)islander.Profile["BodySkin"]!);
        }
    }

    /// <summary>A profile as it reads today.</summary>
    public static string Today(string profile, DateTime now) =>
        profile.Replace(Seen, $"\"UpdatedDate\":\"{StartOf(HalfDay(now)):s}\"", StringComparison.Ordinal);

    /// <summary>Lets some islanders follow a new player at once.</summary>
    public void Welcome(long account)
    {
        foreach (var islander in Guests(Dice(account, 0), FollowersOfNewcomer)) Follow(islander, account);
    }

    /// <summary>Makes up for all that they did at a player's tank since the last look.</summary>
    public void Visit(long account)
    {
        var now = clock.Now;
        var since = new DateTime(data.Value<long>("SELECT visited FROM account WHERE id = ?1", account));
        if (now <= since) return;

        long last = HalfDay(now);
        for (long halfDay = Math.Max(HalfDay(since), last - HalfDaysBack); halfDay <= last; halfDay++)
        {
            var dice = Dice(account, halfDay);
            foreach (var guest in Guests(dice, dice.Next(1, 4)))
            {
                var time = StartOf(halfDay).AddSeconds(dice.Next(HoursOfHalfDay * 3600));
                int bait = dice.Next(100) < SpecialBait ? 1 : 0;
                string words = string.Join(',', guest.Greetings[dice.Next(guest.Greetings.Length)]);
                if (time > since && time <= now) Feeding.Store(data, account, Id(guest), time, bait, words, guest.Version);
            }
        }
        if (last > HalfDay(since)) FollowBack(account);
        data.Run("UPDATE account SET visited = ?2 WHERE id = ?1", account, now.Ticks);
    }

    // Lets islanders whom a player follows follow him back, by the next half day.
    void FollowBack(long account) => data.Run("""
        INSERT OR IGNORE INTO follow SELECT followed, follower, ?2 FROM follow JOIN account ON id = followed WHERE follower = ?1 AND islander = 1
        """, account, clock.Now.Ticks);

    void Follow(Islander islander, long account) =>
        data.Run("INSERT OR IGNORE INTO follow VALUES (?1, ?2, ?3)", Id(islander), account, clock.Now.Ticks);

    long Id(Islander islander) => data.Value<long>("SELECT id FROM account WHERE friend_hash = ?1", islander.Code);

    static Islander[] Guests(Random dice, int count)
    {
        var guests = all.ToArray();
        dice.Shuffle(guests);
        return guests[..count];
    }

    Random Dice(long account, long halfDay) => new(unchecked((int)(seed * 7919L + account * 104729L + halfDay * 31L)));

    static long HalfDay(DateTime time) => time.AddHours(-FirstHour).Ticks / TimeSpan.FromHours(HoursOfHalfDay).Ticks;

    static DateTime StartOf(long halfDay) => new DateTime(TimeSpan.FromHours(HoursOfHalfDay).Ticks * halfDay).AddHours(FirstHour);

    /// <summary>Greetings are sets of four word ids, such as a player composes them.</summary>
    sealed record Islander(int[][] Greetings, JsonObject Profile)
    {
        public string Code { get; } = (string)Profile["FriendHash"]!;
        public string Name { get; } = (string)Profile["PlayerName"]!;
        public string Version { get; } = (string)Profile["AppVer"]!;
    }
}
