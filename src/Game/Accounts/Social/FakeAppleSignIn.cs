using System.Text;
using Engine;
using Foundation.Core;

namespace Game.Accounts;

/// <summary>Signs in with Apple as the user of a given name, as <see cref="FakeSocialNetwork"/> does at a social network.</summary>
public sealed class FakeAppleSignIn(string userName) : IAppleSignInPlugIn
{
    private readonly byte[] token = Encoding.ASCII.GetBytes(FakeSocialNetwork.TokenOf(userName));
    private AppleSignInBindingsListener? game;

    public void GetSignInStatus(string? userId, AppleSignInBindingsListener listener) =>
        AnswerAsync(listener, () => listener.OnGetSignInState(userId, userId == userName, 0, null)).Forget();

    public void SignIn(string? userId, AppleSignInBindingsListener listener) =>
        AnswerAsync(listener, () => listener.OnSignIn(null, userName, null, userName, null, token, token, [AuthorizationScope.FullName], true, 0, null)).Forget();

    /// <summary>As players can in the settings of their Apple account, at any time.</summary>
    [DebuggableAction("Revoke the sign-in with Apple", "Accounts")] private void Revoke() => game?.OnSignInCredentialRevoked();

    private async Task AnswerAsync(AppleSignInBindingsListener listener, Action answer)
    {
        game = listener;
        await Wait.NextFrame();
        answer();
    }
}
