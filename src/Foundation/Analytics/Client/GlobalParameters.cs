namespace Foundation.Analytics;

/// <summary>Has more to say with every event than who plays.</summary>
public interface ICustomGlobalParameters
{
    IReadOnlyDictionary<string, object?> ToDictionary();
}

/// <summary>What accompanies every event.</summary>
public sealed class GlobalParameters(ICustomGlobalParameters? customGlobalParameters = null)
{
    public string? UserId { get; set; }
    public string? SessionId { get; set; }

    public string Serialize()
    {
        var parameters = new OrderedDictionary<string, object?>(customGlobalParameters?.ToDictionary() ?? new Dictionary<string, object?>())
        {
            ["user_id"] = UserId,
            ["session_id"] = SessionId,
        };
        return Rules.Json.Serialize(parameters);
    }
}
