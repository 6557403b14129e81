using System.Text;
using Engine;
using Foundation.Core;

namespace Game.Accounts;

/// <summary>Signs in with Apple as the user of a given name, as <see cref="FakeSocialNetwork"/> does at a social network.</summary>
public sealed class FakeAppleSignIn(string userName) : IAppleSignInPlugIn
{
    private readonly byte[] token = Encoding.ASCII.GetBytes("fake:" + userName);

    public void GetSignInStatus(string? userId, AppleSignInBindingsListener listener) =>
        AnswerAsync(() => listener.OnGetSignInState(userId, userId == userName, 0, null)).Forget();

    public void SignIn(string? userId, AppleSignInBindingsListener listener) =>
        AnswerAsync(() => listener.OnSignIn(null, userName, null, userName, null, token, token, [AuthorizationScope.FullName], true, 0, null)).Forget();

    private static async Task AnswerAsync(Action answer)
    {
        await Wait.NextFrame();
        answer();
    }
}
