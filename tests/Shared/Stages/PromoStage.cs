/*
 * Runs the promotion system on offers that tests write as JSON into a temporary content folder, at
 * a time that only Move changes. Define keeps an offer's text; Load and LogIn let Read write and
 * load the file, pass the result to the manager, update its time and publish the queued events.
 * Load brings in one offer, LogIn all that were defined so far. Tests read the outcome from
 * Screen, which keeps the names of its offers, and from Heard, which gathers the names of events.
 */
using Foundation.Promotions;

namespace Shared;

/// <summary>Promotions with offers written like their files, a clock moved by hand, and a place on the screen that notes what it is told.</summary>
public abstract class PromoStage : CoreStage, IDisposable
{
    /// <summary>A Monday, 00:00.</summary>
    protected const long Start = 1_700_438_400;

    /// <summary>
    /// Kept because each Begin initializes the manager again with the same delegate.
    /// </summary>
    private readonly DeliveryDelegate delivery;
    /// <summary>
    /// Members of each offer's file by offer name. It outlives Restart, which is how the next login
    /// finds the offers again; defining a name twice replaces the first text.
    /// </summary>
    private readonly Dictionary<string, string> campaign = [];

    protected PromoStage(DeliveryDelegate? delivery = null)
    {
        this.delivery = delivery ?? new Delivery();
        // Lies inside the data folder, so the base class deletes it along with that.
        Loop.Assets.ContentFolder = Directory.CreateDirectory(Path.Combine(DataFolder, "content")).FullName;
        // Sets the clock without moving it, so that the manager already finds the test's time when
        // Begin initializes it.
        Move(0);
        Begin();
    }

    /// <summary>
    /// Seconds since Start, not a time of its own: 86,400 is Tuesday, 00:00.
    /// </summary>
    protected long Now { get; private set; }
    protected Place Screen { get; } = new();
    protected List<string> Heard { get; } = [];

    /// <summary>
    /// Hides the base method. Because the class names IDisposable again, a call through the
    /// interface lands here too, and the manager is cleaned up while loop and data folder still
    /// exist.
    /// </summary>
    public new void Dispose()
    {
        PromoManager.Cleanup();
        base.Dispose();
    }

    /// <summary>The clock goes on by so many seconds.</summary>
    protected void Move(long seconds)
    {
        Now += seconds;
        var local = PromoClock.ToDateTime(Start + Now);
        // The date is meant as local time of the machine and turned into UTC: two hours ahead of
        // UTC, Monday 00:00 becomes Sunday 22:00. The kind must be unspecified, since
        // ConvertTimeToUtc rejects a UTC date together with the local zone. Between two moves the
        // clock stands still, as the lambda holds one fixed date.
        Loop.Clock.UtcNow = () => TimeZoneInfo.ConvertTimeToUtc(DateTime.SpecifyKind(local, DateTimeKind.Unspecified), TimeZoneInfo.Local);
        if (PromoManager.IsInitialized) PromoManager.UpdateCurrentTimestamp();
    }

    /// <param name="members">Of its file, without the campaign.</param>
    /// <param name="displayType">Where it appears.</param>
    /// <param name="layout">Its name, if it is not that of the offer.</param>
    /// <param name="sets">What the layout shall show.</param>
    protected Offer? Load(string name, string members, int displayType = 10, string? layout = null, string sets = "")
    {
        Define(name, members, displayType, layout, sets);
        PromoManager.LoadCampaign([Read(name)]);
        PromoManager.UpdateCurrentTimestamp();
        PromoManager.PublishQueuedEvents();
        return PromoSystem.Instance.GetOffer(name);
    }

    /// <summary>Its file, as the next start finds it.</summary>
    protected void Define(string name, string members, int displayType = 10, string? layout = null, string sets = "") =>
        campaign[name] = $$""" "displayConfigs": [{ "Type": {{displayType}}, "AssetPath": "{{layout ?? name}}", "setsData": { {{sets}} } }], {{members}}""";

