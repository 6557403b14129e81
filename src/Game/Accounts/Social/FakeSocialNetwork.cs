using Engine;

namespace Game.Accounts;

/// <summary>Signs in at once as the user of a given name: for trying out account linking with the local server.</summary>
public sealed class FakeSocialNetwork(string userName) : UnavailableSocialNetwork
{
    private SocialAccessToken? token;

    /// <summary>Names its user, which is all that the local server asks for.</summary>
    public static string TokenOf(string userName) => "fake:" + userName;

    public override SocialAccessToken? CurrentAccessToken => token;

    public override void LogInWithReadPermissions(string[] permissions, Action<SocialLoginResult> callback)
    {
        Answer().Forget();

        async Task Answer()
        {
            // A real dialog answers later, never inside the call.
            await Wait.NextFrame();
            token = new SocialAccessToken(userName, TokenOf(userName));
            callback(new SocialLoginResult(false, null));
        }
    }

    public override void LogOut() => token = null;
}
