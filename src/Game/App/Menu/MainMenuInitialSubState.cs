using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.Match.LevelEditor;
using Game.Match.Matchmaking;
using Game.Progression;
using Game.Tabs;

namespace Game.App;

/// <summary>The home tab.</summary>
public sealed class MainMenuInitialSubState(
    MainMenuStatesManager mainMenuStatesManager, ZoStatesManager zoStatesManager, ContentDownloadManager contentDownloadManager)
    : ZoState(mainMenuStatesManager)
{
    [Inject] private readonly HorizontalSwipeInputManager swipeInputManager = null!;
    [Inject] private readonly TrophyRoadManager trophyRoadManager = null!;

    private int enterAnimationHash = -1;
    private CancellationTokenSource? cancellationTokenSource;

    /// <summary>The player has pressed PLAY, and the menu closes in a moment.</summary>
    private bool isLeavingMenu;

    public void Initialize(int enterAnimationHash) => this.enterAnimationHash = enterAnimationHash;

    public override async Task OnStateEnter()
    {
        if (trophyRoadManager.HasNewStadium)
        {
            // Home would give it away before the road celebrates it.
            await LoadingWindow.ShowAsync();
            mainMenuStatesManager.TransitionTo<MainMenuTrophyRoadSubState>();
            TrophyRoadEventReporterService.TrophyRoadEventReporter?.ReportStadiumCollectEvent(new CancellationTokenSource());
            return;
        }
        mainMenuStatesManager.HUDWindowsController?.EnterHeaderAndFooterWindowsAsync(typeof(MainMenuInitialSubState), true, true).Forget();
        GameUIManager.Instance.EnterAsyncWithParameters<MainMenuWindow>(SetUp).Forget();
        // A match or the shop may have brought the coins that an upgrade waited for.
        InGameNotificationManager.Instance.ValidateNotifications();

        await contentDownloadManager.ApplyDownloadedContentAsync();
        cancellationTokenSource = new CancellationTokenSource();
        GameUIManager.Instance.ExitAsync<LoadingWindow>().Forget();
        swipeInputManager.Register();
        ShowNewStadium(cancellationTokenSource).Forget();
    }

    public override async Task OnStateExit()
    {
        swipeInputManager.Unregister();
        await GameUIManager.Instance.ExitAsync<MainMenuWindow>();
        cancellationTokenSource?.Cancel();
    }

    private async Task LeaveForAsync<T>() where T : ZoState
    {
        isLeavingMenu = true;
        await LoadingWindow.ShowAsync();
        OnStateExit().Forget();
        zoStatesManager.TransitionTo<T>();
    }

    /// <summary>The road opens by itself when the player has reached a stadium.</summary>
    private async Task ShowNewStadium(CancellationTokenSource left)
    {
        if (await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource()) is null) return;
        // Often the road is known before this state has been entered whole. While it is fetched, the player may go elsewhere.
        await Wait.Until(() => mainMenuStatesManager.GetActiveState() == this || !IsInCharge);
        if (!IsInCharge || isLeavingMenu) return;
        var reporter = TrophyRoadEventReporterService.TrophyRoadEventReporter;
        if (await trophyRoadManager.TryEnterTrophyRoad()) reporter?.ReportStadiumCollectEvent(left);
        else reporter?.ReportImpressionEvent(left);
    }

    private async Task SetUp(MainMenuWindow window)
    {
        Action? openEditor = BuildEnvironmentRouter.Instance?.BuildEnvironment == BuildEnvironment.Development ? () => LeaveForAsync<LevelEditorState>().Forget() : null;
        await window.SetupAsync(new MainMenuWindowData(openEditor, () => LeaveForAsync<MatchmakingState>().Forget()));
        window.EnterWithAnimation(enterAnimationHash);
        // Not awaited: a slow server must not keep the window from opening.
        window.InitializeTrophyRoad(trophyRoadManager.EnterTrophyRoad).Forget();
        window.InitializePointsBank(window.InitializePrizeRoad(forceRefresh: false)).Forget();
    }
}

/// <summary>Parks the machine while the menu is away.</summary>
public sealed class MainMenuCleanSubState(MainMenuStatesManager mainMenuStatesManager) : ZoState(mainMenuStatesManager);
