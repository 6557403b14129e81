/*
 * Tells the container which class serves each request, and registers the game's states and
 * windows. The Foundation base class calls the overrides; InstallProjectContextBindings does the
 * bulk of the work, with private methods for groups that belong together. Its last step publishes
 * the container in a static field, from which ResolveDependency serves objects built elsewhere.
 * Objects made here with new are queued for injection, since the container did not construct them.
 */
using Engine;
using Engine.Container;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Promotions;
using Foundation.StartUp;
using Foundation.Ui;
using Game.Accounts;
using Game.Footballers;
using Game.Match.Board;
using Game.Match.LevelEditor;
using Game.Match.Matchmaking;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Game.Packs;
using Game.Progression;
using Game.Session;
using Game.Shop;
using Game.Tutorial;
using Rules.Tables;
using Language = Rules.Tables.Language;

namespace Game.App;

/// <summary>The game's composition root: its bindings, states and windows, in their fixed order.</summary>
public sealed class GameInstaller : FoundationInstaller<GameUILayers, GameUIGroups, GameUIManager, Language, Languages>
{
    /// <summary>
    /// Null until InstallProjectContextBindings has reached its end, and shared by the whole
    /// process. A further installation would replace it.
    /// </summary>
    private static DiContainer? mainContainer;

    /// <summary>
    /// These four are set from outside through serialization and handed to the container as ready
    /// instances, so they must be filled before the bindings are installed.
    /// </summary>
    [Serialized] private CountryInfoCollection countryCollection = null!;
    [Serialized] private CoachInfo couchInfo = null!;
    [Serialized] private GenericPopupDataLoader genericPopupDataLoader = null!;
    [Serialized] private TimeBridge timeBridge = null!;

    /// <summary>For objects that the container did not build. Valid once the game's bindings have been installed.</summary>
    public static T ResolveDependency<T>() where T : class =>
        (mainContainer ?? throw new InvalidOperationException($"{typeof(T).Name} was asked for before the game was installed.")).Resolve<T>();

    /// <summary>
    /// The base class gets this deserializer, while GameNetworkManager is injected with another
    /// one, bound conditionally below. Both serve the same interface, so a change to one does not
    /// reach the other.
    /// </summary>
    protected override IGameSpecificMessageExtensionDeserializer CreateExtensionDeserializer() => new ZelmoraDravikDeserializer();

    protected override void InstallProjectContextBindings()
    {
        // The condition limits this binding to GameNetworkManager; a request for the interface
        // from another class is not answered by it.
        Container.Bind<IGameSpecificMessageExtensionDeserializer>().To<ZelmoraBrevaneDeserializer>().AsTransient().WhenInjectedInto<GameNetworkManager>();
        Container.Bind<WyxMessageReceiver>().AsSingle();
        Container.Bind<ZelmoraGameServer>().AsSingle();
        Container.Bind<ProfileManager>().AsSingle();
        Container.Bind<GameNetworkManager>().AsSingle();
        // NonLazy has the object built at start although nothing asks for it. Classes that work by
        // listening need this, or they would not exist when their events come.
        Container.Bind<GameNetworkManagerDisconnectionResolver>().AsSingle().NonLazy();
        Container.Bind<UnsavedWarning>().AsSingle().NonLazy();
        Container.Bind<GameplayNetworkManager>().AsSingle();
        Container.Bind<IAppleSignInService>().To<DefaultAppleSignInService>().AsSingle().NonLazy();
        Container.Bind<LoginManager>().AsSingle();
        Container.Bind<SocialServicesManager>().AsSingle();
        InstallPrivacy();
        Container.Bind<ZelmoraRequestService>().AsSingle();
        Container.Bind<DeckManager>().AsSingle();
        Container.Bind<FootballerUpgradeManager>().AsSingle();
        Container.Bind<FootballerUnlockManager>().AsSingle();
        Container.Bind<ZelmoraInputManager>().AsSingle();
        Container.Bind<HorizontalSwipeInputManager>().AsSingle();
        Container.Bind<IMatchRewardProcessor>().To<MatchRewardProcessor>().AsSingle();
        Container.Bind<MatchRewardManager>().AsSingle();
        Container.Bind<ServerTimestampConverter>().AsSingle().NonLazy();
        Container.Bind<CountryInfoCollection>().FromInstance(countryCollection);
        Container.Bind<CoachInfo>().FromInstance(couchInfo);
        Container.Bind<CrashReportCustomKeysLogger>().AsSingle();
        // The method runs when Footballers is requested, not now, so the manager may still be
        // missing while bindings are installed. It must exist by the first request, or the access
        // through Instance fails.
        Container.Bind<Footballers.Footballers>().FromMethod(_ => FootballersManager.Instance!.AllFootballers);
        Container.Bind<VersionValidator>().AsSingle().NonLazy();
        Container.Bind<FTUEDebugOptions>().AsSingle().NonLazy();
        Container.Bind<PointsBankManager>().AsSingle();
        Container.Bind<ProfileUserSettings>().AsSingle();
        Container.Bind<GenericPopupDataLoader>().FromInstance(genericPopupDataLoader);
        // Only ProfileManager receives the generator, and being transient it is not shared as a
        // single is.
        Container.Bind<IRandomBotProfileGenerator>().To<SoccerRandomBotProfileGenerator>().AsTransient().WhenInjectedInto<ProfileManager>();
        InstallPrizeRoad();
        InstallTrophyRoad();
        Container.Bind<SoccerGachaService>().AsSingle().NonLazy();
        InstallWyxViewContainer();
        InstallGameplayBindings();
        // Code that asks for the default delegate gets the soccer version, without having to know
        // of it.
        Container.Bind<DefaultWalletUpdateActionsDelegate>().To<SoccerWalletUpdateActionDelegate>().AsSingle();
        Container.Bind<PendingPurchaseWyxUpdateHandler>().AsSingle().NonLazy();
        Container.Bind<WalletHistoryManager>().AsSingle().NonLazy();
        InstallTrackers();
        InstallPromotionDelegates();
        // Comes last so that ResolveDependency cannot hand out anything from a container whose
        // bindings are still incomplete; until then it throws with the name of the type asked for.
        mainContainer = Container;
    }

