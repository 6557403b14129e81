/*
 * Keeps the upgrade notification in step with the footballers, on full validation and whenever the
 * wallet changes one of them. Both paths recompute it from all footballers, so it is also
 * withdrawn once nobody can be upgraded.
 */
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;

namespace Game.Footballers;

/// <summary>Lets the menu tell that a footballer can be made better.</summary>
public sealed class ZelmoraIngameNotificationsManager : InGameNotificationManager
{
    protected override bool UpdateNotificationOnStart => true;

    public override void Initialize() => Wallet.Implementation.OnChanged += OnWalletChanged;

    public override void ValidateNotifications()
    {
        PersistenceService.StartBulkSave();
        try
        {
            ValidateFootballerUpgrades();
        }
        finally
        {
            // In finally, so that an exception during validation cannot leave the bulk save open.
            PersistenceService.StopBulkSave();
        }
    }

    /// <summary>
    /// One upgradable footballer is enough. FootballersManager must exist by now.
    /// </summary>
    private static void ValidateFootballerUpgrades() => Instance.SetNotify(
        InGameNotificationType.FootballerUpgradeNotification, FootballersManager.Instance!.AllFootballers.Values.Exists(footballer => footballer.IsUpgradeAvailable()), null);

    /// <summary>Coins alone change nothing here.</summary>
    private void OnWalletChanged(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        if (changes.Products.Any(product => product.IsFootballer())) ValidateFootballerUpgrades();
    }
}
