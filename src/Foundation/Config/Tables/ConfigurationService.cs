using Rules.Configuration;

namespace Foundation.Config;

public interface IConfigurationLoader : ITableProvider
{
    Task<T?> GetAsync<T>() where T : class, ITable;

    /// <param name="progress">Told whole percentages.</param>
    Task PreloadAllAsync(IProgress<int>? progress = null);

    void ClearEntireCache();

    /// <param name="batchMode">True: the plug-ins are not told.</param>
    void ReplaceValueInTable(Type tableType, object key, string columnName, object? value, bool batchMode);
}

/// <summary>The game's tables. What it gives stays valid after a new version was loaded, but is not given again.</summary>
public static class ConfigurationService
{
    private static readonly List<IConfigurationPlugin> PluginList = [];
    private static IConfigurationLoader? loader;
    private static volatile int generation = 1;

    public static IConfigurationLoader Loader =>
        loader ?? throw new InvalidOperationException("No tables can be read before ConfigurationService.Setup.");

    public static IReadOnlyList<IConfigurationPlugin> Plugins => PluginList;

    public static void Setup(IConfigurationLoader configurationLoader)
    {
        loader = configurationLoader;
        ForgetTables();
    }

    /// <exception cref="TableLoadingException">There is no such table.</exception>
    public static T Get<T>() where T : class, ITable => Find<T>() ?? throw TableLoadingException.Missing<T>();

    /// <summary>Null when there is no such table.</summary>
    public static T? Find<T>() where T : class, ITable
    {
        var current = generation;
        if (Known<T>.Latest is { } known && known.Generation == current) return known.Table;
        var table = Loader.Find<T>();
        if (table is not null) Known<T>.Latest = new Known<T>(table, current);
        return table;
    }

    public static Task<T?> GetAsync<T>() where T : class, ITable => Loader.GetAsync<T>();

    public static Task PreloadAllAsync(IProgress<int>? progress = null) => Loader.PreloadAllAsync(progress);

    public static void ClearEntireCache() => Loader.ClearEntireCache();

    public static void ReplaceValueInTable(Type tableType, object key, string columnName, object? value, bool batchMode) =>
        Loader.ReplaceValueInTable(tableType, key, columnName, value, batchMode);

    public static void AddPlugin(IConfigurationPlugin plugin) => PluginList.Add(plugin);

    public static void Remove(IConfigurationPlugin plugin) => PluginList.Remove(plugin);

    /// <summary>Loaders call it when their tables are no longer in force.</summary>
    internal static void ForgetTables() => Interlocked.Increment(ref generation);

    /// <summary>PERF: where each table is found without a search. Screens ask for rows one by one.</summary>
    private sealed record Known<T>(T Table, int Generation) where T : class, ITable
    {
        public static volatile Known<T>? Latest;
    }
}
