/*
 * Times two ways of loading the tables against parsing the same files as plain JSON, then looks
 * rows up through the service and through a bare dictionary. LoadAll steps the game loop by hand
 * until the asynchronous preload is done. It runs once more before the lookups, because they need
 * loaded tables.
 */
using Engine;
using Foundation.Config;
using Rules;
using Rules.Configuration;
using Rules.Tables;

namespace Bench.Config;

/// <summary>Loading all tables beside reading the same files as plain values, and reading rows beside a dictionary.</summary>
internal sealed class TableBenchmark : IBenchmark
{
    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        ConfigurationService.Setup(new JsonConfigurationLoader(new AssetCatalogReader("Configurations")));
        var folder = Path.Combine(loop.Assets.ContentFolder, "Configurations");
        string[] files = [.. TableRuntimeInfo.GetTableFilenames().Select(name => Path.Combine(folder, name))];

        measure.Compare("tables: load all", LoadAll, ReadAll, timesPerRound: 5);
        measure.Compare("tables: load all, as the server does", () => _ = new TableFolder(folder), ReadAll, timesPerRound: 5);

        LoadAll();
        var keys = ConfigurationService.Get<FootballerInfo>().Keys.ToArray();
        // Holds the same keys and rows, so that the difference is the cost of the service's Get
        // and the table's indexer.
        var plain = new Dictionary<int, FootballerInfoEntity>(ConfigurationService.Get<FootballerInfo>());
        measure.Compare("tables: 48 rows by their key", () => SumOf(keys, key => ConfigurationService.Get<FootballerInfo>()[key]), () => SumOf(keys, key => plain[key]));

        void LoadAll()
        {
            ConfigurationService.ClearEntireCache();
            var load = ConfigurationService.PreloadAllAsync();
            while (!load.IsCompleted) loop.Step();
            // The task is complete by now, so this does not block; it rethrows the exception of a
            // failed load.
            load.GetAwaiter().GetResult();
        }

        void ReadAll()
        {
            foreach (var file in files) Json.Deserialize(File.ReadAllText(file));
        }
    }

    private static int SumOf(int[] keys, Func<int, FootballerInfoEntity> find)
    {
        var sum = 0;
        foreach (var key in keys) sum += find(key).EnergyCost;
        return sum;
    }
}
