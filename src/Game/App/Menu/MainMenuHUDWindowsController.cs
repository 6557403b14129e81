using Engine;
using Game.Accounts;
using Game.Shop;
using Game.Ui;

namespace Game.App;

/// <summary>Opens, refreshes and closes header and footer, which stay while tabs change.</summary>
public sealed class MainMenuHUDWindowsController(
    ProfileManager profileManager, Action onSettingsCallback, Action<DisplayType?>? gotoShopCallback,
    MainMenuUITransitionData mainMenuUITransitionData, CancellationToken cancellationToken)
{
    private MainMenuHeaderWindow? headerWindow;

    public MainMenuFooterWindow? FooterWindow { get; private set; }

    /// <summary>Ends in the first frame in which both are open.</summary>
    public Task EnterHeaderAndFooterWindowsAsync(Type subStateType, bool showFullPanel, bool showCurrencyButtons)
    {
        mainMenuUITransitionData.MainMenuSubStateType = subStateType;
        EnterHeaderWindowAsync(showFullPanel, showCurrencyButtons);
        EnterFooterWindowAsync();
        var ui = GameUIManager.Instance;
        return Wait.Until(() => ui.IsUIOpen(typeof(MainMenuHeaderWindow)) && ui.IsUIOpen(typeof(MainMenuFooterWindow)), cancellationToken);
    }

    public void EnterHeaderWindowAsync(bool showFullPanel, bool showCurrencyButtons)
    {
        var data = new MainMenuHeaderWindowData(showFullPanel ? onSettingsCallback : null, profileManager.GetLocalUserProfile())
        {
            ShowFullPanel = showFullPanel,
            ShowCurrencyButtons = showCurrencyButtons,
            GoToShopCallback = gotoShopCallback,
        };
        if (headerWindow.Exists())
        {
            headerWindow.SetupAsync(data).Forget();
            return;
        }
        GameUIManager.Instance.EnterAsyncWithParameters<MainMenuHeaderWindow>(window =>
        {
            headerWindow = window;
            return window.SetupAsync(data);
        }).Forget();
    }

    public void EnterFooterWindowAsync()
    {
        if (FooterWindow.Exists()) return;
        MainMenuUITransitionController.RegisterSubStateCallbacks(mainMenuUITransitionData);
        GameUIManager.Instance.EnterAsyncWithParameters<MainMenuFooterWindow>(window =>
        {
            FooterWindow = window;
            return window.SetupAsync(mainMenuUITransitionData);
        }).Forget();
    }

    public async Task ExitHeaderAndFooterWindow()
    {
        if (headerWindow is not null) await GameUIManager.Instance.ExitAsync<MainMenuHeaderWindow>();
        headerWindow = null;
        if (FooterWindow is not null) await GameUIManager.Instance.ExitAsync<MainMenuFooterWindow>();
        FooterWindow = null;
    }
}
