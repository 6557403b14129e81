using Engine;
using Foundation.Promotions;

namespace Desktop;

/// <summary>Runs the promotions of its page without the game around them, from the beginning each time.</summary>
public sealed class PromoPage : Component
{
    /// <summary>The list of its campaigns.</summary>
    [Serialized] private string campaigns = "";

    /// <summary>Otherwise somebody else moves the offers' clock.</summary>
    [Serialized] private bool runsClock = true;

    /// <summary>Holds what shows the offers. It opens when all of them are there, as in the game: the most important come first.</summary>
    [Serialized] private SceneObject? places;

    private PageDelivery delivery = null!;

    /// <summary>All offers are there.</summary>
    public event Action<IReadOnlyList<OfferConfig>>? Loaded;

    protected override void OnCreated()
    {
        delivery = new PageDelivery(campaigns);
        PromoManager.Initialize(null, new Goods(), null, new Player(), delivery, new AllAtOnce(), null, null, null, new NoPlayer(), new NoEvents());
    }

    protected override void OnStarted() => LoadAsync().Forget();

    protected override void OnFrame()
    {
        if (runsClock) PromoManager.UpdateCurrentTimestamp();
    }

    protected override void OnDestroyed() => PromoManager.Cleanup();

    private async Task LoadAsync()
    {
        delivery.RequestPromoConfiguration();
        await Wait.Until(() => delivery.AreConfigurationsDownloaded, DestroyedToken);
        ((UpdatableLayoutDelegate)PromoManager.LayoutDelegate).LoadDisplayTypes();
        delivery.ApplyDownloadedConfigurations();
        PromoSystem.Instance.Reset();
        PromoManager.UpdateCurrentTimestamp();
        places?.SetActive(true);
        Loaded?.Invoke([.. PromoSystem.Instance.Offers.Select(static offer => offer.Config)]);
    }

    private sealed class PageDelivery(string campaigns) : AssetCatalogDeliveryDelegate
    {
        public override string CampaignsInfoAssetName => campaigns;
    }

    /// <summary>All places of a page show their offers.</summary>
    private sealed class AllAtOnce : UpdatableLayoutDelegate
    {
        public override bool CanShowPromotionDisplayForComponent(IPromotionComponent component) => true;
    }

    /// <summary>Has a ticket for the daily gift, and has bought nothing.</summary>
    private sealed class Player : DataAccessDelegate
    {
        protected override void Register()
        {
            base.Register();
            RegisterMethod(350, static _ => true, "HasProduct");
            RegisterMethod(360, static _ => false, "HasTransactionReachedLimit");
        }
    }

    private sealed class Goods : ProductInfoDelegate
    {
        protected override string GetPrice(string productId, string transactionId) => "4.99";
    }

    /// <summary>What is tried out here changes no player's offers.</summary>
    private sealed class NoPlayer : PersistenceDelegate
    {
        public override string UserId => "gallery";
    }

    private sealed class NoEvents : EventsDelegate
    {
        public override void Register() { }
        public override void Unregister() { }
    }
}
