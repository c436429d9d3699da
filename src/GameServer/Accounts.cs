using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Who plays: registration, login, request keys, the password for moving to another device, invitations.</summary>
sealed class Accounts(Database data, IslandClock clock, Islanders islanders)
{
    public const string Schema = """
        CREATE TABLE IF NOT EXISTS account (
            id INTEGER PRIMARY KEY, user_hash TEXT UNIQUE, friend_hash TEXT UNIQUE NOT NULL, sys_hash TEXT UNIQUE,
            device TEXT, created INTEGER NOT NULL, times TEXT NOT NULL DEFAULT '', password TEXT,
            paid INTEGER NOT NULL DEFAULT 0, free INTEGER NOT NULL DEFAULT 0,
            name TEXT NOT NULL DEFAULT '', body_skin INTEGER NOT NULL DEFAULT 0, profile TEXT,
            recommended INTEGER NOT NULL DEFAULT 0, islander INTEGER NOT NULL DEFAULT 0, visited INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS invitation (invited INTEGER PRIMARY KEY, inviter INTEGER NOT NULL, counted INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS invitation_inviter ON invitation (inviter);
        CREATE TABLE IF NOT EXISTS claim (account INTEGER, script TEXT, query TEXT NOT NULL, PRIMARY KEY (account, script)) WITHOUT ROWID;
        DELETE FROM claim WHERE query LIKE '?%';
        """;

    /// <summary>For codes that people write down and type: without I, l, O and 0, which look like others.</summary>
    const string Letters = "123456789abcdefghijkmnopqrstuvwxyzABCDEFGHJKLMNPQRSTUVWXYZ";

    const int CodeLength = 12;

    /// <summary>How many of the times told to a player still make a good key: answers get lost.</summary>
    const int TimesKept = 8;

    public Answer Register(Call call)
    {
        if (!IsToken(call.Text("user_hash"))) throw new Refusal(Code.BadParameters);

        string secret = RandomNumberGenerator.GetString(Letters, 32);
        string friend = RandomNumberGenerator.GetString(Letters, CodeLength);
        string transfer = RandomNumberGenerator.GetString(Letters, CodeLength);
        data.Run("INSERT INTO account (user_hash, friend_hash, sys_hash, device, created, visited) VALUES (?1, ?2, ?3, ?4, ?5, ?5)",
            Sealed(secret), friend, transfer, call.Find("dev_hash"), clock.Now.Ticks);
        long account = data.Value<long>("SELECT last_insert_rowid()");

        if (call.Find("friend_hash") is { Length: > 0 } inviter && Find(inviter) is { } host) Invite(account, host);
        islanders.Welcome(account);
        return WithTime(account, new Answer { ["user_hash"] = secret, ["friend_hash"] = friend, ["sys_hash"] = transfer });
    }

    public Answer Login(Call call)
    {
        data.Run("UPDATE account SET device = ?2 WHERE id = ?1", call.Account, call.Find("dev_hash"));
        bool hasPassword = data.Value<string>("SELECT password FROM account WHERE id = ?1", call.Account) is not null;
        return WithTime(call.Account, new Answer
        {
            ["daiya_yuryo"] = data.Value<long>("SELECT paid FROM account WHERE id = ?1", call.Account),
            ["daiya_muryo"] = data.Value<long>("SELECT free FROM account WHERE id = ?1", call.Account),
            ["password"] = hasPassword ? 1 : 0,
            ["owabi_20230623"] = null,
        });
    }

    /// <summary>The account of a secret user hash, or none.</summary>
    public long? Authenticate(string userHash) => data.Value<long?>("SELECT id FROM account WHERE user_hash = ?1", Sealed(userHash));

    /// <summary>The account of a public friend code, or none.</summary>
    public long? Find(string friendHash) => data.Value<long?>("SELECT id FROM account WHERE friend_hash = ?1", friendHash);

    /// <summary>Adds the server's time to an answer and remembers it: the player's next key is made from it.</summary>
    public Answer WithTime(long account, Answer answer)
    {
        long now = clock.Unix;
        answer["time"] = now;
        data.Run("UPDATE account SET times = ?2 WHERE id = ?1", account,
            string.Join(',', Times(account).Append(now).Distinct().TakeLast(TimesKept)));
        return answer;
    }

    public void CheckKey(Call call)
    {
        string key = call.Text("key");
        if (!Times(call.Account).Any(time => Wire.RequestKey(time) == key)) throw new Refusal(Code.BadParameters);
    }

    /// <summary>
    /// True when the answer to this very request was lost and the player's game asks again: then nothing may be
    /// applied twice. Otherwise the request is remembered, as a digest: it holds the player's secret.
    /// </summary>
    public bool IsRepeated(Call call)
    {
        string digest = Sealed(call.Query);
        if (data.Value<string>("SELECT query FROM claim WHERE account = ?1 AND script = ?2", call.Account, call.Script) == digest) return true;
        data.Run("INSERT OR REPLACE INTO claim VALUES (?1, ?2, ?3)", call.Account, call.Script, digest);
        return false;
    }

    public Answer SetPassword(Call call)
    {
        string travelling = call.Text("password");
        if (travelling.Length != 32 || !travelling.All(char.IsAsciiHexDigitLower)) throw new Refusal(Code.BadParameters);
        data.Run("UPDATE account SET password = ?2 WHERE id = ?1", call.Account, Password.Store(travelling));
        return new Answer();
    }

    /// <summary>Counts a player who was invited, once, for the one who invited them.</summary>
    public Answer CountInvitation(Call call)
    {
        long inviter = Find(call.Text("friend_hash")) ?? throw new Refusal(Code.NoInviter);
        if (inviter == call.Account) throw new Refusal(Code.BadParameters);
        Invite(call.Account, inviter);
        data.Run("UPDATE invitation SET counted = 1 WHERE invited = ?1", call.Account);
        return new Answer();
    }

    public Answer Invitations(Call call) => new()
    {
        ["to_reward_clear_num"] = data.Value<long>("SELECT COUNT(*) FROM invitation WHERE inviter = ?1 AND counted = 1", call.Account),
    };

    void Invite(long invited, long inviter) => data.Run("INSERT OR IGNORE INTO invitation (invited, inviter) VALUES (?1, ?2)", invited, inviter);

    IEnumerable<long> Times(long account) =>
        (data.Value<string>("SELECT times FROM account WHERE id = ?1", account) ?? "")
            .Split(',', StringSplitOptions.RemoveEmptyEntries).Select(long.Parse);

    // A secret's digest. Secrets are long and random, so a plain digest is enough.
    internal static string Sealed(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    static bool IsToken(string text)
    {
        var sealedToken = new byte[text.Length];
        if (!Convert.TryFromBase64String(text, sealedToken, out int length)) return false;
        using var aes = Aes.Create();
        aes.Key = Convert.FromBase64String(Wire.TokenKey);
        try
        {
            string token = Encoding.UTF8.GetString(aes.DecryptCbc(sealedToken.AsSpan(0, length), Convert.FromBase64String(Wire.TokenVector)));
            return token.StartsWith(Wire.TokenWord, StringComparison.Ordinal)
                && int.TryParse(token.AsSpan(Wire.TokenWord.Length), out int number) && number is >= 1 and <= Wire.TokenMost;
        }
        catch (CryptographicException) { return false; }
    }
}
