namespace LocalServer.Connections;

/// <summary>Allows so many things a second, and as many at once after a quiet second. What is too early waits for its turn.</summary>
internal sealed class RateLimit(int perSecond, TimeProvider clock)
{
    private readonly Lock gate = new();
    private long last = clock.GetTimestamp();

    /// <summary>Nothing at first: else it would pay to go and come anew.</summary>
    private double left;

    public async Task WaitAsync(CancellationToken cancellation)
    {
        try
        {
            await TakeTurnAsync(cancellation);
        }
        catch (OperationCanceledException)
        {
            // Whoever asks and goes, again and again, would keep the others of his address waiting for days.
            lock (gate) left++;
            throw;
        }
    }

    private Task TakeTurnAsync(CancellationToken cancellation)
    {
        lock (gate)
        {
            var now = clock.GetTimestamp();
            left = Math.Min(perSecond, left + clock.GetElapsedTime(last, now).TotalSeconds * perSecond) - 1;
            last = now;
            return left < 0 ? Task.Delay(TimeSpan.FromSeconds(-left / perSecond), clock, cancellation) : Task.CompletedTask;
        }
    }
}
