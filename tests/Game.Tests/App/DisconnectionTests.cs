/*
 * Breaks, closes or refuses a session and checks what the player sees and where the game goes. The
 * constructor opens a session over a scripted channel while a resolver follows the network manager
 * and turns a loss into a critical popup, whose button leads to the login. That popup waits until
 * the game has focus, so the tests raise focus when the player is meant to be back. StateMaker
 * notes the requested state types and builds an empty state for each.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Core;
using Foundation.Net;
using Foundation.Ui;
using Game.App;
using Game.Match.Modes;
using Game.Match.Phases;
using Game.Match.Server;
using Game.Session;
using Reason = Dravik.UserProto.ConnectionError.Types.Reason;

namespace Game.Tests.App;

public class DisconnectionTests : IDisposable
{
    private readonly FakeChannel channel = new();
    private readonly GameWindows windows = new GameWindows();
    private readonly DravikComm comm;
    private readonly GameNetworkManager network;
    private readonly ZoStatesManager states;
    private readonly List<Type> entered = [];

    public DisconnectionTests()
    {
        windows.Loop.Assets.Load<GenericPopupDataLoader>("data/popups");
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(null));
        network = new GameNetworkManager(comm, new ZelmoraBrevaneDeserializer());
        states = windows.Container.Resolve<ZoStatesManager>();
        var setup = new ZoStatesManagerSetup();
        setup.RegisterState<Playing>(initialState: true);
        setup.RegisterState<LoginState>();
        setup.RegisterState<PvPMatchFinishState>();
        states.Initialize(new StateMaker(states, entered), setup);
        var gameServer = new ZelmoraGameServer();
        // Nothing keeps the resolver in a variable, as it works through the network and states it
        // is given. It is made before the session opens so that it follows the connection from the
        // start.
        _ = new GameNetworkManagerDisconnectionResolver(network, states, gameServer, new GameplayNetworkManager(gameServer, new Team()));
        channel.OnSent = message => channel.Answer(new FromServer { CreateSessionResponse = new() });
        windows.Loop.Run(network.ConnectToDravikAndCreateSessionAsync());
    }

    public void Dispose()
    {
        comm.Dispose();
        windows.Dispose();
    }

    private sealed class Playing(ZoStatesManager states) : ZoState(states);

    /// <summary>Remembers where the game went, without going there.</summary>
    private sealed class StateMaker(ZoStatesManager states, List<Type> asked) : IZoStatesInstantiator
    {
        public ZoState Instantiate(Type stateType)
        {
            asked.Add(stateType);
            return new Playing(states);
        }
    }

    private bool IsPopupShown()
    {
        // The steps come before the look, so false means that no popup stayed open after time to
        // appear, and true that it is still there.
        for (var i = 0; i < 30; i++) windows.Loop.Step();
        return windows.Manager.IsUIOpen(typeof(CriticalGenericPopup));
    }

    [Fact]
    public void ALossIsShownOnceThePlayerIsBackAndLeadsToTheLogin()
    {
        // Two errors are asked for before the break. One waits behind the other, so the loss has
        // to be shown in spite of both, and neither may be left over the login.
        for (var i = 0; i < 2; i++) GenericPopupUtils.EnterGenericErrorPopup().Forget();
        channel.Break();
        Assert.False(IsPopupShown());
        windows.Loop.RaiseFocus(true);
        Assert.True(IsPopupShown());

        var confirm = windows.Manager.GetTopMostInstance()!.Owner.GetComponentInChildren<Button>()!;
        confirm.Click();
        // The second click comes before any step and must not lead to the login twice.
        confirm.Click();
        Assert.True(windows.Loop.RunUntil(states.HasState<LoginState>, 2));
        // The match behind the popup ends in this very moment.
        states.TransitionTo<PvPMatchFinishState>();
        Assert.False(IsPopupShown());
        // LoginState is listed once despite two clicks, and PvPMatchFinishState is missing: a
        // transition asked for once the login is under way has no effect.
        Assert.Equal([typeof(Playing), typeof(LoginState)], entered);
        Assert.True(windows.Manager.IsUIOpen(typeof(LoadingWindow)), "The screen that is left can still be used.");
        Assert.False(windows.Manager.IsUIOpen(typeof(GenericPopup)), "What waited behind another popup lies over the login.");
    }

    /// <summary>A full disk often brings its warning and the loss; the store may be asking, too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NoOtherMessageHidesALoss(bool isDiskFull)
    {
        windows.Loop.RaiseFocus(true);
        using var warning = new UnsavedWarning();
        // With a full disk the warning made above reacts to the published event; otherwise another
        // critical popup is opened directly. Either way a message is already in front when the
        // line breaks.
        if (isDiskFull) GlobalEventDispatcher.Publish(new SavingFailed());
        else GenericPopupUtils.EnterCriticalErrorPopup().Forget();
        Assert.True(windows.Loop.RunUntil(() => windows.Manager.GetTopMostInstance() is GenericPopup, 1));
        channel.Break();
        // The earlier message and the loss may need a click each, so up to two are made.
        // IsPopupShown runs steps between them, which gives the next popup time to open, and ends
        // the loop when none is left.
        for (var i = 0; i < 2 && IsPopupShown(); i++) windows.Manager.GetTopMostInstance()!.Owner.GetComponentInChildren<Button>()!.Click();
        Assert.True(windows.Loop.RunUntil(() => entered.Contains(typeof(LoginState)), 2));
    }

    [Theory]
    [InlineData(Reason.LoggedInElsewhere, true)]
    [InlineData(Reason.BadAccountCredentials, true)]
    [InlineData(Reason.BadClientVersion, false)]
    [InlineData(Reason.InternalError, false)]
    public void OnlyRefusalsThatLeadToTheLoginAreShown(Reason reason, bool isShown)
    {
        windows.Loop.RaiseFocus(true);
        // A connection that the game closes itself is no loss, so nothing is shown even though the
        // game has focus.
        network.CloseConnection();
        Assert.False(IsPopupShown());

        // From here on a message is answered with a refusal instead of a session, so the next
        // attempt ends with the given reason.
        channel.OnSent = _ => channel.Answer(new FromServer { ConnectionError = new() { Reason = reason } });
        windows.Loop.Run(network.ConnectToDravikAndCreateSessionAsync());
        Assert.Equal(isShown, IsPopupShown());
    }
}
