namespace Foundation.Core;

public static class UnixTimeHelper
{
    public static DateTime Reference => DateTime.UnixEpoch;

    /// <summary>A time of unknown kind counts as local.</summary>
    public static double ToUnixTimestamp(DateTime time) => (time.ToUniversalTime() - Reference).TotalSeconds;

    public static DateTime ToDateTime(double seconds, DateTimeKind kind)
    {
        var time = Reference.AddMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
        return kind == DateTimeKind.Local ? time.ToLocalTime() : time;
    }
}
