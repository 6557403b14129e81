using Foundation.Core;

namespace Game.Accounts;

/// <summary>What the sign-in plug-in answers. An error code below 1 is none.</summary>
public interface AppleSignInBindingsListener
{
    void OnGetSignInState(string? userId, bool signedIn, int errorCode, string? errorMessage);

    void OnSignIn(
        string? email, string? firstName, string? familyName, string? userId, string? userData, byte[]? identityToken, byte[]? authorizationCode,
        AuthorizationScope[]? authorizationScopes, bool isRealUser, int errorCode, string? errorMessage);

    void OnSignInCredentialRevoked();
}

/// <summary>Signs players in with Apple, where the platform can. Answers come on the main thread.</summary>
public interface IAppleSignInPlugIn
{
    void GetSignInStatus(string? userId, AppleSignInBindingsListener listener);
    void SignIn(string? userId, AppleSignInBindingsListener listener);
}

public static class AppleSignInBindings
{
    private const string NotAvailable = "Apple Sign In not available";

    private static AppleSignInBindingsListener? listener;

    /// <summary>Set by a program whose platform has one.</summary>
    public static IAppleSignInPlugIn? PlugIn { get; set; }

    public static void SetListener(AppleSignInBindingsListener? listener) => AppleSignInBindings.listener = listener;

    public static bool IsSupported() => PlugIn is not null;

    public static void GetSignInStatus(string? userId)
    {
        if (listener is null) return;
        if (PlugIn is not null) PlugIn.GetSignInStatus(userId, listener);
        else listener.OnGetSignInState(null, false, -1, NotAvailable);
    }

    public static void SignIn(string? userId)
    {
        if (listener is null) return;
        if (PlugIn is not null) PlugIn.SignIn(userId, listener);
        else listener.OnSignIn(null, null, null, null, null, null, null, null, false, -1, NotAvailable);
    }
}
