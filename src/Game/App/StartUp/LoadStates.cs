using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Footballers;
using Game.Tutorial;

namespace Game.App;

/// <summary>Brings content and tables to the version that the session named.</summary>
public sealed class ConfigurationLoadState(
    ZoStatesManager statesManager, ZoAssetCatalogManager assetCatalogManager, IWyxServiceBackend wyxServiceBackend) : ZoState(statesManager)
{
    public override async Task OnStateEnter()
    {
        // The wallet came with the session: what only the new tables know was left out of it.
        if (!assetCatalogManager.UseLocalConfiguration && await assetCatalogManager.DownloadAndApplyConfiguration() is { Success: true })
            wyxServiceBackend.RequestWalletState();
        await LoadingWindow.ShowAsync();
        GoOnTo<ContentDownloadState>();
    }
}

/// <summary>Lets everyone who brings content of his own fetch it.</summary>
public sealed class ContentDownloadState(
    ZoStatesManager statesManager, ZoAssetCatalogManager assetCatalogManager, ContentDownloadManager contentDownloadManager) : ZoState(statesManager)
{
    public override async Task OnStateEnter()
    {
        WyxHelper.RegisterInAppPurchases().Forget();
        await contentDownloadManager.CleanAsync();
        await DownloadContent();
        GoOnTo<DeckLoadState>();
    }

    // With an older version installed the main menu applies what arrives later.
    private async Task DownloadContent()
    {
        if (ZoAssetCatalog.CurrentContentVersion != assetCatalogManager.LatestContentVersion)
        {
            contentDownloadManager.TriggerContentDownload().Forget();
            return;
        }
        await contentDownloadManager.TriggerContentDownload();
        await contentDownloadManager.ApplyDownloadedContentAsync();
    }
}

/// <summary>Fetches the player's deck; without it there is no game.</summary>
public sealed class DeckLoadState(ZoStatesManager statesManager, DeckManager deckManager) : ZoState(statesManager)
{
    public override async Task OnStateEnter()
    {
        // The last session may have been somebody else's.
        deckManager.Clear();
        using var source = new CancellationTokenSource();
        var result = await deckManager.GetDeckAsync(0, source.Token);
        if (result.IsSuccess) GoOnTo<FTUEState>();
        else GenericPopupUtils.EnterGenericErrorPopup(GoOnTo<LoginState>, this).Forget();
    }
}

/// <summary>New players learn the game first. The steps of their tutorial lead on.</summary>
public sealed class FTUEState(ZoStatesManager statesManager) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        // Reads the recipes of all sounds: enough for one frame, and the menu's first has its own work.
        _ = AudioManager.Instance;
        if (!TutorialManager.Instance.TryStartTutorial()) GoOnTo<MainMenuState>();
        return Task.CompletedTask;
    }
}
