using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Session;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.App;

/// <summary>Opens the connection and the session. Where the server refuses, its reason says how it goes on; nothing reconnects by itself.</summary>
public sealed class ConnectingState(ZoStatesManager statesManager, GameNetworkManager networkManager, SocialServicesManager socialServicesManager)
    : ZoState(statesManager)
{
    public override async Task OnStateEnter()
    {
        await LoadingWindow.ShowAsync();
        TryToConnect().Forget();
        MenuContent.ReadAheadAsync().Forget();
    }

    private async Task TryToConnect()
    {
        try
        {
            var (success, reason) = await networkManager.ConnectToDravikAndCreateSessionAsync();
            // An attempt may end long after the player has gone on.
            if (!IsInCharge) return;
            await GameUIManager.Instance.ExitAsync<LoginWindow>();
            if (success) await HandleSuccessConnection();
            else HandleFailedConnection(reason);
        }
        catch (Exception e)
        {
            Log.Exception(e, "connecting");
            if (IsInCharge) HandleFailedConnection(Reason.InternalError);
        }
    }

    // Without his profile the player would begin anew, and what he learns then would take the place of what he has learned.
    private async Task HandleSuccessConnection()
    {
        if (await networkManager.UpdateUserProfileAsync()) GoOnTo<ConfigurationLoadState>();
        else if (IsInCharge) HandleFailedConnection(Reason.InternalError);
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
                GenericPopupUtils.EnterCriticalErrorPopup(() => TryToConnect().Forget(), this, NoticeOf(reason)).Forget();
                break;
        }
    }

    /// <summary>Null when something just went wrong.</summary>
    private GenericPopupData? NoticeOf(Reason reason) =>
        networkManager.IsServerForeign ? GenericPopupDataLoader.Instance.ForeignServerPopupData
        : reason == Reason.SessionCreationTimeout ? GenericPopupDataLoader.Instance.FullServerPopupData
        : null;
}
