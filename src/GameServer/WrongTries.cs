namespace GameServer;

/// <summary>Slows down guessing of an account's transfer password: after a few wrong tries each one doubles the wait for the next.</summary>
sealed class WrongTries(IslandClock clock)
{
    const int Free = 5, LongestSeconds = 15 * 60;

    readonly Dictionary<long, (int Count, DateTime Next)> tries = [];
    readonly Lock gate = new();

    /// <summary>Begins a try at a password. False: it comes too soon. It counts as wrong from its start, so many at once gain nothing.</summary>
    public bool Begin(long account)
    {
        lock (gate)
        {
            var (count, next) = tries.GetValueOrDefault(account);
            if (clock.Now < next && next <= clock.Now.AddSeconds(LongestSeconds)) return false;      // beyond that the clock was set back
            count++;
            tries[account] = (count, count < Free ? default : clock.Now.AddSeconds(Math.Min(Math.Pow(2, count - Free + 1), LongestSeconds)));
            return true;
        }
    }

    public void WasRight(long account)
    {
        lock (gate) tries.Remove(account);
    }
}
