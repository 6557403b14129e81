using Engine;

namespace Foundation.Promotions;

/// <summary>The definition of a trigger, inside that of its offer.</summary>
[Serialized]
public abstract class TriggerConfig : IRuleTarget
{
    protected TriggerConfig() => TriggerName = GetType().Name;

    /// <summary>By which reports tell it from others of its kind.</summary>
    [Serialized] public string TriggerName { get; protected init; }

    /// <summary>Activations until the next full reset; below 1: any number.</summary>
    public int MaxActivations;

    public bool ResetOnDisable;
    public MultiTriggerEventInfo ResetEventInfo = new();
    public MultiTriggerEventInfo EnableEventInfo = new();
    public MultiTriggerEventInfo DisableEventInfo = new();

    [Serialized] private List<string> onActivateEvents = [];
    [Serialized] private bool willActivate = true;

    [Serialized] public Dictionary<string, DataAccess> DataAccessDictionary { get; private set; } = [];

    /// <summary>Published after each activation.</summary>
    public IReadOnlyList<string> OnActivateEvents
    {
        get => onActivateEvents;
        protected init => onActivateEvents = [.. value];
    }

    /// <summary>False: the trigger begins again instead.</summary>
    public bool WillActivate => willActivate;

    string IRuleTarget.Name => TriggerName;

    /// <summary>Why it can't do what it is for; null when it can.</summary>
    public virtual string? Mistake => null;

    public abstract Trigger InstantiateTrigger(Action callback);

    bool IRuleTarget.SetByRule(string property, object value)
    {
        switch (property)
        {
            case nameof(WillActivate): willActivate = RuleValues.To<bool>(value); break;
            case nameof(OnActivateEvents): onActivateEvents = RuleValues.ToList<string>(value); break;
            default: return false;
        }
        return true;
    }
}
