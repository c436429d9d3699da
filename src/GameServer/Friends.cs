/*
 * Keeps players' profiles and the follow table, and answers with lists of profiles. Requests that
 * name another player resolve friend_hash through Friend, which refuses an unknown one. Whatever
 * profile goes out passes through Profiles, which skips accounts without one and fills in the
 * islanders' date.
 */
namespace GameServer;

/// <summary>What players show of themselves, and who follows whom.</summary>
sealed class Friends(Database data, IslandClock clock, Accounts accounts, Islanders islanders)
{
    /// <summary>
    /// The primary key allows one row per pair. The account table is not created here, so its
    /// schema must run first, as LocalServer.OpenData arranges.
    /// </summary>
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS follow (follower INTEGER, followed INTEGER, since INTEGER NOT NULL, PRIMARY KEY (follower, followed)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS follow_followed ON follow (followed);
        CREATE INDEX IF NOT EXISTS account_recommended ON account (recommended) WHERE recommended = 1;
        """;

    const int FollowMost = 40, FollowersShown = 100, PlayersRecommended = 20;

    /// <summary>Names go out in everybody's lists. A game's has six letters.</summary>
    const int NameMost = 64;

    public Answer StoreProfile(Call call)
    {
        if (call.Text("name").Length > NameMost) throw new Refusal(Code.BadParameters);
        string profile = ProfileDocument.Vetted(call.Body, data.Value<string>("SELECT friend_hash FROM account WHERE id = ?1", call.Account));
        // Name and body_skin also get columns of their own, which Feeding.All reads without
        // opening the profile.
        data.Run("UPDATE account SET profile = ?2, name = ?3, body_skin = ?4 WHERE id = ?1", call.Account, profile,
            call.Text("name"), call.Number("body_skin"));
        return new Answer();
    }

    public Answer All(Call call)
    {
        // Comes before the lists are read, because a visit in a new half day can add islanders who
        // follow back.
        islanders.Visit(call.Account);
        return new Answer
        {
            ["follow"] = Profiles("JOIN follow ON followed = id WHERE follower = ?1 ORDER BY since DESC, id", call.Account),
            ["follower_all"] = Profiles($"JOIN follow ON follower = id WHERE followed = ?1 ORDER BY since DESC, id LIMIT {FollowersShown}", call.Account),
            ["recommend"] = Recommended(call.Account),
        };
    }

    public Answer Recommend(Call call) => new() { ["recommend"] = Recommended(call.Account) };

    public Answer AskForRecommendation(Call call)
    {
        data.Run("UPDATE account SET recommended = 1 WHERE id = ?1 AND recommended = 0", call.Account);
        return new Answer();
    }

    public Answer Find(Call call) => new() { ["profile"] = Profile(Friend(call)) };

    /// <summary>
    /// GameScripts lets this be asked without an account, so call.Account is not set here.
    /// </summary>
    public Answer Exists(Call call)
    {
        Friend(call);
        return new Answer();
    }

    public Answer Follow(Call call)
    {
        long friend = Friend(call);
        // Read before the insert, so a friend without a profile is refused before a row is
        // written.
        var profile = Profile(friend);
        // Following oneself or somebody already followed inserts nothing, yet still returns the
        // profile.
        bool isNew = friend != call.Account
            && data.Run("INSERT OR IGNORE INTO follow VALUES (?1, ?2, ?3)", call.Account, friend, clock.Now.Ticks) == 1;
        // Counts after the insert: with 40 followed, a new one makes 41 and is refused. Taking
        // that row back is left to the transaction that GameScripts.Run puts around the call.
        if (isNew && data.Value<long>("SELECT COUNT(*) FROM follow WHERE follower = ?1", call.Account) > FollowMost) throw new Refusal(Code.FollowLimit);
        return new Answer { ["profile"] = profile };
    }

    public Answer Unfollow(Call call)
    {
        data.Run("DELETE FROM follow WHERE follower = ?1 AND followed = ?2", call.Account, Friend(call));
        return new Answer();
    }

    long Friend(Call call) => accounts.Find(call.Text("friend_hash")) ?? throw new Refusal(Code.NoSuchUser);

    Document Profile(long account) =>
        Profiles("WHERE id = ?1", account) is [var profile] ? profile : throw new Refusal(Code.NoProfile);

    // Players to recommend: the islanders first, then random other players.
    List<Document> Recommended(long account) =>
    [
        .. Profiles("WHERE recommended = 1 AND islander = 1 AND id <> ?1 ORDER BY id", account),
        .. Profiles($"""
            WHERE id IN (SELECT id FROM account WHERE recommended = 1 AND islander = 0 AND id <> ?1 ORDER BY random() LIMIT {PlayersRecommended})
            """, account),
    ];

    /// <summary>
    /// The text in which becomes part of the SQL, so callers pass values only as ?1.
    /// </summary>
    List<Document> Profiles(string which, long account)
    {
        var profiles = data.Rows($"SELECT profile FROM account {which}", row => row.IsDBNull(0) ? null : row.GetString(0), account);
        // OfType drops the nulls of accounts without a profile. Today replaces the date
        // placeholder with the start of the current half day: at 03:00 that is 18:00 of the day
        // before.
        return [.. profiles.OfType<string>().Select(profile => new Document(Islanders.Today(profile, clock.Now)))];
    }
}
