using Engine;
using Game.Accounts;
using Game.Core;
using Game.Net;
using Game.Ui;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.App;

/// <summary>Opens the connection and the session. Where the server refuses, its reason says how it goes on; nothing reconnects by itself.</summary>
public sealed class ConnectingState(
    ZoStatesManager statesManager, GameNetworkManager networkManager, SocialServicesManager socialServicesManager, VersionValidator versionValidator)
    : ZoState(statesManager)
{
    private readonly VersionValidator versionValidator = versionValidator;

    public override async Task OnStateEnter()
    {
        _ = versionValidator;
        await GameUIManager.Instance.EnterAsync<LoadingWindow>();
        TryToConnect().Forget();
    }

    private async Task TryToConnect()
    {
        var (success, reason) = await Connect();
        // A former attempt may end long after the player has gone on.
        if (StatesManager.GetActiveState() != this) return;
        await GameUIManager.Instance.ExitAsync<LoginWindow>();
        if (success) await HandleSuccessConnection();
        else HandleFailedConnection(reason);
    }

    private async Task<(bool Success, Reason Reason)> Connect()
    {
        try
        {
            return await networkManager.ConnectToDravikAndCreateSessionAsync();
        }
        catch (Exception e)
        {
            Log.Exception(e, "connecting");
            return (false, Reason.InternalError);
        }
    }

    private async Task HandleSuccessConnection()
    {
        await networkManager.UpdateUserProfileAsync();
        StatesManager.TransitionTo<ConfigurationLoadState>();
    }

    // The disconnection resolver's popup stands over the refusals that lead to the login; its press goes there.
    private void HandleFailedConnection(Reason reason)
    {
        switch (reason)
        {
            case Reason.BadClientVersion:
            case Reason.ProtocolError:
            case Reason.LoggedInElsewhere:
            case Reason.Unauthorized:
                break;
            case Reason.BadAccountCredentials:
            case Reason.UserInDeletion:
                socialServicesManager.DeleteUserData();
                break;
            default:
                RequestUserToReconnect();
                break;
        }
    }

    private void RequestUserToReconnect()
    {
        var callbacks = new GenericPopupCallbacks(() => Reconnect().Forget());
        GameUIManager.Instance.EnterAsyncWithParameters<CriticalGenericPopup>(
            popup => popup.SetupAsync(GenericPopupDataLoader.Instance.ConfirmGenericErrorPopupData, callbacks)).Forget();

        async Task Reconnect()
        {
            await GameUIManager.Instance.ExitAsync<CriticalGenericPopup>();
            await TryToConnect();
        }
    }
}
