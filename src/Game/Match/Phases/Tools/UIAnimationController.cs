/*
 * Plays a widget's serialized animations on request; PlayEntry also switches the object on, and
 * whoever wants it gone after PlayExit must switch it off.
 */
using Engine;

namespace Game.Match.Phases;

/// <summary>How a widget comes and how it goes.</summary>
public class UIAnimationController : Component
{
    [Serialized] private AnimationSequencer entryAnimation = null!, exitAnimation = null!;

    public void PlayEntry()
    {
        Owner.SetActive(true);
        entryAnimation.Play();
    }

    /// <summary>The object stays active.</summary>
    public void PlayExit() => exitAnimation.Play();
}

/// <summary>
/// Its three extra animations only play: they neither activate the object nor lock the button.
/// </summary>
public sealed class UIAnimationButtonController : UIAnimationController
{
    [Serialized] private AnimationSequencer pressAnimation = null!, lockedAnimation = null!, unlockedAnimation = null!;

    public void PlayPress() => pressAnimation.Play();

    public void PlayLocked() => lockedAnimation.Play();

    public void PlayUnlocked() => unlockedAnimation.Play();
}
