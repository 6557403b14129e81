/*
 * Drives the Apple sign-in service against a fake plug-in that counts its requests and holds a
 * sign-in until the test calls Answer. A test starts a sign-in, answers it and then runs the loop
 * to collect the result. A new service over the same persistence plays the next run of the game,
 * so whatever it knows must have been stored. The plug-in and the listener are static, which is
 * why Dispose unhooks them.
 */
using Engine;
using Foundation.Core;
using Game.Accounts;

namespace Game.Tests.Accounts;

public sealed class AppleSignInTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly Apple apple = new();

    public AppleSignInTests()
    {
        LocalPersistenceService.SetBasePath();
        // A user stored by one test would otherwise be found signed in by the next.
        PersistenceService.Implementation.DeleteDomain("ZoAppleSignIn", PersistenceScope.Device);
    }

    public void Dispose()
    {
        AppleSignInBindings.PlugIn = null;
        AppleSignInBindings.SetListener(null);
        loop.Dispose();
    }

    private static DefaultAppleSignInService Start() => new(PersistenceService.Implementation);

    [Fact]
    public void ALaterSignInKeepsTheNamesOfTheFirstAndARefreshTokenNeedsNone()
    {
        Assert.False(Start().IsSupported());
        AppleSignInBindings.PlugIn = apple;
        Assert.False(loop.Run(Start().GetSignInStatus()).IsSignedIn);
        // With nobody stored, the service answers by itself and leaves the plug-in alone.
        Assert.Equal(0, apple.StatusRequests);

        apple.Name = "Ana";
        var first = Start();
        // Both calls are made before the answer, so they have to share one request: SignIns stays
        // 1 and both tasks yield the same credential object.
        var (one, two) = (first.SignIn(), first.SignIn());
        apple.Answer();
        Assert.Same(loop.Run(one).Credential, loop.Run(two).Credential);
        Assert.Equal(1, apple.SignIns);

        // The next run.
        apple.Name = null;
        var second = Start();
        var signIn = second.SignIn();
        apple.Answer();
        var credential = loop.Run(signIn).Credential!;
        // This time the plug-in gave a null name, so "Ana" can come from the stored credential
        // alone.
        Assert.Equal("Ana", credential.FirstName);
        credential.UpdateRefreshToken("token"u8.ToArray());
        second.UpdateCredential(credential);

        var third = Start();
        // No Answer follows this sign-in. The stored refresh token completes it, and the count
        // stays at 2.
        Assert.Equal("token"u8.ToArray(), loop.Run(third.SignIn()).Credential!.RefreshToken);
        Assert.Equal(2, apple.SignIns);
        third.SignOut();
        Assert.False(loop.Run(Start().GetSignInStatus()).IsSignedIn);
    }

    [Fact]
    public void AnErrorIsToldAndARevocationOnlyToWhoHasSignedIn()
    {
        AppleSignInBindings.PlugIn = apple;
        var service = Start();
        var revocations = 0;
        service.OnCredentialRevoked += () => revocations++;
        ((AppleSignInBindingsListener)service).OnSignInCredentialRevoked();
        Assert.Equal(0, revocations);

        var failing = service.SignIn();
        apple.Answer(errorCode: 1);
        Assert.Equal("no", loop.Run(failing).Error);
        var working = service.SignIn();
        apple.Answer();
        Assert.True(loop.Run(working).Success);
        ((AppleSignInBindingsListener)service).OnSignInCredentialRevoked();
        Assert.Equal(1, revocations);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyACredentialMakesALogin(bool withToken)
    {
        AppleSignInBindings.PlugIn = apple;
        AppleSignInService.Implementation = Start();
        var service = new AppleService();
        var told = new List<string>();
        service.OnUserLoggedInEvent += () => told.Add("in");
        service.OnUserLoginFailedEvent += error => told.Add($"{error}");
        loop.Run(service.Initialize());
        service.Login();
        // Answer needs the listener that the plug-in's SignIn keeps, so Login gets a frame to
        // reach it.
        loop.Step();
        apple.Answer(withToken: withToken);
        loop.RunUntil(() => told.Count > 0, limit: 1);
        Assert.Equal([withToken ? "in" : "AppleLoginError"], told);
        Assert.Equal(withToken, service.IsLoggedIn());
    }

    private sealed class Apple : IAppleSignInPlugIn
    {
        public string? Name;
        public int StatusRequests, SignIns;
        private AppleSignInBindingsListener? waiting;

        public void GetSignInStatus(string? userId, AppleSignInBindingsListener listener)
        {
            StatusRequests++;
            // Replies inside the call, while SignIn below leaves its listener waiting.
            listener.OnGetSignInState(userId, true, 0, null);
        }

        public void SignIn(string? userId, AppleSignInBindingsListener listener)
        {
            SignIns++;
            waiting = listener;
        }

        /// <summary>
        /// Throws if no sign-in came before. An error code above 0 brings the text "no" with it.
        /// </summary>
        public void Answer(int errorCode = 0, bool withToken = true) => waiting!.OnSignIn(null, Name, null, "a1", null, withToken ? [1] : null, [2], null, true, errorCode, errorCode > 0 ? "no" : null);
    }
}
