/*
 * Turns a message and its answer into a task. SendRequestInternalAsync creates a PendingRequest,
 * registers a one-shot listener for the response types, sends, and then hands the listener to the
 * request through Begin. An answer, a closed channel, a failed send or a cancellation completes
 * the task; the first one counts, and each lets go of the listener and the subscriptions.
 */
namespace Foundation.Net;

public partial class NetworkComm
{
    /// <summary>Gives the first message of the type that arrives, whatever it answers; null when the channel closes first.</summary>
    public virtual Task<TResponse?> SendRequestAsync<TResponse>(object message, CancellationToken cancellation = default)
        where TResponse : class =>
        As<TResponse>(SendRequestInternalAsync(message, false, cancellation, out _, typeof(TResponse)));

    public virtual Task<TResponse?> SendRequestWithReplyIdAsync<TResponse>(object message, out ulong replyId) where TResponse : class =>
        SendRequestWithReplyIdAsync<TResponse>(message, default, out replyId);

    /// <summary>Gives the message of the type that answers this very one; null when the channel closes first.</summary>
    public virtual Task<TResponse?> SendRequestWithReplyIdAsync<TResponse>(object message, CancellationToken cancellation, out ulong replyId)
        where TResponse : class =>
        As<TResponse>(SendRequestInternalAsync(message, true, cancellation, out replyId, typeof(TResponse)));

    protected Task<object?> SendRequestInternalAsync(
        object message, bool assignId, CancellationToken cancellation, out ulong replyId, params Type[] responseTypes)
    {
        if (responseTypes.Length == 0)
            throw new ArgumentException("A request needs a type of response.", nameof(responseTypes));

        // Made before sending, so that a channel that closes during the send already ends the
        // wait.
        var request = new PendingRequest(Channel);
        try
        {
            var operation = CreateSendOperation(message).WithResponse(responseTypes[0], request.Finish);
            foreach (var type in responseTypes.AsSpan(1))
                operation.Or(type, request.Finish);
            var listener = operation.SendAndRegister(anyReply: !assignId)!;
            replyId = listener.MessageReplyId;
            request.Begin(listener, cancellation);
            // Checked after Begin, so that Finish has a listener to unregister.
            if (operation.SendHandle!.SendStatus == SendOperation.Status.FailedToSend)
                request.Finish(null);
        }
        catch
        {
            // Nobody sees this null: the exception goes straight to the caller, not into the task.
            // The call is here to drop the ChannelClosed subscription.
            request.Finish(null);
            throw;
        }
        return request.Response;
    }

    private static async Task<T?> As<T>(Task<object?> response) where T : class => (T?)await response;

    /// <summary>Waits for an answer, and leaves nothing behind however the wait ends.</summary>
    private sealed class PendingRequest
    {
        private readonly TaskCompletionSource<object?> response = new();
        /// <summary>
        /// Kept from the start, because the hub's Channel may be another one by the time Release
        /// unsubscribes.
        /// </summary>
        private readonly IChannel channel;
        private MessagesListenerHandle? listener;
        private CancellationTokenRegistration cancellation;

        public PendingRequest(IChannel channel)
        {
            this.channel = channel;
            channel.ChannelClosed += OnChannelClosed;
        }

        public Task<object?> Response => response.Task;

        public void Begin(MessagesListenerHandle listener, CancellationToken token)
        {
            this.listener = listener;
            cancellation = token.Register(() => End(() => response.TrySetCanceled(token)));
            // The answer may have come during the send, or the token may be cancelled already,
            // which runs its callback inside Register. Release then ran before these fields were
            // set, so it must run again.
            if (response.Task.IsCompleted)
                Release();
        }

        public void Finish(object? message, ulong _ = 0) => End(() => response.TrySetResult(message));

        private void OnChannelClosed(IChannel channel, ChannelCloseReason reason) => Finish(null);

        /// <summary>
        /// Releases first, because completing the task can run the awaiting code at once, and that
        /// code should find nothing still attached.
        /// </summary>
        private void End(Action complete)
        {
            Release();
            complete();
        }

        /// <summary>
        /// May run several times and with fields unset: each step does nothing when there is
        /// nothing to remove.
        /// </summary>
        private void Release()
        {
            channel.ChannelClosed -= OnChannelClosed;
            cancellation.Unregister();
            listener?.Unregister();
        }
    }
}
