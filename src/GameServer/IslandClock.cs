using System.Diagnostics;

namespace GameServer;

/// <summary>
/// The time by which everybody plays: seasons, half days and growth hang on it. It can be set, and it can run by
/// another counter of seconds, such as a game's own, so that a play gives the same result at any speed.
/// </summary>
public sealed class IslandClock
{
    readonly Func<double> seconds;
    long start;

    public IslandClock(DateTime? start = null, Func<double>? seconds = null)
    {
        long began = Stopwatch.GetTimestamp();
        this.seconds = seconds ?? (() => Stopwatch.GetElapsedTime(began).TotalSeconds);
        Set(start ?? DateTime.Now);
    }

    /// <summary>The players' wall clock.</summary>
    public DateTime Now => new(Interlocked.Read(ref start) + Elapsed, DateTimeKind.Local);

    public long Unix => new DateTimeOffset(Now).ToUnixTimeSeconds();

    public void Set(DateTime now) => Interlocked.Exchange(ref start, now.Ticks - Elapsed);

    public void Advance(TimeSpan time) => Interlocked.Add(ref start, time.Ticks);

    long Elapsed => (long)(seconds() * TimeSpan.TicksPerSecond);
}