    /// <summary>The program ends and starts again.</summary>
    protected void Restart()
    {
        // Saving comes first, because LogIn initializes the manager anew.
        PromoManager.SaveAllDataAndCleanup();
        LogIn();
    }

    /// <summary>Also without having left before.</summary>
    /// <param name="meanwhile">Happens before the campaigns are there.</param>
    protected void LogIn(Action? meanwhile = null)
    {
        Begin();
        meanwhile?.Invoke();
        // Each file is written again from the kept text, so an offer redefined since the last
        // login appears in its new form.
        PromoManager.LoadCampaign([.. campaign.Keys.Select(Read)]);
        PromoManager.UpdateCurrentTimestamp();
        PromoManager.PublishQueuedEvents();
    }

    private void Begin()
    {
        PromoManager.Initialize(null, null, null, null, delivery, new LayoutDelegate(), null, null, null, null, new Events());
        // Type 10 is what Load and Define use by default, and the one that Screen answers for.
        PromoManager.LayoutDelegate.RegisterDisplayType(10, "Home");
        PromoManager.RegisterDisplayComponent(Screen);
        // Heard is not emptied here, so after a restart it still holds the names from before.
        PromoEventDispatcher.Instance.AddSubscriber((name, _) => Heard.Add(name));
    }

    /// <summary>Into the content that the test uses.</summary>
    protected void Write(string file, string text)
    {
        var path = Path.Combine(Loop.Assets.ContentFolder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private OfferConfig Read(string name)
    {
        // The kept text is set into the braces of this object, so members must be a bare list
        // without braces of its own.
        Write(name + ".json", $$"""{ "$type": "OfferConfig", "campaignId": "test", {{campaign[name]}} }""");
        var file = Loop.Assets.Load<OfferConfig>(name);
        var definition = file.Result!;
        // The next start reads it anew.
        Loop.Assets.Release(file);
        return definition;
    }

    /// <summary>Everything can be had at once.</summary>
    private sealed class Delivery : DeliveryDelegate
    {
        public override void RequestPromoConfiguration() { }
        /// <summary>
        /// Completes within the call and with null for the layout, so a test has nothing to wait
        /// for.
        /// </summary>
        public override void LoadLayoutForOffer(string campaignName, string offerName, string layoutName, DisplayType displayType, LayoutLoadCompleted completed) => completed(null, offerName, displayType);
        public override void UnloadLayout(string campaignName, string layoutName) { }
        public override void UnloadConfiguration(string campaignName) { }
        public override void LoadGameAsset<T>(string assetBundleName, string assetName, Action<T?> callback) where T : class => callback(null);
        public override void UnloadGameAsset(string assetBundleName, string assetName) { }
    }

    private sealed class Events : EventsDelegate
    {
        public override void Register() { }
        public override void Unregister() { }
    }

    protected sealed class Place : IPromotionComponent
    {
        public List<string> Offers { get; private set; } = [];
        public int Closed { get; private set; }
        public PromoAnalytics.DisplayGenerationType DisplayGenerationType => PromoAnalytics.DisplayGenerationType.Auto;
        public DisplayType[] DisplayTypes { get; } = [new(10)];
        public bool ShowsAutoDisplays => false;
        public int NumberOfDisplays => -1;
        public bool IsShowingDisplay => false;
        public bool IsActiveAndEnabled => true;
        public bool ShouldSendAnalyticsEvents => false;
        /// <summary>
        /// Takes over the whole list instead of adding the one offer, so being told twice does not
        /// list it twice.
        /// </summary>
        public void OnOfferIsReady(Offer offer, List<Offer> offers) => OnRegister(offers);
        public void OnOfferDeactivated(Offer offer) => Offers.Remove(offer.Config.OfferName);
        public void OnRegister(List<Offer> offers) => Offers = [.. offers.Select(offer => offer.Config.OfferName)];
        public bool OfferMeetsRequirementsToShow(Offer offer) => true;
        public bool ShowOffer(Offer offer) => true;
        public DisplayType GetMainDisplayType(bool isAnalyticsDisplayType) => new(10);
        public void CloseDisplay() => Closed++;
        public void Refresh() { }
    }
}
