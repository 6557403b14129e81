namespace Foundation.Analytics;

/// <summary>The client of the analytics service as everybody else sees it.</summary>
public interface IOberran
{
    bool Started { get; }
    OberranLogger Logger { get; }

    /// <summary>A placeholder until the server has named the player.</summary>
    string? UserId { get; }

    bool ShouldPublishHttpRequestInfo { get; }

    void Setup(EnvironmentProperties environmentProperties, string userId, string sessionId);
    void Start();

    /// <summary>Keeps what is still unsent in a file.</summary>
    void Stop();

    /// <summary>Sends one event by itself and reports the outcome.</summary>
    void TransmitWithResponse(string eventType, string json, TransmitResponseCallback? transmitResponseDelegate);

    /// <summary>False when the event could not be made.</summary>
    bool Queue(string eventType, string json);

    /// <summary>Decides by chance whether one event of a sampled kind is sent.</summary>
    bool ShouldQueue(uint queuePercentage);
}

/// <summary>The keys under which the game's events reach the service; secrets: never logged or stored.</summary>
public sealed class EnvironmentProperties(string? apiKey, string? hmacKey)
{
    public string? ApiKey { get; } = apiKey;
    public string? HmacKey { get; } = hmacKey;
}

public enum TransmitResponseError
{
    None, FailedToParseResponseFromServer, FailedToTransmit, InvalidRequest, FailedToTransmitPendingUserId, FailedToCreateEventBeforeTransmitting,
}

public delegate void TransmitResponseCallback(TransmitResponse response);

public sealed record TransmitResponse(TransmitResponseError Error, ServerResponse? Response = null);

/// <summary>What the service answered to an accepted package.</summary>
public sealed record ServerResponse(string UserId, IReadOnlyList<ServerContent> Contents, IReadOnlySet<string> OriginClientEvents)
{
    public const string EventDispatcherEventName = "oberran_server_response";
}
