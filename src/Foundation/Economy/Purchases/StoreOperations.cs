using Foundation.Core;

namespace Foundation.Economy;

/// <summary>Requests that the store answers one after the other. The answer names no request: it belongs to the oldest.</summary>
internal sealed class StoreOperations<TRequest, TResult>(Lock gate) where TRequest : class
{
    private readonly Queue<(TRequest Request, Action Start, TaskCompletionSource<TResult> Promise)> waiting = new();

    public Task<TResult> Add(TRequest request, Action start)
    {
        var promise = new TaskCompletionSource<TResult>();
        bool isFirst;
        lock (gate)
        {
            waiting.Enqueue((request, start, promise));
            isFirst = waiting.Count == 1;
        }
        if (isFirst) start();
        return promise.Task;
    }

    /// <summary>An answer that nobody waits for changes nothing.</summary>
    public void Finish(Func<TRequest, TResult> result)
    {
        (TRequest Request, Action Start, TaskCompletionSource<TResult> Promise) done;
        lock (gate)
            if (!waiting.TryDequeue(out done)) return;
        EngineThreadDispatcher.Invoke(() => done.Promise.SetResult(result(done.Request)), true);
        Action? next;
        lock (gate) next = waiting.TryPeek(out var entry) ? entry.Start : null;
        next?.Invoke();
    }
}
