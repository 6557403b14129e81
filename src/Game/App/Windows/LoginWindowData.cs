namespace Game.App;

/// <summary>What the buttons of the login window do. The button of a network without a callback is hidden.</summary>
public sealed class LoginWindowData(
    Action? onGuestLoginCallback, Action? onFacebookLoginCallback, Action? onAppleLoginCallback,
    Action? onPrivacyPolicyCallback, Action? onTermsAndConditionsCallback)
{
    public Action? OnGuestLoginCallback { get; set; } = onGuestLoginCallback;
    public Action? OnFacebookLoginCallback { get; set; } = onFacebookLoginCallback;
    public Action? OnAppleLoginCallback { get; set; } = onAppleLoginCallback;
    public Action? OnPrivacyPolicyCallback { get; set; } = onPrivacyPolicyCallback;
    public Action? OnTermsAndConditionsCallback { get; set; } = onTermsAndConditionsCallback;
}
