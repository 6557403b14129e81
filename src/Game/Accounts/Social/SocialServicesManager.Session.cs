using Dravik.UserProto;
using Foundation.Core;
using Foundation.Net;

namespace Game.Accounts;

/// <summary>What the connection and the server's session messages change.</summary>
public sealed partial class SocialServicesManager
{
    private const string IsPayer = "IsPayer";

    private void OnChannelStateChanged(IChannel channel, ChannelState state)
    {
        if (state != ChannelState.Open) return;
        channel.ChannelStateChanged -= OnChannelStateChanged;
        EngineThreadDispatcher.Invoke(() => facebookService.TryLogout(), true);
    }

    // At once and on the channel's thread: a server on the same machine answers before the next frame.
    private void OnChannelStateChangedHandler(IChannel channel, ChannelState state)
    {
        if (state != ChannelState.Open) return;
        dravikComm.RemoveListener<CreateSessionResponse>(OnCreateSessionResponse);
        dravikComm.RemoveListener<ConnectionError>(OnConnectionError);
        dravikComm.AddMessageListener<CreateSessionResponse>(OnCreateSessionResponse);
        dravikComm.AddMessageListener<ConnectionError>(OnConnectionError);
    }

    private void OnChannelClosed(IChannel channel, ChannelCloseReason reason) => EngineThreadDispatcher.Invoke(() =>
    {
        hasSessionCreated = false;
        DiscardLogin(ConnectionError.Types.Reason.InternalError);
    }, true);

    private void OnConnectionError(ConnectionError error)
    {
        hasSessionCreated = false;
        DiscardLogin(error.Reason);
    }

    private void OnCreateSessionResponse(CreateSessionResponse response)
    {
        SaveUserData(response);
        hasSessionCreated = true;
    }

    /// <summary>Cancels a pending link and, when the server has refused the login itself, forgets it.</summary>
    public void DiscardLogin(ConnectionError.Types.Reason reason)
    {
        if (ongoingLinkService is not null) CancelConflict();
        if (reason is not (ConnectionError.Types.Reason.LoggedInElsewhere or ConnectionError.Types.Reason.BadAccountCredentials)) return;
        // He may have both, and whoever plays next would go on with the other one.
        LogOutOf(facebookService);
        LogOutOf(AppleService);
        socialUserDataManager.DeleteUserDisplayName();
    }

    private static void SaveUserData(CreateSessionResponse response)
    {
        if (response.NewAccountCredentials is not { } credentials
            || credentials.ForCase == NewAccountCredentials.ForOneofCase.None) return;

        var record = UserService.UserData is { } current ? new UserData(current) : new UserData();
        HandOver(record, response.UserId);
        switch (credentials.ForCase)
        {
            case NewAccountCredentials.ForOneofCase.Apple:
                AppleService.UpdateRefreshToken(credentials.Apple.SignedRefreshToken);
                record.AppleAlternateToken = credentials.Apple.AlternateToken;
                record.LoginRealm = CreateSessionUtils.AppleRealm;
                break;
            case NewAccountCredentials.ForOneofCase.Facebook:
                record.FacebookAlternateToken = credentials.Facebook.AlternateToken;
                record.LoginRealm = CreateSessionUtils.FacebookRealm;
                break;
            case NewAccountCredentials.ForOneofCase.UserStore:
                if (credentials.UserStore.AuthToken.Length > 0) record.AuthToken = credentials.UserStore.AuthToken;
                record.LoginRealm = CreateSessionUtils.GuestRealm;
                // A link that the end of the last run cut off would look as if it had come about.
                record.FacebookToken = record.FacebookAlternateToken = record.FacebookUserId = record.AppleAlternateToken = null;
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(response), credentials.ForCase, "Unknown kind of new account credentials.");
        }
        UserService.UserData = record;
    }

    /// <summary>Whoever plays here has the same record, but whether he has ever paid is each player's own.</summary>
    private static void HandOver(UserData record, string userId)
    {
        if (record.UserId == userId) return;
        if (record.IsPayer) PersistenceService.Set(IsPayer, true, userId: record.UserId);
        (record.UserId, record.IsPayer) = (userId, PersistenceService.Get<bool>(IsPayer, userId: userId));
    }
}
