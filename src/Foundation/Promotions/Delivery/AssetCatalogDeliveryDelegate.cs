using Engine;
using Foundation.Config;

namespace Foundation.Promotions;

/// <summary>Campaigns, layouts and pictures from the content in force. What is broken costs only itself.</summary>
public class AssetCatalogDeliveryDelegate : DeliveryDelegate
{
    /// <summary>By key; a campaign under its id.</summary>
    private readonly Dictionary<string, AssetCatalogAssetReference> assetReferences = [];

    private readonly List<OfferConfig[]> downloadedCampaigns = [];

    /// <summary>All that can be had has been read.</summary>
    public bool AreConfigurationsDownloaded { get; private set; }

    public override void RequestPromoConfiguration()
    {
        ForgetAssets();
        DownloadCampaigns().Forget();
    }

    /// <summary>Makes offers of all that was downloaded; what happened meanwhile reaches them now.</summary>
    public void ApplyDownloadedConfigurations()
    {
        try
        {
            // A campaign without any offer leaves the list at once.
            foreach (var campaign in downloadedCampaigns.ToArray()) PromoManager.LoadCampaign(campaign);
            PromoManager.ProcessFocusedOffersState();
            PromoManager.UpdateCurrentTimestamp();
            PromoManager.PublishQueuedEvents();
        }
        catch (Exception e)
        {
            Log.Exception(e, "beginning with the offers");
        }
        AreConfigurationsLoaded = true;
    }

    public override void LoadLayoutForOffer(string campaignName, string offerName, string layoutName, DisplayType displayType, LayoutLoadCompleted onLayoutLoadCompleted) =>
        LoadAsset<Template>(layoutName, layout =>
        {
            if (layout is null) Log.Error($"The offer \"{campaignName}/{offerName}\" has no layout \"{layoutName}\".");
            onLayoutLoadCompleted(layout, offerName, displayType);
        }).Forget();

    public override void UnloadLayout(string campaignName, string layoutName) => UnloadAsset(layoutName);

    public override void LoadGameAsset<T>(string assetBundleName, string assetName, Action<T?> callback) where T : class => LoadAsset(assetName, callback).Forget();

    public override void UnloadGameAsset(string assetBundleName, string assetName) => UnloadAsset(assetName);

    public override void UnloadConfiguration(string campaignName)
    {
        if (GetCachedCampaignArray(campaignName) is not { } campaign) return;
        downloadedCampaigns.Remove(campaign);
        UnloadAsset(campaignName);
    }

    /// <summary>Null when there is no such asset. All who ask for it share it.</summary>
    public async Task<T?> LoadAsset<T>(string assetName) where T : class
    {
        if (assetReferences.TryGetValue(assetName, out var reference)) reference.ReferenceCounter++;
        else assetReferences[assetName] = reference = new AssetCatalogAssetReference(ZoAssetCatalog.LoadAssetAsync<T>(assetName));
        var handle = reference.AssetHandles[0];
        if (!handle.IsDone) await handle.Completion;
        if (handle is AssetHandle<T> { Result: { } asset }) return asset;
        if (handle.Status == AssetStatus.Succeeded) Log.Error($"\"{assetName}\" is no {typeof(T).Name}.");
        // The next request tries again.
        UnloadAsset(assetName);
        return null;
    }

    public void UnloadAsset(string assetName)
    {
        if (!assetReferences.TryGetValue(assetName, out var reference) || --reference.ReferenceCounter > 0) return;
        foreach (var handle in reference.AssetHandles) ZoAssetCatalog.Release(handle);
        assetReferences.Remove(assetName);
    }

    public OfferConfig[]? GetCachedCampaignArray(string campaignName) =>
        downloadedCampaigns.Find(campaign => Array.Exists(campaign, offer => offer.CampaignId == campaignName));

    /// <summary>Places that show offers ask anew each time and don't give everything back. What they had may be of former content.</summary>
    private void ForgetAssets()
    {
        foreach (var handle in assetReferences.Values.SelectMany(reference => reference.AssetHandles)) ZoAssetCatalog.Release(handle);
        assetReferences.Clear();
    }

    private async Task LoadAsset<T>(string assetName, Action<T?> callback) where T : class => callback(await LoadAsset<T>(assetName));

    private async Task DownloadCampaigns()
    {
        AreConfigurationsDownloaded = false;
        try
        {
            if (await LoadAsset<PackageFile>(CampaignsInfoAssetName) is not { } list) return;
            foreach (var rule in list.DataAccessDictionary.Values) rule.RootNode.Resolve();
            var now = PromoManager.CurrentTimestamp;
            foreach (var package in list.Packages)
                if (IsOnSale(package, now)) await DownloadCampaign(package.CampaignId);
            UnloadAsset(CampaignsInfoAssetName);
        }
        catch (Exception e)
        {
            Log.Exception(e, "reading the campaigns");
        }
        finally
        {
            AreConfigurationsDownloaded = true;
        }
    }

    private static bool IsOnSale(PromoPackageInfo package, long now) =>
        (package.DownloadDate < 1 || now >= package.DownloadDate) && (package.ExpireDate < 1 || now < package.ExpireDate);

    /// <summary>Offer by offer: a broken one is left out, and the catalog has logged it.</summary>
    private async Task DownloadCampaign(string campaignId)
    {
        // After a second login without a farewell.
        UnloadConfiguration(campaignId);
        if (ZoAssetCatalog.GetResourceLocations(campaignId, typeof(OfferConfig)) is not { } files)
        {
            Log.Error($"{CampaignsInfoAssetName}: the campaign \"{campaignId}\" has no offers.");
            return;
        }
        var handles = files.Select(ZoAssetCatalog.LoadAssetAsync<OfferConfig>).ToArray();
        await Task.WhenAll(handles.Select(handle => handle.Completion));
        var offers = handles.Select(handle => handle.Result).OfType<OfferConfig>().ToArray();
        assetReferences.TryAdd(campaignId, new AssetCatalogAssetReference(handles));
        if (offers.Length > 0) downloadedCampaigns.Add(offers);
    }
}
