namespace Foundation.Net;

public abstract partial class CommonNetworkComm<TEnvelope, TCreateSessionMessage>
{
    private Action<CommCloseReason>? onCommClosed;
    private volatile CommCloseReason? announcedReason;

    /// <summary>Sets the one callback that learns why the connection closed, on the thread that closed it. Every close forgets it.</summary>
    public void RegisterOnCommClosedCallback(Action<CommCloseReason> onCommClosed) => this.onCommClosed = onCommClosed;

    public override void Close()
    {
        var callback = TakeCloseCallback();
        CloseInternal();
        callback?.Invoke(CommCloseReason.NoError);
    }

    /// <summary>The server has said why it hangs up. To be told on the thread that received it: the end of the stream follows at once, and
    /// is no reason of its own.</summary>
    protected void ExpectClose(CommCloseReason reason) => announcedReason ??= reason;

    private void FollowChannel()
    {
        announcedReason = null;
        LeaveChannel();
        Channel.ChannelClosed += OnChannelClosedCallback;
        Channel.ChannelStateChanged += OnChannelStateChange;
    }

    private void LeaveChannel()
    {
        Channel.ChannelClosed -= OnChannelClosedCallback;
        Channel.ChannelStateChanged -= OnChannelStateChange;
    }

    private void OnChannelStateChange(IChannel channel, ChannelState state)
    {
        if (state != ChannelState.Open)
            return;
        reachabilityMonitor.Start();
        Application.Paused -= OnAppPause;
        Application.Paused += OnAppPause;
    }

    private void OnAppPause(bool isPaused)
    {
        RespondToQueuedPings();
        if (isPaused || !IsAuthenticated || Channel.IsOpen)
            return;
        onCommClosed?.Invoke(new CommCloseReason
        {
            ErrorMsg = "Connection issues returning from background!",
            Cause = CauseScope.SocketInternalError,
        });
    }

    private void OnChannelClosedCallback(IChannel channel, ChannelCloseReason reason) => ShutdownAfterClose(reason.Unexpected
        ? announcedReason ?? new CommCloseReason { ErrorMsg = reason.ErrorMessage!, Cause = CauseScope.SocketInternalError }
        : CommCloseReason.NoError);

    private void OnNetworkReachabilityLoss() =>
        ShutdownAfterClose(new CommCloseReason { ErrorMsg = "Lost Internet Connection", Cause = CauseScope.LostInternet });

    private void ShutdownAfterClose(CommCloseReason reason)
    {
        var callback = TakeCloseCallback();
        if (reason.UnexpectedClose)
            CloseInternal();
        callback?.Invoke(reason);
    }

    /// <summary>Two threads may find the connection dead at once: only one of them gets to report it.</summary>
    private Action<CommCloseReason>? TakeCloseCallback() => Interlocked.Exchange(ref onCommClosed, null);

    private void CloseInternal()
    {
        onCommClosed = null;
        LeaveChannel();
        Application.Paused -= OnAppPause;
        reachabilityMonitor.Cleanup();
        TerminateSession();
        base.Close();
    }
}
