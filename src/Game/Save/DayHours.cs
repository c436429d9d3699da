namespace Game.Save;

/// <summary>Hours of the day at which something begins anew.</summary>
static class DayHours
{
    /// <summary>Minutes from the evening's hour to the morning's.</summary>
    public const double LongestWait = 12 * 60;

    /// <summary>The next of the hours after a time; after the last comes the first of the next day.</summary>
    public static DateTime Next(DateTime time, params ReadOnlySpan<int> hours)
    {
        foreach (int hour in hours)
            if (time.Hour < hour) return time.Date.AddHours(hour);
        return time.Date.AddDays(1).AddHours(hours[0]);
    }
}
