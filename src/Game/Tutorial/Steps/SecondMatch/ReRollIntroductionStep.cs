/*
 * Shows the player the re-roll button and ends once it has been pressed. The click handler only
 * sets a local flag, which the step waits for after highlight and speech bubble are up; both are
 * cleared afterwards.
 */
using Engine;

namespace Game.Tutorial;

/// <summary>The dice bring other cards.</summary>
public sealed class ReRollIntroductionStep : TutorialStep
{
    [Serialized] private float highlightOpeningDelay;
    [Serialized] private ZelmoraSpeechBubble speechBubble = new();
    [Serialized] private ZelmoraHighlight reRollHighlight = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        await Wait.Seconds(highlightOpeningDelay, cancellation);
        var window = OpenWindow.Preparation;
        var button = window.ButtonController.ReRollButton;
        var isReRollPressed = false;
        // Listens before the button is switched on, so a press during the highlight or the speech
        // is kept, and the wait below ends at once.
        button.Clicked += OnReRollPressed;
        try
        {
            window.ToggleReRollButton(true);
            window.SetReadyButtonInteractable(false);
            await reRollHighlight.ShowHighlight(cancellation, button);
            await speechBubble.ShowOverlayAsync(cancellation);
            await Wait.Until(() => isReRollPressed, cancellation);
        }
        finally
        {
            // The button may be gone when the step is cancelled.
            if (button.Exists()) button.Clicked -= OnReRollPressed;
        }
        await ZelmoraSpeechBubble.CloseSpeechBubbleAsync();
        HighlightManager.Clear();

        void OnReRollPressed() => isReRollPressed = true;
    }
}
