/*
 * Lets an asset refer to a table row by key and keeps the row after the first lookup. A successful
 * lookup enters the observer in EntityObserverManager, which is a plug-in of the configuration.
 * When the loader clears its cache, the manager calls ClearCache on the observers, which drop
 * their rows and leave the list, so the next access searches the new table.
 */
using Engine;
using Rules.Configuration;

namespace Foundation.Config;

public interface IEntityObserver
{
    void ClearCache();
}

/// <summary>Names one row of a table. Found on first use, and again after the tables were loaded anew.</summary>
public abstract class EntityObserver<TableType, EntityType, KeyType> : DataAsset, IEntityObserver
    where TableType : Table<KeyType, EntityType>
    where EntityType : class, new()
    where KeyType : notnull
{
    [Serialized] private KeyType entityKey = default!;
    private EntityType? cachedEntity;

    /// <summary>Null when there is no table.</summary>
    public EntityType? Entity => cachedEntity ?? Find(ConfigurationService.Find<TableType>());

    public virtual Type ObserverOfTableType => typeof(TableType);

    public async Task<EntityType?> EntityAsync() => cachedEntity ?? Find(await ConfigurationService.GetAsync<TableType>());

    /// <summary>
    /// An override must call this one, or the old row stays in use after a reload.
    /// </summary>
    public virtual void ClearCache()
    {
        cachedEntity = null;
        EntityObserverManager.RemoveObserver(this);
    }

    private EntityType? Find(TableType? table)
    {
        if (table is null) return null;
        // A missing key throws before the observer is entered, so the next access searches again.
        cachedEntity = table.GetValueOrDefault(entityKey)
            ?? throw new KeyNotFoundException($"Key \"{entityKey}\" is not present in the configuration table!");
        EntityObserverManager.AddObserver(this);
        return cachedEntity;
    }
}

/// <summary>Lets all observers forget their rows when the tables go.</summary>
public sealed class EntityObserverManager : IConfigurationPlugin
{
    private readonly List<IEntityObserver> observers = [];

    /// <summary>
    /// Runs when Instance is made; from then on cache clears reach the observers.
    /// </summary>
    private EntityObserverManager() => ConfigurationService.AddPlugin(this);

    public static EntityObserverManager Instance { get; } = new();

    public static void AddObserver(IEntityObserver observer) => Instance.observers.Add(observer);

    public static void RemoveObserver(IEntityObserver observer) => Instance.observers.Remove(observer);

    public void OnProcessedTable(ITable? table, TableRuntimeInfo info, IFileReader reader) { }

    public void OnTablesCacheClear()
    {
        // Over a copy, since ClearCache removes the observer from this list during the loop.
        foreach (var observer in observers.ToArray()) observer.ClearCache();
    }

    public void OnTableDataModified() { }
}
