/*
 * Joins child triggers into one parent trigger, with a mark on each child that has activated. A
 * child's callback goes to Hear, which drops it while the parent is disabled or at its maximum.
 * ActivatedTrigger then marks and disables the child, and calls Activate once CanActivate holds.
 * Activate begins a new turn: marks are cleared and UpdateState, which a subclass may override,
 * sets the children up again. They share currentTimestamp, the time that a child's activation
 * passes on.
 */
using Engine;

namespace Foundation.Promotions;

[Serialized]
public abstract class TriggerOnNestedTriggersConfig : TriggerConfig
{
    [Serialized] private List<TriggerConfig> triggerConfigs = [];

    public IReadOnlyList<TriggerConfig> TriggerConfigs => triggerConfigs;

    /// <summary>
    /// Names the first child with a mistake and no further ones; an empty list gives null.
    /// </summary>
    public override string? Mistake => triggerConfigs.Find(static child => child.Mistake is not null) is { } child ? $"- its {child.TriggerName} {child.Mistake}" : null;
}

/// <summary>A child, and whether it has activated since its parent did.</summary>
[Serialized]
public sealed class TriggerActivation
{
    public bool Activated;
    public Trigger Trigger = null!;
}

/// <summary>Activates when its children have, in the way of its kind.</summary>
[Serialized]
public abstract class TriggerOnNestedTriggersBase : Trigger
{
    [Serialized] private List<TriggerActivation> triggersStatus = [];

    protected TriggerOnNestedTriggersBase() { }

    protected TriggerOnNestedTriggersBase(TriggerOnNestedTriggersConfig config, Action callback) : base(config, callback)
    {
        if (config.TriggerConfigs.Count == 0) Log.Warning("NestedTrigger initialized without child triggers");
        foreach (var child in config.TriggerConfigs) triggersStatus.Add(NewChild(child));
        // Runs a subclass's override before that subclass's constructor body, so an override may
        // use only what is set up by now.
        UpdateState();
    }

    public override long TimeOfNextActivation => Unset;
    /// <summary>
    /// Negative times are dropped so that they cannot win the minimum: 50, 20 and a negative one
    /// give 20. Unset if none is left.
    /// </summary>
    public override long NextMoment => Children.Select(static child => child.Trigger.NextMoment).Where(static time => time >= 0).DefaultIfEmpty(Unset).Min();

    protected IReadOnlyList<TriggerActivation> Children => triggersStatus;

    /// <summary>Its children begin at this time, not at that of its last turn.</summary>
    public override void Arm(long timestamp)
    {
        // Arming a parent that is already enabled leaves its time as it is.
        if (!Enabled) currentTimestamp = timestamp;
        base.Arm(timestamp);
    }

    public override void ResetTrigger()
    {
        base.ResetTrigger();
        // Clears all marks, also those that StaysMarked would carry into the next turn.
        Unmark(Children, static child => child.ResetTrigger());
    }

    public override void SoftResetTrigger()
    {
        base.SoftResetTrigger();
        BeginTurn();
    }

    public override void AskAgain()
    {
        base.AskAgain();
        Unmark(Children, static child => child.AskAgain());
    }

    public override void SetConfigAfterLoad(TriggerConfig config, Action owner)
    {
        if (Config is null && config is TriggerOnNestedTriggersConfig nested)
        {
            // An update of the content may have taken or brought children.
            triggersStatus.RemoveRange(Math.Min(triggersStatus.Count, nested.TriggerConfigs.Count), Math.Max(0, triggersStatus.Count - nested.TriggerConfigs.Count));
            // Children and configs are matched by position. With 5 saved and 3 configured, the
            // last 2 are cut above; with 2 saved and 3 configured, nothing is cut and the third is
            // created here.
            for (var i = 0; i < nested.TriggerConfigs.Count; i++)
            {
                // The pattern declares a new variable on each pass, so each callback hears its own
                // child.
                if (i == triggersStatus.Count) triggersStatus.Add(NewChild(nested.TriggerConfigs[i]));
                else if (triggersStatus[i] is var child) child.Trigger = Continue(child.Trigger, nested.TriggerConfigs[i], () => Hear(child));
            }
        }
        base.SetConfigAfterLoad(config, owner);
    }

    protected override void Activate(long timestamp)
    {
        base.Activate(timestamp);
        BeginTurn();
        // BeginTurn updates only while Enabled; this call also reaches the children of a parent
        // that is no longer enabled.
        UpdateState();
    }

    /// <summary>Where all children are needed, a date that has passed counts for each further turn.</summary>
    protected virtual bool StaysMarked(TriggerActivation child) => child.Activated && child.Trigger.IsOver;

    /// <summary>A child has activated.</summary>
    protected virtual void ActivatedTrigger(TriggerActivation child)
    {
        child.Activated = true;
        if (child.Trigger.KnowsItsTime) currentTimestamp = child.Trigger.LastActivationTimestamp;
        // Before Activate, whose new turn may arm this same child again.
        child.Trigger.DisableTrigger();
        if (CanActivate()) Activate(currentTimestamp);
    }

    private TriggerActivation NewChild(TriggerConfig config)
    {
        var child = new TriggerActivation();
        // The holder exists before its trigger, because the callback captures it.
        child.Trigger = config.InstantiateTrigger(() => Hear(child));
        return child;
    }

    private void Hear(TriggerActivation child)
    {
        if (Enabled && !ReachedMaxActivations) ActivatedTrigger(child);
    }

    private void BeginTurn() => Unmark(Children.Where(child => !StaysMarked(child)), static child => child.SoftResetTrigger());

    private void Unmark(IEnumerable<TriggerActivation> children, Action<Trigger> reset)
    {
        foreach (var child in children)
        {
            reset(child.Trigger);
            child.Activated = false;
        }
        // After the loop, so that UpdateState sees the marks of the whole new turn and not a
        // half-cleared list.
        if (Enabled) UpdateState();
    }
}
