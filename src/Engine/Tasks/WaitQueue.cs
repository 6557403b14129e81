/*
 * Add hands out a task, and Run completes it once its condition holds. Run swaps the two lists
 * first, so a wait begun by code that continues inside the pass is looked at in the next one. The
 * lock guards the swap and the adding, but isn't held while conditions or continuations run.
 */
namespace Engine;

/// <summary>Waits that are looked at once at their point of the frame, in the order in which they began.</summary>
internal sealed class WaitQueue(bool sameFrame)
{
    private readonly Lock gate = new();
    private List<Entry> waiting = [];
    private List<Entry> looking = [];

    public Task Add(Func<Clock, bool> due, CancellationToken cancellation)
    {
        if (cancellation.IsCancellationRequested) return Task.FromCanceled(cancellation);
        var entry = new Entry(due, GameLoop.Current.Clock.Frame);
        if (cancellation.CanBeCanceled) entry.Registration = cancellation.Register(() => entry.Source.TrySetCanceled(cancellation));
        lock (gate) waiting.Add(entry);
        return entry.Source.Task;
    }

    public void Run(Clock clock)
    {
        lock (gate) (waiting, looking) = (looking, waiting);
        foreach (var entry in looking)
        {
            // Cancelled or failed waits leave the queue here, by not being added again.
            if (entry.Source.Task.IsCompleted) continue;
            if (!IsDue(entry, clock))
            {
                lock (gate) waiting.Add(entry);
                continue;
            }
            entry.Registration.Dispose();
            entry.Source.TrySetResult();
        }
        looking.Clear();
    }

    private bool IsDue(Entry entry, Clock clock)
    {
        // A wait begun in frame 7 can end in frame 8 at the earliest, unless the queue allows the
        // same frame.
        if (!sameFrame && entry.Frame == clock.Frame) return false;
        try
        {
            return entry.Due(clock);
        }
        catch (Exception e)
        {
            entry.Registration.Dispose();
            entry.Source.TrySetException(e);
            // The failure reaches whoever awaits. Run still adds the entry again, and its next
            // pass drops it as completed.
            return false;
        }
    }

    private sealed class Entry(Func<Clock, bool> due, long frame)
    {
        public readonly Func<Clock, bool> Due = due;
        public readonly long Frame = frame;
        public readonly TaskCompletionSource Source = new();
        public CancellationTokenRegistration Registration;
    }
}

internal sealed class WaitQueues
{
    public WaitQueue Frame { get; } = new(sameFrame: false);
    public WaitQueue EndOfFrame { get; } = new(sameFrame: true);
}
