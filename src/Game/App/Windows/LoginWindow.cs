/*
 * Wires five buttons to the callbacks in a LoginWindowData and hides the network buttons that have
 * none. The guest, privacy and terms buttons stay visible even without a callback; a click then
 * does nothing.
 */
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

    /// <summary>The buttons of social networks.</summary>
    [Serialized] private SceneObject accounts = null!;

    /// <summary>
    /// Call it once for each window: handlers are added and not removed, so after a second call one
    /// click would run both sets.
    /// </summary>
    public Task SetupAsync(LoginWindowData data)
    {
        // The callback is read at the click, so one replaced in data later takes effect, whereas
        // visibility is settled here.
        guessLoginButton.Clicked += () => data.OnGuestLoginCallback?.Invoke();
        facebookLoginButton.Clicked += () => data.OnFacebookLoginCallback?.Invoke();
        appleLoginButton.Clicked += () => data.OnAppleLoginCallback?.Invoke();
        privacyPolicyButton.Clicked += () => data.OnPrivacyPolicyCallback?.Invoke();
        termsAndConditionsButton.Clicked += () => data.OnTermsAndConditionsCallback?.Invoke();
        facebookLoginButton.Owner.SetActive(data.OnFacebookLoginCallback is not null);
        if (data.OnAppleLoginCallback is null) HideAppleLoginButton();
        // Hidden only when both callbacks are null: with Apple alone, the group stays and just the
        // Facebook button goes.
        accounts.SetActive(data is not { OnFacebookLoginCallback: null, OnAppleLoginCallback: null });
        return Task.CompletedTask;
    }

    public void HideAppleLoginButton() => appleLoginButton.Owner.SetActive(false);
}
