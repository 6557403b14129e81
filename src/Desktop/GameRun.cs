using System.Diagnostics;
using System.Net;
using System.Runtime;
using Desktop.Store;
using Dravik.UserProto;
using Engine;
using Engine.Container;
using Engine.Synthesis;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Match.LevelEditor;
using LocalServer;
using Microsoft.Data.Sqlite;
using Zelmora.Dravik.UserProto;

namespace Desktop;

/// <summary>One run of the game: its data folder, the server that it plays on, and the addresses that only a run knows.</summary>
internal sealed class GameRun : IDisposable
{
    public const string FirstScene = "OpeningScene";

    private readonly Options options;
    private readonly FileStream folderLock;
    private readonly LogFile log;
    private readonly Task saveFileCheck;

    private GameRun(Options options, string folder, FileStream folderLock)
    {
        this.options = options;
        this.folderLock = folderLock;
        ProfileOptimization.SetProfileRoot(folder);
        // A visit to somebody's server leaves the account at home alone.
        Engine.App.DataFolder = Path.Combine(folder, options.Server is { } visited ? $"visits/{visited.Split('#')[1][..16]}" : "home");
        log = new LogFile(Engine.App.DataFolder);
        LocalPersistenceService.SetBasePath();
        saveFileCheck = Task.Run(LocalPersistenceService.PutDamagedFilesAside);
        // What takes long at its first use is used while the window opens.
        Task.Run(ContentTypes.LearnMembers).Forget();
        Task.Run(static () => Recipe.Parse("""{ "layers": [{}] }""")).Forget();
        Task.Run(static () => (FromClient.Descriptor, FromClientExtension.Descriptor)).Forget();
        // Whatever the server writes there, nobody else on the machine reads it.
        SafeFile.CreateFolder(Path.Combine(folder, "server"));
        var content = AssetCatalog.FindContentFolder();
        Server = Task.Run(() => GameServer.StartAsync(new ServerSettings(Path.Combine(folder, "server"), content)
        {
            TeachesNewPlayers = options.TeachesNewPlayers, PublishedContentFolder = options.PublishedFolder,
            Country = LocalizationUtils.GetSystemLanguageComponents().RegionCode.ToUpperInvariant(),
        }));
    }

    /// <summary>The player's own.</summary>
    public Task<GameServer> Server { get; }

    /// <summary>Null when another game uses the folder already, because two would overwrite each other's files, or nobody may use it.</summary>
    /// <param name="refusal">The key of the sentence that tells why.</param>
    public static GameRun? Prepare(Options options, out string refusal)
    {
        refusal = "";
        var folder = options.DataFolder;
        try
        {
            SafeFile.CreateFolder(folder);
            return new GameRun(options, folder, new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            refusal = Explain(e, "start_without_folder");
            Log.Print($"{(IsInUse(e) ? "The game runs already with" : "Nothing can be kept in")} the data folder \"{folder}\". ({e.Message})");
            return null;
        }
    }

    /// <summary>Shows why there is no run.</summary>
    public static async Task RefuseAsync(GameLoop loop, string refusal)
    {
        await loop.Scenes.LoadAsync(FirstScene, LoadMode.Single);
        await loop.Scenes.FindFirst<SplashLoadingWindow>()!.ShowFailureAsync(refusal);
    }

    /// <summary>Shows the splash at once, and wakes the game as soon as the server answers.</summary>
    public async Task BeginAsync(GameLoop loop)
    {
        saveFileCheck.GetAwaiter().GetResult();
        SceneContext.Enable(loop.Scenes);
        await loop.Scenes.LoadAsync(options.Scene, LoadMode.Single);
        if (options.FakeLogin is { } user) OfferFakeLogins(user);
        try
        {
            await loop.Scenes.FindFirst<BoostrapLoader>()!.LoadBootstrapSceneAsync(LeadToServerAsync());
            // Who listens for the focus exists only now.
            await Wait.NextFrame();
            loop.RaiseFocus(true);
        }
        catch (Exception e)
        {
            // Such as a server that runs alone with the folder of the player's own.
            loop.Scenes.FindFirst<SplashLoadingWindow>()?.ShowFailureAsync(Explain(e, "start_failed")).Forget();
            throw;
        }
        LogHomeScreen().Forget();
    }

    public void Dispose()
    {
        try
        {
            Server.GetAwaiter().GetResult().DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(3));
        }
        catch (Exception e)
        {
            Log.Exception(e, "ending the server");
        }
        log.Dispose();
        folderLock.Dispose();
    }

