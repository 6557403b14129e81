using Engine;
using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>Names of promotion events that count as one: any of them, or all of them.</summary>
[Serialized]
public sealed class MultiTriggerEventInfo
{
    public List<string> EventsNames = [];
    public bool ActivateOnFirstEvent;
}

[Serialized]
public sealed class TriggerEventInfo
{
    public string EventName = "";
    public bool WasTriggered;
}

/// <summary>Listens for a set of events while it is enabled. What has come already is remembered over the end of the program.</summary>
[Serialized]
public sealed class MultiTriggerEvent
{
    private Action? callback;

    public MultiTriggerEvent() { }

    public MultiTriggerEvent(MultiTriggerEventInfo info, Action callback)
    {
        (Config, this.callback) = (info, callback);
        // An event that stands there twice would never come for the first time.
        Events = [.. info.EventsNames.Distinct().Select(name => new TriggerEventInfo { EventName = name })];
    }

    [Serialized] public MultiTriggerEventInfo Config { get; private set; } = new();
    [Serialized] public List<TriggerEventInfo> Events { get; private set; } = [];
    [Serialized] public bool Enabled { get; private set; }

    public void SetEnabled(bool enabled)
    {
        if (Enabled == enabled) return;
        Enabled = enabled;
        RegisterForEvents();
    }

    public void ResetTriggerEvents() => Events.ForEach(static info => info.WasTriggered = false);

    /// <summary>After loading: listens again if it did.</summary>
    public void SetConfigAfterLoad(Action handler)
    {
        callback = handler;
        RegisterForEvents();
    }

    private void RegisterForEvents()
    {
        foreach (var info in Events)
        {
            if (Enabled) PromoEventDispatcher.Instance.AddSubscriber(info.EventName, (_, _) => EventReceived(info), this, ThreadPreference.MainThread);
            else PromoEventDispatcher.Instance.RemoveSubscriber(info.EventName, this);
        }
    }

    private void EventReceived(TriggerEventInfo info)
    {
        info.WasTriggered = true;
        if (callback is null || !(Config.ActivateOnFirstEvent || Events.TrueForAll(static each => each.WasTriggered))) return;
        callback();
        ResetTriggerEvents();
    }
}
