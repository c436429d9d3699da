using System.Security.Cryptography;
using System.Text;

namespace Protocol;

/// <summary>What game and server have to agree on. This one file is compiled into both.</summary>
static class Wire
{
    /// <summary>The prefix of every text that is sent as a hash.</summary>
    public static readonly string Salt = Setting("REELO_SALT", "h8Wq2mZs5K");

    /// <summary>The word at the beginning of a registration token.</summary>
    public static readonly string TokenWord = Setting("REELO_TOKEN_WORD", "reel");

    public static readonly string TokenKey = Setting("REELO_TOKEN_KEY", "m3rXbQ0uYtq8T1xNw5Zc7A==");
    public static readonly string TokenVector = Setting("REELO_TOKEN_VECTOR", "Jk2vR9sLd4eF6hPz0oYgWQ==");

    public const int TokenMost = 999_999_999;

    /// <summary>
    /// Nobody has played this edition of the game before this month. A clock that shows an earlier day is wrong, like one with an
    /// empty battery.
    /// </summary>
    public static readonly DateTime Release = new(2026, 12, 1);

    /// <summary>The lower-case MD5 digest of a text. For passwords it is only the form in which they travel.</summary>
    public static string MakeHash(string text) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>The key for a grant: made from the server's time as an earlier answer told it.</summary>
    public static string RequestKey(long unixTime) => MakeHash(Salt + unixTime);

    static string Setting(string name, string value) =>
        Environment.GetEnvironmentVariable(name) is { Length: > 0 } set ? set : value;
}

/// <summary>The values of "result" in an answer.</summary>
static class Code
{
    public const string Ok = "OK1";
    public const string BadParameters = "NG0";
    public const string Internal = "NG1";
    public const string TooFewDiamonds = "NG2";
    public const string OtherPrice = "NG3";
    public const string NoSuchUser = "NG4";
    public const string Restart = "NG8";
    public const string ForcedUpdate = "NG9";
    public const string BackupGone = "NG10";
    public const string NoticeGone = "NG12";
    public const string OptionalUpdate = "NG13";
    public const string NoProfile = "NG14";
    public const string FollowLimit = "NG15";
    public const string NoInviter = "NG16";
}
