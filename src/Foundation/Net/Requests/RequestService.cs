using Dravik.UserProto;
using Engine;
using Google.Protobuf;
using Protocols;

namespace Foundation.Net;

/// <summary>Asks the backend something and awaits the answer. Whatever the network does comes back as a result, never as an exception.</summary>
public abstract class RequestService<TEnvelope, TCreateSessionMessage>(CommonNetworkComm<TEnvelope, TCreateSessionMessage> commonNetworkComm)
    where TEnvelope : class, ICommonEnvelope
    where TCreateSessionMessage : IMessage
{
    /// <summary>Raised after every request.</summary>
    public event Action<ServerRequestEvent>? OnServerRequest;

    public event Action<DisconnectEvent<ConnectionError.Types.Reason>>? OnDisconnect;

    public event Action<Request.OnStartWaitingEvent>? OnStartWaiting;

    public event Action<Request.OnStopWaitingEvent>? OnStopWaiting;

    /// <param name="withReplyId">Take only the answer to this very request, where the protocol numbers it. Otherwise the first message of the type will do.</param>
    public async Task<RequestResult<T>> RequestAsync<T>(
        IMessage request, ITimeoutable timeOut, bool showLoading = false, bool withReplyId = true, CancellationToken cancellation = default)
        where T : class
    {
        // Cancelled whenever the request has ended, so that no listener is left. Not disposed: a closing channel may still cancel it.
        var ended = new CancellationTokenSource();
        using var callerCancels = cancellation.Register(ended.Cancel);
        var (closed, cancelled) = (false, false);
        var (response, replyId) = (default(T), 0ul);
        var start = Time.RealNow;

        var channel = commonNetworkComm.Channel;
        if (channel.IsOpen && commonNetworkComm.IsAuthenticated)
        {
            channel.ChannelClosed += OnChannelClosed;
            try
            {
                (response, replyId) = await SendAndWait<T>(request, timeOut, showLoading, withReplyId, ended.Token);
            }
            catch (OperationCanceledException) when (ended.IsCancellationRequested)
            {
                cancelled = true;
            }
            finally
            {
                channel.ChannelClosed -= OnChannelClosed;
                ended.Cancel();
            }
        }

        var result = closed ? PendingResultType.Disconnected
            : cancelled ? PendingResultType.Canceled
            : response is null ? PendingResultType.Timeout
            : PendingResultType.Success;
        OnServerRequest?.Invoke(new ServerRequestEvent(typeof(T).FullName!, result.ToString(), (long)((Time.RealNow - start) * 1000)));
        return new RequestResult<T>(response, result, replyId);

        void OnChannelClosed(IChannel _, ChannelCloseReason reason)
        {
            closed = true;
            OnDisconnect?.Invoke(new DisconnectEvent<ConnectionError.Types.Reason>(ConnectionError.Types.Reason.PingTimeout));
            OnStopWaiting?.Invoke(new Request.OnStopWaitingEvent(request));
            ended.Cancel();
        }
    }

    private async Task<(T? Response, ulong ReplyId)> SendAndWait<T>(
        IMessage request, ITimeoutable timeOut, bool showLoading, bool withReplyId, CancellationToken cancellation)
        where T : class
    {
        if (showLoading)
            OnStartWaiting?.Invoke(new Request.OnStartWaitingEvent(request));

        var replyId = 0ul;
        var pending = withReplyId
            ? commonNetworkComm.SendRequestWithReplyIdAsync<T>(request, cancellation, out replyId)
            : commonNetworkComm.SendRequestAsync<T>(request, cancellation);
        T? response = null;
        try
        {
            response = timeOut.TimeoutSpan > TimeSpan.Zero ? await pending.WithTimeout(timeOut.TimeoutSpan.TotalSeconds) : await pending;
        }
        catch (TimeoutException)
        {
            // Then there is no response.
        }

        if (showLoading)
            OnStopWaiting?.Invoke(new Request.OnStopWaitingEvent(request));
        return (response, replyId);
    }
}
