/*
 * Checks what an attribution manager sends to its service: events that go out once per player, and
 * purchases reported by the verdict on their receipt. Start puts a user and the recording Service
 * in place, brings a manager up and plays the server's first answer; End takes the manager down
 * and clears the user. User data, the service and the event dispatcher are static and so shared,
 * which is why a test goes through both. The outcome is the list of events, each written as its
 * name and its parameters in JSON.
 */
using Engine;
using Foundation.Analytics;
using Foundation.Core;
using Rules;

namespace Foundation.Tests.Analytics;

public class AttributionTests : CoreStage
{
    /// <summary>
    /// Opens the protected start of the shared manager to the tests and gives fixed answers where a
    /// game would ask its shop.
    /// </summary>
    private sealed class Attribution : SharedAttributionManager<Attribution>
    {
        public List<string> Installs { get; } = [];

        public void Begin() => InitializeInternal();

        protected override void ReportUaTrackerEvent(string? adGroup, string adId, string? campaign, string network) =>
            Installs.Add($"{adGroup} {adId} {campaign} {network}");

        protected override void SetupForInAppPurchaseTracking() { }

        protected override (double Price, string CurrencyCode) GetPrice(string productId) => (2.5, "EUR");
    }

    /// <summary>The service: it hears of events, and finds receipts good that say so.</summary>
    private sealed class Service : IAttributionSdk
    {
        public List<string> Events { get; } = [];

        public void SetDebug(bool enabled) { }
        public void Initialize(string devKey, string iOSAppId, AttributionCallbackReceiver receiver) { }
        public void Start() { }
        public void StartAdRevenue() { }
        public void SetCustomerUserId(string userId) { }
        public void SendEvent(string name, IReadOnlyDictionary<string, string> parameters) => Events.Add($"{name} {Json.Serialize(parameters)}");

        public void ValidateAndSendPurchase(
            string publicKey, string signature, string purchaseData, string price, string currency, IReadOnlyDictionary<string, string>? parameters,
            AttributionCallbackReceiver receiver)
        {
            // Answers before the call returns. Any other signature gets no answer at all, which
            // leaves the manager waiting.
            if (signature == "good") receiver.didFinishValidateReceipt("{}");
            if (signature == "bad") receiver.didFinishValidateReceiptWithError("forged");
        }

        public void LogAdRevenue(string network, AttributionMediationNetwork mediation, double amount, string currency, IReadOnlyDictionary<string, string> parameters) { }
        public void AttributeAndOpenStore(string appId, string campaign, IReadOnlyDictionary<string, string> userParams, AttributionCallbackReceiver receiver) { }
        public void RecordCrossPromoteImpression(string appId, string campaign, IReadOnlyDictionary<string, string> userParams) { }
        public IReadOnlyDictionary<string, object?> ParseConversionData(string conversionData) => (IReadOnlyDictionary<string, object?>)Json.Deserialize(conversionData)!;
    }

    private readonly Service service = new();

    public AttributionTests() => LocalPersistenceService.SetBasePath();

    /// <summary>A start of the game up to the first answer of the analytics service.</summary>
    private Attribution Start(string userId)
    {
        UserService.UserData = new UserData { UserId = userId, LoginRealm = "guest" };
        // User and service must be there before the manager begins, and the live environment is
        // chosen before that too.
        Attribution.Sdk = service;
        var manager = new SceneObject("Attribution").AddComponent<Attribution>();
        manager.SetAsLiveEnvironment();
        manager.Begin();
        for (var i = 0; i < 3; i++) Loop.Step();
        Answer(userId);
        return manager;
    }

    /// <summary>
    /// Publishes an empty response for the user to whoever listens on the global dispatcher, as if
    /// the server had replied.
    /// </summary>
    private static void Answer(string userId) =>
        EventDispatcher.GlobalInstance.Publish(ServerResponse.EventDispatcherEventName, new ServerResponse(userId, [], new HashSet<string>()));

    private void End(Attribution manager)
    {
        manager.Owner.Destroy();
        // Gives the loop a frame to deal with the destroyed object while the user is still set.
        Loop.Step();
        UserService.UserData = null;
    }

    [Fact]
    public void WhatIsSentOnceIsSentOnceForEachPlayer()
    {
        var manager = Start("ana");
        manager.OnTutorialCompleted();
        manager.OnTutorialCompleted();
        UserService.UserData = new UserData { UserId = "ben", LoginRealm = "facebook" };
        Answer("ben");
        // A second answer for the same player must not bring a second login.
        Answer("ben");
        manager.OnTutorialCompleted();
        // Back to the first player, whose tutorial has been reported: nothing may be added, though
        // another player came in between.
        UserService.UserData = new UserData { UserId = "ana" };
        manager.OnTutorialCompleted();
        End(manager);
        Assert.Equal(["""login {"realm":"guest"}""", "tutorial_completed {}", """login {"realm":"facebook"}""", "tutorial_completed {}"], service.Events);

        service.Events.Clear();
        // A new manager for the same player sends nothing, so what was sent is remembered beyond
        // the life of one manager.
        End(Start("ana"));
        Assert.Empty(service.Events);
    }

    [Fact]
    public void APurchaseIsReportedAsItsReceiptIsFound()
    {
        var manager = Start("ana");
        // Drops the login event of the start, so that only purchases are compared.
        service.Events.Clear();
        // The signature is also part of the product's name, so each expected line tells which case
        // it belongs to. The last purchase repeats the first and adds no event.
        foreach (var signature in new[] { "good", "bad", "never answered", "good" })
            manager.TrackPurchase($"coins {signature}", 2.5, "EUR", new GenericParameters(new Dictionary<string, object?> { ["googlePurchaseSignature"] = signature }));
        // The condition is never met, so the loop runs to its limit, long enough for the
        // unanswered purchase to end as TIMEOUT.
        Loop.RunUntil(() => false, limit: 11);
        End(manager);
        Assert.Equal(
        [
            """purchase_verified {"product_id":"coins good","currency_code":"EUR","price":"2.50"}""",
            """purchase_not_verified {"product_id":"coins bad","error":"forged"}""",
            """purchase_not_verified {"product_id":"coins never answered","error":"TIMEOUT"}""",
        ], service.Events);
    }
}
