namespace Engine;

/// <summary>Game time. It stands still within a step; nothing reads a wall clock.</summary>
public static class Clock
{
    /// <summary>Length of a step in seconds.</summary>
    public const float Delta = 1 / 60f;

    /// <summary>Tolerance by which a time counts as reached, so that 0.25 s are 15 steps.</summary>
    internal const double Grain = 1e-6;

    static double away;

    internal static long Steps { get; private set; }

    /// <summary>Seconds played: steps ÷ 60.</summary>
    public static double Now => Steps / 60.0;

    /// <summary>Seconds with the time away and what a slow machine dropped. In a play it equals <see cref="Now"/>.</summary>
    public static double Real => Now + away;

    internal static void Advance() => Steps++;

    internal static void Skip(double seconds) => away += seconds;

    internal static void Reset()
    {
        Steps = 0;
        away = 0;
    }
}
