using Foundation.Promotions;
using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Footballers;
using Game.Packs;
using Game.Progression;
using Game.Session;
using Game.Shop;
using Game.Tabs;

namespace Game.App;

/// <summary>The main menu: one state of the game, whose tabs are states of a machine of their own.</summary>
public sealed class MainMenuState(
    ZoStatesManager statesManager, MatchRewardManager matchRewardManager, LoginManager loginManager, GameNetworkManager networkManager,
    DeckManager deckManager, GdprManager gdprManager) : ZoState(statesManager), IMainMenu
{
    [Inject] private readonly ProfileManager profileManager = null!;
    [Inject] private readonly IWyxViewContainer wyxViewContainer = null!;
    [Inject] private readonly HorizontalSwipeInputManager swipeInputManager = null!;
    [Inject] private readonly SoccerEventsDelegate eventsDelegate = null!;

    /// <summary>Follows the tabs only, and only once the machine has taken up the change.</summary>
    private Type activeSubState = typeof(MainMenuInitialSubState);

    private MainMenuHUDWindowsController hudWindowsController = null!;
    private readonly MainMenuSettings mainMenuSettings = new(gdprManager.AccountDeletion);

    public MainMenuStatesManager MainMenuStatesManager { get; private set; } = null!;

    public override async Task OnStateEnter()
    {
        ImageFetcher.ClearCache();
        AudioEvents.backgroundmusicEvent.TriggerIfNotPlaying(1.0f, 0.0f);
        // A match has shown the players in its own way.
        profileManager.SetLocalProfileProvider();
        matchRewardManager.AutomaticallyClaim(CancellationToken.None);
        await ZoSceneManager.Instance.LoadScene(nameof(Scenes.MainMenu));

        var transitions = new MainMenuUITransitionData(OnShop, OnDeck, OnMainMenu, OnClubs, OnEvents);
        hudWindowsController = new MainMenuHUDWindowsController(
            profileManager, OnSettings, GotoShop, transitions, CancellationToken.None);
        MainMenuStatesManager = GameLoop.Current.Scenes.FindFirst<MainMenuStatesManager>(includeInactive: true)!;
        MainMenuStatesManager.Initialize(hudWindowsController);
        await hudWindowsController.EnterHeaderAndFooterWindowsAsync(typeof(MainMenuInitialSubState), true, true);
        await GameUIManager.Instance.ExitAsync<LoadingWindow>();
        // What a match has brought is counted out where the player can see it.
        CurrencyUpdater.Announce();
        // It remembers the state in which each window left, and with it all that the state holds.
        GameUIManager.Instance.ResetHistory();
        eventsDelegate.OnMainMenuStateEnter();

        swipeInputManager.OnHorizontalSwipeFinished += OnHorizontalSwipeFinished;
        loginManager.OnLoginComplete += OnLoginCompleteHandler;
        loginManager.OnLogoutComplete += OnLogoutCompleteHandler;
        mainMenuSettings.OnChangeLogin += OnChangeLoginHandler;
        ApplicationEvents.Instance.Updated += OnUpdate;
        OpenPendingPacks().Forget();
    }

    public override async Task OnStateExit()
    {
        ApplicationEvents.Instance.Updated -= OnUpdate;
        mainMenuSettings.OnChangeLogin -= OnChangeLoginHandler;
        swipeInputManager.OnHorizontalSwipeFinished -= OnHorizontalSwipeFinished;
        loginManager.OnLoginComplete -= OnLoginCompleteHandler;
        loginManager.OnLogoutComplete -= OnLogoutCompleteHandler;

        MainMenuStatesManager.TransitionTo<MainMenuCleanSubState>();
        UnloadScene().Forget();
        await hudWindowsController.ExitHeaderAndFooterWindow();
    }

    public void GotoMainMenu() => hudWindowsController.GotoMainMenu();

    public void GotoShop(DisplayType? redirectDisplayType)
    {
        hudWindowsController.FooterWindow?.PlayShopAnimation();
        if (redirectDisplayType is { } section && GameLoop.Current.Scenes.FindFirst<ShopManager>() is { } openShop) openShop.ScrollToSection(section);
        else OnShop(redirectDisplayType);
    }

    public void OnShop(DisplayType? redirectDisplayType) => TryTransitionSubState(MainMenuTabs.Shop, redirectDisplayType);

    public void OnDeck() => TryTransitionSubState(MainMenuTabs.Deck);

    public void OnMainMenu() => TryTransitionSubState(MainMenuTabs.Home);

    public void OnClubs() => TryTransitionSubState(MainMenuTabs.Club);

    public void OnEvents() => TryTransitionSubState(MainMenuTabs.Events);

    public void OnSettings() => mainMenuSettings.Open(loginManager.IsAppleSupported(), loginManager.IsLoggedFacebook(), loginManager.IsLoggedApple());

    /// <summary>Offers come and go while the player is in the menu.</summary>
    private static void OnUpdate()
    {
        if (PromoManager.IsInitialized) PromoManager.UpdateCurrentTimestamp();
    }

    /// <summary>A pack that was won or bought and never opened.</summary>
    private async Task OpenPendingPacks()
    {
        await Wait.NextFrame();
        // Nobody would see it behind the splash, and the road may have opened for a new stadium.
        var splash = GameLoop.Current.Scenes.FindFirst<SplashLoadingWindow>();
        await Wait.Until(() => !IsInCharge || (!splash.Exists() && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)) && MainMenuStatesManager.GetActiveState() is MainMenuInitialSubState { IsInCharge: true }));
        if (!IsInCharge) return;
        var packs = WyxHelper.GetProductPropertyValuesInWalletForType("gacha");
        if (packs.Count > 0) await wyxViewContainer.Open(packs);
    }

    // The open tab must have begun to leave before its scene is gone.
    private async Task UnloadScene()
    {
        await Wait.Until(() => !MainMenuStatesManager.Exists() || MainMenuStatesManager.GetActiveState() is MainMenuCleanSubState);
        await ZoSceneManager.Instance.UnloadScene(nameof(Scenes.MainMenu));
    }

    private void TryTransitionSubState(string name, DisplayType? section = null)
    {
        // Nothing cuts off the opening of a pack. Behind the loading window the road may be on its way, which the player did not see when he pressed.
        if (MainMenuTabs.Find(name) is not { } tab || MainMenuStatesManager.HasState<MainMenuGachaOpeningSubState>() || GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow))) return;
        var animation = MainMenuUITransitionController.GetAppropriateUIEnterAnimationHash(activeSubState, tab.State);
        if (animation == 0) return;
        MainMenuStatesManager.TransitionTo(tab.State, state =>
        {
            activeSubState = tab.State;
            tab.Initialize(state, animation, section);
        });
    }

    private void OnHorizontalSwipeFinished(SwipeDirection direction)
    {
        var next = MainMenuUITransitionController.GetSubStateFromDirection((int)direction, activeSubState);
        if (next is null || next == activeSubState || !GameUIManager.Instance.IsUIOpen(typeof(MainMenuFooterWindow))) return;
        MainMenuUITransitionController.GetActionFromSubState(next)();
        hudWindowsController.FooterWindow?.PlayAnimation(next);
    }

    private void OnChangeLoginHandler(string realm)
    {
        mainMenuSettings.Close();
        loginManager.Update(realm);
    }

    private void OnLoginCompleteHandler(bool success)
    {
        if (success) OnLogoutCompleteHandler();
        // He may try again where he was.
        else OnSettings();
    }

    private void OnLogoutCompleteHandler()
    {
        deckManager.Clear();
        profileManager.Clear();
        if (PromoManager.IsInitialized) PromoManager.Cleanup();
        networkManager.CloseConnection();
        StatesManager.TransitionTo<LoginState>();
    }
}
