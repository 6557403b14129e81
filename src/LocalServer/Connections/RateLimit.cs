using System.Diagnostics;

namespace LocalServer.Connections;

/// <summary>Allows so many things a second, and as many at once after a quiet second.</summary>
internal sealed class RateLimit(int perSecond)
{
    private double left = perSecond;
    private long last = Stopwatch.GetTimestamp();

    public bool Take()
    {
        var now = Stopwatch.GetTimestamp();
        left = Math.Min(perSecond, left + Stopwatch.GetElapsedTime(last, now).TotalSeconds * perSecond);
        last = now;
        return --left >= 0;
    }
}
