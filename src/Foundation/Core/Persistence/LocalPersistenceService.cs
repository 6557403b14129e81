using System.Text.Json;
using Engine;
using MessagePack;

namespace Foundation.Core;

/// <summary>
/// Keeps values in enciphered files. A domain is read on its first use and stays in memory; changes are written a moment later on a pool
/// thread, and at once when the program pauses, loses or gains focus, or quits.
/// </summary>
public partial class LocalPersistenceService : AbstractPersistenceService
{
    private const string InternalDomain = "ravirozurediz", VersionKey = "v";

    private readonly Lock dataLock = new();

    // By domain path. Null: the domain is known to have no data.
    private readonly Dictionary<string, Dictionary<string, byte[]>?> cachedDomains = [];

    // The paths of what has been found or stored in this run, though it may be deleted by now.
    private readonly HashSet<string> usedDomains = [];

    public override int DataVersion
    {
        get => Get(VersionKey, InternalDomain, PersistenceScope.Device, null, -1);
        set => Set(VersionKey, value, InternalDomain, PersistenceScope.Device);
    }

    public static void SetBasePath() => SaveFiles.SetBasePath();

    public override T Get<T>(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null, T defaultValue = default!)
    {
        var path = GetDomainPath(domain, scope, userId);
        byte[]? bytes;
        lock (dataLock) bytes = GetOrInitializeDomain(path)?.GetValueOrDefault(key);
        if (bytes is null or { Length: 0 }) return defaultValue;
        try
        {
            return DeserializeValue<T>(bytes);
        }
        catch (Exception e) when (e is MessagePackSerializationException or JsonException)
        {
            return defaultValue;
        }
    }

    public override void Set<T>(string key, T value, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null)
    {
        if (value is null)
        {
            Delete(key, domain, scope, userId);
            return;
        }
        var bytes = SerializeValue(value);
        var path = GetDomainPath(domain, scope, userId);
        lock (dataLock)
        {
            var contents = GetOrInitializeDomain(path) ?? (cachedDomains[path] = []);
            contents![key] = bytes;
            UpdatePendingChanges(path, contents);
        }
    }

    public override void Delete(string key, string? domain = null, PersistenceScope scope = PersistenceScope.User, string? userId = null)
    {
        var path = GetDomainPath(domain, scope, userId);
        lock (dataLock)
        {
            if (GetOrInitializeDomain(path) is not { } contents || !contents.Remove(key)) return;
            if (contents.Count == 0) contents = null;
            cachedDomains[path] = contents;
            UpdatePendingChanges(path, contents);
        }
    }

    /// <summary>Works on a damaged file, too: it is not read first.</summary>
    public override void DeleteDomain(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null)
    {
        var path = GetDomainPath(domain, scope, userId);
        SaveFiles.GetSaveFilePath(path);
        lock (dataLock)
        {
            if (cachedDomains.TryGetValue(path, out var contents) && contents is null) return;
            cachedDomains[path] = null;
            UpdatePendingChanges(path, null);
        }
    }

    public override IReadOnlyCollection<string> GetDomainKeys(string? domain, PersistenceScope scope = PersistenceScope.User, string? userId = null)
    {
        var path = GetDomainPath(domain, scope, userId);
        lock (dataLock) return [.. GetOrInitializeDomain(path)?.Keys ?? Enumerable.Empty<string>()];
    }

    public override IReadOnlyCollection<string> GetDomains(PersistenceScope scope = PersistenceScope.User, string? userId = null)
    {
        var ending = "/" + GetScopeName(scope, userId);
        return [.. ListDomains().Where(path => path.EndsWith(ending, StringComparison.Ordinal)).Select(path => path[..^ending.Length])];
    }

    /// <summary>Also of players whose data was deleted in this run.</summary>
    public override IReadOnlyCollection<string> GetPersistedUserIds()
    {
        ListDomains();
        lock (dataLock) return [.. usedDomains.Select(path => GetUserIdFromScopeName(path[(path.LastIndexOf('/') + 1)..])).OfType<string>().Distinct()];
    }

    public override void OnSetAsImplementation(object? previousImplementation)
    {
        if (ApplicationEvents.Instance is not { } events) return;
        events.Focused += ApplicationEvent;
        events.Paused += ApplicationEvent;
        // Later than the application's own event: what others store while they hear that one is saved, too.
        GameLoop.Current.Quitting += OnAppQuit;
    }

    public override void OnRemovedAsImplementation()
    {
        if (ApplicationEvents.Instance is { } events)
        {
            events.Focused -= ApplicationEvent;
            events.Paused -= ApplicationEvent;
            GameLoop.Current.Quitting -= OnAppQuit;
        }
        TrySyncPendingChanges(TimeSpan.Zero);
    }

    /// <summary>Run once at the start, before anybody reads: a damaged file costs only what it holds.</summary>
    public static void PutDamagedFilesAside()
    {
        foreach (var path in SaveFiles.ListDomains()) SaveFiles.PutDamagedAside(path);
    }

    protected virtual byte[] SerializeValue<T>(T value) =>
        value is DataAsset asset ? MessagePackSerializer.Serialize(DataAssetText.Write(asset)) : MessagePackSerializer.Serialize(value);

    protected virtual T DeserializeValue<T>(byte[] bytes) => typeof(T).IsSubclassOf(typeof(DataAsset))
        ? (T)(object)DataAssetText.Read(MessagePackSerializer.Deserialize<string>(bytes), typeof(T))
        : MessagePackSerializer.Deserialize<T>(bytes);

    private static string GetDomainPath(string? domain, PersistenceScope scope, string? userId) =>
        $"{GetSanitizedDomain(domain)}/{GetScopeName(scope, userId)}";

    // A file that cannot be read is not remembered: the next call tries again.
    private Dictionary<string, byte[]>? GetOrInitializeDomain(string path) =>
        cachedDomains.TryGetValue(path, out var known) ? known : cachedDomains[path] = SaveFiles.ReadDomain(path);

    /// <summary>The paths of what has data, in memory or on disk.</summary>
    private HashSet<string> ListDomains()
    {
        SyncPendingChanges();
        var found = SaveFiles.ListDomains().ToHashSet();
        lock (dataLock)
        {
            foreach (var (path, contents) in cachedDomains)
            {
                if (contents is null) found.Remove(path);
                else found.Add(path);
            }
            usedDomains.UnionWith(found);
        }
        return found;
    }
}
