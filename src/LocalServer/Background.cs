/*
 * Starts each piece of work on the thread pool with one shared cancellation token and remembers
 * its task until it ends, so that disposal can cancel them together and wait for the last.
 */
namespace LocalServer;

/// <summary>Work that goes on by itself until it is done or the server ends.</summary>
internal sealed class Background : IAsyncDisposable
{
    private readonly CancellationTokenSource ending = new();
    private readonly HashSet<Task> running = [];

    public void Run(Func<CancellationToken, Task> work)
    {
        lock (running)
        {
            if (ending.IsCancellationRequested) return;
            var task = Task.Run(() => GuardAsync(work));
            running.Add(task);
            task.ContinueWith(Forget, TaskScheduler.Default);
        }
    }

    public async ValueTask DisposeAsync()
    {
        Task[] left;
        lock (running)
        {
            // Under the lock that Run takes, too: work is either in the copy below or is not
            // started at all.
            ending.Cancel();
            left = [.. running];
        }
        await Task.WhenAll(left);
    }

    private async Task GuardAsync(Func<CancellationToken, Task> work)
    {
        try
        {
            await work(ending.Token);
        }
        catch (OperationCanceledException) when (ending.IsCancellationRequested)
        {
            // That is how it ends.
        }
        catch (Exception e)
        {
            // A cancellation that the end did not cause, such as a time limit of the work's own,
            // also lands here.
            ServerLog.Write($"Something went wrong: {e}");
        }
    }

    private void Forget(Task task)
    {
        lock (running) running.Remove(task);
    }
}
