/*
 * Fixes the names under which stored values are grouped, and leaves reading and writing to derived
 * classes. A value is addressed by scope, domain and key: GetScopeName turns the scope and user id
 * into a scope name, and GetSanitizedDomain gives the domain a name even when none was passed.
 * Derived classes need both for reads and writes alike, or they would look in another place than
 * they wrote to. SetSelfAsImplementation makes the object the one that PersistenceService uses.
 */
using Engine;

namespace Foundation.Core;

/// <summary>What all implementations share: how scopes and domains are named.</summary>
public abstract class AbstractPersistenceService : DataAsset, IPersistenceService, IServiceImplementation
{
    /// <summary>
    /// GetUserIdFromScopeName tells the scopes apart by their beginning, so the device's name must
    /// not start with the user prefix.
    /// </summary>
    protected const string DeviceScope = "d", UserScopePrefix = "u";

    public abstract int DataVersion { get; set; }

    /// <summary>
    /// Asks Get for a T?, so that a null result can be told from a zero. The default is a plain T,
    /// so leaving it out hands on 0 or false, not null.
    /// </summary>
    public virtual T? GetNullableValue<T>(
        string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null, T defaultValue = default) where T : struct =>
        Get<T?>(key, domain, scope, userId, defaultValue);

    public abstract T Get<T>(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null, T defaultValue = default!);
    public abstract IReadOnlyCollection<string> GetDomains(PersistenceScope scope = PersistenceScope.User, string? userId = null);
    public abstract IReadOnlyCollection<string> GetDomainKeys(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null);
    public abstract IReadOnlyCollection<string> GetPersistedUserIds();
    public abstract void Set<T>(string key, T value, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null);
    public abstract void StartBulkSave();
    public abstract void StopBulkSave();
    public abstract void Delete(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null);
    public abstract void DeleteDomain(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null);

    public virtual void SetSelfAsImplementation() => PersistenceService.Implementation = this;
    public virtual void OnSetAsImplementation(object? previousImplementation) { }
    public virtual void OnRemovedAsImplementation() { }

    /// <summary>
    /// The user id plays no part in the device scope.
    /// </summary>
    protected static string GetScopeName(PersistenceScope scope, string? userId) =>
        scope == PersistenceScope.User ? GetUserScopeName(userId) : DeviceScope;

    /// <summary>"u_" when nobody is known.</summary>
    protected static string GetUserScopeName(string? userId)
    {
        // A given id wins over the current user: "42" gives "u42" whoever is logged in.
        if (string.IsNullOrEmpty(userId)) userId = UserService.CurrentUserId;
        return UserScopePrefix + (string.IsNullOrEmpty(userId) ? "_" : userId);
    }

    /// <summary>
    /// Undoes GetUserScopeName: "u42" gives "42" and "d" gives null. The scope of nobody gives "_",
    /// not null, so callers who list users have to expect it.
    /// </summary>
    protected static string? GetUserIdFromScopeName(string scopeName) =>
        scopeName.StartsWith(UserScopePrefix, StringComparison.Ordinal) ? scopeName[UserScopePrefix.Length..] : null;

    /// <summary>
    /// Null and an empty string mean the same domain, which is also the one reached by passing "_".
    /// </summary>
    protected static string GetSanitizedDomain(string? domain) => string.IsNullOrEmpty(domain) ? "_" : domain;
}
