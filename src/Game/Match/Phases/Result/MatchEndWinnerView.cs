/*
 * Shows and hides the winner's speech bubble along with a particle effect. The effect's object
 * must be active before it plays, and is switched off only after it has been stopped.
 */
using Engine;

namespace Game.Match.Phases;

/// <summary>What the winner has to say.</summary>
public sealed class MatchEndWinnerView : Component
{
    [Serialized] private UIAnimationController speechBubbleAnimator = null!;
    [Serialized] private ParticleGraphic startIndicator = null!;

    public void Show()
    {
        speechBubbleAnimator.PlayEntry();
        startIndicator.Owner.SetActive(true);
        startIndicator.Play();
    }

    public void Hide()
    {
        speechBubbleAnimator.PlayExit();
        startIndicator.Stop();
        startIndicator.Owner.SetActive(false);
    }
}
