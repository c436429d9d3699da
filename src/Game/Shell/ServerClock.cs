using Engine;

namespace Game.Shell;

/// <summary>
/// The game server's clock as the player's wall clock shows it. All periods of the game are measured by it;
/// before the server has told the time it stands at the earliest date, so that no period holds.
/// </summary>
public static class ServerClock
{
    /// <summary>When this shows an earlier time, it is wrong.</summary>
    public static DateTime Release => Protocol.Wire.Release;

    static DateTime told;
    static double since;

    public static bool IsKnown => told != default;

    public static DateTime Now => IsKnown ? told.AddSeconds(Clock.Real - since) : default;

    public static void Set(DateTime localTime)
    {
        told = localTime;
        since = Clock.Real;
    }

    public static void Forget() => told = default;
}
