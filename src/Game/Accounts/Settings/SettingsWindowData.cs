namespace Game.Accounts;

/// <summary>What the settings popup shows and what its controls do.</summary>
public sealed class SettingsWindowData(
    Action? onCustomSupportCallback, Action? onTermsConditionsCallback, Action? onPrivacyPoliciesCallback, Action? onCreditsCallback,
    Action? onCloseCallback, Action? onUserIdCallback, Action? onConnectFacebookCallback, Action? onConnectAppleCallback,
    Action? onDeleteAccountCallback, string version, string userId)
{
    public Action? OnCustomSupportCallback { get; set; } = onCustomSupportCallback;
    public Action? OnTermsConditionsCallback { get; set; } = onTermsConditionsCallback;
    public Action? OnPrivacyPoliciesCallback { get; set; } = onPrivacyPoliciesCallback;
    public Action? OnCreditsCallback { get; set; } = onCreditsCallback;
    public Action? OnCloseCallback { get; set; } = onCloseCallback;
    public Action? OnUserIdCallback { get; set; } = onUserIdCallback;
    public Action? OnConnectFacebookCallback { get; set; } = onConnectFacebookCallback;
    public Action? OnConnectAppleCallback { get; set; } = onConnectAppleCallback;
    public Action? OnDeleteAccountCallback { get; set; } = onDeleteAccountCallback;

    public Action<bool>? OnSoundEffectsValueChanged { get; set; }
    public Action<bool>? OnMusicValueChanged { get; set; }

    public string Version { get; set; } = version;
    public string UserId { get; set; } = userId;
    public bool SoundEffectsEnabled { get; set; }
    public bool MusicEnabled { get; set; }
}
