/*
 * Records who fed whose tank and lists those feedings for the owner. Feed writes a player's gift
 * and All reads the owner's side; both depend on the feeding table, which Islanders.Visit also
 * fills through Store. All must therefore let the visit run before it counts or reads, or the
 * islanders' latest feedings would be absent.
 */
using System.Globalization;

namespace GameServer;

/// <summary>Who fed whose display tank, with what, and which four words they left.</summary>
sealed class Feeding(Database data, IslandClock clock, Accounts accounts, Islanders islanders)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS feeding (owner INTEGER NOT NULL, feeder INTEGER NOT NULL, time INTEGER NOT NULL,
            bait INTEGER NOT NULL, words TEXT NOT NULL, version TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS feeding_owner ON feeding (owner, time);
        """;

    const int BaitKinds = 10, Shown = 100;

    public Answer Feed(Call call)
    {
        long owner = accounts.Find(call.Text("friend_hash")) ?? throw new Refusal(Code.NoSuchUser);
        int bait = call.Number("bait_id");
        if (bait > 1) throw new Refusal(Code.BadParameters);
        string words = string.Join(',', Enumerable.Range(1, 4).Select(i => call.Number($"msg_id{i}")));
        // A call that counts as repeated gets the same empty answer but adds no second row.
        if (!accounts.IsRepeated(call)) Store(data, owner, call.Account, clock.Now, bait, words, Versions.AtMostOwn(call.Find("v_no") ?? ""));
        return new Answer();
    }

    public Answer All(Call call)
    {
        islanders.Visit(call.Account);
        var answer = new Answer();
        // Gives baits 0 to 9 a count even where GROUP BY returns no row: two feedings with bait 1
        // alone give bait_1_count 2 and nine zeros.
        for (int bait = 0; bait < BaitKinds; bait++) answer[$"bait_{bait}_count"] = 0;
        foreach (var (bait, count) in data.Rows("SELECT bait, COUNT(*) FROM feeding WHERE owner = ?1 GROUP BY bait",
            row => (row.GetInt32(0), row.GetInt32(1)), call.Account)) answer[$"bait_{bait}_count"] = count;

        // Equal times are ordered by rowid, the later insert first. The limit applies only here;
        // the counts above cover all rows.
        answer["feeding"] = data.Rows($"""
            SELECT time, friend_hash, name, body_skin, bait, words, version FROM feeding JOIN account ON id = feeder
            WHERE owner = ?1 ORDER BY time DESC, feeding.rowid DESC LIMIT {Shown}
            """, row => new Dictionary<string, object>
        {
            ["datetime"] = new DateTime(row.GetInt64(0)).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            ["friend_hash"] = row.GetString(1),
            ["user_name"] = row.GetString(2),
            ["body_skin"] = row.GetInt32(3),
            ["bait_id"] = row.GetInt32(4),
            ["msg_id"] = row.GetString(5),
            ["app_ver"] = row.GetString(6),
        }, call.Account);
        return answer;
    }

    /// <summary>
    /// The INSERT names no columns, so the values must keep the order of the table in Schema.
    /// </summary>
    public static void Store(Database data, long owner, long feeder, DateTime time, int bait, string words, string version) =>
        data.Run("INSERT INTO feeding VALUES (?1, ?2, ?3, ?4, ?5, ?6)", owner, feeder, time.Ticks, bait, words, version);
}
