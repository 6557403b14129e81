using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.Session;
using Rules.Tables;

namespace Game.App;

/// <summary>Checks the game's version whenever the server or new tables may have changed the answer, and shows the popup that belongs to it.</summary>
public sealed class VersionValidator
{
    private static bool hasShownPopup;

    private readonly IVersionValidation versionValidationService;

    public VersionValidator(IVersionValidation versionValidationService, GameNetworkManager gameNetworkManager)
    {
        this.versionValidationService = versionValidationService;
        gameNetworkManager.OnSessionCreated += _ => CheckVersion();
        gameNetworkManager.OnConnectionError += _ => CheckVersion();
        GlobalEventDispatcher.AddSubscriber<ConfigurationLoadedEvent>(_ => CheckVersion());
        ZoDebugger.Register(this);
    }

    /// <summary>The page where a newer version is found; the program sets it.</summary>
    public static string StorePage { get; set; } = "";

    private void CheckVersion() => CheckVersionAsync().Forget();

    private async Task CheckVersionAsync()
    {
        var result = await versionValidationService.CheckVersion(
            platform => Versions[platform].Version, platform => Versions[platform].IncentivizedVersion);
        if (result == UpgradeType.Force) await ShowForceUpgradePopup();
        else if (result == UpgradeType.Soft) await TryToShowSoftUpgradePopup();
    }

    private static MinClientVersions Versions => ConfigurationService.Get<MinClientVersions>();

    // Queued: the game goes no further without it, whatever other popup is open.
    private static Task ShowForceUpgradePopup() => GameUIManager.Instance.EnterAsyncWithParameters<GenericPopup>(
        popup => popup.SetupAsync(GenericPopupDataLoader.Instance.ForcedUpgradePopupData, new GenericPopupCallbacks(OpenStoreCallback)), addToQueue: true);

    private static async Task<bool> TryToShowSoftUpgradePopup()
    {
        if (hasShownPopup) return false;
        await GameUIManager.Instance.EnterAsyncWithParameters<GenericPopup>(popup =>
        {
            hasShownPopup = true;
            return popup.SetupAsync(GenericPopupDataLoader.Instance.SoftUpgradePopupData, new GenericPopupCallbacks(
                OpenStoreCallback, exitCallback: () => GameUIManager.Instance.ExitAsync(popup).Forget()));
        });
        return true;
    }

    private static void OpenStoreCallback() => GenericPopupUtils.OpenInBrowser(StorePage);
}
