/*
 * Connects the game's events with the shared attribution code of the base class. OnStarted waits
 * for the connecting state to initialize attribution, and sets up two trackers that watch matches
 * and time of play. Those know only a callback, LogAndTrackEvent, through which their event names
 * reach the base class. Purchases take another way: the service's completion event leads to
 * TrackPurchase with price, currency and receipt data.
 */
using Engine;
using Engine.Container;
using Foundation.Analytics;
using Foundation.Core;
using Foundation.Economy;

namespace Game.App;

/// <summary>The game's attribution: beside the shared events, four milestones of the first days.</summary>
public sealed class ZelmoraAttributionManager : SharedAttributionManager<ZelmoraAttributionManager>
{
    [Inject] private readonly ZoStatesManager zoStatesManager = null!;
    [Inject] private readonly RetentionTracker retentionTracker = null!;
    [Inject] private readonly MatchTracker matchTracker = null!;
    [Inject] private readonly SessionTimeTracker sessionTimeTracker = null!;
    [Inject] private readonly IInAppPurchasesService inAppPurchasesService = null!;

    protected override void OnStarted()
    {
        base.OnStarted();
        zoStatesManager.AddEnterEventListener(typeof(ConnectingState), OnConnectingStateEnter);
        // Neither tracker needs a field: its subscription to the event keeps it alive.
        new ZelmoraAttributionMatchTracker(retentionTracker, matchTracker, LogAndTrackEvent).SetupMatchTracking();
        new ZelmoraAttributionSessionTracker(retentionTracker, sessionTimeTracker, LogAndTrackEvent).SetupSessionTracking();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The handler is added only in SetupForInAppPurchaseTracking; removing it when that has
        // not run does nothing.
        inAppPurchasesService.OnPurchaseComplete -= OnInAppPurchaseComplete;
        // The states manager may be destroyed before this component, hence the check.
        if (zoStatesManager.Exists()) zoStatesManager.RemoveEnterEventListener(typeof(ConnectingState), OnConnectingStateEnter);
    }

    protected override void ReportUaTrackerEvent(string? adGroup, string adId, string? campaign, string network) =>
        OberranEventFactory.ReportUaTrackerEvent(adGroup, adId, campaign, network);

    protected override void SetupForInAppPurchaseTracking() => inAppPurchasesService.OnPurchaseComplete += OnInAppPurchaseComplete;

    protected override (double Price, string CurrencyCode) GetPrice(string productId) =>
        (inAppPurchasesService.PriceForProduct(productId), inAppPurchasesService.CurrencyCodeForProduct(productId));

    /// <summary>
    /// Runs at each entry into the connecting state, so also when the player logs in again.
    /// </summary>
    private void OnConnectingStateEnter(StateEventArgs args, ZoStatesManager manager) => InitializeInternal();

    private void OnInAppPurchaseComplete(InAppPurchases.Transaction transaction)
    {
        // The transaction brings no price along here; it is looked up by product when the purchase
        // completes.
        var (price, currencyCode) = GetPrice(transaction.ProductId);
        TrackPurchase(transaction.ProductId, price, currencyCode, GetAttributionParameters(transaction));
    }

    private static GenericParameters GetAttributionParameters(InAppPurchases.Transaction transaction)
    {
        // Only a Google Play receipt adds parameters, its data together with the signature that
        // belongs to it. Everything else, a missing receipt included, goes on with the null
        // object, and the purchase is tracked all the same.
        if (transaction.Receipt is GooglePlayReceipt receipt)
            return new GenericParameters(new Dictionary<string, object?> { ["googlePurchaseData"] = receipt.Data, ["googlePurchaseSignature"] = receipt.Signature });
        AttributionLogger.Log("GettingParameters: receipt is null");
        return GenericParameters.NullObject;
    }

    private void LogAndTrackEvent(string eventName)
    {
        AttributionLogger.Log(eventName);
        // The name says it all, so the parameters stay empty.
        TrackCustomEvent(eventName, new Dictionary<string, string>());
    }
}
