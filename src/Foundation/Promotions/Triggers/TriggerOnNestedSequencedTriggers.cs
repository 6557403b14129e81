/*
 * Chains child triggers so that they wait in turn. UpdateState arms the first child without a mark
 * from currentTimestamp and disables the others. When that child reports, the base marks it and
 * ActivatedTrigger arms its successor, until CanActivate finds all marked and the parent
 * activates.
 */
using Engine;

namespace Foundation.Promotions;

[Serialized]
public sealed class TriggerOnNestedSequencedTriggersConfig : TriggerOnNestedTriggersConfig
{
    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnNestedSequencedTriggers(this, callback);
}

/// <summary>Its children wait one after the other.</summary>
[Serialized]
public sealed class TriggerOnNestedSequencedTriggers : TriggerOnNestedTriggersBase
{
    public TriggerOnNestedSequencedTriggers() { }

    public TriggerOnNestedSequencedTriggers(TriggerOnNestedSequencedTriggersConfig config, Action callback) : base(config, callback) { }

    public override long TimeOfNextActivation => Children.Count switch
    {
        0 => Unset,
        1 => Children[0].Trigger.TimeOfNextActivation,
        _ => Children[^2].Activated ? Children[^1].Trigger.TimeOfNextActivation : Unset,
    };

    public override void SetCurrentTimestamp(long timestamp)
    {
        if (!Enabled || ReachedMaxActivations) return;
        foreach (var child in Children) child.Trigger.SetCurrentTimestamp(timestamp);
        // Set after the loop: when time goes from 10 to 100, a child that activates at 40 and
        // knows its time arms its successor from 40, not from 100.
        currentTimestamp = timestamp;
    }

    protected override void UpdateState()
    {
        // Null when the parent is disabled or all are marked; the loop then disables all children.
        var waiting = Enabled ? Children.FirstOrDefault(static child => !child.Activated) : null;
        foreach (var child in Children)
            if (child != waiting) child.Trigger.DisableTrigger();
        // Last: it may be due at once, and enables the next one.
        waiting?.Trigger.Arm(currentTimestamp);
        base.UpdateState();
    }

    protected override bool CanActivate() => Children.All(static child => child.Activated);

    protected override void ActivatedTrigger(TriggerActivation child)
    {
        // If this completes the parent, the new turn has already armed its first child. The mark
        // of this child is then cleared, unless it stays marked, and the check below arms nothing
        // more.
        base.ActivatedTrigger(child);
        // The next one counts from then on, however long ago it was.
        if (Enabled && child.Activated) Children.FirstOrDefault(static each => !each.Activated)?.Trigger.Arm(currentTimestamp);
    }
}
