using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Net;
using Foundation.Ui;
using Game.Match.Modes;
using Game.Match.Server;
using Game.Session;
using Game.Tutorial;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.App;

/// <summary>The game's one answer to losing its backend or its match, on whatever screen: a popup, and from there back to the login.</summary>
public sealed class GameNetworkManagerDisconnectionResolver
{
    private readonly ZoStatesManager zoStatesManager;
    private readonly GameplayNetworkManager gameplayNetworkManager;
    private bool isApplicationFocused;
    private bool triedToShowPopupWhileUnFocused;

    /// <summary>What the server has said, if it was no trouble with the line.</summary>
    private Reason? refusal;

    /// <summary>The popup that tells of a loss, once there was one.</summary>
    private CriticalGenericPopup? told;

    public GameNetworkManagerDisconnectionResolver(
        GameNetworkManager gameNetworkManager, ZoStatesManager zoStatesManager, ZelmoraGameServer gameServer, GameplayNetworkManager gameplayNetworkManager)
    {
        (this.zoStatesManager, this.gameplayNetworkManager) = (zoStatesManager, gameplayNetworkManager);
        gameServer.OnConnectionLost += OnMatchConnectionLost;
        // Not before: states of the match that come before the login in the queue still need the pitch.
        zoStatesManager.AddEnterEventListener<LoginState>((_, _) => GameplayManager.Instance?.ExitGame(ExitReason.Disconnected));

        // The connection may be lost on any thread; windows and states belong to the main one.
        gameNetworkManager.OnCommClosed += reason => EngineThreadDispatcher.Invoke(() => OnCommClosed(reason), true);
        gameNetworkManager.OnConnectionError += error => EngineThreadDispatcher.Invoke(() => OnConnectionError(error), true);
        ApplicationEvents.Instance.Focused += OnFocused;
    }

    private void OnCommClosed(CommCloseReason reason)
    {
        if (!reason.UnexpectedClose) return;
        refusal = reason.ServerErrorReason;
        HandleDisconnection().Forget();
    }

    // The server hangs up when a match is over, and whoever is still on his way into one has a message of his own.
    private void OnMatchConnectionLost()
    {
        if (GameplayManager.Instance?.ActiveGameplay is null) return;
        if (gameplayNetworkManager.GameFinishedResponseHandler.IsGameFinishEventReceived || gameplayNetworkManager.GameCancelledResponseHandler.IsGameCancelled) return;
        HandleDisconnection().Forget();
    }

    // An old client is the version gate's business. After the other refusals the player may simply try again, where he is.
    private void OnConnectionError(ConnectionError error)
    {
        refusal = error.Reason;
        if (error.Reason is Reason.ProtocolError or Reason.BadAccountCredentials or Reason.LoggedInElsewhere
            or Reason.UserInDeletion or Reason.Unauthorized)
            HandleDisconnection().Forget();
    }

    private void OnFocused(bool isFocused)
    {
        isApplicationFocused = isFocused;
        if (!isFocused || !triedToShowPopupWhileUnFocused)
            return;
        triedToShowPopupWhileUnFocused = false;
        HandleDisconnection().Forget();
    }

    private async Task HandleDisconnection()
    {
        if (!isApplicationFocused)
        {
            triedToShowPopupWhileUnFocused = true;
            return;
        }

        // The lesson begins anew after the login, and no coach stands behind the popup.
        TutorialManager.Instance.CancelTutorial();
        // One loss has several signs. The manager opens no second popup while the first one stands.
        var (ui, popups) = (GameUIManager.Instance!, GenericPopupDataLoader.Instance);
        var entered = await ui.EnterAsyncWithParameters<CriticalGenericPopup>(popup => (told = popup).SetupAsync(
            Notice(popups), new GenericPopupCallbacks(() => ReturnToLogin(popup).Forget())));
        // Whoever is still connecting has a popup of his own, which leads on.
        if (entered is not null || told.Exists() || zoStatesManager.ActiveStateType == typeof(ConnectingState)) return;
        // Something else is asked there, such as by the store, and would leave the player in a dead menu.
        await Wait.Until(() => !ui.IsUIOpen(typeof(CriticalGenericPopup)));
        await HandleDisconnection();
    }

    private GenericPopupData Notice(GenericPopupDataLoader popups) => refusal switch
    {
        Reason.LoggedInElsewhere => popups.PlaysElsewherePopupData,
        Reason.BadAccountCredentials => popups.LoginErrorPopupData,
        Reason.UserInDeletion => popups.AccountDeletedPopupData,
        _ => popups.ConfirmGenericErrorPopupData,
    };

    private async Task ReturnToLogin(CriticalGenericPopup popup)
    {
        refusal = null;
        await GameUIManager.Instance!.ExitPopupsAsync();
        // While the popup still covers the screen that is left: nothing on it can be pressed, and no empty one shows before the login.
        await LoadingWindow.ShowAsync();
        // States that the match has queued by then would come after the login, without a pitch.
        if (await GameUIManager.Instance.ExitAsync(popup))
            zoStatesManager.TransitionTo(typeof(LoginState), _ => zoStatesManager.ClearTransitionsQueue());
    }
}
