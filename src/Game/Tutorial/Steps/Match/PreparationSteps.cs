/*
 * Each step here acts on the open preparation window, on the input or, in PressReadyStep, on the
 * readiness of the player. The InstantStep types make one synchronous call with their serialized
 * values and keep no state of their own. PressReadyStep is the one that waits: it holds the ready
 * button back, points it out, then releases it. Steps that reach the window need it open, since
 * OpenWindow.Preparation throws otherwise.
 */
using Engine;
using Foundation.Ui;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>Cards that cannot be dragged are dark.</summary>
public sealed class ToggleDraggableCardsStep : InstantStep
{
    [Serialized] private bool isActive;
    [Serialized] private int[] targetCardViewIndices = [];

    protected override void Execute() => OpenWindow.Preparation.ToggleDraggableCards(targetCardViewIndices, isActive);
}

public sealed class ToggleSlotsStep : InstantStep
{
    [Serialized] private bool isActive;
    [Serialized] private int[] targetSlots = [];

    protected override void Execute() => OpenWindow.Preparation.ToggleCardSlots(targetSlots, isActive);
}

public sealed class ToggleEnergyIconStep : InstantStep
{
    [Serialized] private bool isEnabled;

    protected override void Execute() => OpenWindow.Preparation.ToggleEnergyIcon(isEnabled);
}

/// <summary>The dice wait for their own lesson.</summary>
public sealed class ToggleReRollButtonStep : InstantStep
{
    [Serialized] private bool isEnabled;

    protected override void Execute() => OpenWindow.Preparation.ToggleReRollButton(isEnabled);
}

/// <summary>Without input no footballer can be touched. Buttons still can.</summary>
public sealed class ToggleInputStep : InstantStep
{
    [Serialized] private bool isEnabled;

    protected override void Execute() => InputManager.Instance!.InputEnabled = isEnabled;
}

/// <summary>Ends when the player is ready.</summary>
public sealed class PressReadyStep : TutorialStep
{
    [Serialized] private float delayInSeconds;
    [Serialized] private ZelmoraHighlight highlight = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        // A player who is ready already would have nothing left to press, so the step ends before
        // it touches the window.
        if (MatchInPlay.Player.IsReady) return;
        var window = OpenWindow.Preparation;
        // Held back through the delay and the highlight, so that the press cannot come before the
        // button is pointed out.
        window.SetReadyButtonInteractable(false);
        await Wait.Seconds(delayInSeconds, cancellation);
        await highlight.ShowHighlight(cancellation, window.ButtonController.ReadyButton);
        window.SetReadyButtonInteractable(true);
        // Asks the match and not the button: whatever makes the player ready ends the step.
        await Wait.Until(static () => MatchInPlay.Player.IsReady, cancellation);
        HighlightManager.Clear();
    }
}
