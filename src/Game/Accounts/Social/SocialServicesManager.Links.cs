using Dravik.UserProto;
using Engine;
using Foundation.Core;

namespace Game.Accounts;

/// <summary>Social logins, and the links to the running account that they lead to.</summary>
public sealed partial class SocialServicesManager
{
    /// <summary>The player keeps this device's account: the pending link is sent again, with force.</summary>
    public void SendForcedLinkRequest(Action<bool> onLinkSuccess)
    {
        if (ongoingLinkService is null) return;
        onSocialLogin = onLinkSuccess;
        if (ongoingLinkService == facebookService) SendFacebookLinkRequest(true).Forget();
        else SendAppleLinkRequest(true).Forget();
    }

    /// <summary>The player takes the account found in a conflict. False when that conflict is over: nothing changes then.</summary>
    public bool UseCloudProgress(bool unlinkOtherAccount)
    {
        // The guest token is the only key to this device's account: without a link to another one it must stay.
        if (ongoingLinkService is not { } chosen) return false;
        // He gives up the account that plays. Where that is no guest's, the token may be another player's.
        if (UserService.UserData?.LoginRealm == CreateSessionUtils.GuestRealm) socialUserDataManager.DeleteGuestToken();
        if (unlinkOtherAccount) LogOutOf(chosen == facebookService ? AppleService : facebookService);
        EnterRealmOf(chosen);
        ongoingLinkService = null;
        return true;
    }

    /// <summary>Ends a pending link without calling back, and logs out of its provider.</summary>
    public void CancelConflict()
    {
        onSocialLogin = null;
        if (ongoingLinkService == facebookService && !dravikComm.Channel.IsOpen) socialUserDataManager.DeleteFacebookToken();
        else if (ongoingLinkService is { } service) LogOutOf(service);
        ongoingLinkService = null;
        OnConflictCanceled?.Invoke();
    }

    private void OnPaused(bool paused)
    {
        if (paused && ongoingLinkService is not null) DiscardLogin(ConnectionError.Types.Reason.InternalError);
    }

    private void OnQuit()
    {
        if (ongoingLinkService is not null) DiscardLogin(ConnectionError.Types.Reason.InternalError);
    }

    private void OnFacebookInitComplete()
    {
        facebookService.OnInitComplete -= OnFacebookInitComplete;
        if (facebookService.IsLoggedIn()) OnFacebookLoggedIn(facebookService.GetUserId(), facebookService.GetToken());
    }

    private void OnFacebookLoggedIn(string userId, string token)
    {
        socialUserDataManager.SaveFacebookToken(userId, token);
        if (hasSessionCreated)
        {
            ongoingLinkService = facebookService;
            SendFacebookLinkRequest(false).Forget();
            return;
        }
        socialUserDataManager.SaveLoginRealm(CreateSessionUtils.FacebookRealm);
        SocialLoginComplete(true);
    }

    private void OnFacebookLoginFailed() => FailFacebookLogin(SocialLoginError.Failure);

    private void OnFacebookLoginCancelled() => FailFacebookLogin(SocialLoginError.Cancel);

    private void FailFacebookLogin(SocialLoginError error)
    {
        facebookService.Logout();
        SocialLoginComplete(false);
        loginErrorResolver.ResolveLoginFailAsync(error).Forget();
    }

    private void OnFacebookLoggedOut()
    {
        socialUserDataManager.DeleteFacebookToken();
        socialUserDataManager.DeleteUserDisplayName();
        EndLinkOf(facebookService);
    }

    private void OnAppleLoggedIn()
    {
        if (hasSessionCreated)
        {
            ongoingLinkService = AppleService;
            SendAppleLinkRequest(false).Forget();
            return;
        }
        SocialLoginComplete(true);
        socialUserDataManager.SaveLoginRealm(CreateSessionUtils.AppleRealm);
    }

    private void OnAppleLoginFailed(AppleService.ErrorCode errorCode)
    {
        SocialLoginComplete(false);
        loginErrorResolver.ResolveLoginFailAsync(SocialLoginError.Failure).Forget();
    }

    private void OnAppleLoggedOut()
    {
        socialUserDataManager.DeleteAppleToken();
        socialUserDataManager.DeleteUserDisplayName();
        EndLinkOf(AppleService);
    }

    /// <summary>The session goes on: the next login is linked to the account that plays.</summary>
    private void EndLinkOf(ISocialService service)
    {
        if (ongoingLinkService == service) ongoingLinkService = null;
    }

    private void LogOutOf(ISocialService service)
    {
        if (service == facebookService) socialUserDataManager.DeleteFacebookToken();
        else socialUserDataManager.DeleteAppleToken();
        service.Logout();
    }

    /// <summary>A player logged in with both stays in the first one's realm.</summary>
    private void EnterRealmOf(ISocialService service)
    {
        if (service == facebookService) socialUserDataManager.SaveLoginRealm(CreateSessionUtils.FacebookRealm);
        else if (!CreateSessionUtils.IsFacebookLogin()) socialUserDataManager.SaveLoginRealm(CreateSessionUtils.AppleRealm);
    }

    private async Task SendFacebookLinkRequest(bool isForced) =>
        HandleLinkResponse(await socialServicesNetworkManager.SendFacebookLinkRequest(isForced), facebookService);

    private async Task SendAppleLinkRequest(bool isForced) =>
        HandleLinkResponse(await socialServicesNetworkManager.SendAppleLinkRequest(isForced), AppleService);

    private void HandleLinkResponse(LinkAccountResponse? response, ISocialService service)
    {
        // Cancelled meanwhile: the login that this is about has been forgotten.
        if (ongoingLinkService != service) return;
        switch (response?.ResultCase)
        {
            case LinkAccountResponse.ResultOneofCase.Success:
                ongoingLinkService = null;
                SocialLoginComplete(true);
                EnterRealmOf(service);
                SaveCredentials(response.Success.NewAccountCredentials);
                break;
            case LinkAccountResponse.ResultOneofCase.Conflict:
                SaveCredentials(response.Conflict.NewAccountCredentials);
                loginErrorResolver.ResolveLinkFail(response);
                break;
            default:
                // Refused, or no answer.
                LogOutOf(service);
                ongoingLinkService = null;
                SocialLoginComplete(false);
                if (response?.ResultCase == LinkAccountResponse.ResultOneofCase.Failure) loginErrorResolver.ResolveLinkFail(response);
                else loginErrorResolver.ResolveLoginFailAsync(SocialLoginError.Failure).Forget();
                break;
        }
    }

    private void SaveCredentials(NewAccountCredentials? credentials)
    {
        if (credentials?.ForCase == NewAccountCredentials.ForOneofCase.Apple)
        {
            AppleService.UpdateRefreshToken(credentials.Apple.SignedRefreshToken);
            socialUserDataManager.SaveAppleAlternateToken(credentials.Apple.AlternateToken);
        }
        else if (credentials?.ForCase == NewAccountCredentials.ForOneofCase.Facebook)
        {
            socialUserDataManager.SaveFacebookAlternateToken(credentials.Facebook.AlternateToken);
        }
    }
}
