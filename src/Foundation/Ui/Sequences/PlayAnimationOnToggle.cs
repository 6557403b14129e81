/*
 * Plays the sequence on the same object when its toggle changes. The two flags choose the
 * directions independently: with both off nothing plays, with both on each change does.
 */
using Engine;

namespace Foundation.Ui;

[Requires(typeof(Toggle)), Requires(typeof(AnimationSequencer))]
public sealed class PlayAnimationOnToggle : Component
{
    [Serialized] public bool PlayOnToggleOn { get; set; }

    [Serialized] public bool PlayOnToggleOff { get; set; }

    protected override void OnCreated()
    {
        var sequencer = GetComponent<AnimationSequencer>()!;
        GetComponent<Toggle>()!.Changed += isOn =>
        {
            if (isOn ? PlayOnToggleOn : PlayOnToggleOff) sequencer.Play();
        };
    }
}
