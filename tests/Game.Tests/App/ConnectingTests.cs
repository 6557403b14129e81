/*
 * Drives the connecting state from its first failure to the state that follows, and checks what
 * the player is shown on the way. Each test builds a DravikComm, over a scripted channel or a real
 * TLS connection, and passes it to Connect, which prepares the user, the popup data and the
 * bindings and then starts the states. From there the tests run the game loop until a popup or the
 * next state appears.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Net;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Session;

namespace Game.Tests.App;

public sealed class ConnectingTests : IDisposable
{
    private readonly FakeChannel channel = new();
    private readonly GameWindows windows = new();
    private ZoStatesManager states = null!;
    private DravikComm? comm;

    private void Connect(DravikComm comm)
    {
        this.comm = comm;
        UserService.UserData = new UserData { UserId = "u" };
        windows.Loop.Assets.Load<GenericPopupDataLoader>("data/popups");
        var network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        windows.Container.Bind<ProfileManager>().FromInstance(new ProfileManager(null!, DataAsset.Create<CountryInfoCollection>(), DataAsset.Create<CoachInfo>()));
        windows.Container.Inject(network);
        states = windows.Container.Resolve<ZoStatesManager>();
        var setup = new ZoStatesManagerSetup();
        setup.RegisterState<ConnectingState>(initialState: true);
        setup.RegisterState<ConfigurationLoadState>();
        // Initializing comes last because the initial state starts to connect at once and can fail
        // early, when the user, the popup data and the bindings must already be there.
        states.Initialize(new StateMaker(states, network), setup);
    }

    public void Dispose()
    {
        UserService.UserData = null;
        comm?.Dispose();
        windows.Dispose();
    }

    private sealed class Connected(ZoStatesManager states) : ZoState(states);

    private sealed class StateMaker(ZoStatesManager states, GameNetworkManager network) : IZoStatesInstantiator
    {
        public ZoState Instantiate(Type stateType) =>
            stateType == typeof(ConnectingState) ? new ConnectingState(states, network, null!) : new Connected(states);
    }

    /// <summary>The first outcome comes before the state has been entered whole.</summary>
    [Fact]
    public void WithoutALineOrHisProfileThePlayerIsAskedToTryAgain()
    {
        var asked = 0;
        // As many opens fail as there are retries, so the first attempt uses them up and ends in a
        // popup.
        channel.FailingOpens = DravikConnectionManager.MaxRetriesOnDravikCommOpenChannel;
        channel.OnSent = message =>
        {
            if (message.CreateSessionRequest is not null) channel.Answer(new FromServer { CreateSessionResponse = new() });
            // The counter rises only for profile requests. The first one (asked is 1) stays
            // unanswered and leads to the second popup; the second (asked is 2) succeeds and lets
            // the state move on.
            if (message.GetUserProfileRequest is not null && ++asked == 2) channel.Answer(new FromServer { GetUserProfileResponse = new() { Success = new() } });
        };
        Connect(DravikComm.CreateDravikComm(channel, new DravikMessageHandler(null)));
        TryAgain();
        TryAgain();
        Assert.True(windows.Loop.RunUntil(() => states.GetActiveState() is Connected));

        void TryAgain()
        {
            Assert.True(windows.Loop.RunUntil(() => windows.Manager.IsUIOpen(typeof(CriticalGenericPopup)), limit: 31));
            windows.Manager.GetTopMostInstance()!.Owner.GetComponentInChildren<Button>()!.Click();
            // Without waiting for the popup to close, the next call would find the old one still
            // open and click it again.
            Assert.True(windows.Loop.RunUntil(() => !windows.Manager.IsUIOpen(typeof(CriticalGenericPopup))));
        }
    }

    [Fact]
    public void AnotherServerThanTheInvitedOneIsCalledSo()
    {
        using var backend = new TlsBackend();
        // The part after the # stands for the invited server. Sixty-four letters A do not match
        // this backend, so the connection is refused as foreign.
        Connect(DravikComm.CreateDravikComm($"tls://127.0.0.1:{backend.Port}#{new string('A', 64)}", null, 10_000));
        // A real socket and handshake need real time to pass, unlike the scripted channel.
        Assert.True(windows.Loop.RunUntil(() => windows.Manager.IsUIOpen(typeof(CriticalGenericPopup)), realTime: true));
        Assert.Contains(windows.Manager.GetTopMostInstance()!.Owner.GetComponentsInChildren<Label>(), label => label.Text == LocalizationService.GetLocalizedText("foreign_server_title"));
    }
}
