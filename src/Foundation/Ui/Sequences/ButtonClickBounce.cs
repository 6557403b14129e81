using Engine;

namespace Foundation.Ui;

/// <summary>Plays one sequence as a button is pressed and another as it is let go.</summary>
public sealed class ButtonClickBounce : Component, IPointerDownHandler, IPointerUpHandler
{
    [Serialized] private AnimationSequencer pointerDownAnimationSequence = null!;
    [Serialized] private AnimationSequencer pointerUpAnimationSequence = null!;

    public void OnPointerDown(PointerEvent e) => Play(pointerDownAnimationSequence, pointerUpAnimationSequence);

    public void OnPointerUp(PointerEvent e) => Play(pointerUpAnimationSequence, pointerDownAnimationSequence);

    private static void Play(AnimationSequencer sequence, AnimationSequencer before)
    {
        if (before.IsPlaying) before.Complete();
        sequence.Play();
    }
}