    private static string Explain(Exception failure, string otherwise) => IsInUse(failure) ? "start_twice" : IsFull(failure) ? "start_on_full_disk" : otherwise;

    /// <summary>Or the player's share of it. SQLite may only say that the file for its shared memory can't grow.</summary>
    private static bool IsFull(Exception failure) => failure switch
    {
        IOException => (failure.HResult & 0xFFFF) is var number && (OperatingSystem.IsWindows() ? number is 39 or 112 : number is 28 or 69 or 122),
        SqliteException sqlite => sqlite.SqliteErrorCode == 13 || sqlite.SqliteExtendedErrorCode == 4874,
        _ => false,
    };

    /// <summary>Each system has its own number for a file that somebody else has locked.</summary>
    private static bool IsInUse(Exception failure) =>
        failure is IOException && (failure.HResult & 0xFFFF) == (OperatingSystem.IsWindows() ? 32 : OperatingSystem.IsMacOS() ? 35 : 11);

    /// <summary>As soon as it answers, the game learns where everything is that it asks for.</summary>
    private async Task LeadToServerAsync()
    {
        var own = await Server;
        // What the last start compiled from here on is compiled on another thread, before it is needed. Earlier all threads have enough to do.
        Task.Run(static () => ProfileOptimization.StartProfile("home-screen")).Forget();
        // It is on this machine, or on one that the player has named: a proxy may know neither.
        HttpClient.DefaultProxy = new WebProxy();
        if (options.IsDebug && options.Server is null) OfferLevelEditor(own);
        var environment = (BuildEnvironmentRouter.Instance ?? throw new InvalidOperationException("The content has no environments.")).Settings;
        environment.NetworkSettings.dravikEndpoint = $"tls://{options.Server ?? own.Invitation}";
        environment.VorrelEndPoint = $"https://{options.Server ?? own.Invitation}";
        environment.DataStorageEndPoint = options.VisitedContent ?? own.WebAddress;
        ProfileManager.ProfilePicturesBaseUrl = $"{own.WebAddress}/profiles/";
        FacebookGraphAPIModule.Host = $"{own.WebAddress}/facebook";
        CompanyPages.Register(own.WebAddress);
        ConsentLibrary.Register();
        RateLibrary.Register();
        (CompanyInfoManager.SupportDesk, CompanyInfoManager.ReviewsAddress) = (own.WebAddress, "reviews@localhost");
        VersionValidator.StorePage = $"{own.WebAddress}/update";
        LocalTelemetry.SendTo(own);
        if (options.IsDebug) LocalTelemetry.ShowLog();
        // Its receipts count on the player's own server only.
        var store = new StoreStandIn(options.Server is null ? own.Store.Sell : null, Engine.App.DataFolder);
        InAppPurchasesBindings.PlugIn = store;
        ZoDebugger.Register(store);
    }

    private static void OfferFakeLogins(string user)
    {
        (FacebookService.Sdk, AppleSignInBindings.PlugIn) = (new FakeSocialNetwork(user), new FakeAppleSignIn(user));
        ZoDebugger.Register(AppleSignInBindings.PlugIn);
    }

    /// <summary>Its rounds are played by the player's own server, which knows nobody who visits another one.</summary>
    private static void OfferLevelEditor(GameServer own)
    {
        BuildEnvironmentRouter.Instance?.SetBuildEnvironment(BuildEnvironment.Development);
        if (SharedSheets.Instance is { ExportAddress: not "" } shared) (GoogleSheetDownloader.ExportAddress, GoogleSheetDownloader.Sheets) = (shared.ExportAddress, shared.Sheets);
        else GoogleSheetDownloader.ExportAddress = $"{own.WebAddress}/sheets?gid=";
        var (user, password) = own.EditorAccess;
        ZoWebRequestServiceHelpers.WebRequestSettings = new TamsorelAuth { TamsorelUrl = $"{own.WebAddress}/requests", AuthUsername = user, AuthPassword = password };
    }

    private static async Task LogHomeScreen()
    {
        await Wait.Until(static () => GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow)) && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)));
        // Ends the record for the next start. Writing it takes as long as several frames.
        Task.Run(static () => ProfileOptimization.StartProfile("")).Forget();
        using var process = Process.GetCurrentProcess();
        Log.Info($"Home screen {(TimeProvider.System.GetLocalNow() - process.StartTime).TotalSeconds:0.00} s after the start, {process.WorkingSet64 >> 20} MB.");
    }
}
