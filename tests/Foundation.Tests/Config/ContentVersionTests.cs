/*
 * Checks the life of a content version from the moment the backend names it: download,
 * installation, use after a restart, the way back to an earlier version and the metrics about it.
 * Start plays the launch of the game with content version 1, and Update names a version and runs
 * the manager's download. Most tests publish a changed copy of the content on a local server,
 * update to it and compare the installed version and the deck size, which is 11 in the game's own
 * content. To play a restart, a test clears the configuration cache and calls Start again;
 * downloaded files and the remembered version survive this.
 */
using System.Net;
using System.Text.RegularExpressions;
using Engine;
using Foundation.Analytics;
using Foundation.Config;
using Foundation.Core;
using Foundation.Net;
using Foundation.StartUp;
using Rules.Configuration;
using Rules.Tables;

namespace Foundation.Tests.Config;

public class ContentVersionTests : ConfigStage
{
    private sealed class Backend : IProtoNetworkHandler
    {
        /// <summary>
        /// Does nothing until the manager registers; from then on a test calls it to act as the
        /// server that names a version.
        /// </summary>
        public Action<int> NameVersion { get; private set; } = _ => { };
        public void RegisterToNewContentVersion(Action<int> callback) => NameVersion = callback;
    }

    private sealed class Metrics : DatadogManager
    {
        public Metrics() => (Endpoint, AppId) = ("https://metrics.localhost/client_metrics", "game");
    }

    /// <summary>As a game may bind it in place of the usual one.</summary>
    private sealed class OwnManager(ZoAssetCatalogProjectSpecificSettings settings, IProtoNetworkHandler connection) : ZoAssetCatalogManager(settings, connection)
    {
        /// <summary>
        /// Records each installation in order, including those that go back to an earlier version.
        /// </summary>
        public List<int> Installed { get; } = [];
        public override void OnNewContentInstalled(int installedContentVersion) => Installed.Add(installedContentVersion);
    }

    private readonly ContentServer server = new();
    private readonly Backend backend = new();
    private OwnManager manager = null!;

    /// <summary>
    /// The server is created by a field initializer and so already has its address when Start
    /// writes it into the settings.
    /// </summary>
    public ContentVersionTests() => Start();

    public override void Dispose()
    {
        server.Dispose();
        BuildEnvironmentRouter.Instance = null;
        LocalizationService.Implementation = null!;
        base.Dispose();
    }

    private static int DeckSize => ConfigurationService.Get<DeckSettings>()[0].MaxDeckSize;

