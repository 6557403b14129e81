using Dravik.UserProto;
using Engine.Container;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Net;
using Game.Accounts;

namespace Game.Session;

/// <summary>The game's one manager of its backend session: tells how the session fares, and fetches and stores what belongs to players.</summary>
public sealed class GameNetworkManager : DravikConnectionManager
{
    [Inject] private readonly ProfileManager profileManager = null!;

    public GameNetworkManager(DravikComm dravikComm, IGameSpecificMessageExtensionDeserializer gameSpecificDeserializer)
        : base(dravikComm, gameSpecificDeserializer, useSignedUserProperties: true)
    {
        SetupCommSettings();
        dravikComm.AddMessageListener<ConnectionError>(error => OnConnectionError?.Invoke(error));
    }

    public event Action? OnBeginSessionCreation;

    public event Action<CreateSessionResponse>? OnSessionCreated;

    public event Action<ConnectionError>? OnSessionCreateFailure;

    /// <summary>Whenever the server says that it ends the session, or refuses one.</summary>
    public event Action<ConnectionError>? OnConnectionError;

    /// <summary>After every close, wanted or not, on the thread that closed the connection.</summary>
    public event Action<CommCloseReason>? OnCommClosed;

    public new Task<(bool Success, ConnectionError.Types.Reason Reason)> ConnectToDravikAndCreateSessionAsync()
    {
        OnBeginSessionCreation?.Invoke();
        return base.ConnectToDravikAndCreateSessionAsync();
    }

    /// <summary>False when it could not be had: then the local profile stays as it was.</summary>
    public async Task<bool> UpdateUserProfileAsync()
    {
        if ((await UpdateProfileAsync(UserService.UserData?.UserId))?.Success is not { } profile || UserService.UserData is not { } record)
            return false;
        UserService.UserData = new UserData(record) { UserDisplayName = profile.DisplayName };
        await profileManager.LocalUserProfileManager.UpdateProfile(profile, record.FacebookUserId);
        return true;
    }

    public async Task UpdateOpponentProfileAsync(string opponentUserId)
    {
        profileManager.OpponentUserId = opponentUserId;
        // Until an answer comes he would have the last one's name and face.
        profileManager.ClearOpponent();
        // He may have left, and somebody else or a bot stand there by now.
        if ((await UpdateProfileAsync(opponentUserId))?.Success is { } profile && profileManager.OpponentUserId == opponentUserId)
            await profileManager.OpponentUserProfileManager.UpdateProfile(profile, null);
    }

    /// <summary>Null when there is no such profile, or no answer.</summary>
    public async Task<GetUserProfileResponse?> UpdateProfileAsync(string? userId)
    {
        if (string.IsNullOrEmpty(userId))
        {
            CrashReports.Reporter.LogException(new ArgumentException("UpdateProfileAsync: user id is empty or null"));
            return null;
        }
        var response = await DravikComm.AskAsync<GetUserProfileResponse>(new GetUserProfileRequest { UserId = userId });
        return response?.ResultCase == GetUserProfileResponse.ResultOneofCase.Success ? response : null;
    }

    /// <summary>False when no answer came: then the server may not know these settings.</summary>
    public async Task<bool> SendUpdateUserSettingsRequest(IEnumerable<KV> settings)
    {
        if (await DravikComm.AskAsync<UpdateUserSettingsResponse>(new UpdateUserSettingsRequest { SettingsUpdates = { settings } }) is not { } response)
            return false;
        profileManager.LocalUserProfileManager.UpdateFields(response.UpdatedSettings);
        return true;
    }

    protected override void OnDravikCommClosed(CommCloseReason closeReason)
    {
        base.OnDravikCommClosed(closeReason);
        OnCommClosed?.Invoke(closeReason);
    }

    protected override void OnCreateSessionSuccess(CreateSessionResponse response)
    {
        base.OnCreateSessionSuccess(response);
        OnSessionCreated?.Invoke(response);
    }

    protected override void OnCreateSessionFailure(ConnectionError error)
    {
        base.OnCreateSessionFailure(error);
        OnSessionCreateFailure?.Invoke(error);
    }
}
