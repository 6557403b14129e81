namespace Foundation.Net;

public enum PendingResultType
{
    Success = 0,
    Error = 1,

    /// <summary>No answer came in time, or nothing could be sent.</summary>
    Timeout = 2,
    Disconnected = 3,
    Canceled = 4,
    Other = 5,
}

public sealed class RequestResult<T>(T? result, PendingResultType resultType, ulong messageReplyId) where T : class
{
    /// <summary>Null unless the request succeeded.</summary>
    public T? Result { get; } = result;

    public PendingResultType ResultType { get; } = resultType;

    /// <summary>The id that the answer carried; 0 when it was not matched by id.</summary>
    public ulong MessageReplyId { get; } = messageReplyId;
}
