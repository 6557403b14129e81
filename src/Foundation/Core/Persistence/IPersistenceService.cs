namespace Foundation.Core;

public enum PersistenceScope
{
    /// <summary>The same for every player of this installation.</summary>
    Device,

    /// <summary>One for each player; without an id, the current one's.</summary>
    User,
}

/// <summary>Keeps values by key, in domains that are read and written as a whole. Any thread may call it.</summary>
public interface IPersistenceService
{
    /// <summary>The default when there is no such value, or none of this type.</summary>
    T Get<T>(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null, T defaultValue = default!);

    /// <summary>Null deletes the key.</summary>
    void Set<T>(string key, T value, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null);

    /// <summary>Holds all writing back until <see cref="StopBulkSave"/>: call that in a finally.</summary>
    void StartBulkSave();
    void StopBulkSave();
    void Delete(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null);
    void DeleteDomain(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null);
}

/// <summary>The persistence service for code outside the container; both have the same one.</summary>
public static class PersistenceService
{
    public static IPersistenceService Implementation
    {
        get => ServiceProvider<IPersistenceService, LocalPersistenceService>.Implementation;
        set => ServiceProvider<IPersistenceService, LocalPersistenceService>.Implementation = value;
    }

    public static T Get<T>(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null, T defaultValue = default!) =>
        Implementation.Get(key, domain, scope, userId, defaultValue);

    public static void Set<T>(string key, T value, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null) =>
        Implementation.Set(key, value, domain, scope, userId);

    public static void StartBulkSave() => Implementation.StartBulkSave();

    public static void StopBulkSave() => Implementation.StopBulkSave();

    public static void Delete(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null) =>
        Implementation.Delete(key, domain, scope, userId);
}
