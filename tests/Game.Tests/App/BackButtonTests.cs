/*
 * Presses Escape in a running game and checks what gives way: an open popup, a match that can be
 * asked to end, or the game as a whole, which returns to the main menu. Begin starts a state
 * machine whose maker notes each requested state type in a shared list, then adds the back button
 * handler and opens the loading window. The tests read that list to see where the game went.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.App;

namespace Game.Tests.App;

public sealed class BackButtonTests : IDisposable
{
    private readonly GameWindows windows = new GameWindows();
    private readonly List<Type> entered = [];
    private readonly SceneObject handler = new("BackButton");

    public void Dispose() => windows.Dispose();

    private class Playing(ZoStatesManager states) : ZoState(states);

    /// <summary>
    /// Unlike its base it is closable. It counts the requests without leaving, so the state stays
    /// active and the test can read the count.
    /// </summary>
    private sealed class Match(ZoStatesManager states) : Playing(states), IClosable
    {
        public int Requests { get; private set; }

        public void RequestToExit() => Requests++;
    }

    private sealed class StateMaker(ZoStatesManager states, List<Type> entered) : IZoStatesInstantiator
    {
        public ZoState Instantiate(Type stateType)
        {
            entered.Add(stateType);
            // The main menu, too, is built as a plain Playing, so the type of the active state
            // does not tell where the game is; the list of requested types does.
            return stateType == typeof(Match) ? new Match(states) : new Playing(states);
        }
    }

    private ZoStatesManager Begin<TState>() where TState : ZoState
    {
        var states = windows.Container.Resolve<ZoStatesManager>();
        var setup = new ZoStatesManagerSetup();
        setup.RegisterState<TState>(initialState: true);
        setup.RegisterState<MainMenuState>();
        states.Initialize(new StateMaker(states, entered), setup);
        windows.Container.Inject(handler.AddComponent<BackButtonHandler>());
        windows.Loop.Run(windows.Manager.EnterAsync<LoadingWindow>());
        return states;
    }

    private void PressBack()
    {
        windows.Loop.Input.Press(Key.Escape);
        // The press is handled during a step and a window closes asynchronously, so several steps
        // pass before the caller checks anything.
        for (var i = 0; i < 30; i++) windows.Loop.Step();
    }

    [Fact]
    public void APopupClosesAndOnlyThenTheGameGoesBackToTheMenu()
    {
        Begin<Playing>();
        windows.Loop.Run(windows.Manager.EnterAsync<CreditsWindow>());
        PressBack();
        Assert.False(windows.Manager.IsUIOpen(typeof(CreditsWindow)));
        Assert.Equal([typeof(Playing)], entered);

        PressBack();
        Assert.Equal([typeof(Playing), typeof(MainMenuState)], entered);
    }

    [Fact]
    public void AMatchIsAskedToEnd()
    {
        var states = Begin<Match>();
        PressBack();
        var match = (Match)states.GetActiveState()!;
        Assert.Equal(1, match.Requests);
        Assert.Equal([typeof(Match)], entered);

        states.TransitionTo<MainMenuState>();
        PressBack();
        // The count stays at 1 after the match has been left, so the handler must ask the state
        // that is active at the press, not one it remembers.
        Assert.Equal(1, match.Requests);
    }

    [Fact]
    public void ACriticalPopupStaysAndADestroyedHandlerIsSilent()
    {
        Begin<Playing>();
        windows.Loop.Run(windows.Manager.EnterAsync<CriticalGenericPopup>());
        PressBack();
        Assert.True(windows.Manager.IsUIOpen(typeof(CriticalGenericPopup)));

        // The popup has to go first: it would hold back the next press by itself, and the test
        // would then say nothing about the destroyed handler.
        windows.Loop.Run(windows.Manager.ExitAsync<CriticalGenericPopup>());
        handler.Destroy();
        windows.Loop.Step();
        PressBack();
        Assert.Equal([typeof(Playing)], entered);
    }
}