    protected override void RegisterStates(ZoStatesManagerSetup setup)
    {
        // Used for every state here: instances are dropped on exit, so data that must outlive a
        // visit belongs in a bound manager and not in the state.
        const ZoStatesCachingMode discard = ZoStatesCachingMode.DiscardInstanceAfterExit;
        // The only registration that passes true. Its type argument names
        // EnvironmentSelectorState, which is registered in its own right on the next line.
        setup.RegisterState<FoundationInitializingState<EnvironmentSelectorState>>(true, discard);
        setup.RegisterState<EnvironmentSelectorState>(false, discard);
        setup.RegisterState<BootstrapState>(false, discard);
        setup.RegisterState<ConnectingState>(false, discard);
        setup.RegisterState<LoginState>(false, discard);
        setup.RegisterState<MainMenuState>(false, discard);
        setup.RegisterState<MatchmakingState>(false, discard);
        setup.RegisterState<PvPPreparationState>(false, discard);
        setup.RegisterState<PvPRoundResultState>(false, discard);
        setup.RegisterState<PvPMatchFinishState>(false, discard);
        setup.RegisterState<LevelEditorState>(false, discard);
        setup.RegisterState<LevelEditorPreparationState>(false, discard);
        setup.RegisterState<LevelEditorRoundResultState>(false, discard);
        setup.RegisterState<LevelEditorMatchFinishState>(false, discard);
        setup.RegisterState<ConfigurationLoadState>(false, discard);
        setup.RegisterState<ContentDownloadState>(false, discard);
        setup.RegisterState<DeckLoadState>(false, discard);
        setup.RegisterState<FTUEState>(false, discard);
        setup.RegisterState<FTUEPreparationState>(false, discard);
        setup.RegisterState<FTUERoundResultState>(false, discard);
        setup.RegisterState<FTUEPauseState>(false, discard);
        setup.RegisterState<FTUEMatchFinishState>(false, discard);
    }

    /// <summary>
    /// The rows live in WindowTable, so a new window needs no change here.
    /// </summary>
    protected override void RegisterUIs(UIManagerSetup<GameUILayers, GameUIGroups> setup) => WindowTable.Register(setup);

    /// <summary>
    /// Both listeners are built at start because they must be present before something happens to
    /// listen to. GdprManager waits until it is needed.
    /// </summary>
    private void InstallPrivacy()
    {
        Container.Bind<IUserPrivacyImplementation>().To<UserPrivacyImplementation>().AsSingle().NonLazy();
        Container.Bind<IUserAccountDeletionImplementation>().To<UserAccountDeletionImplementation>().AsSingle().NonLazy();
        Container.Bind<GdprManager>().AsSingle();
        Container.Bind<GdprSessionListener>().AsSingle().NonLazy();
        Container.Bind<AccountDeletionStatesListener>().AsSingle().NonLazy();
    }

    /// <summary>
    /// The trackers are built at start. Bound lazily, they would begin to count only when some
    /// class happened to ask for them.
    /// </summary>
    private void InstallTrackers()
    {
        Container.Bind<RetentionTracker>().AsSingle().NonLazy();
        Container.Bind<MatchTracker>().AsSingle().NonLazy();
        Container.Bind<SessionTimeTracker>().AsSingle().NonLazy();
    }

