/*
 * Turns a press of the back button into one action. A running tutorial step swallows it, then the
 * topmost window may handle it itself, then that window's layer decides, and only for windows
 * outside the popup and critical layers does the active game state count. The handler listens from
 * its creation until it is destroyed.
 */
using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Game.Match.Matchmaking;
using Game.Tutorial;

namespace Game.App;

/// <summary>What the back button does, by the topmost window and the game's state.</summary>
public sealed class BackButtonHandler : Component
{
    [Inject] private ZoStatesManager zoStatesManager = null!;

    private GameUIManager ui = null!;

    protected override void OnCreated()
    {
        ui = GameUIManager.Instance;
        ui.BackButtonSelected += OnBackButtonSelected;
    }

    protected override void OnDestroyed() => ui.BackButtonSelected -= OnBackButtonSelected;

    private void OnBackButtonSelected(object? sender, EventArgs eventArgs)
    {
        if (TutorialManager.Instance.IsStepRunning) return;
        // The order matters: a window that returns true here has dealt with the press, and neither
        // its layer nor the state is asked. With no window open nothing happens.
        if (ui.GetTopMostInstance() is not { } top || top.TryCustomBackButtonBehaviour()) return;
        switch (ui.GetLayerOfUI(top.GetType()))
        {
            case GameUILayers.Popup:
                ui.ExitTopAsync(GameUILayers.Popup).Forget();
                break;
            // A critical popup stays until it is answered by its own means.
            case GameUILayers.Critical:
                break;
            default:
                HandleState(top);
                break;
        }
    }

    private void HandleState(UIComponent top)
    {
        Log.Info($"[Back] Top most UI is {top} ({zoStatesManager.GetActiveState()})");
        switch (zoStatesManager.GetActiveState())
        {
            // The game is on its way elsewhere.
            case { IsInCharge: false }:
            // Null needs a case here, since the property pattern above does not match it.
            case null or BootstrapState or EnvironmentSelectorState or FoundationInitializingState<EnvironmentSelectorState>:
            case ConnectingState or ConfigurationLoadState or ContentDownloadState or DeckLoadState or FTUEState or MatchmakingState:
            case FTUEPreparationState or FTUERoundResultState or FTUEPauseState:
                break;
            case LoginState:
                GameLoop.Current.Host.Minimise();
                break;
            case MainMenuState menu:
                // On another tab the press leads home; only at home does it minimise the game.
                if (IsAtHome(top)) GameLoop.Current.Host.Minimise();
                else menu.GotoMainMenu();
                break;
            // Stands below the ignored states, so one of those would ignore the press even if it
            // were closable.
            case IClosable closable:
                closable.RequestToExit();
                break;
            default:
                zoStatesManager.TransitionTo<MainMenuState>();
                break;
        }
    }

    /// <summary>Header and footer may have come after the home screen.</summary>
    private bool IsAtHome(UIComponent top) =>
        top is MainMenuWindow || (top is MainMenuHeaderWindow or MainMenuFooterWindow && ui.IsUIOpen(typeof(MainMenuWindow)));
}
