/*
 * Queues the ids of the server's pings, answers them with pongs, and turns the server's error
 * message into a close reason. SetupHeartBeat registers the listeners. Each ping is queued before
 * the queue is drained, so one that cannot be answered yet waits for a later call of
 * RespondToQueuedPings, which a pause or resume of the application also triggers.
 */
namespace Foundation.Net;

public abstract partial class CommonNetworkComm<TEnvelope, TCreateSessionMessage>
{
    /// <summary>
    /// Reached from several threads, so every access locks the queue itself.
    /// </summary>
    private readonly Queue<uint> pingIds = new();

    /// <summary>After a longer pause pings stay unanswered, and the server may end the session.</summary>
    public void SetHeartbeatTimeout(int milliseconds) => pauseState.MinPauseTime = milliseconds;

    public TimeSpan GetHeartbeatTimeout() => TimeSpan.FromMilliseconds(pauseState.MinPauseTime);

    /// <summary>Answers pings however long the pause.</summary>
    public void DisableHeartbeatTimeout() => pauseState.DisableTimeout();

    public void EnableHeartbeatTimeout() => pauseState.EnableTimeout();

    /// <summary>Answers the server's pings where they are received, so that a busy frame does not cost the session.</summary>
    protected void SetupHeartBeat<TPing>() where TPing : class =>
        CreateMessageListener<TPing>(ping =>
            {
                EnqueuePingId(GetPingId(ping));
                RespondToQueuedPings();
            })
            .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose)
            .OnBackgroundThread()
            .Register();

    /// <summary>As above; also closes when the server says that it ends the session.</summary>
    protected void SetupHeartBeat<TPing, TConnectionError>() where TPing : class where TConnectionError : class
    {
        SetupHeartBeat<TPing>();
        // Two listeners share the error message. This one notes the reason on the receiving
        // thread, before the channel's own closing can be reported without it; the next one does
        // the actual shutdown.
        CreateMessageListener<TConnectionError>(error => ExpectClose(Describe(error)))
            .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose)
            .OnBackgroundThread()
            .Register();
        CreateMessageListener<TConnectionError>(error => ShutdownAfterClose(Describe(error)))
            .Once()
            .OverrideDefaultCallbackLifetimeBehaviour(CallbackLifetimeBehaviour.RemoveOnCommClose)
            .Register();
    }

    protected void EnqueuePingId(uint id)
    {
        lock (pingIds)
            pingIds.Enqueue(id);
    }

    protected bool TryDequeuePingId(out uint id)
    {
        lock (pingIds)
            return pingIds.TryDequeue(out id);
    }

    protected void EmptyPingsIdQueue()
    {
        lock (pingIds)
            pingIds.Clear();
    }

    /// <summary>
    /// While paused too long, without a session or with a closed channel, it returns and leaves the
    /// ids queued.
    /// </summary>
    protected void RespondToQueuedPings()
    {
        if (pauseState.IsPaused() || !IsAuthenticated || !Channel.IsOpen)
            return;
        // The lock is held only while an id is taken out, not while sending. Two threads may drain
        // together, and each queued id still gets one pong.
        while (TryDequeuePingId(out var id))
            SendMessage(GetPong(id));
    }

    /// <summary>
    /// Marks the cause as ServerConnectionError, which counts as unexpected, so ShutdownAfterClose
    /// really closes the connection before it reports the reason.
    /// </summary>
    private CommCloseReason Describe(object connectionError)
    {
        var reason = GetCommCloseReason(connectionError);
        return new CommCloseReason
        {
            ErrorMsg = $"Connection Error: {reason}",
            Cause = CauseScope.ServerConnectionError,
            ServerErrorReason = reason,
        };
    }
}
