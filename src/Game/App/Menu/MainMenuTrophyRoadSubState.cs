using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Game.Progression;
using Game.Tabs;

namespace Game.App;

/// <summary>The trophy road fills the screen; its prizes are collected there.</summary>
public sealed class MainMenuTrophyRoadSubState(MainMenuStatesManager mainMenuStatesManager) : ZoState(mainMenuStatesManager)
{
    [Inject] private readonly TrophyRoadManager trophyRoadManager = null!;

    private TrophyRoadWindow? window;
    private bool isCollecting;

    /// <summary>When the road last came in with a prize less.</summary>
    private double collected = double.NegativeInfinity;

    public override async Task OnStateEnter()
    {
        await (mainMenuStatesManager.HUDWindowsController?.ExitHeaderAndFooterWindow() ?? Task.CompletedTask);
        await SetupWindow();
        // No other tab pushes it out.
        MenuScenery.Current?.Clear();
        GameUIManager.Instance.ExitAsync<LoadingWindow>().Forget();
    }

    public override async Task OnStateExit()
    {
        await LoadingWindow.ShowAsync();
        await GameUIManager.Instance.ExitAsync<TrophyRoadWindow>();
    }

    private async Task SetupWindow()
    {
        if (await trophyRoadManager.GetTrophyRoadStateAsync(new CancellationTokenSource()) is not { } road)
        {
            CloseWindow();
            return;
        }
        var data = new TrophyRoadWindowData(road, CloseWindow, points => CollectReward(points).Forget());
        if (window.Exists()) await window.SetupAsync(data);
        else await GameUIManager.Instance.EnterAsyncWithParameters<TrophyRoadWindow>(opened =>
        {
            // Whoever is quick collects a prize before the window is in.
            window = opened;
            return opened.SetupAsync(data);
        });
        trophyRoadManager.MarkStadiumSeen();
    }

    private void CloseWindow() => mainMenuStatesManager.TransitionTo<MainMenuInitialSubState>();

    /// <summary>Pressed again before the answer, it claims nothing more. With the answer the road moves, and a double click may meet another prize.</summary>
    private async Task CollectReward(uint pointsRequired)
    {
        if (isCollecting || Time.RealNow - collected < EventSystem.DoubleClickSeconds) return;
        isCollecting = true;
        try
        {
            await trophyRoadManager.TryCollectReward(pointsRequired);
            if (window.Exists()) await SetupWindow();
        }
        finally
        {
            (isCollecting, collected) = (false, Time.RealNow);
        }
    }
}
