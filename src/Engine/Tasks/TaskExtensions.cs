using System.Runtime.CompilerServices;

namespace Engine;

public static class TaskExtensions
{
    /// <summary>Lets a task run by itself. Its failure is logged at once and stops nothing; a cancellation is no failure.</summary>
    public static void Forget(this Task task, [CallerFilePath] string file = "", [CallerMemberName] string member = "") => _ = Watch(task, file, member);

    // No "async void": that would tell the caller's thread when it has ended, and a test's thread would wait for it.
    private static async Task Watch(Task task, string file, string member)
    {
        try
        {
            await task.ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            // Whoever cancelled knows.
        }
        catch (Exception e)
        {
            Log.Exception(e, $"{Path.GetFileNameWithoutExtension(file)}.{member}");
        }
    }

    /// <summary>True when the wait was cancelled; other failures are thrown.</summary>
    public static async Task<bool> QuietCancel(this Task task)
    {
        try
        {
            await task;
            return false;
        }
        catch (OperationCanceledException)
        {
            return true;
        }
    }

    /// <summary>Throws a <see cref="TimeoutException"/> when the task has not ended in time. The task itself runs on.</summary>
    public static async Task WithTimeout(this Task task, double seconds, TimeKind kind = TimeKind.Scaled)
    {
        if (!task.IsCompleted)
        {
            using var ended = new CancellationTokenSource();
            var first = await Task.WhenAny(task, Wait.Seconds(seconds, ended.Token, kind));
            if (first != task && !task.IsCompleted)
            {
                Observe(task);
                throw new TimeoutException($"Not done within {seconds} s.");
            }
            ended.Cancel();
        }
        await task;
    }

    public static async Task<T> WithTimeout<T>(this Task<T> task, double seconds, TimeKind kind = TimeKind.Scaled)
    {
        await ((Task)task).WithTimeout(seconds, kind);
        return await task;
    }

    // A late failure of a task whose time was up must not surface as an unobserved one.
    private static void Observe(Task task) => task.ContinueWith(static t => _ = t.Exception, TaskContinuationOptions.OnlyOnFaulted);
}
