/*
 * Nests three levels of concurrent dictionaries, so single calls need no lock. Set builds missing
 * levels on the way down; reads and deletions go through lookups that create nothing and treat a
 * gap at any level as no data. As nothing is serialized, a change made to a stored object shows in
 * later reads without another Set.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Foundation.Core;

/// <summary>Keeps values in memory only, as the very objects that callers hand over: for where no save files are to be written.</summary>
public sealed class VolatilePersistenceService : AbstractPersistenceService
{
    // By scope name, domain and key.
    private readonly ConcurrentDictionary<string, ConcurrentDictionary<string, ConcurrentDictionary<string, object>>> scopesDomainsKeys = new();

    /// <summary>
    /// Held apart from the stored values, so it appears in no domain list; -1 means that none was
    /// set.
    /// </summary>
    public override int DataVersion { get; set; } = -1;

    public override T Get<T>(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null, T defaultValue = default!)
    {
        if (FindDomain(domain, scope, userId)?.GetValueOrDefault(key) is not { } stored) return defaultValue;
        if (stored is T value) return value;
        // Conversion serves primitive targets alone: a stored int 5 read as float gives 5f, but
        // read as string it gives the default.
        if (!typeof(T).IsPrimitive) return defaultValue;
        try
        {
            return (T)Convert.ChangeType(stored, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is InvalidCastException or FormatException or OverflowException)
        {
            // A stored 300 read as byte overflows, and "abc" read as int has the wrong format:
            // both end here.
            return defaultValue;
        }
    }

    public override void Set<T>(string key, T value, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null)
    {
        if (value is null) Delete(key, domain, scope, userId);
        else scopesDomainsKeys.GetOrAdd(GetScopeName(scope, userId), _ => new()).GetOrAdd(GetSanitizedDomain(domain), _ => new())[key] = value;
    }

    /// <summary>The domain stays, even without keys.</summary>
    public override void Delete(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null) =>
        FindDomain(domain, scope, userId)?.TryRemove(key, out _);

    public override void DeleteDomain(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null) =>
        scopesDomainsKeys.GetValueOrDefault(GetScopeName(scope, userId))?.TryRemove(GetSanitizedDomain(domain), out _);

    /// <summary>
    /// Names come back in their sanitized form, as a snapshot that later changes don't touch.
    /// </summary>
    public override IReadOnlyCollection<string> GetDomains(PersistenceScope scope = PersistenceScope.User, string? userId = null) =>
        [.. scopesDomainsKeys.GetValueOrDefault(GetScopeName(scope, userId))?.Keys ?? []];

    public override IReadOnlyCollection<string> GetDomainKeys(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null) =>
        [.. FindDomain(domain, scope, userId)?.Keys ?? []];

    /// <summary>
    /// Scope entries are never removed, so a player remains listed after all of their domains are
    /// deleted.
    /// </summary>
    public override IReadOnlyCollection<string> GetPersistedUserIds() =>
        [.. scopesDomainsKeys.Keys.Select(GetUserIdFromScopeName).Where(id => !string.IsNullOrEmpty(id)).OfType<string>()];

    public override void StartBulkSave() => throw new InvalidOperationException();

    public override void StopBulkSave() => throw new InvalidOperationException();

    private ConcurrentDictionary<string, object>? FindDomain(string? domain, PersistenceScope scope, string? userId) =>
        scopesDomainsKeys.GetValueOrDefault(GetScopeName(scope, userId))?.GetValueOrDefault(GetSanitizedDomain(domain));
}
