namespace Game.Accounts;

public sealed record SocialAccessToken(string UserId, string Token);

public sealed record SocialLoginResult(bool IsCancelled, string? Error);

/// <summary>What the game asks of the social network's login component.</summary>
public interface ISocialNetworkSdk
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is logged in.</summary>
    SocialAccessToken? CurrentAccessToken { get; }

    /// <param name="onHide">Called with true when the game is shown again.</param>
    void Initialize(string appId, Action<bool> onHide, Action onInitComplete);
    void ActivateApp();
    void LogInWithReadPermissions(string[] permissions, Action<SocialLoginResult> callback);
    void LogOut();
    void SetDataProcessingOptions(string[] options, int country = 0, int state = 0);
    void SetAdvertiserTrackingEnabled(bool enabled);
    void SetAutoLogAppEventsEnabled(bool enabled);
}
