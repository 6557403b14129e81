using Engine;

namespace Game.Accounts;

public static class TaskUtils
{
    /// <summary>Cancels the source when it has no result after that time of the game.</summary>
    /// <returns>The same source.</returns>
    public static TaskCompletionSource<T> Timeout<T>(TaskCompletionSource<T> source, TimeSpan time, CancellationToken cancellation)
    {
        CancelLater().Forget();
        return source;

        async Task CancelLater()
        {
            await Wait.Seconds(time.TotalSeconds, CancellationToken.None);
            source.TrySetCanceled(cancellation);
        }
    }
}
