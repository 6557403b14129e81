/*
 * Plays the sequence on the same object as soon as the pointer goes down, without waiting for a
 * click, and only while the button is interactable.
 */
using Engine;

namespace Foundation.Ui;

[Requires(typeof(Button)), Requires(typeof(AnimationSequencer))]
public sealed class PlayAnimationSequencerOnPointerDown : Component, IPointerDownHandler
{
    private AnimationSequencer animationSequencerController = null!;
    private Button button = null!;

    protected override void OnCreated()
    {
        animationSequencerController = GetComponent<AnimationSequencer>()!;
        button = GetComponent<Button>()!;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (button.IsInteractable) animationSequencerController.Play();
    }

    protected override void OnDestroyed()
    {
        // Ends the sequence and the tweens on this transform together with the object.
        animationSequencerController.Kill();
        Tween.KillAll(Transform, complete: true);
    }
}
