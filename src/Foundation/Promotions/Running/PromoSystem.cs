/*
 * Keeps the offers, tells them the time and stores their state. LoadSystemState comes first and
 * brings back the clock, the remembered answers and the waiting actions;
 * LoadStateWithConfiguration then restores or creates the offers of a campaign. Offers holds all
 * that were loaded, and activeOffers those that are on offer now, sorted by ByPriority.
 * SetCurrentTimestamp and UpdateIsEnabled go through Offers, while OfferActivated and
 * OfferDeactivated keep activeOffers in step. Saving has to come before Cleanup, which empties all
 * of this.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;
using Foundation.Core;

namespace Foundation.Promotions;

/// <summary>Owns all offers, moves their clock, and keeps their state.</summary>
public sealed partial class PromoSystem
{
    private const string PromoSystemDomain = "PromoSystem", TimestampSaveKey = "Timestamp";

    private static readonly OfferPriorityComparer ByPriority = new();

    /// <summary>The most important first.</summary>
    private readonly List<Offer> activeOffers = [];

    /// <summary>
    /// May hold a change more than once. DeactivateStoreChange takes out one entry for each change
    /// it is given, so a change that two offers brought stays until both have withdrawn it.
    /// </summary>
    private readonly List<StoreChanges> activeStoreChanges = [];

    public static PromoSystem Instance { get; } = new();

    /// <summary>For a host that follows what is on offer.</summary>
    public Action<OfferConfig>? OfferActivatedCallback { get; set; }

    /// <inheritdoc cref="OfferActivatedCallback"/>
    public Action<OfferConfig>? OfferDeactivatedCallback { get; set; }

    public List<Offer> Offers { get; } = [];

    /// <summary>In seconds; it never runs back.</summary>
    public long CurrentTimestamp { get; private set; }

    public DataAccessPersistenceManager DataAccessPersistenceManager { get; } = new();

    public Offer? GetOffer(string offerName) => Offers.Find(offer => offer.Config.OfferName == offerName);

    public void LoadSystemState()
    {
        // Has to run before the device's time is set, so that SetCurrentTimestamp can hold it
        // against the saved one. A missing or unreadable value leaves the clock as it is.
        if (LoadFromPromoSystemDomain<string>(TimestampSaveKey, out var saved) && long.TryParse(saved, out var timestamp)) CurrentTimestamp = timestamp;
        DataAccessPersistenceManager.LoadPersistenceKeys();
        ActionManager.LoadWaitingActions();
    }

    /// <summary>One campaign. An offer that can't be made costs only itself.</summary>
    public void LoadStateWithConfiguration(OfferConfig[] configurations)
    {
        var isAnyAdded = false;
        foreach (var configuration in configurations)
        {
            try
            {
                // The operator |= calls Load even when an offer has been added already; || would
                // skip the rest.
                isAnyAdded |= Load(configuration);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"offer \"{configuration.OfferName}\"");
            }
        }
        // With no offer to use it, the configuration is released at once. The array must not be
        // empty, which PromoManager.LoadCampaign checks, and its first entry speaks for the whole
        // campaign.
        if (!isAnyAdded) UnloadConfiguration(configurations[0].CampaignId);
    }

    public void SetCurrentTimestamp(long timestamp)
    {
        // If the saved time is 1000 and the device now shows 900, the clock stays at 1000 until
        // the device has passed it.
        CurrentTimestamp = Math.Max(CurrentTimestamp, timestamp);
        // Also while it stands still: offers that are new, or begin anew, have not heard the time yet.
        ForEachOffer(static (offer, time) => offer.SetCurrentTimestamp(time));
    }

    public void UpdateIsEnabled() => ForEachOffer(static (offer, time) => offer.UpdateIsEnabled(time));

    public void ProcessFocusedOffersState()
    {
        // Goes by index, since a dismissal may change activeOffers, and a foreach would then
        // throw.
        for (var i = 0; i < activeOffers.Count; i++) activeOffers[i].ProcessPendingDismissEvents();
    }

    public void SetIsReady(bool isReady, string offerName) => GetOffer(offerName)?.SetIsReady(isReady);

    public void AddOffer(Offer offer)
    {
        // Adding an offer twice is harmless: it is listed once, and AddToActive makes its own
        // check.
        if (!Offers.Contains(offer)) Offers.Add(offer);
        AddToActive(offer);
    }

    /// <summary>If it is on offer now.</summary>
    public void AddToActive(Offer offer)
    {
        if (!offer.IsEnabled || offer.OfferState != OfferState.Active || offer.IsInterrupted || activeOffers.Contains(offer)) return;
        activeOffers.Add(offer);
        activeOffers.Sort(ByPriority);
        // Reached only when the offer was not in the list yet, so its store changes are not added
        // again by a repeated call.
        ActivateStoreChange(offer.Config.StoreChanges);
    }

    public void OfferActivated(Offer offer)
    {
        if (!activeOffers.Contains(offer)) activeOffers.Add(offer);
        // Sorts even when the offer was listed already, as its priority may have changed.
        activeOffers.Sort(ByPriority);
        OfferActivatedCallback?.Invoke(offer.Config);
    }

    public void OfferDeactivated(Offer offer)
    {
        // Comes before the components are told: one that then asks for its offers must not get
        // this one back.
        activeOffers.Remove(offer);
        RemoveOfferFromComponents(offer);
        OfferDeactivatedCallback?.Invoke(offer.Config);
    }

    public void ActivateStoreChange(IEnumerable<StoreChanges> changes) => activeStoreChanges.AddRange(changes);

    public void DeactivateStoreChange(IEnumerable<StoreChanges> changes)
    {
        foreach (var change in changes) activeStoreChanges.Remove(change);
    }

    public void SaveAllData()
    {
        // Bundles the writes below. StopBulkSave stands in a finally so that a failed save does
        // not leave the service in bulk mode.
        PersistenceService.StartBulkSave();
        try
        {
            foreach (var offer in Offers.Where(static offer => !offer.Config.ShouldSkipSaveState)) Save(offer);
            SaveTimestamp();
            // Before the campaigns are there, nobody knows which answers they need.
            if (Offers.Count > 0) DataAccessPersistenceManager.SavePersistenceKeys(Offers);
        }
        finally
        {
            PersistenceService.StopBulkSave();
        }
    }

    public void SaveOfferData(Offer offer)
    {
        if (offer.Config.ShouldSkipSaveState) return;
        Save(offer);
        // The clock is saved along with the offer, so that after a restart the time does not lie
        // before the state that depends on it.
        SaveTimestamp();
    }

    /// <summary>Also of those offers that otherwise keep nothing: something was bought.</summary>
    public void SaveCampaignData(string campaignId)
    {
        foreach (var offer in Offers.Where(offer => offer.Config.CampaignId == campaignId)) Save(offer);
        SaveTimestamp();
    }

    public void SaveInPromoSystemDomain<T>(string key, T value) => StorageUtils.SaveToDisk(value, key, PromoSystemDomain);

    public bool LoadFromPromoSystemDomain<T>(string key, [NotNullWhen(true)] out T? value) where T : class => StorageUtils.LoadFromDisk(key, PromoSystemDomain, out value);

    public void DeleteFromPromoSystemDomain(string key) => StorageUtils.DeleteFromDisk(key, PromoSystemDomain);

    public void UnloadLayoutsAndConfigurations()
    {
        foreach (var offer in Offers)
        {
            // Displays may be null, which counts as none. The configuration is released once per
            // offer, so the delegate hears of a campaign again for each of its offers.
            foreach (var display in offer.Displays ?? []) PromoManager.DeliveryDelegate.UnloadLayout(offer.Config.CampaignId, display.DisplayName);
            UnloadConfiguration(offer.Config.CampaignId);
        }
    }

    public void UnloadConfiguration(string campaignId) => PromoManager.DeliveryDelegate.UnloadConfiguration(campaignId);

    /// <summary>Nothing is saved.</summary>
    public void Cleanup()
    {
        // Reads Offers and their displays, so it has to run before the lists are cleared.
        UnloadLayoutsAndConfigurations();
        // Those that wait go first: each display that closes would let them open.
        foreach (var place in ComponentPerDisplayType.Values.OfType<PromotionComponent>().OrderBy(place => place.IsShowingDisplay)) place.OnPromotionSystemLoad();
        ClosePromoComponentDisplays();
        PromoEventDispatcher.CleanUp();
        Offers.Clear();
        activeOffers.Clear();
        activeStoreChanges.Clear();
        ComponentPerDisplayType.Clear();
        DataAccessPersistenceManager.ClearPersistenceKeys();
        ActionManager.ClearWaitingActions();
        // The clock only moves forward, and LoadSystemState leaves it alone when nothing was
        // saved. Without this, the next player would start with the last one's time.
        CurrentTimestamp = 0;
    }

    /// <summary>All offers begin anew.</summary>
    public void Reset()
    {
        // Emptied before the offers are reset, so that one which becomes active during its Reset
        // stays listed.
        activeOffers.Clear();
        activeStoreChanges.Clear();
        foreach (var offer in Offers) offer.Reset();
        // Lets the next SetCurrentTimestamp take any later time, even one before the old clock.
        CurrentTimestamp = 0;
    }

    /// <summary>Offers may come and go meanwhile. One that fails is out until the next start, and holds up no other.</summary>
    private void ForEachOffer(Action<Offer, long> work)
    {
        // Count is read again on each turn, so offers that the work adds at the end get their turn
        // in the same run.
        for (var i = 0; i < Offers.Count; i++)
        {
            var offer = Offers[i];
            try
            {
                work(offer, CurrentTimestamp);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"offer \"{offer.Config.OfferName}\"");
                // The next offer moves into the free place. If the one at index 2 is removed, i
                // falls to 1 and the loop goes on with 2, the former 3.
                if (Offers.Remove(offer)) i--;
                activeOffers.Remove(offer);
            }
        }
    }

    /// <summary>
    /// Stored by offer id within the campaign's domain; Load has to use the same pair to find it.
    /// </summary>
    private static void Save(Offer offer) => StorageUtils.SaveToDisk(offer, offer.Config.OfferId, offer.Config.CampaignId);

    // As text: what is stored is a class or nothing.
    private void SaveTimestamp() => SaveInPromoSystemDomain(TimestampSaveKey, $"{CurrentTimestamp}");

    /// <returns>Whether there is such an offer.</returns>
    private bool Load(OfferConfig configuration)
    {
        if (!StorageUtils.LoadFromDisk<Offer>(configuration.OfferId, configuration.CampaignId, out var offer))
        {
            // Nothing was saved, so the configuration makes a new offer, or null if there is to be
            // none.
            if (configuration.InstantiateOffer() is not { } fresh) return false;
            AddOffer(fresh);
            return true;
        }
        // Comes before AddOffer, which reads the offer's Config when it is active.
        offer.SetConfigAfterLoad(configuration);
        if (!configuration.ShouldInstanceOffer) return false;
        AddOffer(offer);
        // A restored offer that is active again has its delivery callback and visual assets
        // requested here. One that is not still counts as loaded.
        if (!offer.IsEnabled || offer.OfferState != OfferState.Active) return true;
        PromoManager.DeliveryDelegate.OfferSetStateActiveCallback(configuration);
        PromoManager.DeliveryDelegate.RequestVisualAssets(configuration);
        return true;
    }
}
