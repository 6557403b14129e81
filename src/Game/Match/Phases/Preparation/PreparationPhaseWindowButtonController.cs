/*
 * Runs the READY and re-roll buttons of the preparation window. Setup connects the presses and
 * OnUIExit disconnects them, cancelling a re-roll that is under way. Presses go out through the
 * callbacks in the window's data, and both buttons take their state from the local player's
 * IsReady, which is read afresh each time. A re-roll turns the hand away, waits, and then has the
 * window show the new one.
 */
using Engine;
using Game.Match.Modes;
using Game.Match.Server;

namespace Game.Match.Phases;

/// <summary>READY and the button for new cards.</summary>
public sealed class PreparationPhaseWindowButtonController : Component
{
    /// <summary>The hand turns away, and so long after it the new one comes.</summary>
    private const double TurnSeconds = PvPReRollRequestHandler.SecondsUntilShown;

    [Serialized] private ParticleGraphic readyButtonHighlightParticleSystem = null!;
    [Serialized] private UIAnimationButtonController reRollButtonAnimator = null!;
    [Serialized] private UIAnimationController awaitingOpponentAnimator = null!;

    /// <summary>
    /// Lives from Setup to OnUIExit. A cancelled source cannot be used again, so each Setup makes a
    /// new one.
    /// </summary>
    private CancellationTokenSource cancellationTokenSource = new();
    private PreparationPhaseWindowData preparationPhaseWindowData = null!;
    private PreparationPhaseWindow preparationPhaseWindow = null!;
    /// <summary>
    /// The first blocks further re-roll presses while one is running; the second keeps the
    /// highlight from being started again while it plays.
    /// </summary>
    private bool isReRollAnimationPlaying, isReadyHighlighted;

    [Serialized] public Button ReadyButton { get; private set; } = null!;
    [Serialized] public Button ReRollButton { get; private set; } = null!;
    [Serialized] public UIAnimationController ReadyButtonAnimator { get; private set; } = null!;

    /// <summary>Shows the hand, and takes it away.</summary>
    [Serialized] public SequenceController Director { get; private set; } = null!;

    private static bool IsReady => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState.IsReady;

    public void Setup(PreparationPhaseWindow window, PreparationPhaseWindowData data)
    {
        (cancellationTokenSource, preparationPhaseWindow, preparationPhaseWindowData) = (new CancellationTokenSource(), window, data);
        // Each Setup needs its OnUIExit before the next, or one press would be handled twice.
        ReadyButton.Clicked += OnReadyButtonPressed;
        ReRollButton.Clicked += OnReRollButtonPressed;
    }

    public async Task OnUIExit()
    {
        ReadyButton.Clicked -= OnReadyButtonPressed;
        ReRollButton.Clicked -= OnReRollButtonPressed;
        ReadyButton.Interactable = ReRollButton.Interactable = false;
        DisableHighlightReadyButton();
        Director.PlayExit();
        // Wakes a waiting ReRollAsync, which then leaves without turning the hand back in.
        await cancellationTokenSource.CancelAsync();
        // The returned task lasts until the hand has turned away, for callers that want to wait
        // for it.
        await Wait.Seconds(TurnSeconds);
    }

    /// <summary>Invites to press READY, until that has been done.</summary>
    public void HighlightReadyButton()
    {
        // A player who is ready already needs no invitation.
        if (isReadyHighlighted || IsReady) return;
        isReadyHighlighted = true;
        readyButtonHighlightParticleSystem.Play();
    }

    public void DisableHighlightReadyButton()
    {
        isReadyHighlighted = false;
        readyButtonHighlightParticleSystem.Stop();
    }

    public void UpdateReadyButton()
    {
        ReadyButton.Owner.SetActive(true);
        ReadyButton.Interactable = !IsReady;
    }

    public void RefreshReadyButton()
    {
        ReadyButton.Interactable = !IsReady;
        if (IsReady) DisableHighlightReadyButton();
        // The manager may be missing, and then the re-roll button stays as it is.
        if (ReRollManager.Instance is { } reRolls) SetReRollButtonState(reRolls.IsReRollEnabled());
        ReadyButtonAnimator.PlayExit();
    }

    /// <summary>
    /// Being ready outweighs a re-roll that would otherwise be allowed, so the button stays locked
    /// after READY.
    /// </summary>
    public void SetReRollButtonState(bool active) => SetReRollButtonInteractable(active && !IsReady);

    public void SetReRollButtonInteractable(bool interactable)
    {
        ReRollButton.Interactable = interactable;
        if (interactable) reRollButtonAnimator.PlayUnlocked();
        else reRollButtonAnimator.PlayLocked();
    }

    private void OnReadyButtonPressed()
    {
        // The callback comes first, because RefreshReadyButton below reads IsReady to decide
        // whether to lock the buttons.
        preparationPhaseWindowData.OnReadyButtonPressCallback();
        // If the opponent was ready first, there is nobody to wait for.
        if (!preparationPhaseWindow.IsOpponentReady) awaitingOpponentAnimator.PlayEntry();
        RefreshReadyButton();
    }

    private void OnReRollButtonPressed()
    {
        if (!isReRollAnimationPlaying) ReRollAsync(cancellationTokenSource.Token).Forget();
    }

    /// <summary>When the window closes meanwhile, no new hand shows.</summary>
    private async Task ReRollAsync(CancellationToken cancellation)
    {
        isReRollAnimationPlaying = true;
        reRollButtonAnimator.PlayPress();
        Director.PlayExit();
        // The new cards are asked for as the old ones turn away, so the time of the turn hides the
        // wait.
        preparationPhaseWindowData.OnReRollButtonPressCallback();
        if (await Wait.Seconds(TurnSeconds, cancellation).QuietCancel()) return;
        Director.PlayEnter();
        // Takes the hand as it stands after the wait, so the new cards must be in the player's
        // state by then.
        preparationPhaseWindow.SetHand();
        // The button stays blocked until the new hand has turned in, so a re-roll takes two turns
        // in all.
        await Wait.Seconds(TurnSeconds, cancellation).QuietCancel();
        isReRollAnimationPlaying = false;
    }
}
