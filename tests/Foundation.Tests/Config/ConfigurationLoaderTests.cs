/*
 * Checks how configuration tables are loaded from JSON files: all together, one by one, with
 * broken or missing files, with A/B test overlays, and as seen by observers of a row. The tests
 * write table files into the content folder of the stage, let the loop run a load and then ask
 * ConfigurationService for the result. Loaded tables stay cached, so a changed file shows after
 * ClearEntireCache or a new preload. The service and the A/B test implementation are static, which
 * is why some tests put a fresh implementation back at their end.
 */
using Engine;
using Foundation.Config;
using Rules.Configuration;
using Rules.Tables;

namespace Foundation.Tests.Config;

public class ConfigurationLoaderTests : ConfigStage
{
    private sealed class Percentages : IProgress<int>
    {
        /// <summary>
        /// Report adds to the list in the caller's own call, whereas Progress&lt;T&gt; would post
        /// its reports and could deliver them late or out of order.
        /// </summary>
        public readonly List<int> Seen = [];
        public void Report(int value) => Seen.Add(value);
    }

    [Fact]
    public void AllTablesLoadSideBySide()
    {
        var progress = new Percentages();
        var preload = ConfigurationService.PreloadAllAsync(progress);
        // While a preload is under way a synchronous Get throws instead of blocking or handing out
        // a table of a half-finished set.
        Assert.Throws<ConfigurationAccessDuringConfigurationLoadException>(ConfigurationService.Get<DeckSettings>);
        Loop.Run(preload, realTime: true);
        // One report per table, never falling, and the last one is 100.
        Assert.Equal(TableRuntimeInfo.AllTablesRuntimeInfo.Count, progress.Seen.Count);
        Assert.Equal(progress.Seen.Order(), progress.Seen);
        Assert.Equal(100, progress.Seen[^1]);
        Assert.NotEmpty(ConfigurationService.Get<DeckSettings>());
    }

    /// <summary>Has all files at once but one.</summary>
    private sealed class SlowReader(IFileReader files, string slowFile, Task ready) : IFileReader
    {
        public string ReadFileAsText(string fileName) => files.ReadFileAsText(fileName);
        public bool FileExists(string fileName) => files.FileExists(fileName);
        public bool CanLoadSynchronously<T>() => files.CanLoadSynchronously<T>();

        /// <summary>
        /// Holds back the one slow file until the test completes the task; other files pass
        /// straight through. The synchronous read is not held back.
        /// </summary>
        public async Task<string> ReadFileAsTextAsync(string fileName)
        {
            if (fileName == slowFile) await ready;
            return await files.ReadFileAsTextAsync(fileName);
        }
    }

    [Fact]
    public void WhoAsksForATableThatIsBeingLoadedGetsItWithTheOthers()
    {
        var ready = new TaskCompletionSource();
        // Holding back Languages keeps the whole preload open, although the table asked for below
        // has its own file at hand.
        ConfigurationService.Setup(new JsonConfigurationLoader(new SlowReader(new AssetCatalogReader("Configurations"), "table_Languages.json", ready.Task)));
        var preload = ConfigurationService.PreloadAllAsync();
        var asked = ConfigurationService.GetAsync<GachaBootPackRewards>();
        // Expected to run into its short limit: it gives the request time to finish too early,
        // which the next line rules out.
        Loop.RunUntil(() => asked.IsCompleted, limit: 0.3, realTime: true);
        Assert.False(asked.IsCompleted);
        ready.SetResult();
        // The waiting caller receives the very instance that the service hands out afterwards, so
        // the table was not loaded twice.
        Assert.Same(Loop.Run(asked, realTime: true), ConfigurationService.Get<GachaBootPackRewards>());
        Loop.Run(preload, realTime: true);
    }

    [Fact]
    public void OfSeveralBrokenTablesTheFirstIsTold()
    {
        var ready = new TaskCompletionSource();
        ConfigurationService.Setup(new JsonConfigurationLoader(new SlowReader(new AssetCatalogReader("Configurations"), "table_Languages.json", ready.Task)));
        File.WriteAllText(Table(Content, "Languages"), "");
        File.WriteAllText(Table(Content, "DeckSettings"), "");
        var preload = ((BaseConfigurationLoader)ConfigurationService.Loader).PreloadAsync(false, [typeof(Languages), typeof(DeckSettings)], null);
        // DeckSettings fails during this wait, while Languages is still held back. The error must
        // name Languages nevertheless, as the first in the list of types and not the first to fail
        // in time.
        Loop.RunUntil(() => preload.IsCompleted, limit: 0.3, realTime: true);
        ready.SetResult();
        Assert.Equal("Languages", Assert.Throws<TableLoadingException>(() => Loop.Run(preload, realTime: true)).TableName);
    }

