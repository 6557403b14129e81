/*
 * Tests which consent answers are sent on and how the consent flow ends, with the native functions
 * replaced by delegates registered under their names. Answer registers a fetch that calls back at
 * once with the given records and then starts it, so the manager has them when Answer returns. The
 * flow test runs GdprState over fake popups and reads the order of events from Privacy.Steps.
 */
using Engine;
using Foundation.Core;
using Game.Accounts;

namespace Game.Tests.Accounts;

public sealed class ConsentTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly Privacy privacy = new();
    private readonly GdprManager manager;
    private readonly List<bool> sent = [];

    public ConsentTests()
    {
        manager = new GdprManager(privacy, null!);
        // Does not call back, so a test begins with no consent known.
        NativeLibraries.Register("vyservices", "vy_vorrel_fetchCurrentConsents", (ConsentsCallback _, int _) => { });
        NativeLibraries.Register("vyservices", "vy_vorrel_setUserAnswer", (int _, int answer) =>
        {
            sent.Add(answer == 1);
            return 1;
        });
    }

    public void Dispose()
    {
        // The listeners and the factory are static and would carry this test's objects into later
        // ones.
        GDPR.ConsentsResponseListeners -= manager.ConsentsResponseListeners;
        VorrelEngine.Factory = null;
        loop.Dispose();
    }

    private void Answer(params MarshaledConsentData[] records)
    {
        NativeLibraries.Register("vyservices", "vy_vorrel_fetchCurrentConsents", (ConsentsCallback callback, int _) => callback(0, records));
        GDPR.FetchCurrentConsents(false);
    }

    [Fact]
    public void OnlyAnAnswerThatIsNewsIsSent()
    {
        Assert.True(manager.Consent.ShouldAskQuorvixConsent());
        Answer(new MarshaledConsentData { type = 0, state = 3, consentIsGiven = 1 });
        // The record of type 0 does not settle the question. The one of type 1 below does.
        Assert.True(manager.Consent.ShouldAskQuorvixConsent());
        Answer(new MarshaledConsentData { type = 1, state = 3, consentIsGiven = 2 });
        Assert.False(manager.Consent.ShouldAskQuorvixConsent());
        Assert.True(manager.Consent.SetUserAnswer(ConsentType.TargetedAds, true));
        Assert.True(manager.Consent.SetUserAnswer(ConsentType.TargetedAds, false));
        // Both calls report success, but true repeats what the record with consentIsGiven 2
        // already says, so false alone reaches the library.
        Assert.Equal([false], sent);
        Answer(new MarshaledConsentData { type = 1, state = 2, consentIsGiven = 1 });
        // After a record with consentIsGiven 1, an answer of true is news again.
        Assert.True(manager.Consent.ShouldSendConsentToServer(true));
    }

    [Theory]
    [InlineData(false, false, false, "done")]
    [InlineData(true, false, false, "asked done")]
    [InlineData(true, true, true, "done")]
    [InlineData(true, true, false, "asked done")]
    public void TheFlowGoesOnWhoeverAsks(bool isDue, bool isIab, bool iabWorks, string expected)
    {
        privacy.IsDue = isDue;
        VorrelEngine.Factory = new Popups(iabWorks);
        // shouldAskConsent is 1 in all four rows, so isDue decides whether anybody is asked.
        Answer(new MarshaledConsentData { type = 1, state = 2, shouldAskConsent = 1, consentPopupType = isIab ? 2 : 1 });
        loop.Run(new GdprState(new SceneObject("States").AddComponent<ZoStatesManager>(), privacy, manager).OnStateEnter());
        // If the facade fails, the game's own popup steps in: true, true, false gives "asked
        // done". If it works, that popup is left out and "done" stands alone.
        Assert.Equal(expected, string.Join(' ', privacy.Steps));
    }

    private sealed class Popups(bool works) : IInstanceFactory, IVorrelSdkFacade
    {
        public IVorrelSdkFacade BuildVorrelSdkFacade() => this;

        /// <summary>
        /// Reports inside the call, so the flow has its result before the request returns.
        /// </summary>
        public void RequestConsentIfRequired(IConsentResultListener listener)
        {
            if (works) listener.OnConsentFinished(true);
            else listener.OnFailure(7, "no popup");
        }
    }

    private sealed class Privacy : IUserPrivacyImplementation
    {
        public readonly List<string> Steps = [];
        public bool IsDue;

        public void OnEnterGDPRState() { }
        public bool ShouldAskGDPRConsent() => IsDue;

        public void ShowGDPRPopup(Action acceptCallback, Action rejectCallback)
        {
            Steps.Add("asked");
            // Accepts at once, so the flow does not wait for a player.
            acceptCallback();
        }

        public void OnSetGDPRConsent(bool consent) { }
        public void OnGDPRFlowCompleted() => Steps.Add("done");
        public void OnExitGDPRState() { }
    }
}
