using Foundation.Core;

namespace Game.Accounts;

public class OperationResult(string? error = null)
{
    public string? Error { get; } = error;
    public bool Success => Error is null;
}

public sealed class SignInOperationResult(Credential? credential, string? error = null) : OperationResult(error)
{
    public Credential? Credential { get; } = credential;
}

public sealed class SignInStatusOperationResult(Credential? credential, string? error = null) : OperationResult(error)
{
    public Credential? Credential { get; } = credential;
    public bool IsSignedIn => Credential is not null;
}

public interface IAppleSignInService
{
    event Action? OnCredentialRevoked;
    bool IsSupported();
    Task<SignInOperationResult> SignIn();
    Task<SignInStatusOperationResult> GetSignInStatus();
    void UpdateCredential(Credential credential);

    /// <summary>Else credentials stay for the next sign-in.</summary>
    bool ClearCredentialsWhenNotSignedIn { get; set; }
    void SignOut();
    void ClearCredentials();
}

/// <summary>The sign-in client for code outside the container.</summary>
public static class AppleSignInService
{
    // Not made at once: the client that was made last hears the plug-in.
    public static IAppleSignInService Implementation
    {
        get => field ??= new DefaultAppleSignInService(PersistenceService.Implementation);
        set;
    }
}
