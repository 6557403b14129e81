/*
 * Adds 60 seconds to a stored total whenever a one-minute timer fires, then tells the listeners.
 * Only whole minutes count: a session of 150 seconds adds 120.
 */
using Dravik.UserProto;
using Foundation.Core;
using Foundation.Net;

namespace Foundation.Analytics;

/// <summary>Adds up the minutes that the player spends in sessions.</summary>
public sealed class SessionTimeTracker : IDisposable
{
    private const string TotalKey = "total_sessions_time";
    private const int MinuteInMilliseconds = 60_000;

    private System.Timers.Timer? timer;

    /// <summary>With the new total in seconds, on the main thread.</summary>
    public event Action<long>? OnSessionTimeElapsed;

    public void Construct(DravikComm dravikComm) => dravikComm.AddMessageListener<CreateSessionResponse>(_ => BeginSession());

    public void BeginSession()
    {
        // Each session response starts a new timer. If the former one went on, every minute would
        // be counted twice.
        timer?.Dispose();
        timer = new System.Timers.Timer(MinuteInMilliseconds) { AutoReset = true };
        timer.Elapsed += (_, _) => OnTimerElapsed();
        timer.Start();
    }

    public void Dispose() => timer?.Dispose();

    private void OnTimerElapsed()
    {
        // Runs on a pool thread, hence the dispatcher for the event.
        var total = StatsTrackerPersistence.Get(TotalKey, 0L) + 60;
        StatsTrackerPersistence.Set(TotalKey, total);
        EngineThreadDispatcher.Invoke(() => OnSessionTimeElapsed?.Invoke(total), true);
    }
}
