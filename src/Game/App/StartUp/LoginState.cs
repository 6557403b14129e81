/*
 * Initializes the login services, then either goes straight to the connection, when the user data
 * names a login realm, or clears away what the last player left and shows the login window. A
 * chosen login runs behind the loading window and reports back through OnLoginComplete, which
 * leads on to the connection or back to the login window. The subscription to that event ends with
 * the state.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.Packs;

namespace Game.App;

/// <summary>Makes sure that there is an account to connect with. Who has signed in before goes straight on.</summary>
public sealed class LoginState(ZoStatesManager statesManager, LoginManager loginManager, ProfileManager profileManager) : ZoState(statesManager)
{
    private const string Context = "login_menu";

    public override async Task OnStateEnter()
    {
        await LoadingWindow.ShowAsync();
        var settings = BuildEnvironmentRouter.Instance!.Settings;
        await loginManager.InitializeAsync((uint)BuildInfo.BuildNumber, settings.FacebookAppId, settings.FacebookLoginPermissions);
        // Each entry adds the handler once and OnStateExit takes it off; otherwise a second visit
        // would answer one login twice.
        loginManager.OnLoginComplete += OnLoginCompleteHandler;
        if (UserService.UserData?.LoginRealm is not null)
        {
            GoOnTo<ConnectingState>();
            return;
        }

        // Whoever comes now may be somebody else than the last player.
        profileManager.Clear();
        await GameUIManager.Instance.ExitAsync<RewardWindow>();
        await GameUIManager.Instance.ExitPopupsAsync();
        // Null stands for a login that is not available here; the guest login is passed in any
        // case.
        var data = new LoginWindowData(
            () => LoginWithLoadingAsync(loginManager.OnGuestLogin),
            FacebookService.IsAvailable ? () => LoginWithLoadingAsync(loginManager.OnFacebookLogin) : null,
            loginManager.IsAppleSupported() ? () => LoginWithLoadingAsync(loginManager.OnAppleLogin) : null,
            OnPrivacyPolicy, OnTermsAndConditions);
        await GameUIManager.Instance.EnterAsyncWithParameters<LoginWindow>(window => window.SetupAsync(data));
        await GameUIManager.Instance.ExitAsync<LoadingWindow>();
    }

    public override Task OnStateExit()
    {
        loginManager.OnLoginComplete -= OnLoginCompleteHandler;
        return Task.CompletedTask;
    }

    /// <summary>
    /// The login gives no result here; it comes through OnLoginCompleteHandler.
    /// </summary>
    private static void LoginWithLoadingAsync(Action login)
    {
        LoadingWindow.ShowAsync().Forget();
        login();
    }

    /// <summary>
    /// After a failure only the loading window goes, so the login window is there for another try.
    /// </summary>
    private void OnLoginCompleteHandler(bool success)
    {
        if (success) GoOnTo<ConnectingState>();
        else GameUIManager.Instance.ExitAsync<LoadingWindow>().Forget();
    }

    private static void OnPrivacyPolicy()
    {
        CompanyInfoManager.Instance.DisplayPrivacyPolicy();
        OberranInitializer.AddOnInitializeEvent(() => OberranEventFactory.ReportPrivacyPolicyConsent("click", "privacy_policy", Context));
    }

    private static void OnTermsAndConditions()
    {
        CompanyInfoManager.Instance.DisplayTermsAndConditions();
        OberranInitializer.AddOnInitializeEvent(() => OberranEventFactory.ReportPrivacyPolicyConsent("click", "terms_and_conditions", Context));
    }
}
