namespace Game.Tabs;

/// <summary>Keeps header and footer open while tabs change.</summary>
public interface IHUDWindowsController
{
    /// <summary>Ends in the first frame in which both are open.</summary>
    Task EnterHeaderAndFooterWindowsAsync(Type subStateType, bool showFullPanel, bool showCurrencyButtons);

    /// <summary>For a tab that cannot be shown.</summary>
    void GotoMainMenu();
}
