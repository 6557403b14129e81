namespace Foundation.Core;

/// <summary>Keeps the queue of actions and runs all of them in every frame, those that they add included.</summary>
public sealed class EngineThreadDispatcherRuntime : SingletonBehaviour<EngineThreadDispatcherRuntime>, IEngineThreadDispatcher
{
    private static Thread? mainThread;

    private readonly Queue<Action> actions = new();

    public bool IsMainThread => Thread.CurrentThread == mainThread;

    public bool IsMainThreadKnown => mainThread is not null;

    internal static void InitializeOnLoad() => mainThread = Thread.CurrentThread;

    public void Invoke(Action action, bool runImmediately)
    {
        if (runImmediately && IsMainThread)
        {
            action();
            return;
        }
        lock (actions) actions.Enqueue(action);
    }

    public void InvokeAndWait(Action action) => InvokeAsync(action).Wait();

    /// <summary>Ends when the action has run, well or not.</summary>
    public Task InvokeAsync(Action action)
    {
        if (IsMainThread)
        {
            action();
            return Task.CompletedTask;
        }
        var source = new TaskCompletionSource();
        Invoke(() =>
        {
            try
            {
                action();
            }
            finally
            {
                source.SetResult();
            }
        }, false);
        return source.Task;
    }

    // A failing action ends this frame's run; what is left goes on in the next frame.
    protected override void OnFrame() => DispatchActions();

    // Workers that wait for the main thread must not keep the ending program alive.
    protected override void OnAppQuit()
    {
        base.OnAppQuit();
        DispatchActions();
    }

    private void DispatchActions()
    {
        while (true)
        {
            Action action;
            lock (actions)
            {
                if (actions.Count == 0) return;
                action = actions.Dequeue();
            }
            action();
        }
    }
}
