using Engine;

namespace Foundation.Promotions;

/// <summary>The promotions' door: their host hands over what they need of it, moves their clock and tells what happens.</summary>
public static class PromoManager
{
    public static bool IsInitialized { get; private set; }

    public static ActionDelegate ActionDelegate { get; set; } = new();
    public static ProductInfoDelegate ProductInfoDelegate { get; set; } = new();
    public static LocalizationDelegate LocalizationDelegate { get; set; } = new();
    public static DataAccessDelegate DataAccessDelegate { get; set; } = new();
    public static DeliveryDelegate DeliveryDelegate { get; set; } = null!;
    public static LayoutDelegate LayoutDelegate { get; set; } = new();
    public static AnalyticsDelegate AnalyticsDelegate { get; set; } = new();
    public static NotificationDelegate NotificationDelegate { get; set; } = new();
    public static TimerDelegate TimerDelegate { get; set; } = new();
    public static PersistenceDelegate PersistenceDelegate { get; set; } = new();
    public static EventsDelegate EventsDelegate { get; set; } = null!;

    public static long CurrentTimestamp => PromoSystem.Instance.CurrentTimestamp;

    /// <summary>What the host leaves out works in the plainest way.</summary>
    public static void Initialize(
        ActionDelegate? action, ProductInfoDelegate? productInfo, LocalizationDelegate? localization, DataAccessDelegate? dataAccess, DeliveryDelegate delivery,
        LayoutDelegate layout, AnalyticsDelegate? analytics, NotificationDelegate? notification, TimerDelegate? timer, PersistenceDelegate? persistence, EventsDelegate events)
    {
        // The next player logs in without the last one having left.
        if (IsInitialized) SaveAllDataAndCleanup();
        (ActionDelegate, ProductInfoDelegate, LocalizationDelegate, DataAccessDelegate) = (action ?? new(), productInfo ?? new(), localization ?? new(), dataAccess ?? new());
        (DeliveryDelegate, LayoutDelegate, AnalyticsDelegate, NotificationDelegate) = (delivery, layout, analytics ?? new(), notification ?? new());
        (TimerDelegate, PersistenceDelegate, EventsDelegate) = (timer ?? new(), persistence ?? new(), events);
        events.Register();
        PromoSystem.Instance.LoadSystemState();
        UpdateCurrentTimestamp();
        IsInitialized = true;
    }

    public static void LoadCampaign(OfferConfig[]? configurations)
    {
        if (configurations is { Length: > 0 }) PromoSystem.Instance.LoadStateWithConfiguration(configurations);
    }

    /// <summary>Waits until the campaigns are there.</summary>
    public static void Publish(string eventName)
    {
        if (PromoEventDispatcher.AddEventToQueue(() => PromoEventDispatcher.PublishPromoEvent(eventName))) return;
        // Nobody moves the clock during a match, and what begins with its end counts from then on.
        UpdateCurrentTimestamp();
        PromoEventDispatcher.PublishPromoEvent(eventName);
    }

    public static void PublishQueuedEvents() => PromoEventDispatcher.PublishQueuedEvents();

    public static void RegisterDisplayComponent(IPromotionComponent component) => PromoSystem.Instance.RegisterDisplayComponent(component);

    public static void UnregisterDisplayComponent(IPromotionComponent component) => PromoSystem.Instance.UnregisterDisplayComponent(component);

    public static bool ShowOfferForDisplayType(string displayTypeName, Offer offer) => PromoSystem.Instance.ShowOfferForDisplayType(displayTypeName, offer);

    /// <summary>What the device's clock shows, on the promotions' clock.</summary>
    public static long GetDeviceTimestamp() => PromoClock.ToTimestamp(TimeZoneInfo.ConvertTimeFromUtc(Time.UtcNow, TimeZoneInfo.Local));

    public static void UpdateCurrentTimestamp() => PromoSystem.Instance.SetCurrentTimestamp(GetDeviceTimestamp());

    /// <summary>Displays that were open when the program ended count as dismissed.</summary>
    public static void ProcessFocusedOffersState() => PromoSystem.Instance.ProcessFocusedOffersState();

    public static void SaveAllData() => PromoSystem.Instance.SaveAllData();

    public static void SaveAllDataAndCleanup()
    {
        try
        {
            SaveAllData();
        }
        catch (Exception e)
        {
            Log.Exception(e, "saving the promotions");
        }
        Cleanup();
    }

    public static void Cleanup()
    {
        PromoSystem.Instance.Cleanup();
        LayoutDelegate.ClearDisplayTypes();
        EventsDelegate?.Unregister();
        IsInitialized = false;
    }
}
