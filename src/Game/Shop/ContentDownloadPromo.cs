using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Promotions;

namespace Game.Shop;

/// <summary>The offers, as content that is fetched in the background.</summary>
public sealed class ContentDownloadPromo(
    ActionDelegate actionDelegate, ProductInfoDelegate productInfoDelegate, DataAccessDelegate dataAccessDelegate, AssetCatalogDeliveryDelegate deliveryDelegate,
    UpdatableLayoutDelegate layoutDelegate, AnalyticsDelegate analyticsDelegate, LocalizationDelegate localizationDelegate, EventsDelegate eventsDelegate) : ContentDownloadBase
{
    private bool isSubscribed;

    public override Task TriggerContentDownloadAsync()
    {
        Log("Download Triggered");
        // The next player logs in without the last one having left.
        ResetPromoSystemLoadState();
        SubscribeEventCallbacks();
        PromoManager.Initialize(
            actionDelegate, productInfoDelegate, localizationDelegate, dataAccessDelegate, deliveryDelegate, layoutDelegate, analyticsDelegate, null, null,
            new OffersOf(UserService.UserData?.UserId), eventsDelegate);
        deliveryDelegate.RequestPromoConfiguration();
        return deliveryDelegate.AreConfigurationsDownloaded ? Task.CompletedTask : Wait.Until(() => deliveryDelegate.AreConfigurationsDownloaded);
    }

    public override async Task<bool> ApplyDownloadedContentAsync()
    {
        Log("Applying downloaded content");
        layoutDelegate.LoadDisplayTypes();
        deliveryDelegate.ApplyDownloadedConfigurations();
        if (!layoutDelegate.AreDisplayTypesLoaded) await Wait.Until(() => layoutDelegate.AreDisplayTypesLoaded);
        return true;
    }

    public override Task CleanAsync()
    {
        ResetPromoSystemLoadState();
        return Task.CompletedTask;
    }

    private void ResetPromoSystemLoadState()
    {
        if (PromoManager.IsInitialized)
        {
            PromoManager.SaveAllDataAndCleanup();
            // What it would turn to next is gone.
            GameLoop.Current.Scenes.FindFirst<AutoRotatingDisplaysComponent>()?.Owner.SetActive(false);
        }
        if (isSubscribed) UnsubscribeEventCallbacks();
    }

    private void SubscribeEventCallbacks()
    {
        isSubscribed = true;
        PendingPurchaseWyxUpdateHandler.RegisterToWyx();
        ApplicationEvents.Instance.Paused += HandleSavingData;
        ApplicationEvents.Instance.Focused += OnFocused;
    }

    private void UnsubscribeEventCallbacks()
    {
        isSubscribed = false;
        PendingPurchaseWyxUpdateHandler.UnregisterFromWyx();
        ApplicationEvents.Instance.Paused -= HandleSavingData;
        ApplicationEvents.Instance.Focused -= OnFocused;
    }

    private static void HandleSavingData(bool isPaused)
    {
        if (isPaused) PromoManager.SaveAllData();
    }

    /// <summary>The program pauses only when it ends by itself. What events have counted is to outlast a kill, too.</summary>
    private static void OnFocused(bool isFocused) => HandleSavingData(!isFocused);

    /// <summary>They are kept as his also while the next player logs in.</summary>
    private sealed class OffersOf(string? player) : PersistenceDelegate
    {
        public override string? UserId => player;
    }
}
