using Foundation.Core;

namespace Game.Accounts;

public sealed class FacebookService : ISocialService
{
    private string[] loginPermissions = [];
    private bool listensToOwnLogout;

    /// <summary>The component that new services use; the program chooses it.</summary>
    public static ISocialNetworkSdk Sdk { get; set; } = new UnavailableSocialNetwork();

    public static bool IsAvailable => Sdk.GetType() != typeof(UnavailableSocialNetwork);

    public event Action? OnInitComplete;
    public event Action? LoggedOut;
    public event Action? CancelledLogin;
    public event Action<string, string>? LoggedIn;
    public event Action? LoginFailed;

    /// <summary>True when the game is shown again.</summary>
    public event Action<bool>? OnEngineHide;

    public Task Initialize(string appId, string[] loginPermissions)
    {
        this.loginPermissions = loginPermissions;
        if (!listensToOwnLogout) LoggedOut += OnFacebookLoggedOut;
        listensToOwnLogout = true;
        if (Sdk.IsInitialized) InitCompleteHandler();
        else Sdk.Initialize(appId, HideEngineHandler, InitCompleteHandler);
        return Task.CompletedTask;
    }

    public void Login()
    {
        if (IsLoggedIn()) OnLoginSuccess();
        else Sdk.LogInWithReadPermissions(loginPermissions, AuthCallback);
    }

    public void Logout()
    {
        if (!IsLoggedIn()) return;
        Sdk.LogOut();
        LoggedOut?.Invoke();
    }

    public void TryLogout()
    {
        if (string.IsNullOrEmpty(UserService.UserData?.FacebookToken) && IsLoggedIn()) Sdk.LogOut();
    }

    public bool IsInitialized() => Sdk.IsInitialized;

    public bool IsLoggedIn() => Sdk.IsInitialized && Sdk.CurrentAccessToken is not null;

    public SocialAccessToken? CurrentAccessToken() => IsLoggedIn() ? Sdk.CurrentAccessToken : null;

    public string GetUserId() => Sdk.CurrentAccessToken?.UserId ?? "";

    public string GetToken() => Sdk.CurrentAccessToken?.Token ?? "";

    public void SetTargetAdsDataCollection(bool targetAdsConsent)
    {
        if (!Sdk.IsInitialized) return;
        if (targetAdsConsent) Sdk.SetDataProcessingOptions([]);
        else Sdk.SetDataProcessingOptions(["LDU"], 1, 1000);
        Sdk.SetAdvertiserTrackingEnabled(targetAdsConsent);
        Sdk.SetAutoLogAppEventsEnabled(targetAdsConsent);
    }

    private void InitCompleteHandler()
    {
        if (!Sdk.IsInitialized) return;
        Sdk.ActivateApp();
        OnInitComplete?.Invoke();
    }

    private void HideEngineHandler(bool isGameShown)
    {
        if (isGameShown) Sdk.ActivateApp();
        OnEngineHide?.Invoke(isGameShown);
    }

    private void AuthCallback(SocialLoginResult result)
    {
        if (result.IsCancelled) CancelledLogin?.Invoke();
        else if (string.IsNullOrEmpty(result.Error)) OnLoginSuccess();
        else LoginFailed?.Invoke();
    }

    private void OnLoginSuccess() => LoggedIn?.Invoke(GetUserId(), GetToken());

    private void OnFacebookLoggedOut() => SetTargetAdsDataCollection(false);
}
