/*
 * Checks generic popups in their real windows: which buttons they show, how keys and the back
 * button act on them, and when their callbacks run. Each test makes its own game through Windows,
 * which also loads the popup data that the tests reach through a static instance. Some tests open
 * a popup directly with callbacks; others go through GenericPopupUtils, which makes errors wait
 * for each other and can tie one to a state.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;

namespace Game.Tests.App;

public class GenericPopupTests
{
    private static GameWindows Windows()
    {
        var windows = new GameWindows();
        // Reading the result makes sure that the data has arrived before a test uses
        // GenericPopupDataLoader.Instance.
        Assert.NotNull(windows.Loop.Assets.Load<GenericPopupDataLoader>("data/popups").Result);
        return windows;
    }

    private static Button[] ButtonsOf(UIComponent popup) => [.. popup.Owner.GetComponentsInChildren<Button>()];

    /// <summary>
    /// The last value is true just for a popup with confirm alone: the back button may not skip its
    /// answer. Cancel or exit offers another way out, and without callbacks nobody waits for an
    /// answer.
    /// </summary>
    [Theory]
    [InlineData(true, false, false, true)]
    [InlineData(true, true, false, false)]
    [InlineData(true, false, true, false)]
    [InlineData(false, false, false, false)]
    public void ButtonsWithoutACallbackAreHiddenAndAnAnswerThatAFlowWaitsForCannotBeSkipped(bool confirm, bool cancel, bool exit, bool mustBeAnswered)
    {
        using var windows = Windows();
        var pressed = 0;
        // A missing callback is passed as null, which hides its button. In the third row confirm
        // and exit remain, so two buttons are shown and pressed ends at 2.
        Action? Count(bool wanted) => wanted ? () => pressed++ : null;
        var popup = windows.Open<GenericPopup>(p => p.SetupAsync(
            GenericPopupDataLoader.Instance.ExitConfirmationPopupData, new GenericPopupCallbacks(Count(confirm), Count(cancel), Count(exit))));

        var shown = ButtonsOf(popup);
        Assert.Equal(new[] { confirm, cancel, exit }.Count(wanted => wanted), shown.Length);
        foreach (var button in shown) button.Click();
        Assert.Equal(shown.Length, pressed);
        Assert.Equal(mustBeAnswered, popup.TryCustomBackButtonBehaviour());
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void KeysPressTheMainButtonOfTheForemostPopup(Key key)
    {
        using var windows = Windows();
        var heard = new List<string>();
        // Both popups write to one list with their name and button, so a key that reached the
        // lower popup too early, or pressed the no button, would show up there.
        GenericPopupCallbacks Note(string popup) => new(() => heard.Add($"{popup}: yes"), () => heard.Add($"{popup}: no"));
        windows.Open<GenericPopup>(p => p.SetupAsync(GenericPopupDataLoader.Instance.ExitConfirmationPopupData, Note("lower")));
        var upper = windows.Open<CriticalGenericPopup>(p => p.SetupAsync(GenericPopupDataLoader.Instance.ExitConfirmationPopupData, Note("upper")));
        Press();
        windows.Loop.Run(windows.Manager.ExitAsync(upper));
        Press();
        Assert.Equal(["upper: yes", "lower: yes"], heard);

        void Press()
        {
            // The step before the press lets a popup that was just opened or uncovered get ready;
            // the step after it handles the key.
            windows.Loop.Step();
            windows.Loop.Input.Press(key);
            windows.Loop.Step();
        }
    }

    private sealed class Step(ZoStatesManager states) : ZoState(states);

    private sealed class Elsewhere(ZoStatesManager states) : ZoState(states);

    private sealed class StateMaker(ZoStatesManager states) : IZoStatesInstantiator
    {
        /// <summary>
        /// Both states have a constructor that takes just the manager, so one call by type can
        /// build either.
        /// </summary>
        public ZoState Instantiate(Type stateType) => (ZoState)Activator.CreateInstance(stateType, states)!;
    }

    /// <summary>Left open, its answer would throw the player out of whatever he does by then.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AQuestionEndsWithTheStateThatAskedIt(bool isAsked)
    {
        using var windows = Windows();
        var states = windows.Container.Resolve<ZoStatesManager>();
        var setup = new ZoStatesManagerSetup();
        setup.RegisterState<Step>(initialState: true);
        setup.RegisterState<Elsewhere>();
        states.Initialize(new StateMaker(states), setup);
        // The popup below is tied to whatever state is active, so Step has to be entered first.
        Assert.True(windows.Loop.RunUntil(() => states.GetActiveState() is Step));

        var answers = 0;
        // With a state as its owner the popup closes when that state is left. With null it has no
        // owner and outlasts the transition.
        windows.Loop.Run(GenericPopupUtils.EnterGenericErrorPopup(() => answers++, isAsked ? states.GetActiveState() : null));
        var confirm = ButtonsOf(windows.Manager.GetTopMostInstance()!).Single();
        states.TransitionTo<Elsewhere>();
        // The condition is never true, so this just lets time pass up to the limit.
        windows.Loop.RunUntil(() => false, limit: 2);
        Assert.Equal(!isAsked, windows.Manager.IsUIOpen(typeof(GenericPopup)));
        if (!isAsked) confirm.Click();
        windows.Loop.RunUntil(() => false, limit: 2);
        // A tied question is gone and has given no answer. A free one was still open, was clicked
        // above and has answered once.
        Assert.Equal(isAsked ? 0 : 1, answers);
    }

    [Fact]
    public void ErrorsWaitForEachOtherAndTheirCallbackRunsOnceAfterTheyHaveClosed()
    {
        using var windows = Windows();
        var (loop, manager) = (windows.Loop, windows.Manager);
        var heard = new List<string>();
        // The entry notes how many popups are open when the callback runs. The expected 0 shows
        // that the first has closed by then and the second has not opened yet.
        var first = GenericPopupUtils.EnterGenericErrorPopup(() => heard.Add($"first, open: {manager.GetActiveTypesOnLayer(GameUILayers.Popup).Count}"));
        var second = GenericPopupUtils.EnterGenericErrorPopup(() => heard.Add("second"));
        loop.Run(first);
        Assert.False(second.IsCompleted);

        var confirm = ButtonsOf(manager.GetTopMostInstance()!).Single();
        confirm.Click();
        loop.Step();
        // The old button is clicked again after one step, while its popup is on its way out; the
        // list below must still hold a single entry.
        confirm.Click();
        loop.Run(second);
        Assert.Equal(["first, open: 0"], heard);

        // The button is looked up anew, because confirm belongs to the first popup.
        ButtonsOf(manager.GetTopMostInstance()!).Single().Click();
        Assert.True(loop.RunUntil(() => heard.Count == 2));
    }
}
