namespace GameServer;

/// <summary>
/// The time by which everybody plays: seasons, half days and growth hang on it. It follows the wall clock, also over
/// a night in which the computer sleeps. It can be set, and it can run by a game's own seconds, so that a play gives the same result at any speed.
/// </summary>
public sealed class IslandClock
{
    readonly Func<double> seconds;
    long start;

    public IslandClock(DateTime? start = null, Func<double>? seconds = null)
    {
        var began = DateTime.Now;
        this.seconds = seconds ?? (() => (DateTime.Now - began).TotalSeconds);
        Set(start ?? DateTime.Now);
    }

    /// <summary>The players' wall clock.</summary>
    public DateTime Now => new(Interlocked.Read(ref start) + Elapsed, DateTimeKind.Local);

    public long Unix => new DateTimeOffset(Now).ToUnixTimeSeconds();

    public void Set(DateTime now) => Interlocked.Exchange(ref start, now.Ticks - Elapsed);

    public void Advance(TimeSpan time) => Interlocked.Add(ref start, time.Ticks);

    long Elapsed => (long)(seconds() * TimeSpan.TicksPerSecond);
}