    private void InstallPromotionDelegates()
    {
        Container.Bind<ActionDelegate>().To<SoccerActionDelegate>().AsSingle();
        Container.Bind<UpdatableLayoutDelegate>().To<SoccerLayoutDelegate>().AsSingle();
        Container.Bind<SoccerProductInfoDelegate>().AsSingle();
        // Forwards to the binding above, so that both types lead to one object. Binding the base
        // type to the class a second time would risk two instances with separate state.
        Container.Bind<ProductInfoDelegate>().FromResolve<SoccerProductInfoDelegate>();
        Container.Bind<AssetCatalogDeliveryDelegate>().AsSingle();
        Container.Bind<AnalyticsDelegate>().To<OberranAnalyticsDelegate>().AsSingle();
        Container.Bind<LocalizationDelegate>().To<LocalizationServiceDelegate>().AsSingle();
        // It must hear of missing money before the offers that ask it.
        Container.Bind<DataAccessDelegate>().To<SoccerDataAccessDelegate>().AsSingle().NonLazy();
        Container.Bind<SoccerEventsDelegate>().AsSingle();
        // The same forwarding: a request by either type reaches the one SoccerEventsDelegate.
        Container.Bind<EventsDelegate>().FromResolve<SoccerEventsDelegate>();
    }

    /// <summary>
    /// The data provider and the manager exist from the start; the two reporters and the popup
    /// controller are made at their first use.
    /// </summary>
    private void InstallPrizeRoad()
    {
        Container.Bind<IPrizeRoadDataProvider>().To<PrizeRoadDataProvider>().AsSingle().NonLazy();
        Container.Bind<PrizeRoadManager>().AsSingle().NonLazy();
        Container.Bind<PrizeRoadEventReporter>().AsSingle();
        Container.Bind<PointsBankEventReporter>().AsSingle();
        Container.Bind<PointsRoadPopupController>().AsSingle();
    }

    private void InstallGameplayBindings()
    {
        // Three classes stand behind IGameplay, one per mode, so the interface alone does not
        // single one out. A further mode adds its line here, and its kickoff handler below.
        Container.Bind<IGameplay>().To<PvPGameplay>().AsSingle();
        Container.Bind<IGameplay>().To<LevelEditorGameplay>().AsSingle();
        Container.Bind<IGameplay>().To<FTUEGameplay>().AsSingle();
        Container.Bind<IMatchExits>().To<MatchExits>().AsSingle();
        Container.Bind<Team>().AsSingle();
        Container.Bind<TimeBridge>().FromInstance(timeBridge);
        Container.Bind<PVPKickoffHandler>().AsSingle();
        Container.Bind<FTUEKickoffHandler>().AsSingle();
        Container.Bind<LevelEditorKickoffHandler>().AsSingle();
        Container.Bind<LevelEditorGameplayConfigManager>().AsSingle();
        Container.Bind<ExitMatchController>().AsSingle();
    }

    private void InstallTrophyRoad()
    {
        Container.Bind<ITrophyRoadDataProvider>().To<TrophyRoadDataProvider>().AsSingle().NonLazy();
        Container.Bind<ITrophyRoadScreenOpener>().To<TrophyRoadScreenOpener>().AsSingle().NonLazy();
        Container.Bind<TrophyRoadManager>().AsSingle().NonLazy();
        // Made by hand because the static reporter service needs the object itself, not a binding.
        // Queuing it lets the container still supply its dependencies; without that they would
        // stay unset.
        var reporter = new TrophyRoadEventReporter();
        Container.QueueForInject(reporter);
        TrophyRoadEventReporterService.UpdateReporter(reporter);
    }

    private void InstallWyxViewContainer()
    {
        // Whatever a reward brings is shown in this order, each in a window of its own: a footballer, then the coins that came with him.
        IWyxViewHandler[] handlers =
        [
            new ProductViewHandler("footballer", "currency", "gacha"),
            new ProductViewHandler("currency", "footballer", "gacha"),
            new GachaViewHandler(),
            new GachaCardViewHandler(),
        ];
        IWyxContextDataViewHandler[] contextHandlers = [new BootsViewHandler()];
        // The container of views gets the same handler objects that are queued below, so what is
        // injected into them is there when it uses them.
        var views = new WyxViewContainer(handlers, contextHandlers);
        Container.Bind<IWyxViewContainer>().FromInstance(views);
        // Six objects are queued: four handlers, the view container and one context handler. A
        // handler added to either array is covered without a change here.
        foreach (var each in handlers.Append<object>(views).Concat(contextHandlers)) Container.QueueForInject(each);
    }
}
