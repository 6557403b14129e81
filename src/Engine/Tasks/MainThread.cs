namespace Engine;

/// <summary>
/// Brings the code after an await back to the main thread. There is one instance, always current on that thread, so that completing
/// a task there continues the waiting code inside the same call.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    private readonly int threadId = Environment.CurrentManagedThreadId;
    private readonly Lock gate = new();
    private List<(SendOrPostCallback Callback, object? State)> posted = [];
    private List<(SendOrPostCallback Callback, object? State)> running = [];

    internal MainThread() => SetSynchronizationContext(this);

    /// <summary>Any thread may ask.</summary>
    public bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>Runs in the next frame's update, or in this one's if that is still to come.</summary>
    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (gate) posted.Add((callback, state));
    }

    /// <summary>Returns when the main thread has run the callback; a failure is the caller's.</summary>
    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (IsCurrent)
        {
            callback(state);
            return;
        }
        var sent = new Task(() => callback(state));
        Post(_ => sent.RunSynchronously(TaskScheduler.Default), null);
        sent.GetAwaiter().GetResult();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void Enter()
    {
        if (!IsCurrent) throw new InvalidOperationException("Frames run on the thread that created the loop.");
        if (Current != this) SetSynchronizationContext(this);
    }

    internal void RunPosted()
    {
        lock (gate) (posted, running) = (running, posted);
        foreach (var (callback, state) in running)
        {
            try
            {
                callback(state);
            }
            catch (Exception e)
            {
                Log.Exception(e, "code on the main thread");
            }
        }
        running.Clear();
    }
}
