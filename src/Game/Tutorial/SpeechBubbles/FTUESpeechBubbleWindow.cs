/*
 * Shows one speech bubble from its entry animation to its removal. Setup starts ShowAsync, which
 * places and fills the bubble, then waits out the delay before taps count and, if wanted, a second
 * one before it leaves by itself. Taps and the automatic end both go through ExitIfNotAlready,
 * while the end of the exit animation calls Exit a second time, which removes the window.
 */
using System.Numerics;
using Engine;
using Foundation.Config;
using Foundation.Ui;

namespace Game.Tutorial;

/// <summary>The coach speaks, over whatever is on the screen.</summary>
public sealed class FTUESpeechBubbleWindow : UIFoundationComponent
{
    private static readonly int TriggerEntryHash = Animator.Hash("triggerEntry"), TriggerExitHash = Animator.Hash("triggerExit");

    [Serialized] private Animator coachSpeechBubble = null!;
    [Serialized] private SceneObject tapToContinueParent = null!;
    [Serialized] private Label headerText = null!, bodyText = null!, closeText = null!;

    /// <summary>Fills the screen and takes the taps.</summary>
    [Serialized] private Image backgroundImage = null!;

    [Serialized] private Button closeButton = null!;

    /// <summary>
    /// Set by the first Exit and not reset; it tells the start of the farewell from its end.
    /// </summary>
    private bool isExiting;

    public void Setup(ZelmoraSpeechBubble data, string text, CancellationToken cancellation) => ShowAsync(data, text, cancellation).Forget();

    /// <summary>The darkness around a highlight must not cover the coach.</summary>
    public override void SetDrawOrder(int position) => base.SetDrawOrder(300);

    public override Task OnUIEnter()
    {
        closeButton.Clicked += ExitIfNotAlready;
        return base.OnUIEnter();
    }

    public override bool TryCustomBackButtonBehaviour() => true;

    /// <summary>The coach takes his leave. Called again, he is gone at once.</summary>
    public void Exit()
    {
        if (isExiting) GameUIManager.Instance.ExitAsync(this).Forget();
        else coachSpeechBubble.SetTrigger(TriggerExitHash);
        isExiting = true;
    }

    public void ExitIfNotAlready()
    {
        // A tap during the exit animation must not count as the second Exit, which would cut the
        // animation short.
        if (!isExiting) Exit();
    }

    [Signal] private void OnExitAnimationEnded() => Exit();

    private async Task ShowAsync(ZelmoraSpeechBubble data, string text, CancellationToken cancellation)
    {
        Move(coachSpeechBubble.Transform, data.SpeechBubblePositionOffset);
        Move(tapToContinueParent.Transform, data.CloseTextPositionOffset);
        coachSpeechBubble.SetTrigger(TriggerEntryHash);
        headerText.Owner.SetActive(data.HeaderText != "");
        (headerText.Text, bodyText.Text) = (Captions.Translate(data.HeaderText), Captions.Translate(text));
        // Only made invisible, not switched off, since it still has to take the taps later.
        if (!data.DarkenBackground) backgroundImage.Alpha = 0;

        // Not when the window enters: its pictures may take longer than the delay.
        tapToContinueParent.SetActive(false);
        backgroundImage.TakesPointer = false;
        // Stops on cancellation, and also when the window was destroyed during the wait and its
        // parts can no longer be touched.
        if (await Wait.Seconds(data.SpeechBubbleTapToSkipDelay, cancellation).QuietCancel() || !this.Exists()) return;
        closeText.Text = Captions.Translate(data.CloseText);
        // The invitation needs a text, the tap does not: with an empty CloseText the player can
        // still tap the bubble away.
        tapToContinueParent.SetActive(data is { SpeechBubbleTapToSkip: true, CloseText: not "" });
        backgroundImage.TakesPointer = data.SpeechBubbleTapToSkip;
        if (!data.SpeechBubbleAutoSkip) return;
        // Counts from the end of the first delay: with 1 and 3 seconds the bubble leaves after 4.
        if (!await Wait.Seconds(data.SpeechBubbleAutoSkipDelay, cancellation).QuietCancel() && this.Exists()) ExitIfNotAlready();
    }

    /// <summary>
    /// Adds to the present position, so offsets are relative to the window's own layout and a
    /// second Setup would shift it again.
    /// </summary>
    private static void Move(Transform thing, Vector2 offset) => thing.LocalPosition += new Vector3(offset, 0);
}
