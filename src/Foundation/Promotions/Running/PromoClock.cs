namespace Foundation.Promotions;

/// <summary>The promotions' time: what a clock on the player's wall shows, as seconds since 1970. Ten o'clock is ten o'clock everywhere.</summary>
public static class PromoClock
{
    /// <summary>Whatever zone the date is in: only what it shows counts.</summary>
    public static long ToTimestamp(DateTime date) => (date.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime ToDateTime(long timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);
}
