namespace Game.Accounts;

/// <summary>A login of another company that an account can be linked to.</summary>
public interface ISocialService
{
    event Action? OnInitComplete;
    event Action? LoggedOut;
    event Action? CancelledLogin;

    /// <summary>With the user's id there and the token.</summary>
    event Action<string, string>? LoggedIn;
    event Action? LoginFailed;

    Task Initialize(string appId, string[] loginPermissions);
    void Login();
    void Logout();

    /// <summary>Ends a login that the provider remembers although the player has logged out of it here.</summary>
    void TryLogout();
    bool IsInitialized();
    bool IsLoggedIn();
    string GetUserId();
    string GetToken();
}
