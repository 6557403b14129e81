using Rules.Configuration;

namespace Foundation.Config;

public abstract partial class BaseConfigurationLoader
{
    public virtual Task PreloadAllAsync(IProgress<int>? progress = null) =>
        PreloadAsync(loadDependencies: false, [.. TableRuntimeInfo.AllTablesRuntimeInfo.Select(info => info.TableType)], progress);

    /// <summary>Loads what is not there yet. All of it comes into force, or nothing when one table fails.</summary>
    /// <param name="loadDependencies">With the tables that these refer to.</param>
    public virtual async Task PreloadAsync(bool loadDependencies, IReadOnlyList<Type> tableTypes, IProgress<int>? progress)
    {
        // Each once: a table that is asked for twice would wait for itself.
        var tables = tableTypes.SelectMany(type => loadDependencies ? GetDependencies(type).Prepend(type) : [type]).Select(InfoOf).Distinct().ToArray();
        var operation = new Preload(progress);
        Write(() => Array.ForEach(tables, info => Register(operation, info)));
        operation.Start();

        try
        {
            await Task.WhenAll(operation.Awaited).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            // Of several failures the first table's is told, whichever came first.
            foreach (var loaded in operation.Awaited) await loaded.ConfigureAwait(false);
            await OnMainThread(() => Write(() =>
            {
                foreach (var (info, task) in operation.Started) Publish(info, task.Result);
            })).ConfigureAwait(false);
            operation.Ended.SetResult();
        }
        catch (Exception e)
        {
            Write(tablesBeingLoaded.Clear);
            operation.Ended.SetException(e);
            _ = operation.Ended.Task.Exception; // Most often nobody else waits for it.
            throw;
        }
    }

    public static IReadOnlyList<Type> GetDependencies(Type tableType) => InfoOf(tableType).GetTableDependencies();

    private static TableRuntimeInfo InfoOf(Type tableType) =>
        TableRuntimeInfo.GetTableRuntimeFromType(tableType) ?? throw new ArgumentException($"{tableType.FullName} is not a declared table.");

    private void Register(Preload operation, TableRuntimeInfo info)
    {
        if (tablesInstances.ContainsKey(info.TableType)) return;
        if (tablesBeingLoaded.TryGetValue(info.TableType, out var loading))
        {
            operation.Awaited.Add(loading);
            return;
        }
        operation.Add(info, () => LoadTableAsync(info));
        tablesBeingLoaded[info.TableType] = operation.Ended.Task;
    }

    private void Publish(TableRuntimeInfo info, ITable? table)
    {
        tablesInstances[info.TableType] = table;
        tablesBeingLoaded.Remove(info.TableType);
        TellOfTable(table, info);
    }

    /// <summary>One call's loads, and those of others that it waits for.</summary>
    private sealed class Preload(IProgress<int>? progress)
    {
        private readonly Lock gate = new();
        private readonly TaskCompletionSource started = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private int percentage;

        /// <summary>Whoever needs one of these tables, too, waits until all are in force.</summary>
        public TaskCompletionSource Ended { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public List<Task> Awaited { get; } = [];
        public List<(TableRuntimeInfo Info, Task<ITable?> Task)> Started { get; } = [];

        public void Add(TableRuntimeInfo info, Func<Task<ITable?>> load)
        {
            var task = Task.Run(async () =>
            {
                // Each table is a share of all: their number must be known first.
                await started.Task.ConfigureAwait(false);
                var table = await load().ConfigureAwait(false);
                Report();
                return table;
            });
            Started.Add((info, task));
            Awaited.Add(task);
        }

        public void Start() => started.SetResult();

        private void Report()
        {
            if (progress is null) return;
            lock (gate)
            {
                percentage = Math.Min(100, percentage + (int)MathF.Round(100f / Awaited.Count));
                progress.Report(percentage);
            }
        }
    }
}
