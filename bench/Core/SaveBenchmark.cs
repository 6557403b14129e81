using Engine;
using Foundation.Core;
using MessagePack;

namespace Bench.Core;

/// <summary>Storing a thousand values and bringing them to the disk, beside one file of the same values, written anew and flushed.</summary>
internal sealed class SaveBenchmark : IBenchmark
{
    private const int Values = 1000;

    public void Run(Measure measure)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        App.DataFolder = folder;
        using var loop = new GameLoop();
        // Only the listing at the end of each round writes.
        var service = new LocalPersistenceService { SyncPeriod = TimeSpan.FromDays(1) };
        string[] keys = [.. Enumerable.Range(0, Values).Select(i => $"value {i}")];
        var plain = new Dictionary<string, int>();
        var file = Path.Combine(folder, "plain");
        var round = 0;

        measure.Compare("save files: 1,000 values to the disk", () =>
        {
            round++;
            foreach (var key in keys) service.Set(key, round, "bench", PersistenceScope.Device);
            service.GetDomains(PersistenceScope.Device);
        }, () =>
        {
            round++;
            foreach (var key in keys) plain[key] = round;
            using (var stream = File.Create(file + ".new"))
            {
                MessagePackSerializer.Serialize(stream, plain);
                stream.Flush(flushToDisk: true);
            }
            File.Move(file + ".new", file, overwrite: true);
        }, timesPerRound: 10);

        measure.Compare("save files: read one value", () => service.Get<int>(keys[0], "bench", PersistenceScope.Device), () => _ = plain[keys[0]]);
        Directory.Delete(folder, true);
    }
}
