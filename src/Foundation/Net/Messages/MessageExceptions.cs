namespace Foundation.Net;

public enum ForcedCancelReason
{
    NetworkCommClosed = 0,
    UserCancelation = 1,
    TimeoutExpired = 2,
}

/// <summary>An expected message did not come.</summary>
public class ExpectingMessageException : Exception;

public sealed class MessageListeningCancelledException(ForcedCancelReason reason) : ExpectingMessageException
{
    public ForcedCancelReason Reason { get; } = reason;
}

/// <summary>The protocol has no place for the message.</summary>
public sealed class FailedToWrapException(object? message)
    : Exception(message is null ? "Cannot wrap a null message" : $"Failed to wrap message of type {message.GetType()}");
