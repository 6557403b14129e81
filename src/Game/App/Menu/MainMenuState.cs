using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Packs;
using Game.Progression;
using Game.Session;
using Game.Shop;
using Game.Tabs;
using Game.Tutorial;

namespace Game.App;

/// <summary>The main menu: one state of the game, whose tabs are states of a machine of their own.</summary>
public sealed class MainMenuState(
    ZoStatesManager statesManager, MatchRewardManager matchRewardManager, LoginManager loginManager, GameNetworkManager networkManager, GdprManager gdprManager)
    : ZoState(statesManager), IMainMenu
{
    private readonly CancellationTokenSource closing = new();

    [Inject] private readonly ProfileManager profileManager = null!;
    [Inject] private readonly TrophyRoadManager trophyRoadManager = null!;
    [Inject] private readonly IWyxViewContainer wyxViewContainer = null!;
    [Inject] private readonly HorizontalSwipeInputManager swipeInputManager = null!;
    [Inject] private readonly SoccerEventsDelegate eventsDelegate = null!;
    [Inject] private readonly SoccerGachaService gachaService = null!;

    /// <summary>The last tab that was opened. Screens that are no tabs, such as the trophy road, leave it as it is.</summary>
    private Type activeSubState = typeof(MainMenuInitialSubState);

    private MainMenuHUDWindowsController hudWindowsController = null!;
    private readonly MainMenuSettings mainMenuSettings = new(gdprManager.AccountDeletion);

    public MainMenuStatesManager MainMenuStatesManager { get; private set; } = null!;

    public override async Task OnStateEnter()
    {
        ImageFetcher.ClearCache();
        PlayMusic();
        // Offers have stood still since he left: home asks at once which of them are due.
        OnUpdate();
        // A match has shown the players in its own way.
        profileManager.SetLocalProfileProvider();
        matchRewardManager.AutomaticallyClaim(CancellationToken.None);
        var isStadiumNew = trophyRoadManager.HasNewStadium;
        await ZoSceneManager.Instance.LoadScene(nameof(Scenes.MainMenu));

        var transitions = new MainMenuUITransitionData(OnShop, OnDeck, OnMainMenu, OnClubs, OnEvents);
        hudWindowsController = new MainMenuHUDWindowsController(
            profileManager, OnSettings, GotoShop, transitions, closing.Token);
        // The last menu may still be on its way out.
        MainMenuStatesManager = GameLoop.Current.Scenes.FindAll<MainMenuStatesManager>(includeInactive: true).Last();
        MainMenuStatesManager.Initialize(hudWindowsController);
        // A new stadium is shown first, on the trophy road, which takes the loading window away itself.
        if (!isStadiumNew)
        {
            await hudWindowsController.EnterHeaderAndFooterWindowsAsync(typeof(MainMenuInitialSubState), true, true);
            await GameUIManager.Instance.ExitAsync<LoadingWindow>();
        }
        // Its entries keep the states alive in which windows were closed.
        GameUIManager.Instance.ResetHistory();
        eventsDelegate.OnMainMenuStateEnter();

        swipeInputManager.OnHorizontalSwipeFinished += OnHorizontalSwipeFinished;
        loginManager.OnLoginComplete += OnLoginCompleteHandler;
        loginManager.OnLogoutComplete += OnLogoutCompleteHandler;
        mainMenuSettings.OnChangeLogin += OnChangeLoginHandler;
        profileManager.LocalUserProfileManager.OnUserProfileUpdated += hudWindowsController.RefreshProfile;
        ApplicationEvents.Instance.Updated += OnUpdate;
        new WaitingPacks(this, wyxViewContainer).OpenAsync().Forget();
    }

    public override async Task OnStateExit()
    {
        ApplicationEvents.Instance.Updated -= OnUpdate;
        profileManager.LocalUserProfileManager.OnUserProfileUpdated -= hudWindowsController.RefreshProfile;
        mainMenuSettings.OnChangeLogin -= OnChangeLoginHandler;
        swipeInputManager.OnHorizontalSwipeFinished -= OnHorizontalSwipeFinished;
        loginManager.OnLoginComplete -= OnLoginCompleteHandler;
        loginManager.OnLogoutComplete -= OnLogoutCompleteHandler;

        closing.Cancel();
        // Tabs that still wait would come in over the next menu.
        MainMenuStatesManager.ClearTransitionsQueue();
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

    /// <summary>As he wants it: whoever played before him may have had it the other way.</summary>
    private static void PlayMusic()
    {
        var audio = AudioManager.Instance;
        if (!audio.MusicEnabled) audio.StopAll(AudioSourcePoolType.Music);
        audio.SetVolume(AudioSourcePoolType.Music, 1);
        AudioEvents.backgroundmusicEvent.TriggerIfNotPlaying(1.0f, 0.0f);
    }

    /// <summary>Offers come and go while the player is in the menu.</summary>
    private static void OnUpdate()
    {
        if (PromoManager.IsInitialized) PromoManager.UpdateCurrentTimestamp();
    }

    // The open tab must have begun to leave before its scene is gone. One that has failed never does, and the next menu would find its machine.
    private async Task UnloadScene()
    {
        await Wait.Until(() => !MainMenuStatesManager.Exists() || MainMenuStatesManager.HasFailed || MainMenuStatesManager.GetActiveState() is MainMenuCleanSubState);
        // By its name it might be the next menu's.
        if (MainMenuStatesManager.Exists()) await GameLoop.Current.Scenes.UnloadAsync(MainMenuStatesManager.Owner.Scene!);
    }

    private void TryTransitionSubState(string name, DisplayType? section = null)
    {
        if (closing.IsCancellationRequested || MainMenuTabs.Find(name) is not { } tab) return;
        // Nothing cuts off the opening of a pack.
        if (gachaService.IsOpening || MainMenuStatesManager.HasState<MainMenuGachaOpeningSubState>()) return;
        // The trophy road may be on its way behind it, which the player did not see when he pressed.
        if (GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow))) return;
        // A tab may wait for a slow server while he presses others: the last one counts.
        MainMenuStatesManager.ClearTransitionsQueue();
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
        // A reward covers the tabs, though it is no popup.
        if (GameUIManager.Instance.IsUIOpen(typeof(RewardWindow))) return;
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
        if (success) LeaveForLogin().Forget();
        // He may try again where he was.
        else OnSettings();
    }

    private void OnLogoutCompleteHandler() => LeaveForLogin().Forget();

    private async Task LeaveForLogin()
    {
        TutorialManager.Instance.CancelTutorial();
        await LoadingWindow.ShowAsync();
        await GameUIManager.Instance.ExitPopupsAsync();
        profileManager.Clear();
        if (PromoManager.IsInitialized) PromoManager.SaveAllDataAndCleanup();
        networkManager.CloseConnection();
        StatesManager.TransitionTo<LoginState>();
    }
}
