using Engine;

namespace Foundation.Promotions;

/// <summary>Turns time or events into a call of its owner. It is made disabled, and saved with its offer.</summary>
[Serialized]
public abstract class Trigger
{
    /// <summary>No time yet.</summary>
    protected const long Unset = -1;

    [Serialized] protected long currentTimestamp = Unset;
    [Serialized] private long lastActivationTimestamp = Unset;
    [Serialized] private MultiTriggerEvent resetTriggerEvent = new(), enableTriggerEvent = new(), disableTriggerEvent = new();

    private Action? callback;

    /// <summary>A stored one: it works again after <see cref="SetConfigAfterLoad"/>.</summary>
    protected Trigger() { }

    protected Trigger(TriggerConfig config, Action callback)
    {
        (Config, this.callback) = (config, callback);
        (resetTriggerEvent, enableTriggerEvent, disableTriggerEvent) =
            (new(config.ResetEventInfo, ResetTrigger), new(config.EnableEventInfo, EnableTrigger), new(config.DisableEventInfo, DisableTrigger));
    }

    public TriggerConfig? Config { get; private set; }

    /// <summary>Since the last full reset; counted only where there is a limit.</summary>
    [Serialized] public int NumActivations { get; private set; }

    [Serialized] public bool Enabled { get; private set; }

    public long LastActivationTimestamp => lastActivationTimestamp;

    public bool ReachedMaxActivations => Config is { MaxActivations: >= 1 } && NumActivations >= Config.MaxActivations;

    /// <summary>-1 when none is due.</summary>
    public abstract long TimeOfNextActivation { get; }

    /// <summary>The next moment at which time sets off this trigger or one of its children; -1 when there is none.</summary>
    public virtual long NextMoment => Enabled && !ReachedMaxActivations ? TimeOfNextActivation : Unset;

    /// <summary>Does its activation have a time of its own?</summary>
    public virtual bool KnowsItsTime => true;

    /// <summary>What it waits for has come for good: its last date.</summary>
    public virtual bool IsOver => false;

    private (bool, long, int, long, long) Progress => (Enabled, currentTimestamp, NumActivations, lastActivationTimestamp, TimeOfNextActivation);

    /// <summary>A stored trigger goes on under its definition. Where an update of the content has made that one of another kind, a new trigger takes its place.</summary>
    public static Trigger Continue(Trigger stored, TriggerConfig config, Action owner)
    {
        var fresh = config.InstantiateTrigger(owner);
        if (fresh.GetType() != stored.GetType())
        {
            fresh.SetEnableAndUpdate(stored.Enabled);
            return fresh;
        }
        stored.SetConfigAfterLoad(config, owner);
        return stored;
    }

    /// <summary>Triggers of the same definition are equal while they are equally far.</summary>
    public override bool Equals(object? obj) => obj is Trigger other && other.Config == Config && other.Progress == Progress;

    public override int GetHashCode() => Config?.GetHashCode() ?? 0;

    public virtual void SetCurrentTimestamp(long timestamp)
    {
        if (CanActivate() && timestamp > currentTimestamp) currentTimestamp = timestamp;
    }

    public void EnableTrigger() => SetEnableAndUpdate(true);

    public void DisableTrigger() => SetEnableAndUpdate(false);

    public void SetEnableAndUpdate(bool enabled)
    {
        if (Enabled == enabled) return;
        Enabled = enabled;
        UpdateState();
    }

    /// <summary>Enabled, and told the time.</summary>
    public virtual void Arm(long timestamp)
    {
        EnableTrigger();
        SetCurrentTimestamp(timestamp);
    }

    /// <summary>Counts, marks and clocks: as new.</summary>
    public virtual void ResetTrigger()
    {
        resetTriggerEvent.ResetTriggerEvents();
        enableTriggerEvent.ResetTriggerEvents();
        disableTriggerEvent.ResetTriggerEvents();
        NumActivations = 0;
        (currentTimestamp, lastActivationTimestamp) = (Unset, Unset);
    }

    /// <summary>Only the clocks: the number of activations goes on counting.</summary>
    public virtual void SoftResetTrigger() => currentTimestamp = Unset;

    /// <summary>A rule has refused its activation, and may allow the next one.</summary>
    public virtual void AskAgain() => SoftResetTrigger();

    /// <summary>Gives a stored trigger its definition and its owner back.</summary>
    public virtual void SetConfigAfterLoad(TriggerConfig config, Action owner)
    {
        if (Config is not null)
        {
            Log.Warning($"Trying to set state to a trigger that already has a valid Config : {Config.TriggerName}");
            return;
        }
        (Config, callback) = (config, owner);
        resetTriggerEvent.SetConfigAfterLoad(ResetTrigger);
        enableTriggerEvent.SetConfigAfterLoad(EnableTrigger);
        disableTriggerEvent.SetConfigAfterLoad(DisableTrigger);
    }

    /// <summary>Listens as its being enabled asks for. A disabled trigger still hears what enables it.</summary>
    protected virtual void UpdateState()
    {
        var resetsOnDisable = Config?.ResetOnDisable == true;
        resetTriggerEvent.SetEnabled(Enabled || !resetsOnDisable);
        enableTriggerEvent.SetEnabled(true);
        disableTriggerEvent.SetEnabled(Enabled);
        if (!Enabled && resetsOnDisable) ResetTrigger();
    }

    protected virtual bool CanActivate() => Enabled && !ReachedMaxActivations;

    protected virtual void Activate(long timestamp)
    {
        if (Config is null) return;
        Config.ProcessDataAccesses(nameof(TriggerConfig.WillActivate));
        if (!Config.WillActivate)
        {
            AskAgain();
            return;
        }
        lastActivationTimestamp = timestamp;
        if (Config.MaxActivations > 0) NumActivations++;
        callback?.Invoke();
        Config.ProcessDataAccesses(nameof(TriggerConfig.OnActivateEvents));
        PromoEventDispatcher.PublishPromoEvents(Config.OnActivateEvents);
    }
}
