using System.Numerics;
using Engine;
using Foundation.Config;
using Foundation.Ui;

namespace Game.Accounts;

public sealed class SettingsWindow : UIFoundationComponent
{
    private const float EntryHeight = 100;

    [Serialized] private RectTransform contentTable = null!;
    [Serialized] private Button customSupportButton = null!;
    [Serialized] private Button termsConditionsButton = null!;
    [Serialized] private Button privacyPoliciesButton = null!;
    [Serialized] private Button creditsButton = null!;
    [Serialized] private Button closeButton = null!;
    [Serialized] private Button userIdButton = null!;
    [Serialized] private Button facebookButton = null!;
    [Serialized] private Button appleButton = null!;
    [Serialized] private Button deleteAccountButton = null!;
    [Serialized] private SceneObject appleSettingsEntry = null!;
    [Serialized] private OnOffSwitch soundEffectSwitch = null!;
    [Serialized] private OnOffSwitch musicSwitch = null!;
    [Serialized] private Label version = null!;
    [Serialized] private Label userId = null!;

    private SettingsWindowData settingsWindowData = null!;

    private (Button Button, Action? Callback)[] Buttons =>
    [
        (customSupportButton, settingsWindowData.OnCustomSupportCallback),
        (termsConditionsButton, settingsWindowData.OnTermsConditionsCallback),
        (privacyPoliciesButton, settingsWindowData.OnPrivacyPoliciesCallback),
        (creditsButton, settingsWindowData.OnCreditsCallback),
        (closeButton, settingsWindowData.OnCloseCallback),
        (userIdButton, settingsWindowData.OnUserIdCallback),
        (facebookButton, settingsWindowData.OnConnectFacebookCallback),
        (appleButton, settingsWindowData.OnConnectAppleCallback),
        (deleteAccountButton, settingsWindowData.OnDeleteAccountCallback),
    ];

    protected override BlurExtent BlurBehind => BlurExtent.Everything;

    public Task SetupAsync(SettingsWindowData data)
    {
        settingsWindowData = data;
        foreach (var (button, callback) in Buttons) button.Clicked += () => callback?.Invoke();
        userIdButton.Clicked += () => TellCopiedAsync().Forget();

        // Showing the stored states is no change.
        soundEffectSwitch.IsOn = data.SoundEffectsEnabled;
        musicSwitch.IsOn = data.MusicEnabled;
        soundEffectSwitch.OnValueChangedEvent += data.OnSoundEffectsValueChanged;
        musicSwitch.OnValueChangedEvent += data.OnMusicValueChanged;

        version.Text = data.Version;
        userId.Text = data.UserId;
        if (data.OnConnectFacebookCallback is null) HideEntry(facebookButton.Owner.Parent!);
        if (data.OnConnectAppleCallback is null) HideAppleLoginButton();
        deleteAccountButton.Owner.SetActive(data.OnDeleteAccountCallback is not null);
        return Task.CompletedTask;
    }

    public void SetLoginState(bool isLoggedFacebook, bool isLoggedApple)
    {
        SetButtonLabel(facebookButton, isLoggedFacebook);
        SetButtonLabel(appleButton, isLoggedApple);
    }

    public static void SetButtonLabel(Button button, bool isConnected)
    {
        var label = button.GetComponent<LabelSwitcher>()!;
        if (isConnected) label.Alternative();
        else label.Default();
    }

    public void HideAppleLoginButton() => HideEntry(appleSettingsEntry);

    private void HideEntry(SceneObject entry)
    {
        entry.SetActive(false);
        contentTable.SizeDelta -= new Vector2(0, EntryHeight);
    }

    public override Task OnUIExit(bool fromTopOfStack)
    {
        foreach (var (button, _) in Buttons) button.RemoveAllListeners();
        soundEffectSwitch.OnValueChangedEvent -= settingsWindowData.OnSoundEffectsValueChanged;
        musicSwitch.OnValueChangedEvent -= settingsWindowData.OnMusicValueChanged;
        return base.OnUIExit(fromTopOfStack);
    }

    private async Task TellCopiedAsync()
    {
        userId.Text = LocalizationService.GetLocalizedText("copied");
        await Wait.Seconds(1.2f, DestroyedToken);
        userId.Text = settingsWindowData.UserId;
    }
}