    /// <summary>
    /// Shares its row type with DeckSettings, but is a table type that the loader has no entry for.
    /// </summary>
    private sealed class Unlisted : Table<int, DeckSetting>
    {
        public override int GetPrimaryKey(DeckSetting row) => row.Id;
    }

    [Fact]
    public void ATableThatDoesNotExistIsNamed()
    {
        // Get throws for an unknown table, whereas Find answers null.
        Assert.Contains("\"Unlisted\"", Assert.Throws<TableLoadingException>(ConfigurationService.Get<Unlisted>).Message);
        Assert.Null(ConfigurationService.Find<Unlisted>());

        // It costs those that were asked for together with it nothing.
        var loader = (BaseConfigurationLoader)ConfigurationService.Loader;
        // The unknown type ends the preload with an ArgumentException, but DeckSettings can still
        // be had afterwards.
        Assert.Throws<ArgumentException>(() => Loop.Run(loader.PreloadAsync(false, [typeof(DeckSettings), typeof(Unlisted)], null)));
        Assert.NotEmpty(ConfigurationService.Get<DeckSettings>());
    }

    [Fact]
    public void TheMainThreadCanLoadEachTableAtOnce()
    {
        var reader = new AssetCatalogReader("Configurations");
        Assert.True(reader.CanLoadSynchronously<DeckSettings>());
        Assert.False(reader.CanLoadSynchronously<string>());
        // Goes through the whole list of tables, so a new table whose file is missing from the
        // catalog fails here with its file name.
        Assert.All(TableRuntimeInfo.AllTablesRuntimeInfo, table => Assert.True(ZoAssetCatalog.KeyExists(table.Schema.FileName), $"names.json lacks \"{table.Schema.FileName}\""));
        // The content that the tests start from has a deck size of 11; other tests use that number
        // to recognise it.
        Assert.Equal(11, ConfigurationService.Get<DeckSettings>()[0].MaxDeckSize);
    }

