/*
 * Gives a match its ways out, to the main menu, login or connecting state, and the loading window
 * and header it shows meanwhile. State changes go to the states manager and windows to the UI
 * manager; nothing is remembered between calls, so the caller decides their order.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Match.Modes;
using Game.Shop;

namespace Game.App;

public sealed class MatchExits(
    ZoStatesManager statesManager, ProfileManager profileManager, CountryInfoCollection countries, SoccerEventsDelegate eventsDelegate) : IMatchExits
{
    /// <summary>What matches show of a player has no level.</summary>
    private UserProfileData HeaderProfile => new LocalProfileProvider(profileManager.LocalUserProfileManager, countries).GetLocalUserProfile();

    public void TellOfMatch() => eventsDelegate.OnMatchPlayed();

    public void ToMainMenu() => statesManager.TransitionTo<MainMenuState>();

    /// <summary>Covers first what is left: it takes its time to go.</summary>
    public void ToLogin()
    {
        // Not awaited: the transition is requested while the window may still be opening.
        LoadingWindow.ShowAsync().Forget();
        statesManager.TransitionTo<LoginState>();
    }

    public void ToConnecting() => statesManager.TransitionTo<ConnectingState>();

    public Task ShowLoadingAsync() => LoadingWindow.ShowAsync();

    public Task HideLoadingAsync() => GameUIManager.Instance.ExitAsync<LoadingWindow>();

    /// <summary>
    /// The null callback hides the settings button. Without a shop callback the currency buttons
    /// stay hidden too, although ShowCurrencyButtons defaults to true.
    /// </summary>
    public Task ShowHeaderAsync() => GameUIManager.Instance.EnterAsyncWithParameters<MainMenuHeaderWindow>(window =>
        window.SetupAsync(new MainMenuHeaderWindowData(null, HeaderProfile) { ShowFullPanel = false, CountsWinnings = false }));

    public Task HideHeaderAsync() => GameUIManager.Instance.ExitAsync<MainMenuHeaderWindow>();
}
