/*
 * Polls a caller-supplied check on a pool thread, beginning at once and then after each interval.
 * Start cancels the previous round before it begins another, and each round keeps its own
 * cancellation source, so cancelling an old one cannot end a new one.
 */
using Engine;

namespace Foundation.Net;

/// <summary>Asks at regular intervals, in the background, whether the network can be reached, and reports the first time that it cannot.</summary>
public sealed class NetworkReachabilityMonitor(Action onNetworkNotReachable, TimeSpan intervalToCheck, Func<bool> isReachable)
{
    private CancellationTokenSource? checking;

    public NetworkReachabilityMonitor(Action onNetworkNotReachable, Func<bool> isReachable)
        : this(onNetworkNotReachable, TimeSpan.FromSeconds(1), isReachable)
    {
    }

    public TimeSpan NetworkReachabilityIntervalCheck { get; set; } = intervalToCheck;

    public void Start()
    {
        Cleanup();
        var source = new CancellationTokenSource();
        checking = source;
        Task.Run(() => Check(source)).Forget();
    }

    public void Stop() => Cleanup();

    public void Cleanup() => Interlocked.Exchange(ref checking, null)?.Cancel();

    private async Task Check(CancellationTokenSource source)
    {
        while (!source.IsCancellationRequested)
        {
            if (!isReachable())
            {
                // Cancelled before the callback, so the delay below ends at once and the loop
                // stops: one report for each Start.
                source.Cancel();
                onNetworkNotReachable();
            }
            await Task.Delay(NetworkReachabilityIntervalCheck, TimeProvider.System, source.Token).QuietCancel();
        }
    }
}
