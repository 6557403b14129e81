/*
 * Gives out tables by type, at once through Find or by way of PreloadAsync through GetAsync. A
 * load first enters its type in tablesBeingLoaded under the write lock, then LoadTableAsync reads
 * and parses with no lock held, and last the table moves to tablesInstances through OnMainThread
 * while the plug-ins are told. A second request for a table under way waits for it on the async
 * path and throws on the synchronous one. ClearEntireCache empties both dictionaries, so that
 * later requests load anew.
 */
using System.Collections.Concurrent;
using Foundation.Core;
using Rules.Configuration;

namespace Foundation.Config;

/// <summary>
/// Loads tables side by side and keeps them. Files are read and parsed with no lock held; tables come into force on the main thread,
/// so that no plug-in waits for the main thread while the lock is taken.
/// </summary>
public abstract partial class BaseConfigurationLoader(IDataParser dataParser, IFileReader reader) : IConfigurationLoader, IConfigurationInternalProvider
{
    // A table that was left out counts as loaded and is null.
    private readonly ConcurrentDictionary<Type, ITable?> tablesInstances = new();
    /// <summary>
    /// Touched only under the write lock. A task in it ends when its load is over, so that another
    /// preload can wait for it.
    /// </summary>
    private readonly Dictionary<Type, Task> tablesBeingLoaded = [];
    /// <summary>
    /// Recursive because plug-ins are called with the lock held and may call back in. A hook run
    /// under the read lock must not start a load or a clear: going from read to write on one thread
    /// throws.
    /// </summary>
    private readonly ReaderWriterLockSlim dataLock = new(LockRecursionPolicy.SupportsRecursion);

    public virtual T? Find<T>() where T : class, ITable
    {
        if (tablesInstances.TryGetValue(typeof(T), out var loaded)) return (T?)loaded;
        // An undeclared type gives null here, while GetAsync throws ArgumentException for it.
        return TableRuntimeInfo.GetTableRuntimeFromType(typeof(T)) is { } info ? (T?)LoadNow(info, reader.CanLoadSynchronously<T>) : null;
    }

    public virtual async Task<T?> GetAsync<T>() where T : class, ITable
    {
        await PreloadAsync(loadDependencies: true, [typeof(T)], null);
        return (T?)tablesInstances.GetValueOrDefault(typeof(T));
    }

    public virtual void ClearEntireCache() => Write(() =>
    {
        tablesBeingLoaded.Clear();
        tablesInstances.Clear();
        // Before the plug-ins are told, so that none of them gets an old table from
        // ConfigurationService.Find.
        ConfigurationService.ForgetTables();
        foreach (var plugin in ConfigurationService.Plugins) plugin.OnTablesCacheClear();
    });

    /// <summary>
    /// A table that isn't loaded is passed over. For many changes pass batchMode true and call
    /// TriggerOnTableDataModifiedEvent at the end: 50 replacements then tell each plug-in once, not
    /// 50 times.
    /// </summary>
    public virtual void ReplaceValueInTable(Type tableType, object key, string columnName, object? value, bool batchMode) => Read(() =>
    {
        tablesInstances.GetValueOrDefault(tableType)?.ReplaceValue(key, columnName, value);
        if (!batchMode) TellOfChange();
    });

    public virtual bool IsLoaded(Type tableType) => tablesInstances.ContainsKey(tableType);

    public virtual void TriggerOnTableDataModifiedEvent() => Read(TellOfChange);

    private static void TellOfChange()
    {
        foreach (var plugin in ConfigurationService.Plugins) plugin.OnTableDataModified();
    }

