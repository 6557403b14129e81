/*
 * Combines child triggers into one: the And kind may activate when all children are marked as
 * activated, the Or kind when at least one is. Their shared base hands the time to children that
 * still wait, and switches children on and off along with itself. The two kinds differ mainly in
 * CanActivate.
 */
using Engine;

namespace Foundation.Promotions;

[Serialized]
public sealed class TriggerOnNestedAndTriggersConfig : TriggerOnNestedTriggersConfig
{
    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnNestedAndTriggers(this, callback);
}

[Serialized]
public sealed class TriggerOnNestedOrTriggersConfig : TriggerOnNestedTriggersConfig
{
    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnNestedOrTriggers(this, callback);
}

/// <summary>Its children wait side by side.</summary>
[Serialized]
public abstract class TriggerOnNestedOrAndTriggersBase : TriggerOnNestedTriggersBase
{
    protected TriggerOnNestedOrAndTriggersBase() { }

    protected TriggerOnNestedOrAndTriggersBase(TriggerOnNestedTriggersConfig config, Action callback) : base(config, callback) { }

    public override void SetCurrentTimestamp(long timestamp)
    {
        // A child may activate while it is told the time, so the mark is checked for each child
        // just before its turn.
        if (!Enabled || ReachedMaxActivations) return;
        foreach (var child in Children)
            if (!child.Activated) child.Trigger.SetCurrentTimestamp(timestamp);
        // Set directly, since the check in Trigger's own method asks CanActivate and would stop
        // the clock while children still wait.
        currentTimestamp = timestamp;
    }

    protected override void UpdateState()
    {
        foreach (var child in Children)
        {
            // Before the first tick this time is -1; a delta-time child then begins its interval
            // at the first real time it hears.
            if (Enabled && !child.Activated) child.Trigger.Arm(currentTimestamp);
            else child.Trigger.DisableTrigger();
        }
        base.UpdateState();
    }
}

[Serialized]
public sealed class TriggerOnNestedAndTriggers : TriggerOnNestedOrAndTriggersBase
{
    public TriggerOnNestedAndTriggers() { }

    public TriggerOnNestedAndTriggers(TriggerOnNestedAndTriggersConfig config, Action callback) : base(config, callback) { }

    /// <summary>
    /// All is true for an empty list, so without children this condition holds.
    /// </summary>
    protected override bool CanActivate() => Children.All(static child => child.Activated);
}

[Serialized]
public sealed class TriggerOnNestedOrTriggers : TriggerOnNestedOrAndTriggersBase
{
    public TriggerOnNestedOrTriggers() { }

    public TriggerOnNestedOrTriggers(TriggerOnNestedOrTriggersConfig config, Action callback) : base(config, callback) { }

    /// <summary>An event may come before it.</summary>
    public override long TimeOfNextActivation => NextMoment;
    public override bool IsOver => Children.Any(static child => child.Trigger.IsOver);

    /// <summary>
    /// One marked child of three is enough; without children this is false.
    /// </summary>
    protected override bool CanActivate() => Children.Any(static child => child.Activated);

    protected override bool StaysMarked(TriggerActivation child) => false;
}
