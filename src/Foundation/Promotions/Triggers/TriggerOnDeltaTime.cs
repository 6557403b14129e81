using Engine;

namespace Foundation.Promotions;

[Serialized]
public sealed class TriggerOnDeltaTimeConfig : TriggerConfig
{
    /// <summary>Seconds.</summary>
    public int DeltaTime;

    /// <summary>One step of its clock activates it once for each interval that has passed.</summary>
    [Serialized] public bool AllowTriggerMoreThanOnceOnUpdate { get; private set; }

    public override string? Mistake => DeltaTime < 1 ? "must define a deltaTime." : null;

    public override Trigger InstantiateTrigger(Action callback) => new TriggerOnDeltaTime(this, callback);
}

/// <summary>Activates after an interval, which begins when the trigger first hears the time.</summary>
[Serialized]
public sealed class TriggerOnDeltaTime : Trigger
{
    [Serialized] private long startTimestamp = Unset;
    [Serialized] private int deltaTime;

    public TriggerOnDeltaTime() { }

    public TriggerOnDeltaTime(TriggerOnDeltaTimeConfig config, Action callback) : base(config, callback) => deltaTime = config.DeltaTime;

    public override long TimeOfNextActivation => currentTimestamp >= 0 && startTimestamp + deltaTime is var next && next >= currentTimestamp ? next : Unset;

    public override void SetCurrentTimestamp(long timestamp)
    {
        if (!Enabled || ReachedMaxActivations || timestamp < currentTimestamp) return;
        if (currentTimestamp < 0) startTimestamp = timestamp;
        base.SetCurrentTimestamp(timestamp);
        if (deltaTime < 1) return;
        var intervals = (currentTimestamp - startTimestamp) / deltaTime;
        if (Config is not TriggerOnDeltaTimeConfig { AllowTriggerMoreThanOnceOnUpdate: true }) intervals = Math.Min(intervals, 1);
        // Its owner may switch it off or begin it anew while it is told.
        for (; intervals > 0 && Enabled && startTimestamp >= 0 && !ReachedMaxActivations; intervals--)
        {
            startTimestamp += deltaTime;
            Activate(startTimestamp);
        }
    }

    public override void ResetTrigger()
    {
        base.ResetTrigger();
        startTimestamp = Unset;
    }

    public override void SoftResetTrigger()
    {
        base.SoftResetTrigger();
        startTimestamp = Unset;
    }
}
