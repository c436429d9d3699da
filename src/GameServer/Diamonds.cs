namespace GameServer;

/// <summary>The two balances of every player, and the only ways in which they change.</summary>
sealed class Diamonds(Database data, Accounts accounts, Notices notices)
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS granted (account INTEGER, reason TEXT, sub TEXT, PRIMARY KEY (account, reason, sub)) WITHOUT ROWID;";

    /// <summary>What one of each thing costs, by the id of the reason.</summary>
    public static readonly Dictionary<int, int> Prices = new()
    {
        [1] = 100, [2] = 100, [3] = 100, [4] = 300, [5] = 50, [6] = 100, [7] = 100, [8] = 100, [9] = 100, [10] = 150,
        [11] = 100, [12] = 100, [13] = 50, [14] = 50, [15] = 50, [16] = 50, [17] = 100, [18] = 3000, [19] = 500, [20] = 500,
        [21] = 500, [22] = 100, [23] = 200, [24] = 100, [25] = 100, [26] = 100, [27] = 300, [28] = 500, [29] = 100, [30] = 100,
        [31] = 100, [32] = 200, [33] = 200, [34] = 500, [35] = 50,
        [101] = 500, [102] = 600, [103] = 700, [104] = 500, [105] = 600, [106] = 100, [107] = 50, [108] = 100, [109] = 100_000,
        [110] = 3000, [111] = 3000, [112] = 100, [113] = 10_000, [114] = 3000, [115] = 1500, [116] = 1000, [999] = 0,
    };

    /// <summary>What is given, paid and free, by the id of the reason.</summary>
    public static readonly Dictionary<int, (int Paid, int Free)> Gifts = new()
    {
        [100] = (0, 100), [101] = (0, 150), [102] = (0, 300), [103] = (0, 1000), [104] = (0, 300), [105] = (0, 300), [106] = (0, 50),
        [107] = (0, 3000), [108] = (0, 50), [109] = (0, 300), [110] = (0, 1000), [111] = (0, 1000), [999] = (0, 0),
    };

    public Answer Use(Call call)
    {
        int count = call.Number("num");
        if (!Prices.TryGetValue(call.Number("daiya_use_id"), out int price) || count < 1) throw new Refusal(Code.BadParameters);
        if (accounts.IsRepeated(call)) return Balances(call.Account);

        long cost = (long)price * count;
        if (call.Number("daiya", long.MaxValue) != cost) throw new Refusal(Code.OtherPrice);

        var (paid, free) = Purse(call.Account);
        if (paid + free < cost) throw new Refusal(Code.TooFewDiamonds);
        long fromFree = Math.Min(free, cost);
        Store(call.Account, paid - (cost - fromFree), free - fromFree);
        return Balances(call.Account);
    }

    public Answer Add(Call call)
    {
        if (!Gifts.TryGetValue(call.Number("daiya_add_id"), out var gift)) throw new Refusal(Code.BadParameters);
        accounts.CheckKey(call);
        string reason = call.Text("daiya_add_id");
        if (!accounts.IsRepeated(call) && (call.Find("sub_no") is not { Length: > 0 } sub || IsFirst(call.Account, reason, sub)))
            Give(call.Account, gift.Paid, gift.Free);
        return accounts.WithTime(call.Account, Balances(call.Account));
    }

    /// <summary>Gives the diamonds of a notice, once.</summary>
    public Answer AddFromNotice(Call call)
    {
        accounts.CheckKey(call);
        int gift = notices.Gift(call.Account, call.Number("info_no"), call.Text("info_div")) ?? throw new Refusal(Code.NoticeGone);
        if (!accounts.IsRepeated(call) && IsFirst(call.Account, $"notice {call.Text("info_div")}", call.Text("info_no")))
            Give(call.Account, 0, gift);
        return accounts.WithTime(call.Account, Balances(call.Account));
    }

    Answer Balances(long account)
    {
        var (paid, free) = Purse(account);
        return new Answer { ["daiya_yuryo"] = paid, ["daiya_muryo"] = free };
    }

    (long Paid, long Free) Purse(long account) =>
        data.Rows("SELECT paid, free FROM account WHERE id = ?1", row => (row.GetInt64(0), row.GetInt64(1)), account)[0];

    bool IsFirst(long account, string reason, string sub) =>
        data.Run("INSERT OR IGNORE INTO granted VALUES (?1, ?2, ?3)", account, reason, sub) == 1;

    void Give(long account, int paid, int free)
    {
        var purse = Purse(account);
        Store(account, purse.Paid + paid, purse.Free + free);
    }

    // Stores an account's balances; the game reads them as 32-bit numbers.
    void Store(long account, long paid, long free) =>
        data.Run("UPDATE account SET paid = ?2, free = ?3 WHERE id = ?1", account, Math.Min(paid, int.MaxValue), Math.Min(free, int.MaxValue));
}
