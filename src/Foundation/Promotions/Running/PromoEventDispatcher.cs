using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>Leads the promotions' events, known by name, to triggers, rules and displays.</summary>
public static class PromoEventDispatcher
{
    private static readonly Queue<Action> EventQueue = new();
    private static bool addEventsToQueue = true;

    public static EventDispatcher<string, object?> Instance { get; } = new();

    /// <summary>Until the campaigns are there, the host's events wait.</summary>
    /// <returns>False when they no longer do.</returns>
    public static bool AddEventToQueue(Action publish)
    {
        if (addEventsToQueue) EventQueue.Enqueue(publish);
        return addEventsToQueue;
    }

    /// <summary>What these events lead to joins the end of the queue.</summary>
    public static void PublishQueuedEvents()
    {
        while (EventQueue.TryDequeue(out var publish)) publish();
        addEventsToQueue = false;
    }

    public static void PublishPromoEvent(string eventName)
    {
        PromoSystem.Instance.UpdateIsEnabled();
        Instance.Publish(eventName, null);
    }

    public static void PublishPromoEvents(IReadOnlyList<string>? eventNames)
    {
        foreach (var eventName in eventNames ?? []) PublishPromoEvent(eventName);
    }

    public static void CleanUp()
    {
        Instance.RemoveAllSubscribers();
        EventQueue.Clear();
        addEventsToQueue = true;
    }
}
