using Engine;
using Foundation.Ui;

namespace Game.Accounts;

/// <summary>Logins and logouts as the screens see them.</summary>
public sealed class LoginManager
{
    private readonly SocialServicesManager socialServicesManager;

    public LoginManager(SocialServicesManager socialServicesManager, IAppleSignInService appleSignInService)
    {
        this.socialServicesManager = socialServicesManager;
        AppleSignInService.Implementation = appleSignInService;
        // There is nothing left to choose.
        socialServicesManager.OnConflictCanceled += () => GameUIManager.Instance.ExitAsync<LoginConflictPopup>().Forget();
    }

    public event Action<bool>? OnLoginComplete;
    public event Action? OnLogoutComplete;

    public Task InitializeAsync(uint buildNumber, string facebookAppId, string[] facebookLoginPermissions) =>
        socialServicesManager.InitializeAsync(
            buildNumber, facebookAppId, facebookLoginPermissions, new ZelmoraSocialLoginErrorResolver(this, OnLinkAccount));

    public void OnGuestLogin() => socialServicesManager.LoginGuest(RaiseLoginComplete);

    public void OnFacebookLogin() => socialServicesManager.LoginFacebook(RaiseLoginComplete);

    public void OnAppleLogin() => socialServicesManager.LoginApple(RaiseLoginComplete);

    public void Logout(string loginRealm)
    {
        socialServicesManager.UnlinkAccount(loginRealm);
        OnLogoutComplete?.Invoke();
    }

    /// <summary>Connects the realm, or disconnects it when it is connected.</summary>
    public void Update(string loginRealm)
    {
        if (loginRealm == CreateSessionUtils.FacebookRealm && !IsLoggedFacebook()) OnFacebookLogin();
        else if (loginRealm == CreateSessionUtils.AppleRealm && !IsLoggedApple()) OnAppleLogin();
        else Logout(loginRealm);
    }

    public bool IsAppleSupported() => SocialServicesManager.AppleService.IsSupported();

    public bool IsLoggedFacebook() => socialServicesManager.IsLoggedInWithFacebook();

    public bool IsLoggedApple() => socialServicesManager.IsLoggedInWithApple();

    public void UseCloudProgress()
    {
        if (socialServicesManager.UseCloudProgress(true)) RaiseLoginComplete(true);
    }

    public void SendForcedLinkRequest(Action<bool> onLinkSuccess) => socialServicesManager.SendForcedLinkRequest(onLinkSuccess);

    private void OnLinkAccount(bool success) => RaiseLoginComplete(success);

    private void RaiseLoginComplete(bool success) => OnLoginComplete?.Invoke(success);
}
