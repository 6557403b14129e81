namespace Engine;

/// <summary>What game code awaits on the main thread. Every wait is looked at once a frame and ends at the earliest in the next frame.</summary>
public static class Wait
{
    private static WaitQueues Queues => GameLoop.Current.Waits;

    public static Task NextFrame(CancellationToken cancellation = default) => Queues.Frame.Add(static _ => true, cancellation);

    public static Task Frames(int count, CancellationToken cancellation = default)
    {
        var end = Time.Frame + Math.Max(1, count);
        return Queues.Frame.Add(clock => clock.Frame >= end, cancellation);
    }

    /// <summary>0 seconds still take one frame.</summary>
    public static Task Seconds(double seconds, CancellationToken cancellation = default, TimeKind kind = TimeKind.Scaled)
    {
        var clock = GameLoop.Current.Clock;
        var end = Read(clock, kind) + seconds;
        return Queues.Frame.Add(c => Read(c, kind) >= end - 1e-9, cancellation);
    }

    public static Task Until(Func<bool> condition, CancellationToken cancellation = default) => Queues.Frame.Add(_ => condition(), cancellation);

    /// <summary>After the cameras have drawn this frame.</summary>
    public static Task EndOfFrame(CancellationToken cancellation = default) => Queues.EndOfFrame.Add(static _ => true, cancellation);

    private static double Read(Clock clock, TimeKind kind) => kind == TimeKind.Scaled ? clock.Now : clock.RealNow;
}
