using System.Text.Json;
using Foundation.Core;

namespace Foundation.Analytics;

public sealed class AttributionEventData
{
    public bool IsSent { get; set; }
    public void MarkAsSent() => IsSent = true;
}

/// <summary>Which events that a player sends once have been sent, and how long he has played.</summary>
public sealed class AttributionSaveData
{
    private const string SaveKey = "AF_SAVEDATA";

    public AttributionEventData TutorialCompletedEventData { get; set; } = new();
    public AttributionEventData LoginEventDataEventData { get; set; } = new();
    public AttributionEventData SessionDuration4500EventData { get; set; } = new();
    public int TotalSessionInSeconds { get; set; }

    public void AddSecondsToSession(int seconds) => TotalSessionInSeconds += seconds;

    public void Save(string userId) => PersistenceService.Set(SaveKey, JsonSerializer.Serialize(this), null, PersistenceScope.User, userId);

    /// <summary>Null when the player has no record, or none that can be read.</summary>
    public static AttributionSaveData? Load(string userId)
    {
        var stored = PersistenceService.Get(SaveKey, null, PersistenceScope.User, userId, "");
        if (string.IsNullOrEmpty(stored)) return null;
        try
        {
            return JsonSerializer.Deserialize<AttributionSaveData>(stored);
        }
        catch (JsonException e)
        {
            AttributionLogger.LogError($"The stored record is damaged: {e.Message}");
            return null;
        }
    }
}
