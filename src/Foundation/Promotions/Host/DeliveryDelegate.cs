using Engine;

namespace Foundation.Promotions;

/// <param name="layout">Null: it could not be loaded.</param>
public delegate void LayoutLoadCompleted(Template? layout, string offerName, DisplayType displayType);

/// <summary>Brings campaigns, layouts and pictures.</summary>
public abstract class DeliveryDelegate
{
    /// <summary>The downloaded campaigns are offers now.</summary>
    public bool AreConfigurationsLoaded { get; protected set; }

    /// <summary>A stored offer was found active while its campaign loaded.</summary>
    public Action<OfferConfig> OfferSetStateActiveCallback { get; set; } = static _ => { };

    /// <summary>Its readiness was set, to whichever value.</summary>
    public Action<OfferConfig> OfferIsReadyCallback { get; set; } = static _ => { };

    public virtual string CampaignsInfoAssetName => "CampaignsInfo";

    /// <summary>Whoever overrides it makes the offer ready in the end: only ready ones are shown.</summary>
    public virtual void RequestVisualAssets(OfferConfig offer) => PromoSystem.Instance.SetIsReady(true, offer.OfferName);

    public abstract void RequestPromoConfiguration();
    public abstract void LoadLayoutForOffer(string campaignName, string offerName, string layoutName, DisplayType displayType, LayoutLoadCompleted onLayoutLoadCompleted);
    public abstract void UnloadLayout(string campaignName, string layoutName);
    public abstract void UnloadConfiguration(string campaignName);

    /// <param name="callback">Gets null when there is no such asset.</param>
    public abstract void LoadGameAsset<T>(string assetBundleName, string assetName, Action<T?> callback) where T : class;

    public abstract void UnloadGameAsset(string assetBundleName, string assetName);
}
