using Engine;
using Foundation.Core;
using Foundation.Net;

namespace Game.Accounts;

/// <summary>
/// The account layer between the login screens and the server: performs the logins, links a social login to the running account,
/// and keeps the stored user record in step with what the server says.
/// </summary>
public sealed partial class SocialServicesManager
{
    private readonly DravikComm dravikComm;
    private readonly SocialServicesNetworkManager socialServicesNetworkManager;
    private readonly SocialUserDataManager socialUserDataManager;
    private ILoginErrorResolver loginErrorResolver = null!;
    private Action<bool>? onSocialLogin;

    /// <summary>The service whose link awaits the server or, in a conflict, the player.</summary>
    private ISocialService? ongoingLinkService;

    private bool hasSessionCreated;
    private bool isInitialized;

    public SocialServicesManager(DravikComm dravikComm)
    {
        AppleService = new AppleService();
        facebookService = new FacebookService();
        this.dravikComm = dravikComm;
        socialServicesNetworkManager = new SocialServicesNetworkManager(dravikComm);
        socialUserDataManager = new SocialUserDataManager(facebookService);
    }

    private static ISocialService facebookService = null!;

    public static AppleService AppleService { get; private set; } = new();

    public static FacebookService? FacebookService => facebookService as FacebookService;

    public event Action? OnConflictCanceled;

    /// <summary>Once in a run; later calls only renew build number and resolver.</summary>
    public async Task InitializeAsync(uint buildNumber, string facebookAppId, string[] loginPermissions, ILoginErrorResolver loginErrorResolver)
    {
        CreateSessionUtils.BuildNumber = buildNumber;
        this.loginErrorResolver = loginErrorResolver;
        if (isInitialized) return;

        RegisterEvents();
        if (!facebookService.IsInitialized()) await facebookService.Initialize(facebookAppId, loginPermissions);
        if (dravikComm.Channel.IsOpen) facebookService.TryLogout();
        else dravikComm.Channel.ChannelStateChanged += OnChannelStateChanged;
        if (CreateSessionUtils.IsAppleLogin()) await AppleService.Initialize();

        isInitialized = true;
        dravikComm.Channel.ChannelClosed += OnChannelClosed;
    }

    public void LoginGuest(Action<bool> callback)
    {
        socialUserDataManager.SaveLoginRealm(CreateSessionUtils.GuestRealm);
        callback(true);
    }

    public void LoginFacebook(Action<bool> callback)
    {
        onSocialLogin = callback;
        facebookService.Login();
    }

    public void LoginApple(Action<bool> callback) => LoginAppleAsync(callback).Forget();

    public void UnlinkAccount(string realm)
    {
        if (realm == CreateSessionUtils.AppleRealm) LogOutOf(AppleService);
        else if (realm == CreateSessionUtils.FacebookRealm) LogOutOf(facebookService);
        // Changed in place: it is stored with the record's next change.
        if (UserService.UserData is { } record)
            record.LoginRealm = IsLoggedInWithFacebook() ? CreateSessionUtils.FacebookRealm : IsLoggedInWithApple() ? CreateSessionUtils.AppleRealm : null;
    }

    /// <param name="keepsGuest">The guest's key stays, whoever has played.</param>
    public void DeleteUserData(bool keepsGuest = false)
    {
        socialUserDataManager.DeleteUserData(keepsGuest);
        // Whoever plays next would be taken for him.
        facebookService.Logout();
        AppleService.Logout();
        hasSessionCreated = false;
    }

    public bool IsLoggedInWithFacebook() => hasSessionCreated && !string.IsNullOrEmpty(UserService.UserData?.FacebookToken);

    public bool IsLoggedInWithApple() => hasSessionCreated
        && (!string.IsNullOrEmpty(UserService.UserData?.AppleAlternateToken) || !string.IsNullOrEmpty(AppleService.RefreshToken));

    private async Task LoginAppleAsync(Action<bool> callback)
    {
        onSocialLogin = callback;
        var wasLoggedIn = AppleService.IsLoggedIn();
        await AppleService.Initialize();
        // Whom Apple still knows from an earlier run has been logged in by that.
        if (wasLoggedIn || !AppleService.IsLoggedIn()) AppleService.Login();
    }

    private void RegisterEvents()
    {
        dravikComm.Channel.ChannelStateChanged += OnChannelStateChangedHandler;
        facebookService.OnInitComplete += OnFacebookInitComplete;
        facebookService.LoggedIn += OnFacebookLoggedIn;
        facebookService.LoggedOut += OnFacebookLoggedOut;
        facebookService.LoginFailed += OnFacebookLoginFailed;
        facebookService.CancelledLogin += OnFacebookLoginCancelled;
        AppleService.OnUserLoggedInEvent += OnAppleLoggedIn;
        AppleService.OnUserLoginFailedEvent += OnAppleLoginFailed;
        AppleService.OnUserLogoutEvent += OnAppleLoggedOut;
        ApplicationEvents.Instance.Quitting += OnQuit;
        ApplicationEvents.Instance.Paused += OnPaused;
    }

    private void SocialLoginComplete(bool success)
    {
        var callback = onSocialLogin;
        onSocialLogin = null;
        callback?.Invoke(success);
    }
}
