namespace Game.Accounts;

/// <summary>No social network here: initialised, nobody logged in, and every login fails.</summary>
public class UnavailableSocialNetwork : ISocialNetworkSdk
{
    public bool IsInitialized { get; private set; }

    public virtual SocialAccessToken? CurrentAccessToken => null;

    public void Initialize(string appId, Action<bool> onHide, Action onInitComplete)
    {
        IsInitialized = true;
        onInitComplete();
    }

    public virtual void LogInWithReadPermissions(string[] permissions, Action<SocialLoginResult> callback) =>
        callback(new SocialLoginResult(false, "The social network is not available here."));

    public virtual void LogOut() { }
    public void ActivateApp() { }
    public void SetDataProcessingOptions(string[] options, int country = 0, int state = 0) { }
    public void SetAdvertiserTrackingEnabled(bool enabled) { }
    public void SetAutoLogAppEventsEnabled(bool enabled) { }
}
