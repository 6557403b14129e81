using Engine;
using Foundation.Ui;

namespace Game.App;

public sealed class LoginWindow : UIFoundationComponent
{
    [Serialized] private Button guessLoginButton = null!;
    [Serialized] private Button facebookLoginButton = null!;
    [Serialized] private Button appleLoginButton = null!;
    [Serialized] private Button privacyPolicyButton = null!;
    [Serialized] private Button termsAndConditionsButton = null!;

    public Task SetupAsync(LoginWindowData data)
    {
        guessLoginButton.Clicked += () => data.OnGuestLoginCallback?.Invoke();
        facebookLoginButton.Clicked += () => data.OnFacebookLoginCallback?.Invoke();
        appleLoginButton.Clicked += () => data.OnAppleLoginCallback?.Invoke();
        privacyPolicyButton.Clicked += () => data.OnPrivacyPolicyCallback?.Invoke();
        termsAndConditionsButton.Clicked += () => data.OnTermsAndConditionsCallback?.Invoke();
        if (data.OnAppleLoginCallback is null) HideAppleLoginButton();
        return Task.CompletedTask;
    }

    public void HideAppleLoginButton() => appleLoginButton.Owner.SetActive(false);
}
