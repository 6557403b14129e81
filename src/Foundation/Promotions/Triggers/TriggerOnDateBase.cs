using Engine;

namespace Foundation.Promotions;

/// <summary>Activates once for the next date that has come; further ones within the same step of its clock are skipped.</summary>
[Serialized]
public abstract class TriggerOnDateBase : Trigger
{
    [Serialized] private long timeOfNextActivation = Unset;

    /// <summary>Since the last full reset. Dates that are all over count once.</summary>
    [Serialized] private bool hasActivated;

    protected TriggerOnDateBase() { }

    protected TriggerOnDateBase(TriggerConfig config, Action callback) : base(config, callback) { }

    public override long TimeOfNextActivation => timeOfNextActivation;
    public override bool IsOver => hasActivated && GetClosestActivationTimestamp(currentTimestamp) == Unset;

    public override void SetCurrentTimestamp(long timestamp)
    {
        if (!Enabled || ReachedMaxActivations || timestamp < 0) return;
        base.SetCurrentTimestamp(timestamp);
        if (timeOfNextActivation == Unset) timeOfNextActivation = GetClosestActivationTimestamp(currentTimestamp);
        if (currentTimestamp < timeOfNextActivation || (timeOfNextActivation == Unset && hasActivated)) return;
        hasActivated = true;
        Activate(timeOfNextActivation);
        if (currentTimestamp != Unset) timeOfNextActivation = GetClosestActivationTimestamp(currentTimestamp);
    }

    public override void ResetTrigger()
    {
        base.ResetTrigger();
        (timeOfNextActivation, hasActivated) = (Unset, false);
    }

    public override void SoftResetTrigger()
    {
        base.SoftResetTrigger();
        timeOfNextActivation = Unset;
    }

    public override void AskAgain()
    {
        base.AskAgain();
        hasActivated = false;
    }

    /// <summary>The first date after that time, or -1.</summary>
    protected abstract long GetClosestActivationTimestamp(long timestamp);
}
