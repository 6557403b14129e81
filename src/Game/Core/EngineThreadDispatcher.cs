using Engine;

namespace Game.Core;

/// <summary>Hands work to the main thread, the only one that may touch scene objects. Actions run in the order in which they were queued.</summary>
public static class EngineThreadDispatcher
{
    public static bool IsMainThread => IsMainThreadKnown && GameLoop.Current.MainThread.IsCurrent;

    public static bool IsMainThreadKnown => GameLoop.IsRunning;

    /// <param name="action">Runs in the next frame.</param>
    /// <param name="runImmediately">Runs it at once when the caller is on the main thread.</param>
    public static void Invoke(Action action, bool runImmediately)
    {
        if (runImmediately && IsMainThread)
            action();
        else
            GameLoop.Current.MainThread.Post(static queued => ((Action)queued!)(), action);
    }

    /// <summary>Blocks until the action has run. The main thread must not be waiting for the caller.</summary>
    public static void InvokeAndWait(Action action) => GameLoop.Current.MainThread.Send(static queued => ((Action)queued!)(), action);

    /// <summary>The task ends when the action has run, whether it failed or not.</summary>
    public static Task InvokeAsync(Action action)
    {
        var done = new TaskCompletionSource();
        Invoke(() =>
        {
            try { action(); }
            finally { done.TrySetResult(); }
        }, true);
        return done.Task;
    }
}
