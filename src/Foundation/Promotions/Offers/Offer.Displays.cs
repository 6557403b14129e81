using Engine;
using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>Where an offer appears, and what it owes to those who wait for it to go.</summary>
public sealed partial class Offer
{
    private const string DISPLAY_GOT_DISMISSED_EVENT = "DisplayGotDismissed";

    /// <summary>Displays that hold the offer while the player looks at it.</summary>
    private int focusedCount;

    /// <summary>It is to go as soon as nobody looks at it any more.</summary>
    private bool shouldCloseFocusedOfferDisplay;

    /// <summary>Null: it appears nowhere.</summary>
    [Serialized] public List<PromotionDisplay>? Displays { get; private set; }

    /// <summary>Names of display types that have shown the offer, and whose end has not been told.</summary>
    [Serialized] public List<string> PendingDismissEventsDisplayTypes { get; private set; } = [];

    public PromotionDisplay? GetDisplay(DisplayType type) => Displays?.Find(display => display.DisplayType == type);

    public Dictionary<string, object>? GetDisplaySetsInformation(DisplayType type) => Config.DisplayConfigs.FirstOrDefault(display => display.Type == type)?.setsData;

    /// <summary>Does it open there by itself?</summary>
    public bool IsAutoDisplay(DisplayType type, bool isShown) =>
        GetDisplay(type) is { } display && (!display.Shown || isShown) && (IsAuto || Config.OfferType == OfferType.Triggered);

    /// <param name="type">Null: all of them.</param>
    public void UpdateDisplayConfigs(DisplayType? type)
    {
        Config.ProcessDataAccesses(nameof(OfferConfig.DisplayConfigs));
        if (type is null || Displays is null || Config.DisplayConfigs.Count == 0) InitializeDisplays();
        else LoadPromotionDisplayState(type.Value);
    }

    public void UnloadOfferLayoutForDisplay(DisplayType type, bool isBlocked)
    {
        if (!isBlocked && GetDisplay(type) is { } display) PromoManager.DeliveryDelegate.UnloadLayout(Config.CampaignId, display.DisplayName);
    }

    /// <summary>A display shows the offer and keeps it until it is dismissed itself.</summary>
    public void AddFocusedCountAndRegisterForDismissedEvent(string displayName)
    {
        focusedCount++;
        PromoEventDispatcher.Instance.AddSubscriber(DismissedEvent(displayName), (_, _) => SubtractFocusedCountAndDeactivate(displayName), this, ThreadPreference.MainThread);
    }

    public void SubtractFocusedCountAndDeactivate(string displayName)
    {
        if (focusedCount > 0) focusedCount--;
        PromoEventDispatcher.Instance.RemoveSubscriber(DismissedEvent(displayName), this);
        if (shouldCloseFocusedOfferDisplay) CheckIfFocusedAndDeactivateOffer();
    }

    public void SendGotDismissedEvents(string displayName)
    {
        PromoEventDispatcher.PublishPromoEvent($"{DISPLAY_GOT_DISMISSED_EVENT}_{Config.OfferName}");
        PromoEventDispatcher.PublishPromoEvent(DismissedEvent(displayName));
    }

    public void SavePendingDismissEventsDisplayType(string displayName) => PendingDismissEventsDisplayTypes.Add(displayName);

    public void ClearPendingDismissEventsForDisplayType(string displayName) => PendingDismissEventsDisplayTypes.Remove(displayName);

    /// <summary>Displays that were open when the program ended are dismissed now.</summary>
    public void ProcessPendingDismissEvents()
    {
        if (PendingDismissEventsDisplayTypes.Count == 0) return;
        ActivatePopUpTriggerAndDeactivateDismissTrigger();
        string[] pending = [.. PendingDismissEventsDisplayTypes];
        PendingDismissEventsDisplayTypes.Clear();
        foreach (var displayName in pending) SendGotDismissedEvents(displayName);
    }

    public void DeactivateOffer()
    {
        shouldCloseFocusedOfferDisplay = true;
        CheckIfFocusedAndDeactivateOffer();
    }

    public void CheckIfFocusedAndDeactivateOffer()
    {
        if (focusedCount != 0) return;
        shouldCloseFocusedOfferDisplay = false;
        ActionManager.RemoveActionsForOffer(Config.OfferName);
        System.DeactivateStoreChange(Config.StoreChanges);
        System.OfferDeactivated(this);
        ForgetShown();
    }

    /// <summary>Seconds until its badge ends; -1 without an end, and while it is not active.</summary>
    public long GetBadgeRemainingTime()
    {
        if (OfferState != OfferState.Active) return NoTime;
        var end = BadgeEndTrigger?.TimeOfNextActivation ?? NoTime;
        if (end < 0 || (EndTimestamp != NoTime && EndTimestamp < end)) end = EndTimestamp;
        return end <= 0 || end < CurrentTimestamp ? NoTime : end - CurrentTimestamp;
    }

    /// <summary>-1 without an end, and while it is not active.</summary>
    public double GetEndTimestamp()
    {
        if (OfferState != OfferState.Active || CurrentTimestamp < 0) return NoTime;
        var badgeEnd = BadgeEndTrigger?.TimeOfNextActivation ?? NoTime;
        if (badgeEnd > 0 && badgeEnd > CurrentTimestamp && (EndTimestamp == NoTime || badgeEnd < EndTimestamp)) return badgeEnd;
        return EndTimestamp > 0 && EndTimestamp > CurrentTimestamp ? EndTimestamp : NoTime;
    }

    /// <param name="endTimestamp">Negative: the offer's own.</param>
    public TimeSpan GetRemainingActiveTime(double endTimestamp)
    {
        if (endTimestamp < 0) endTimestamp = GetEndTimestamp();
        return TimeSpan.FromSeconds(Math.Max(0, endTimestamp - System.CurrentTimestamp));
    }

    private string DismissedEvent(string displayName) => $"{DISPLAY_GOT_DISMISSED_EVENT}_{Config.OfferName}_{displayName}";

    private void ForgetShown() => Displays?.ForEach(static display => display.Shown = false);

    private void InitializeDisplays()
    {
        var former = Displays;
        Displays = Config.DisplayConfigs.Count == 0 ? null
            : [.. Config.DisplayConfigs.Select(config => new PromotionDisplay(config, Config.OfferId) { Shown = WasShown(config.Type) })];

        bool WasShown(DisplayType type) => former?.Find(display => display.DisplayType == type)?.Shown == true;
    }

    private void LoadPromotionDisplayState(DisplayType type)
    {
        var (config, display) = (Config.DisplayConfigs.FirstOrDefault(each => each.Type == type), GetDisplay(type));
        if (config is null) Displays!.RemoveAll(each => each == display);
        else if (display is null) Displays!.Add(new PromotionDisplay(config, Config.OfferId));
        else display.SetState(config, Config.OfferId);
        if (Displays!.Count == 0) Displays = null;
    }
}
