/*
 * Opens the settings window with a bundle of callbacks, most of which lead back to the methods
 * here. Those pass each request on: legal and support pages to CompanyInfoManager, sound to
 * AudioManager, deletion to AccountDeletion. A change of login is only announced through
 * OnChangeLogin, and its subscriber has to carry it out. The window's texts and switches are read
 * once, when it opens.
 */
using System.Globalization;
using Engine;
using Foundation.Analytics;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Foundation.Ui.Audio;

namespace Game.Accounts;

/// <summary>Opens the settings popup and does what its buttons ask for.</summary>
public sealed class MainMenuSettings(AccountDeletion accountDeletion)
{
    private const string Context = "settings";

    /// <summary>With the realm whose connect button was pressed.</summary>
    public event Action<string>? OnChangeLogin;

    /// <summary>
    /// Returns before the window is there; nothing tells the caller when it has opened.
    /// </summary>
    public void Open(bool isAppleAvailable, bool isLoggedFacebook, bool isLoggedApple) =>
        OpenAsync(isAppleAvailable, isLoggedFacebook, isLoggedApple).Forget();

    public void Close() => GameUIManager.Instance.ExitAsync<SettingsWindow>().Forget();

    public static void OnCustomSupport() =>
        CompanyInfoManager.Instance.DisplayCustomerSupportPage(false, CompanyInfoManager.GameID, GetUserId());

    public static void OnTermsConditions()
    {
        CompanyInfoManager.Instance.DisplayTermsAndConditions();
        ReportTermsAndConditionEvent();
    }

    public static void OnPrivacyPolicies()
    {
        CompanyInfoManager.Instance.DisplayPrivacyPolicy();
        ReportPrivacyPolicyEvent();
    }

    public static void OnCredits() => new MainMenuCredits().Open();

    public void OnDeleteAccount() => accountDeletion.ShowAccountDeletionOrCancellationPopup(true, true).Forget();

    public static void CopyUserIdToClipboard() => GameLoop.Current.Host.Clipboard = GetUserId();

    /// <summary>
    /// Without a subscriber to OnChangeLogin the button does nothing.
    /// </summary>
    public void OnConnectFacebook() => OnChangeLogin?.Invoke(CreateSessionUtils.FacebookRealm);

    public void OnConnectApple() => OnChangeLogin?.Invoke(CreateSessionUtils.AppleRealm);

    public static void OnSoundEffectsValueChanged(bool enable) => AudioManager.Instance.SetSoundFXEnabled(enable);

    public static void OnMusicValueChanged(bool enable)
    {
        var audio = AudioManager.Instance;
        audio.SetMusicEnabled(enable);
        if (enable)
        {
            // Silence first, so that music which starts now fades in instead of setting in at full
            // volume. Music still fading out from a moment ago is not started twice, only brought
            // up again.
            audio.SetVolume(AudioSourcePoolType.Music, 0);
            // Switched off a moment ago, it still plays.
            AudioEvents.backgroundmusicEvent.TriggerIfNotPlaying(0, Chance.Unit());
            audio.Fade(AudioSourcePoolType.Music, 1.0f, true, null);
        }
        else
        {
            // Stopping is left to the end of the fade; done right here, it would cut the music
            // off.
            audio.Fade(AudioSourcePoolType.Music, 0.3f, false, () => audio.StopAll(AudioSourcePoolType.Music));
        }
    }

    /// <summary>"1.2.0(#345) / Production / 7 / 12"</summary>
    public static string GetGameVersion()
    {
        // The router must exist by now, since a null Instance would throw here.
        var environment = BuildEnvironmentRouter.Instance!.Settings.CreateContext();
        // The invariant culture keeps the numbers the same in every language of the device, so
        // that versions can be compared.
        return string.Create(CultureInfo.InvariantCulture,
            $"{Engine.App.Version}(#{BuildInfo.BuildNumber}) / {environment.Name} / {environment.RuntimeProfile.generationVersion} / {ZoAssetCatalog.CurrentContentVersion}");
    }

    /// <summary>
    /// Empty as long as there is no user data. The window, the clipboard and the support page all
    /// take the id from here.
    /// </summary>
    public static string GetUserId() => UserService.UserData?.UserId ?? "";

    /// <summary>
    /// Both reports use the same event and differ only in the name of the document.
    /// </summary>
    public static void ReportTermsAndConditionEvent() => OberranEventFactory.ReportPrivacyPolicyConsent("click", "terms_and_conditions", Context);

    public static void ReportPrivacyPolicyEvent() => OberranEventFactory.ReportPrivacyPolicyConsent("click", "privacy_policy", Context);

    private async Task OpenAsync(bool isAppleAvailable, bool isLoggedFacebook, bool isLoggedApple)
    {
        // A realm that is not available gets null in place of its connect action. Facebook is
        // asked here, at each opening, while the caller has to know about Apple. The two audio
        // switches start from what AudioManager has at this moment.
        var data = new SettingsWindowData(
            OnCustomSupport, OnTermsConditions, OnPrivacyPolicies, OnCredits, Close, CopyUserIdToClipboard,
            FacebookService.IsAvailable ? OnConnectFacebook : null, isAppleAvailable ? OnConnectApple : null, OnDeleteAccount, GetGameVersion(), GetUserId())
        {
            OnSoundEffectsValueChanged = OnSoundEffectsValueChanged,
            OnMusicValueChanged = OnMusicValueChanged,
            SoundEffectsEnabled = AudioManager.Instance.SoundFXEnabled,
            MusicEnabled = AudioManager.Instance.MusicEnabled,
        };
        var settingsWindow = await GameUIManager.Instance.EnterAsyncWithParameters<SettingsWindow>(window => window.SetupAsync(data));
        // The login state can be set only once the window has been entered, and is skipped if none
        // came back.
        settingsWindow?.SetLoginState(isLoggedFacebook, isLoggedApple);
    }
}
