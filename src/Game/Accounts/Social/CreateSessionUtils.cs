using Dravik.UserProto;
using Foundation.Core;

namespace Game.Accounts;

/// <summary>Builds the request that opens every session. Its credentials decide which account the server opens.</summary>
public static class CreateSessionUtils
{
    public const string GuestRealm = "guest", FacebookRealm = "facebook", AppleRealm = "apple";

    /// <summary>0 until the login state has set it.</summary>
    public static uint BuildNumber { get; set; }

    public static CreateSessionRequest CreateSessionRequestInstance() => new()
    {
        ClientVersion = Engine.App.Version,
        ClientBuildNumber = GetClientBuildNumber(),
        Platform = GetPlatform(),
        AccountCredentials = GetCredentials(),
    };

    /// <summary>0 says "a desktop".</summary>
    public static UserPlatform GetPlatform() => 0;

    public static uint GetClientBuildNumber() => BuildNumber;

    /// <summary>The realm of a social login beats the guest's token.</summary>
    public static AccountCredentials GetCredentials()
    {
        if (IsFacebookLogin()) return CreateFacebookCredentials();
        if (IsAppleLogin()) return CreateAppleCredentials();
        return IsGuestUser() ? CreateGuestCredentials() : CreateNewGuestUserCredentials();
    }

    /// <summary>An empty token asks the server for a new account.</summary>
    public static AccountCredentials CreateNewGuestUserCredentials() => new() { UserStore = new UserStoreAccountCredentials() };

    public static AccountCredentials CreateGuestCredentials() =>
        new() { UserStore = new UserStoreAccountCredentials { AuthToken = UserService.UserData?.AuthToken ?? "" } };

    public static AccountCredentials CreateFacebookCredentials() => new()
    {
        Facebook = new FacebookAccountCredentials
        {
            AuthToken = UserService.UserData?.FacebookToken ?? "",
            AlternateToken = UserService.UserData?.FacebookAlternateToken ?? "",
        },
    };

    public static AccountCredentials CreateAppleCredentials()
    {
        var apple = new AppleAccountCredentials { AlternateToken = UserService.UserData?.AppleAlternateToken ?? "" };
        var service = SocialServicesManager.AppleService;
        if (service.UserCredential is { } credential)
        {
            if (string.IsNullOrEmpty(service.RefreshToken)) apple.AccessToken = service.AuthorizationCode;
            else apple.SignedRefreshToken = service.RefreshToken;
            apple.OptionalProperties = OptionalProperties(credential);
        }
        return new AccountCredentials { Apple = apple };
    }

    public static bool IsFacebookLogin() => UserService.UserData?.LoginRealm == FacebookRealm;

    public static bool IsAppleLogin() => UserService.UserData?.LoginRealm == AppleRealm;

    public static bool IsGuestUser() => !string.IsNullOrEmpty(UserService.UserData?.AuthToken);

    private static AppleAccountCredentials.Types.OptionalProperties OptionalProperties(Credential credential)
    {
        var (first, family) = (credential.FirstName ?? "", credential.FamilyName ?? "");
        return new AppleAccountCredentials.Types.OptionalProperties
        {
            GivenName = first,
            FamilyName = family,
            FullName = first.Length > 0 && family.Length > 0 ? first + " " + family : "",
            Email = credential.Email ?? "",
        };
    }
}
