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
}

/// <summary>The sign-in client of this platform: it has none.</summary>
public sealed class DefaultAppleSignInService : IAppleSignInService
{
    private const string NotAvailable = "Apple Sign In not available";

    public event Action? OnCredentialRevoked { add { } remove { } }

    public bool IsSupported() => false;

    public Task<SignInOperationResult> SignIn() => Task.FromResult(new SignInOperationResult(null, NotAvailable));

    public Task<SignInStatusOperationResult> GetSignInStatus() => Task.FromResult(new SignInStatusOperationResult(null, NotAvailable));

    public void UpdateCredential(Credential credential) { }
}

/// <summary>The sign-in client for code outside the container.</summary>
public static class AppleSignInService
{
    public static IAppleSignInService Implementation { get; set; } = new DefaultAppleSignInService();
}
