/*
 * Stores a single deadline as JSON text under a fixed key; the questions about it go through Read,
 * which treats an absent, empty or unreadable text and the default date as no deadline.
 */
using System.Text.Json;
using Engine;

namespace Game.Accounts;

/// <summary>Keeps on this device when the account will be deleted. All times are UTC.</summary>
public static class AccountDeletionPersistence
{
    private const string Key = "accountDeletionDeadlineKey";

    public static bool HasDeadline() => TryGetDeadline(out _);

    public static void SaveDeadline(DateTime deadline) => StoredSettings.SetText(Key, JsonSerializer.Serialize(deadline));

    public static void DeleteDeadline() => StoredSettings.Delete(Key);

    public static bool TryGetDeadline(out DateTime? deadline)
    {
        deadline = Read();
        return deadline is not null;
    }

    /// <summary>
    /// False without a deadline and at the very instant of it.
    /// </summary>
    public static bool HasSurpassedDeadline() => TryGetDeadline(out var deadline) && Time.UtcNow > deadline;

    /// <summary>What is no date counts as none.</summary>
    private static DateTime? Read()
    {
        if (StoredSettings.GetText(Key, null) is not { Length: > 0 } text) return null;
        try
        {
            var stored = JsonSerializer.Deserialize<DateTime>(text);
            if (stored == default) return null;
            // A text with an offset is read as local time and converted, so 12:00+02:00 becomes
            // 10:00 UTC. One without a zone keeps its 12:00 and is only marked as UTC.
            return stored.Kind == DateTimeKind.Local ? stored.ToUniversalTime() : DateTime.SpecifyKind(stored, DateTimeKind.Utc);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
