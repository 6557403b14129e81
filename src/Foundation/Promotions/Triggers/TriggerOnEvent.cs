/*
 * Activates after its set of events has come a given number of times. The definition builds the
 * trigger, whose MultiTriggerEvent calls OnActivationEvent whenever the set is complete; that
 * counts and, once CanActivate agrees, activates. Time never sets it off: the clock only supplies
 * the timestamp of an activation. A stored trigger needs SetConfigAfterLoad before it can count
 * again.
 */
using Engine;

namespace Foundation.Promotions;

[Serialized]
public sealed class TriggerOnEventConfig : TriggerConfig
{
    /// <summary>How often the events must come for one activation.</summary>
    [Serialized] private int maxCount;

    [Serialized] private MultiTriggerEventInfo activationEventConfig = new();

    public int MaxCount => maxCount;
    public MultiTriggerEventInfo ActivationEventInfo => activationEventConfig;

    /// <summary>
    /// Reports the first empty name by its place from 0: ["a", ""] names element 1.
    /// </summary>
    public override string? Mistake => ActivationEventInfo.EventsNames switch
    {
        [] => "must define at least 1 activation event.",
        var names when names.IndexOf("") is >= 0 and var place => $"- element {place} in activation events is empty.",
        _ => null,
    };

    /// <summary>For triggers that code makes.</summary>
    public static TriggerOnEventConfig GenerateConfig(string name, int maxActivations, MultiTriggerEventInfo activationEvent, params IReadOnlyList<string> onActivateEvents) =>
        new() { TriggerName = name, MaxActivations = maxActivations, activationEventConfig = activationEvent, OnActivateEvents = onActivateEvents };

    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnEvent(this, callback);
}

[Serialized]
public sealed class TriggerOnEvent : Trigger
{
    [Serialized] private MultiTriggerEvent activationEvent = new();

    public TriggerOnEvent() { }

    public TriggerOnEvent(TriggerOnEventConfig config, Action callback) : base(config, callback) => activationEvent = new(config.ActivationEventInfo, OnActivationEvent);

    /// <summary>How often the events have come since the last activation.</summary>
    [Serialized] public int Count { get; private set; }

    public override long TimeOfNextActivation => Unset;
    public override bool KnowsItsTime => false;

    /// <summary>
    /// Throws without a definition, which is why CanActivate checks Config first. A MaxCount below
    /// 1 is reached from the start.
    /// </summary>
    public bool ReachedMaxCount() => Count >= ((TriggerOnEventConfig)Config!).MaxCount;

    public override void SetCurrentTimestamp(long timestamp)
    {
        // The base method would ask CanActivate, which is false until enough events have come, and
        // the clock would stand still meanwhile.
        if (Enabled && !ReachedMaxActivations && timestamp > currentTimestamp) currentTimestamp = timestamp;
    }

    public override void ResetTrigger()
    {
        base.ResetTrigger();
        activationEvent.ResetTriggerEvents();
        Count = 0;
    }

    public override void SoftResetTrigger()
    {
        base.SoftResetTrigger();
        Count = 0;
    }

    public override void SetConfigAfterLoad(TriggerConfig config, Action owner)
    {
        base.SetConfigAfterLoad(config, owner);
        activationEvent.SetConfigAfterLoad(OnActivationEvent);
    }

    protected override void UpdateState()
    {
        activationEvent.SetEnabled(Enabled);
        base.UpdateState();
    }

    protected override bool CanActivate() => Config is not null && ReachedMaxCount() && base.CanActivate();

    protected override void Activate(long timestamp)
    {
        // Cleared before the owner is told, so that events arriving during its callback count
        // towards the next activation.
        Count = 0;
        base.Activate(timestamp);
    }

    /// <summary>
    /// With a MaxCount of 3, two calls only raise Count and the third activates. Once the limit of
    /// activations is reached, Count still rises until a reset.
    /// </summary>
    private void OnActivationEvent()
    {
        Count++;
        if (CanActivate()) Activate(currentTimestamp);
    }
}
