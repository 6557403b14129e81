namespace Game.Tabs;

/// <summary>Keeps header and footer open while tabs change.</summary>
public interface IHUDWindowsController
{
    /// <summary>Ends in the first frame in which both are open.</summary>
    Task EnterHeaderAndFooterWindowsAsync(Type subStateType, bool showFullPanel, bool showCurrencyButtons);

    /// <summary>For a screen that stands alone.</summary>
    Task ExitHeaderAndFooterWindow();

    /// <summary>For a tab that cannot be shown.</summary>
    void GotoMainMenu();

    /// <summary>Covers everything while a screen makes itself ready.</summary>
    Task ShowLoadingAsync();

    Task HideLoadingAsync();
}
