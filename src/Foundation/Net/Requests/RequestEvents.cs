namespace Foundation.Net;

/// <summary>A finished request: the full name of the response's type, the name of the result, and how many milliseconds it took.</summary>
public sealed record ServerRequestEvent(string Name, string Result, float Time);

public sealed record DisconnectEvent<TReason>(TReason Reason);

public static class Request
{
    public sealed record OnStartWaitingEvent(object Message);

    public sealed record OnStopWaitingEvent(object Message);
}
