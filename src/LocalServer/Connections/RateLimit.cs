namespace LocalServer.Connections;

/// <summary>Allows so many things a second, and as many at once after a quiet second.</summary>
internal sealed class RateLimit(int perSecond, TimeProvider clock)
{
    private double left = perSecond;
    private long last = clock.GetTimestamp();

    public bool Take()
    {
        var now = clock.GetTimestamp();
        left = Math.Min(perSecond, left + clock.GetElapsedTime(last, now).TotalSeconds * perSecond);
        last = now;
        return --left >= 0;
    }
}
