using Foundation.Promotions;
using Engine;
using Foundation.Ui;
using Game.Accounts;
using Game.Tabs;

namespace Game.App;

/// <summary>Opens, refreshes and closes header and footer, which stay while tabs change.</summary>
/// <param name="cancellationToken">Cancelled when the menu closes. A tab that is still on its way in must not bring them back: they would stay for good, and lead nowhere.</param>
public sealed class MainMenuHUDWindowsController(
    ProfileManager profileManager, Action onSettingsCallback, Action<DisplayType?>? gotoShopCallback,
    MainMenuUITransitionData mainMenuUITransitionData, CancellationToken cancellationToken) : IHUDWindowsController
{
    private MainMenuHeaderWindow? headerWindow;
    private MainMenuHeaderWindowData? headerData;

    // Tabs may ask again while a window is still on its way.
    private Task headerEntry = Task.CompletedTask;
    private Task footerEntry = Task.CompletedTask;

    public MainMenuFooterWindow? FooterWindow { get; private set; }

    public Task EnterHeaderAndFooterWindowsAsync(Type subStateType, bool showFullPanel, bool showCurrencyButtons)
    {
        if (cancellationToken.IsCancellationRequested) return Task.CompletedTask;
        mainMenuUITransitionData.MainMenuSubStateType = subStateType;
        EnterHeaderWindowAsync(showFullPanel, showCurrencyButtons);
        EnterFooterWindowAsync();
        var ui = GameUIManager.Instance;
        return Wait.Until(() => ui.IsUIOpen(typeof(MainMenuHeaderWindow)) && ui.IsUIOpen(typeof(MainMenuFooterWindow)), cancellationToken);
    }

    public void EnterHeaderWindowAsync(bool showFullPanel, bool showCurrencyButtons)
    {
        headerData = new MainMenuHeaderWindowData(showFullPanel ? onSettingsCallback : null, profileManager.GetLocalUserProfile())
        {
            ShowFullPanel = showFullPanel,
            ShowCurrencyButtons = showCurrencyButtons,
            GoToShopCallback = gotoShopCallback,
        };
        if (headerWindow.Exists())
        {
            headerWindow.SetupAsync(headerData).Forget();
            return;
        }
        if (!headerEntry.IsCompleted) return;
        headerEntry = GameUIManager.Instance.EnterAsyncWithParameters<MainMenuHeaderWindow>(window =>
        {
            headerWindow = window;
            return window.SetupAsync(headerData);
        });
        headerEntry.Forget();
    }

    /// <summary>An upgrade brings the player experience, and perhaps a level, below an open header.</summary>
    public void RefreshProfile()
    {
        if (headerWindow.Exists()) headerWindow.UpdateProfile(profileManager.GetLocalUserProfile());
    }

    public void EnterFooterWindowAsync()
    {
        if (FooterWindow.Exists())
        {
            // Of several quick presses not every one has opened its tab.
            FooterWindow.PlayAnimation(mainMenuUITransitionData.MainMenuSubStateType);
            return;
        }
        if (!footerEntry.IsCompleted) return;
        MainMenuUITransitionController.RegisterSubStateCallbacks(mainMenuUITransitionData);
        footerEntry = GameUIManager.Instance.EnterAsyncWithParameters<MainMenuFooterWindow>(window =>
        {
            FooterWindow = window;
            return window.SetupAsync(mainMenuUITransitionData);
        });
        footerEntry.Forget();
    }

    public void GotoMainMenu()
    {
        FooterWindow?.PlayMainMenuAnimation();
        mainMenuUITransitionData.OnMainMenuCallback?.Invoke();
    }

    public Task ShowLoadingAsync() => LoadingWindow.ShowAsync();

    public Task HideLoadingAsync() => GameUIManager.Instance.ExitAsync<LoadingWindow>();

    public async Task ExitHeaderAndFooterWindow()
    {
        // They may still be on their way in.
        await Wait.Until(() => headerEntry.IsCompleted && footerEntry.IsCompleted);
        if (headerWindow is not null) await GameUIManager.Instance.ExitAsync<MainMenuHeaderWindow>();
        headerWindow = null;
        if (FooterWindow is not null) await GameUIManager.Instance.ExitAsync<MainMenuFooterWindow>();
        FooterWindow = null;
    }
}