    private ITable? LoadNow(TableRuntimeInfo info, Func<bool> canLoadSynchronously)
    {
        var promise = new TaskCompletionSource<ITable?>(TaskCreationOptions.RunContinuationsAsynchronously);
        // The entry claims the table for this call. When it is taken, waiting could block the main
        // thread that the other load needs to finish, so the call throws instead.
        if (!Write(() => tablesBeingLoaded.TryAdd(info.TableType, promise.Task)))
        {
            // It may have come into force since it was looked for.
            return tablesInstances.TryGetValue(info.TableType, out var arrived)
                ? arrived
                : throw new ConfigurationAccessDuringConfigurationLoadException(info.TableType);
        }
        try
        {
            ITable? table = null;
            // The main thread loads only what the reader can give without waiting; otherwise the
            // table stays null. Other threads block until the load ends, so its continuations must
            // not need the blocked thread's context.
            if (!EngineThreadDispatcher.IsMainThread || canLoadSynchronously())
                using (NoSynchronizationContextScope.Enter())
                    table = LoadTableAsync(info).GetAwaiter().GetResult();
            // Null is not kept, unlike in a preload, so the next Find tries again.
            if (table is null) Write(() => tablesBeingLoaded.Remove(info.TableType));
            else OnMainThread(() => Write(() =>
            {
                // Plug-ins come first: when one throws, the table never comes into force and the
                // catch below frees its entry for another try.
                TellOfTable(table, info);
                tablesInstances[info.TableType] = table;
                tablesBeingLoaded.Remove(info.TableType);
            })).GetAwaiter().GetResult();
            promise.SetResult(table);
            return table;
        }
        catch (Exception e)
        {
            Write(() => tablesBeingLoaded.Remove(info.TableType));
            promise.SetException(e);
            _ = promise.Task.Exception; // Most often nobody else waits for it.
            throw;
        }
    }

    /// <summary>
    /// Wraps what a plug-in throws, so that the failure carries the table's name; the restore event
    /// reports that name.
    /// </summary>
    private void TellOfTable(ITable? table, TableRuntimeInfo info)
    {
        try
        {
            foreach (var plugin in ConfigurationService.Plugins) plugin.OnProcessedTable(table, info, reader);
        }
        catch (Exception e) when (e is not TableLoadingException)
        {
            throw new TableLoadingException(info.Schema.TableName, e.ToString());
        }
    }

    private async Task<ITable?> LoadTableAsync(TableRuntimeInfo info)
    {
        // Only a Legacy table is left out for its version, before its file is read; others are
        // loaded whatever their version.
        if (!SchemaVersionManager.IsCompatibleVersion(info.Schema.SchemaVersion) && info.Schema.DataType == DataSourceType.Legacy) return null;
        try
        {
            var table = await dataParser.InjectData(info, reader).ConfigureAwait(false)
                ?? throw new TableLoadingException(info.Schema.TableName, "InjectData failed!");
            // The table is not in force yet, so asking this loader's Find for the same table here
            // throws.
            table.PostProcessData(this);
            return table;
        }
        catch (Exception e) when (e is not TableLoadingException)
        {
            throw new TableLoadingException(info.Schema.TableName, e.ToString());
        }
    }

    private static Task OnMainThread(Action action)
    {
        // Runs in place while no main thread is known. Here an exception is thrown directly, in
        // the queued case it comes through the task; callers that wait at once see no difference.
        if (!EngineThreadDispatcher.IsMainThreadKnown || EngineThreadDispatcher.IsMainThread)
        {
            action();
            return Task.CompletedTask;
        }
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        EngineThreadDispatcher.Invoke(() =>
        {
            try
            {
                action();
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        }, runImmediately: false);
        return done.Task;
    }

    /// <summary>
    /// The lock belongs to the thread that took it, so the action must end on that thread and
    /// cannot await. The same holds for Write.
    /// </summary>
    private void Read(Action action)
    {
        dataLock.EnterReadLock();
        try { action(); }
        finally { dataLock.ExitReadLock(); }
    }

    private void Write(Action action) => Write(() =>
    {
        action();
        return true;
    });

    private T Write<T>(Func<T> action)
    {
        dataLock.EnterWriteLock();
        try { return action(); }
        finally { dataLock.ExitWriteLock(); }
    }
}
