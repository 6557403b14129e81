namespace LocalServer;

/// <summary>Notices when this machine has slept. Players have given the server up by then, which is no fault of theirs.</summary>
internal sealed class SleepWatch(ServerSettings settings)
{
    private readonly Lock gate = new();
    private DateTimeOffset lastLook = settings.Clock.GetUtcNow();
    private int sleeps;

    /// <summary>Whoever asks right after a sleep hears of that one, too.</summary>
    public int CountSleeps()
    {
        lock (gate)
        {
            // By the time of day: the system may stop its other clock meanwhile.
            var now = settings.Clock.GetUtcNow();
            if (now - lastLook > 3 * settings.PingPeriod) sleeps++;
            lastLook = now;
            return sleeps;
        }
    }

    public async Task RunAsync(CancellationToken ending)
    {
        while (true)
        {
            CountSleeps();
            await Task.Delay(settings.PingPeriod, settings.Clock, ending);
        }
    }
}
