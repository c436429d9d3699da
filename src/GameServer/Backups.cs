namespace GameServer;

/// <summary>The save of every player, as they last sent it, for moving to another device.</summary>
sealed class Backups(Database data, Accounts accounts, WrongTries wrongTries)
{
    public const string Schema =
        "CREATE TABLE IF NOT EXISTS backup (account INTEGER PRIMARY KEY, state INTEGER NOT NULL, file BLOB NOT NULL);";

    /// <summary>The most bytes of a save. Late in the game it has two hundred thousand.</summary>
    public const int FileMost = 2 << 20;

    // A backup is kept, then fetched with the password, then taken over. Only what was fetched can be taken over.
    const int Kept = 0, Fetched = 1, Used = 2;

    static ReadOnlySpan<byte> SqliteHeader => "SQLite format 3\0"u8;

    public Answer Keep(Call call)
    {
        if (call.Text("type") is not ("manual" or "auto") || !call.Body.AsSpan().StartsWith(SqliteHeader)) throw new Refusal(Code.BadParameters);
        data.Run("INSERT OR REPLACE INTO backup VALUES (?1, ?2, ?3)", call.Account, Kept, call.Body);
        return new Answer();
    }

    public Answer Fetch(Call call)
    {
        long account = Owner(call);
        if (!wrongTries.Begin(account)
            || data.Value<string>("SELECT password FROM account WHERE id = ?1", account) is not { } password
            || !Password.Fits(call.Text("password"), password)) throw new Refusal(Code.NoSuchUser);
        wrongTries.WasRight(account);

        return data.Atomically(() =>
        {
            byte[] file = data.Value<byte[]>("SELECT file FROM backup WHERE account = ?1 AND state <> ?2", account, Used)
                ?? throw new Refusal(Code.BackupGone);
            data.Run("UPDATE backup SET state = ?2 WHERE account = ?1", account, Fetched);
            return new Answer { File = file };
        });
    }

    public Answer Use(Call call)
    {
        call.Account = Owner(call);
        if (!accounts.IsRepeated(call)
            && data.Run("UPDATE backup SET state = ?3 WHERE account = ?1 AND state = ?2", call.Account, Fetched, Used) == 0)
            throw new Refusal(Code.BackupGone);
        return new Answer();
    }

    long Owner(Call call) =>
        data.Value<long?>("SELECT id FROM account WHERE sys_hash = ?1", call.Text("sys_hash")) ?? throw new Refusal(Code.NoSuchUser);
}
