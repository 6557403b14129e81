/*
 * Plays one of two entrance animations for a tab's window, chosen by the id of the transition.
 */
using Engine;
using Game.Ui;

namespace Game.App;

/// <summary>A tab's window: slides in from the tab's side.</summary>
public abstract class SlidingWindow : UIFoundationComponent
{
    [Serialized] private AnimationSequencer slideFromRight = null!;
    [Serialized] private AnimationSequencer slideFromLeft = null!;

    /// <summary>
    /// Only the hash for entering from the right selects that side; any other id slides from the
    /// left.
    /// </summary>
    public void EnterWithAnimation(int animationId) =>
        (animationId == MainMenuUITransitionController.UISlideEnterRightAnimationHash ? slideFromRight : slideFromLeft).Play();
}

public sealed class ClubsWindow : SlidingWindow;

public sealed class EventsWindow : SlidingWindow;
