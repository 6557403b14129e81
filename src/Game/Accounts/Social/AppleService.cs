using System.Text;
using Engine;
using Foundation.Core;

namespace Game.Accounts;

/// <summary>The state of the login with Apple. The events of <see cref="ISocialService"/> are never raised here; it has its own.</summary>
public sealed class AppleService : ISocialService
{
    public enum ErrorCode { ServiceNotInitialized, AppleLoginError }

    private bool isLoggedIn;
    private bool isInitialized;
    private bool isBusy;
    private Action? onUserLoggedIn;

    public event Action? OnInitComplete { add { } remove { } }
    public event Action? LoggedOut { add { } remove { } }
    public event Action? CancelledLogin { add { } remove { } }
    public event Action<string, string>? LoggedIn { add { } remove { } }
    public event Action? LoginFailed { add { } remove { } }

    /// <summary>Who subscribes while logged in is called at once, and not subscribed.</summary>
    public event Action? OnUserLoggedInEvent
    {
        add
        {
            if (isLoggedIn) value?.Invoke();
            else onUserLoggedIn += value;
        }
        remove => onUserLoggedIn -= value;
    }

    public event Action<ErrorCode>? OnUserLoginFailedEvent;
    public event Action? OnUserLogoutEvent;

    public Credential? UserCredential { get; private set; }
    public string AuthorizationCode => Encoding.ASCII.GetString(UserCredential?.AuthorizationCode ?? []);
    public string? RefreshToken => UserCredential?.RefreshToken is { } token ? Encoding.ASCII.GetString(token) : null;

    private static IAppleSignInService Client => AppleSignInService.Implementation;

    public Task Initialize(string appId, string[] loginPermissions) => Initialize();

    public async Task Initialize()
    {
        if (!IsSupported() || isInitialized) return;
        Client.OnCredentialRevoked += OnCredentialRevoked;
        await CheckCredentialStatus();
        isInitialized = true;
    }

    public bool IsSupported() => Client.IsSupported();

    public void Login()
    {
        if (!isInitialized) OnUserLoginFailedEvent?.Invoke(ErrorCode.ServiceNotInitialized);
        else if (isBusy) return;
        else if (isLoggedIn) onUserLoggedIn?.Invoke();
        else PerformRegularLogin().Forget();
    }

    public void Logout()
    {
        if (!isLoggedIn) return;
        if (!isInitialized) OnUserLoginFailedEvent?.Invoke(ErrorCode.ServiceNotInitialized);
        else if (!isBusy) ForgetLogin();
    }

    public bool IsLoggedIn() => isLoggedIn;

    public void UpdateRefreshToken(string token)
    {
        if (UserCredential is null) return;
        UserCredential.UpdateRefreshToken(Encoding.ASCII.GetBytes(token));
        Client.UpdateCredential(UserCredential);
    }

    public void TryLogout() => throw new NotImplementedException();
    public bool IsInitialized() => throw new NotImplementedException();
    public string GetUserId() => throw new NotImplementedException();
    public string GetToken() => throw new NotImplementedException();

    private async Task CheckCredentialStatus()
    {
        var status = await Client.GetSignInStatus();
        var wasLoggedIn = isLoggedIn;
        if (status is { Success: true, IsSignedIn: true })
        {
            isLoggedIn = true;
            UserCredential = status.Credential;
            if (!wasLoggedIn) onUserLoggedIn?.Invoke();
        }
        else if (wasLoggedIn)
        {
            ForgetLogin();
        }
    }

    private async Task PerformRegularLogin()
    {
        isBusy = true;
        var result = await Client.SignIn();
        isBusy = false;
        // An answer without a valid credential proves nothing to the server.
        if (result.Credential is { } credential)
        {
            UserCredential = credential;
            isLoggedIn = true;
            onUserLoggedIn?.Invoke();
            return;
        }
        Log.Error($"AppleSignInService :: PerformRegularLoginEnumerator :: {result.Error}");
        OnUserLoginFailedEvent?.Invoke(ErrorCode.AppleLoginError);
    }

    private void OnCredentialRevoked() => ForgetLogin();

    private void ForgetLogin()
    {
        UserCredential = null;
        isLoggedIn = false;
        Log.Info($"AppleSignInService :: DispatchOnUserLogOut ::  Is Logged in: {isLoggedIn}");
        OnUserLogoutEvent?.Invoke();
    }
}
