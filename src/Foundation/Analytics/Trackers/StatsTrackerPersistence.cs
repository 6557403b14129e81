/*
 * Reads and writes the player's values through PersistenceService, with a common prefix on the
 * keys. With a null or empty key, Get returns the default and Set does nothing.
 */
using Foundation.Core;

namespace Foundation.Analytics;

/// <summary>The current player's statistics on this device, under names of their own.</summary>
public static class StatsTrackerPersistence
{
    private const string Prefix = "stats_tracker";

    public static bool TryValidateKey(string? key, out string? validatedKey)
    {
        validatedKey = key;
        if (string.IsNullOrEmpty(key)) return false;
        // "score" becomes "stats_tracker_score". A key that already has the prefix stays, so
        // validating twice changes nothing.
        if (!key.StartsWith(Prefix, StringComparison.Ordinal) || key.Length == Prefix.Length) validatedKey = $"{Prefix}_{key}";
        return true;
    }

    public static T Get<T>(string key, T defaultValue) =>
        TryValidateKey(key, out var valid) ? PersistenceService.Get(valid!, null, PersistenceScope.User, null, defaultValue) : defaultValue;

    public static void Set<T>(string key, T value)
    {
        if (TryValidateKey(key, out var valid)) PersistenceService.Set(valid!, value, null, PersistenceScope.User, null);
    }
}
