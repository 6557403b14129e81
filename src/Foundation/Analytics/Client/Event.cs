namespace Foundation.Analytics;

/// <summary>One event in the queue. Its keys live in memory only.</summary>
internal sealed record Event(string GlobalParametersJson, string Type, string Json, string? ApiKey, string? HmacKey, int Brace, long TimeCreated);
