using Engine;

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

/// <summary>Signs in at once as the user of a given name: for trying out account linking with the local server.</summary>
public sealed class FakeSocialNetwork(string userName) : UnavailableSocialNetwork
{
    private SocialAccessToken? token;

    public override SocialAccessToken? CurrentAccessToken => token;

    public override void LogInWithReadPermissions(string[] permissions, Action<SocialLoginResult> callback)
    {
        Answer().Forget();

        async Task Answer()
        {
            // A real dialog answers later, never inside the call.
            await Wait.NextFrame();
            token = new SocialAccessToken(userName, "fake:" + userName);
            callback(new SocialLoginResult(false, null));
        }
    }

    public override void LogOut() => token = null;
}
