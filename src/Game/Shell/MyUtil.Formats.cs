using Engine;

namespace Game.Shell;

/// <summary>Where a time lies against a period.</summary>
public enum DATE_STATE { BEFORE, MIDDLE, AFTER }

/// <summary>Numbers, money and times as text; chance; periods of the server's clock.</summary>
public static partial class MyUtil
{
    const int MAX_TANI = 26;

    /// <summary>A little above a third, so that 1,000 counts as a whole group of thousands.</summary>
    const double SHOSU = 0.33333333333334;

    static readonly Version newChapters = new(5, 0);

    public static string numberFormat(long n) => n.ToString("#,0", invariant);

    /// <summary>12345 gives "12.345A": A for thousands, B for millions, up to Z.</summary>
    public static string getMoneyFormat(double value) => Money(value, 3);

    /// <summary>As <see cref="getMoneyFormat"/>, with two decimals that are cut, not rounded.</summary>
    public static string getMoneyFormatL5(double value) => Money(value, 2);

    public static string MSecToMMSS(long msec) => $"{msec / 60000:00}:{msec / 1000 % 60:00}";
    public static string MSecToMSS(long msec) => $"{msec / 60000}:{msec / 1000 % 60:00}";

    public static string HanToZenNum(string s) =>
        string.Create(s.Length, s, (to, from) =>
        {
            for (int i = 0; i < to.Length; i++) to[i] = char.IsAsciiDigit(from[i]) ? (char)(from[i] - '0' + '０') : from[i];
        });

    public static string trim(string str) => str.Trim(' ', '\r', '\n');

    /// <summary>A random number between two ends, both included.</summary>
    public static int xGetRandom(int min, int max) => Chance.Int(min, max);

    /// <summary>Wraps an index that has left a list by less than the list's length.</summary>
    public static int ClampListCount(int num, int range) => num < 0 ? num + range : num >= range ? num - range : num;

    /// <summary>Whether it is now within a period; the end does not belong to it.</summary>
    public static bool GetTimeFlag(DateTime start, DateTime end) => ServerClock.Now is var now && start <= now && now < end;

    /// <summary>Whether it is now before, within or after a period; the end belongs to it.</summary>
    public static DATE_STATE GetDateState(DateTime start, DateTime end) => ServerClock.Now switch
    {
        var now when now < start => DATE_STATE.BEFORE,
        var now when now > end => DATE_STATE.AFTER,
        _ => DATE_STATE.MIDDLE,
    };

    public static bool GetNewChapterStartFlag() => typeof(MyUtil).Assembly.GetName().Version >= newChapters;

    static string Money(double value, int decimals)
    {
        int unit = (int)(Math.Log10(value) * SHOSU);
        if (unit > MAX_TANI) return "999.999Z";
        unit = Math.Max(unit, 1);
        long thousandths = (long)(value * 1000 * double.Parse($"1E-{3 * unit}", invariant));
        long whole = (long)(thousandths * 0.001);
        int part = (int)(thousandths - whole * 1000 + 0.5);
        if (part >= 999)
        {
            part = 0;
            if (++whole >= 999)
            {
                whole = 1;
                if (++unit > MAX_TANI) return decimals == 3 ? "999.999Z" : "999.99Z";
            }
        }
        return $"{whole}.{part.ToString("000", invariant)[..decimals]}{(char)('A' + unit - 1)}";
    }
}
