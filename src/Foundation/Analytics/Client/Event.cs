namespace Foundation.Analytics;

/// <summary>One event in the queue. Its keys live in memory only.</summary>
internal sealed record Event(string GlobalParametersJson, string Type, string Json, string? ApiKey, string? HmacKey, int Brace, long TimeCreated);

/// <summary>What accompanies every event.</summary>
internal sealed class GlobalParameters
{
    public string? UserId { get; set; }
    public string? SessionId { get; set; }

    public string Serialize() => Rules.Json.Serialize(new OrderedDictionary<string, object?> { ["user_id"] = UserId, ["session_id"] = SessionId });
}
