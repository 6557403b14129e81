namespace Foundation.Core;

/// <summary>Who the player is, and the tokens that prove it. Edit a copy and hand that over: each change is then saved and announced.</summary>
public sealed class UserData
{
    public UserData() { }

    public UserData(UserData other)
    {
        UserId = other.UserId;
        AuthToken = other.AuthToken;
        UserDisplayName = other.UserDisplayName;
        LoginRealm = other.LoginRealm;
        GdprToken = other.GdprToken;
        FacebookToken = other.FacebookToken;
        FacebookAlternateToken = other.FacebookAlternateToken;
        FacebookUserId = other.FacebookUserId;
        AppleAlternateToken = other.AppleAlternateToken;
        GdprTargetedAdsConsent = other.GdprTargetedAdsConsent;
        IsPayer = other.IsPayer;
        PrivacyPolicyConsentServerResponse = other.PrivacyPolicyConsentServerResponse;
    }

    public string? UserId { get; set; }
    public string? AuthToken { get; set; }
    public string? UserDisplayName { get; set; }

    /// <summary>"guest", "facebook" or "apple"; null while no login was chosen.</summary>
    public string? LoginRealm { get; set; }
    public string? GdprToken { get; set; }
    public string? FacebookToken { get; set; }
    public string? FacebookAlternateToken { get; set; }
    public string? FacebookUserId { get; set; }
    public string? AppleAlternateToken { get; set; }
    public string? GdprTargetedAdsConsent { get; set; }
    public bool IsPayer { get; set; }
    public bool PrivacyPolicyConsentServerResponse;
}
