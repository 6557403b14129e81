using Engine;

namespace Foundation.Analytics;

/// <summary>Content that describes an event: it takes the values from its own fields and can queue the event by chance.</summary>
public abstract class EventDataAsset<TEvent> : DataAsset where TEvent : OberranEvent
{
    public void Queue()
    {
        OnQueue();
        Build().Queue();
    }

    /// <summary>True when chance let the event through.</summary>
    public bool MaybeQueue(uint queuePercentage)
    {
        var chosen = Oberran.Instance.ShouldQueue(queuePercentage);
        if (chosen) Queue();
        return chosen;
    }

    public void TransmitWithResponse(TransmitResponseCallback callback) => Build().TransmitWithResponse(callback);

    protected abstract void OnQueue();

    protected abstract TEvent Build();
}