    /// <summary>
    /// Writes the environment and settings files anew, drops the static catalog state and builds a
    /// fresh manager. The order matters: the manager must be initialized before the tables are
    /// loaded, since it decides which content version they come from. If a table is broken, the
    /// exception comes out of here.
    /// </summary>
    private void Start()
    {
        ZoAssetCatalog.Reset();
        Loop.Assets.InstalledFolder = null;
        var folder = Path.Combine(Content, "resources");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "environment.json"), $$"""
            { "$type": "BuildEnvironmentSettings", "displayName": "Test", "dataStorageEndPoint": "{{server.Address}}",
              "assetCatalogProfile": { "generationVersion": "g1", "contentVersion": 1 } }
            """);
        File.WriteAllText(Path.Combine(folder, "BuildEnvironmentRouter.json"), """{ "$type": "BuildEnvironmentRouter", "settings": ["resources/environment"] }""");
        File.WriteAllText(Path.Combine(folder, "updates.json"), """{ "$type": "ZoAssetCatalogProjectSpecificSettings" }""");
        BuildEnvironmentRouter.Instance = null;
        manager = new OwnManager(Loop.Assets.Load<ZoAssetCatalogProjectSpecificSettings>("resources/updates").Result!, backend);
        Loop.Run(manager.InitializeAsync(), realTime: true);
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
    }

    /// <summary>
    /// Returns null if the manager sees nothing to do, because the version is already in force or
    /// was given up; otherwise the result tells whether it succeeded.
    /// </summary>
    private ContentDownloadOperationResult? Update(int version)
    {
        backend.NameVersion(version);
        return Loop.Run(manager.DownloadAndApplyConfiguration(), realTime: true);
    }

    /// <summary>
    /// Returns an action, so that it can serve as the change before publishing or as the tampering
    /// afterwards.
    /// </summary>
    private static Action<string> DeckOf(int size) => folder => File.WriteAllText(Table(folder, "DeckSettings"), $$"""[{"id": 0, "max_deck_size": {{size}} }]""");

    [Fact]
    public void TheVersionThatTheServerNamesIsFetchedOnceAndStaysInForce()
    {
        server.Publish(2, Content, folder =>
        {
            DeckOf(12)(folder);
            foreach (var name in (string[])["Profile", "UserSettings"]) File.WriteAllText(Table(folder, name), "[ ]");
        });
        Assert.True(Update(2)!.Success);
        Assert.Equal((2, 12), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
        string[] tables = ["table_DeckSettings", "table_Profile", "table_UserSettings"];
        // Three changed tables and the catalog make four requests; unchanged files are taken from
        // the game's own content and not fetched.
        Assert.Equal([.. tables.Select(name => $"g1/2/Configurations/{name}.json"), "g1/2/desktop/catalog_2.json"], server.Requested.Order(StringComparer.Ordinal));

        ConfigurationService.ClearEntireCache();
        Start();
        // After the restart version 2 comes from the cache: the number of requests stays at 4, and
        // naming the version again yields null.
        Assert.Equal((2, 12), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
        Assert.Null(Update(2));
        Assert.Equal(4, server.Requested.Count);
    }

    [Fact]
    public void FormerVersionsGiveTheirRoomBack()
    {
        for (var version = 2; version <= 5; version++)
        {
            server.Publish(version, Content, DeckOf(10 + version));
            Update(version);
        }
        // After four updates the version in force and the one before it are left; 2 and 3 have
        // been removed.
        Assert.Equal(["catalog_4", "catalog_5"], Downloaded());
        // As the game before an update has left it.
        Directory.CreateDirectory(Path.Combine(Directory.GetDirectories(CatalogCache.CatalogCachePath).Single(), "g0", "catalog_5"));
        Update(5);
        // Naming the version in force again still cleans up: both catalog_4 and the folder of the
        // other generation, g0, are gone.
        Assert.Equal(["catalog_5"], Downloaded());
        Update(3);
        // A lower number is followed as well. Version 3 had been removed, so it is fetched again,
        // with its deck size of 10 + 3.
        Assert.Equal((3, 13), (ZoAssetCatalog.CurrentContentVersion, DeckSize));

        static IEnumerable<string> Downloaded() => Directory.GetDirectories(CatalogCache.CatalogCachePath, "catalog_*", SearchOption.AllDirectories).Select(folder => Path.GetFileName(folder)).Order();
    }

    /// <summary>
    /// A file can be named with or without its extension and then comes alone; the label
    /// "Configurations" covers both changed tables.
    /// </summary>
    [Theory]
    [InlineData("Configurations/table_DeckSettings", 1)]
    [InlineData("Configurations/table_DeckSettings.json", 1)]
    [InlineData("Configurations", 2)]
    public void OnlyWhatAKeyOrLabelNamesIsFetchedAhead(string keyOrLabel, int files)
    {
        server.Publish(2, Content, folder =>
        {
            DeckOf(12)(folder);
            File.WriteAllText(Table(folder, "Profile"), "[ ]");
        });
        Assert.Equal(files, Loop.Run(ZoAssetCatalog.DownloadCatalogContentAsync(2, [keyOrLabel]), realTime: true).Count);
    }

    [Fact]
    public void AWatcherTellsOnceOfEachPublishedVersion()
    {
        var watcher = new RemoteCatalogWatcher($"{server.Address}/g1");
        // As long as nothing is published, the answer is no and not an error. After version 2
        // appears, the first question gets a yes and the second a no.
        Assert.False(HasNewCatalog());
        server.Publish(2, Content);
        Assert.True(HasNewCatalog());
        Assert.False(HasNewCatalog());

        bool HasNewCatalog() => Loop.Run(watcher.HasNewCatalogAsync(), realTime: true);
    }

    [Fact]
    public void AHalfWrittenCatalogInTheCacheIsFetchedAnew()
    {
        server.Publish(2, Content, DeckOf(12));
        Update(2);
        // Leaves JSON that breaks off, as if writing had been interrupted. The server still has
        // version 2, so the restart can repair the cache.
        foreach (var file in Directory.GetFiles(CatalogCache.CatalogCachePath, "catalog_2.json", SearchOption.AllDirectories)) File.WriteAllText(file, "{ \"files\": {");
        ConfigurationService.ClearEntireCache();
        Start();
        Assert.Equal((2, 12), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
    }

    [Fact]
    public void AVersionWhoseCatalogCannotBeKeptDoesNotComeIntoForce()
    {
        server.Publish(2, Content, DeckOf(12));
        var settings = ZoAssetCatalog.Instance.Settings!;
        // A folder in the place of the catalog file makes saving it fail. The version must then
        // stay at 1 with the game's own folder, or the next start would look for a catalog that
        // was never kept.
        Directory.CreateDirectory(CatalogCache.GetCachedCatalogPath(settings.Environment, settings.GenerationVersion, 2));
        Loop.Run(ZoAssetCatalog.LoadAndInstallCatalogAsync(2), realTime: true);
        Assert.Equal((1, Content), (ZoAssetCatalog.CurrentContentVersion, Loop.Assets.Folder));
    }

    [Fact]
    public void AVersionThatIsGoneMakesWayForTheOneThatCameWithTheGame()
    {
        server.Publish(2, Content, DeckOf(12));
        Update(2);
        // With the cache emptied and the version withdrawn from the server, version 2 can be had
        // from nowhere, although it was the last in force. The start must not fail but fall back
        // to version 1.
        CatalogCache.CleanCachedAssetData();
        server.Withdraw(2);
        ConfigurationService.ClearEntireCache();
        Start();
        Assert.Equal((1, 11), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
    }

    [Fact]
    public void AFileThatDoesNotComeIsNoFaultOfItsVersion()
    {
        var texts = new FoundationLocalization<Rules.Tables.Language, Languages>();
        var picture = "";
        server.Publish(2, Content, folder =>
        {
            File.WriteAllText(Path.Combine(folder, "ball.svg"), "<svg/>");
            File.WriteAllText(Path.Combine(folder, "en_text.json"), """{ "ball": "Ball" }""");
        }, published =>
        {
            picture = Path.Combine(published, "ball.svg");
            // Moved away after publishing, so the catalog promises a file that the server answers
            // with 404.
            File.Move(picture, picture + ".away");
        });
        // Three failed downloads would be enough to give up faulty content, but a missing file is
        // no such fault: once it is back, the fourth attempt succeeds.
        for (var attempt = 0; attempt < 3; attempt++) Assert.False(Update(2)!.Success);
        File.Move(picture + ".away", picture);
        Assert.True(Update(2)!.Success);
        Assert.Equal(2, ZoAssetCatalog.CurrentContentVersion);
        // The texts are loaded again after the installation and may come later, hence the wait.
        Assert.True(Loop.RunUntil(() => LocalizationService.GetLocalizedText("ball") == "Ball", limit: 5, realTime: true), "The texts of the former version stayed.");
        GlobalEventDispatcher.RemoveSubscriber(texts);
    }

    [Fact]
    public void AFileThatIsNotWhatTheCatalogPromisedIsNotInstalled()
    {
        // The catalog is made for a deck size of 12, then the file is changed to 99. Both texts
        // have the same length, so the size alone would not give the change away.
        server.Publish(2, Content, DeckOf(12), afterwards: DeckOf(99));
        Update(2);
        Assert.Equal((1, 11), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
    }

    [Fact]
    public void ContentThatDoesNotLoadIsTakenBackAndGivenUpAfterThreeTimes()
    {
        server.Publish(2, Content, folder => File.WriteAllText(Table(folder, "DeckSettings"), "[{]"));
        for (var attempt = 0; attempt < 3; attempt++)
        {
            Assert.NotNull(Update(2));
            Assert.Equal((1, 11), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
        }
        Assert.Null(Update(2));
        // Each attempt installs version 2, fails to load its tables and goes back to 1. The fourth
        // call returns null and adds nothing.
        Assert.Equal([2, 1, 2, 1, 2, 1], manager.Installed);

        server.Publish(3, Content, DeckOf(13));
        // Giving up concerns version 2 alone; the next version is tried as usual.
        Update(3);
        Assert.Equal(13, DeckSize);
    }

    [Fact]
    public void WhatWasInstalledWhenTheProcessDiedIsTakenBackIfItDoesNotLoad()
    {
        server.Publish(2, Content, folder => File.WriteAllText(Table(folder, "DeckSettings"), "[{]"));
        // Installs without loading the tables, which is the state left behind if the process ends
        // between the two steps.
        Loop.Run(ZoAssetCatalog.LoadAndInstallCatalogAsync(2), realTime: true);

        ConfigurationService.ClearEntireCache();
        var error = Assert.Throws<TableLoadingException>(Start);
        // The failed start does not go back by itself: version 2 stays in force until the restore
        // is called with the error.
        Assert.Equal(2, ZoAssetCatalog.CurrentContentVersion);
        Loop.Run(ZoAssetCatalogManager.RestoreLastConfigurationAppliedSuccessfully(error), realTime: true);
        Assert.Equal((1, 11), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
    }

    [Fact]
    public void AFileOfTheGamesOwnContentThatCouldNotBeReadIsTriedOnceMore()
    {
        var (table, text) = (Table(Content, "DeckSettings"), File.ReadAllText(Table(Content, "DeckSettings")));
        ConfigurationService.ClearEntireCache();
        File.WriteAllText(table, "");
        // Here the broken table belongs to version 1, so there is no earlier version to go back
        // to. The restore has to load the same content again, which works because the file was
        // mended in between.
        var error = Assert.Throws<TableLoadingException>(Start);
        File.WriteAllText(table, text);
        Loop.Run(ZoAssetCatalogManager.RestoreLastConfigurationAppliedSuccessfully(error), realTime: true);
        Assert.Equal((1, 11), (ZoAssetCatalog.CurrentContentVersion, DeckSize));
    }

    [Fact]
    public void AnAttemptCountsAlsoWhenGoingBackFails()
    {
        server.Publish(2, Content, folder => File.WriteAllText(Table(folder, "DeckSettings"), "[{]"));
        // Breaks the game's own content too, so that the way back from version 2 fails as well and
        // Update throws. The attempts must still be counted, or the faulty version would be tried
        // without end.
        File.WriteAllText(Table(Content, "DeckSettings"), "");
        for (var attempt = 0; attempt < 3; attempt++) Assert.Throws<TableLoadingException>(() => Update(2));
        Assert.Null(Update(2));
    }

    [Fact]
    public void ContentWithoutAllTablesIsNeverInstalled()
    {
        // The published catalog lacks a table. This is noticed before installing, and a single
        // attempt is enough to give the version up, as the null below shows.
        server.Publish(2, Content, folder => File.Delete(Table(folder, "DeckSettings")));
        Update(2);
        Assert.Equal(1, ZoAssetCatalog.CurrentContentVersion);
        Assert.Null(Update(2));
    }

    [Fact]
    public void TheMetricsTellWhatBecameOfEachVersion()
    {
        var (formerHttp, service) = (Reporter.Http, new FakeService((HttpStatusCode.OK, "")));
        Reporter.Http = new HttpClient(service);
        new SceneObject("Metrics").AddComponent<Metrics>();
        server.Publish(2, Content, DeckOf(12));
        server.Publish(3, Content, folder => File.WriteAllText(Table(folder, "DeckSettings"), "[{]"));
        server.Publish(4, Content, folder => File.Delete(Table(folder, "DeckSettings")));
        // Version 2 is applied, 3 does not load and is taken back, 4 lacks a table, and 5 was
        // never published, so its download fails.
        for (var version = 2; version <= 5; version++) Update(version);
        var allCame = Loop.RunUntil(() => service.Bodies.Length >= 5, limit: 20, realTime: true);
        // Put back before the assertions, so that a failing one does not leave the fake service in
        // the static field.
        Reporter.Http = formerHttp;

        Assert.True(allCame);
        // Version 2 accounts for two of the five samples, the download and its time; its one file
        // has 33 bytes. Tag values are cut to 20 characters: TableLoadingException has 21 and
        // loses its last letter, HttpRequestException has exactly 20. The measured time differs
        // from run to run, so the pattern replaces it with #.
        Assert.Equal(
        [
            "game.config_download 1 type=client previous_version=1 next_version=2 resource_type=na operation=applied",
            "game.config_download_failure 1 current_content_version=2 target_content_version=5 reason=HttpRequestException",
            "game.config_download_time # type=client previous_version=1 next_version=2 resource_type=na files_downloaded=1 size=33",
            "game.config_key_mismatch 1 missing_key=Configurations/table current_content_version=2 target_content_version=4",
            "game.config_restore 1 faulty_content_version=3 fallback_content_version=2 reason=TableLoadingExceptio success=True faulty_table_name=DeckSettings",
        ], service.Samples.Select(sample => Regex.Replace(sample, "(?<=_time )[0-9]+", "#")));
    }
}