    /// <summary>
    /// A null text stands for a deleted file. The others are an empty file, an object where an
    /// array of rows is expected, and a text in a number column, for which the message must name
    /// the column.
    /// </summary>
    [Theory]
    [InlineData(null, "table_DeckSettings")]
    [InlineData("", "failed to load!")]
    [InlineData("""{ "id": 1 }""", "Failed to deserialize json data!")]
    [InlineData("""[{ "max_deck_size": "many" }]""", "max_deck_size")]
    public void OneBadFileFailsTheLoadAndLeavesWhatWasThere(string? text, string told)
    {
        // Loaded first, so that the test can tell whether the failing preload replaces tables that
        // were already there. It must not: the same instance is returned at the end, although the
        // file of Languages is sound.
        Loop.Run(ConfigurationService.GetAsync<Languages>(), realTime: true);
        var before = ConfigurationService.Get<Languages>();
        if (text is null) File.Delete(Table(Content, "DeckSettings"));
        else File.WriteAllText(Table(Content, "DeckSettings"), text);

        var error = Assert.Throws<TableLoadingException>(() => Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true));
        Assert.Contains(told, error.Message);
        Assert.Equal("DeckSettings", error.TableName);
        Assert.Same(before, ConfigurationService.Get<Languages>());
    }

    /// <summary>
    /// One overlay entry is no object at all; the other is well formed but puts a text into a
    /// number column. Both are reported under the name of the table they change, not that of the
    /// overlay file.
    /// </summary>
    [Theory]
    [InlineData("[7]")]
    [InlineData("""[{ "column": "max_deck_size", "pk": { "id": 0 }, "segment_values": { "default": "many" } }]""")]
    public void ABrokenOverlayNamesItsTableAndIsForgottenOnceItIsGone(string text)
    {
        var overlay = Table(Content, "+abtest+DeckSettings");
        File.WriteAllText(overlay, text);
        ABTestService.Implementation = new DefaultABTestServiceImplementation();
        ABTestService.RegisterConfigurationABTestPlugin();
        var error = Assert.Throws<TableLoadingException>(() => Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true));
        Assert.Equal("DeckSettings", error.TableName);
        File.Delete(overlay);
        // With the overlay gone, the same loader must load all tables, so the failure may not be
        // remembered.
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        Assert.All(TableRuntimeInfo.AllTablesRuntimeInfo, table => Assert.True(((BaseConfigurationLoader)ConfigurationService.Loader).IsLoaded(table.TableType)));
        // The implementation is static, so a fresh one keeps the overlay plugin out of later
        // tests.
        ABTestService.Implementation = new DefaultABTestServiceImplementation();
    }

    private sealed class DeckObserver : EntityObserver<DeckSettings, DeckSetting, int>;

    [Fact]
    public void AnObserverFindsItsRowAgainAfterTheTablesWereLoadedAnew()
    {
        File.WriteAllText(Path.Combine(Content, "deck.json"), """{ "$type": "DeckObserver", "entityKey": 0 }""");
        var observer = (DeckObserver)Loop.Assets.Load<DataAsset>("deck").Result!;
        Assert.Equal(11, observer.Entity!.MaxDeckSize);
        File.WriteAllText(Table(Content, "DeckSettings"), """[{ "id": 0, "max_deck_size": 12 }]""");
        // The file has changed, but the table is cached, so the observer still shows 11. Once the
        // cache is cleared it must look its row up again by key and not hold on to the old one.
        Assert.Equal(11, observer.Entity.MaxDeckSize);
        ConfigurationService.ClearEntireCache();
        Assert.Equal(12, observer.Entity.MaxDeckSize);

        File.WriteAllText(Table(Content, "DeckSettings"), "[]");
        ConfigurationService.ClearEntireCache();
        // If the row is gone after a reload, reading Entity throws and names the key, instead of
        // returning the former row.
        Assert.Equal("Key \"0\" is not present in the configuration table!", Assert.Throws<KeyNotFoundException>(() => observer.Entity).Message);
    }

    [Fact]
    public void OverlaysChangeCellsBySegmentAndTestGroup()
    {
        // Two entries change the same cell: one by segment (13, or 20 for collectors), one by the
        // group of the test "bench" (15 for "long"). The key is written once as a number and once
        // as a text, and both must match row 0.
        File.WriteAllText(Table(Content, "+abtest+DeckSettings"), """
            [
              { "column": "max_deck_size", "pk": { "id": 0 }, "segment_values": { "default": 13, "collectors": 20 } },
              { "test": "bench", "column": "max_deck_size", "pk": { "id": "0" }, "group_values": { "long": 15 } }
            ]
            """);
        // Here the value for a segment is itself a test, so the default segment leads on to the
        // groups of "bank".
        File.WriteAllText(Table(Content, "+abtest+PointsBankSettings"), """
            [{ "column": "max_points", "pk": { "id": 0 }, "segment_values": { "default":
              { "test": "bank", "column": "max_points", "pk": { "id": 0 }, "group_values": { "Control": 70, "rich": 90 } } } }]
            """);
        var service = new DefaultABTestServiceImplementation();
        service.SetSelfAsImplementation();
        service.RegisterConfigurationABTestPlugin();
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        var settings = ConfigurationService.Get<DeckSettings>()[0];
        // Without any groups set, the segment default 13 holds for the deck, and the nested test
        // falls to its Control group, 70.
        Assert.Equal((13, 70), (settings.MaxDeckSize, ConfigurationService.Get<PointsBankSettings>()[0].MaxPoints));

        // The empty group is reported by an exception, but the valid one after it in the list
        // still takes effect: the row already in hand turns from 13 to 15 without a reload.
        Assert.Contains("Test name:empty Group: ", Assert.Throws<ArgumentNullException>(() => service.SetUserGroups([("empty", ""), ("bench", "long")])).Message);
        Assert.Equal(15, settings.MaxDeckSize);
        // Names just "bank", and yet "bench" still yields 15 below: a call adds to the known
        // groups and does not replace them.
        service.SetUserGroups([("bank", "rich")]);
        ConfigurationService.ClearEntireCache();
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        settings = ConfigurationService.Get<DeckSettings>()[0];
        Assert.Equal((15, 90), (settings.MaxDeckSize, ConfigurationService.Get<PointsBankSettings>()[0].MaxPoints));
        service.ActiveSegment = "collectors";
        // The value of an explicit segment, 20, outranks the 15 of the test group, again on a row
        // fetched before the change.
        Assert.Equal(20, settings.MaxDeckSize);

        ABTestService.Implementation = new DefaultABTestServiceImplementation();
        // Replacing the implementation must also take the plugin of the former one out of the
        // service.
        Assert.DoesNotContain(ConfigurationService.Plugins, plugin => plugin is ABTestConfigurationPlugin);
    }
}
