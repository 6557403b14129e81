/*
 * Links all active adapters through one static event. Play announces its owner's id, each other
 * listener rewinds, and then the own sequence starts.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Only one of these plays at a time: the others rewind.</summary>
public sealed class SingleAnimationSequencerAdapter : AnimationSequencerAdapter
{
    private static event Action<int>? otherAnimationPlayed;

    public override void Play()
    {
        otherAnimationPlayed.RaiseGuarded(this, Owner.InstanceId);
        base.Play();
    }

    protected override void OnActivated() => otherAnimationPlayed += OnOtherAnimationPlayed;

    protected override void OnDeactivated() => otherAnimationPlayed -= OnOtherAnimationPlayed;

    private void OnOtherAnimationPlayed(int instanceId)
    {
        // The sender hears its own call too and must not rewind itself.
        if (instanceId != Owner.InstanceId) Rewind();
    }
}
