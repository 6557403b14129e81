using Engine;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Ui;
using Game.Tutorial;

namespace Game.App;

/// <summary>
/// Packs that were won or bought and never opened. They come when the player is at home and has seen his winnings counted. Offers come
/// after them.
/// </summary>
internal sealed class WaitingPacks(MainMenuState menu, IWyxViewContainer wyxViewContainer)
{
    private const double CountingSeconds = 2;

    private static List<IProductPropertyValue> Packs =>
        [.. WyxHelper.GetProductPropertyValuesInWalletForType("gacha"), .. WyxHelper.GetProductPropertyValuesInWalletForType("gacha_card")];

    /// <summary>The home screen that the player sees; each time that he comes there it is another one.</summary>
    private ZoState? Home => menu.IsInCharge && menu.MainMenuStatesManager.GetActiveState() is MainMenuInitialSubState { IsInCharge: true } home
        && !GameUIManager.Instance.IsUIOpen(typeof(LoadingWindow)) ? home : null;

    /// <summary>As long as the menu is open.</summary>
    public async Task OpenAsync()
    {
        await SplashLoadingWindow.WaitForItsEndAsync();
        ZoState? visited = null;
        var canOpen = true;
        while (menu.IsInCharge)
        {
            await Wait.Until(() => !menu.IsInCharge || (menu.MainMenuStatesManager.GetActiveState() != visited && Home is not null));
            var home = Home;
            await Wait.Seconds(CountingSeconds);
            // He may have gone on, or opened a popup.
            if (home is null || home != Home || GameUIManager.Instance.GetActiveTypesOnLayer(GameUILayers.Popup).Count > 0) continue;
            // A lesson that leads him through the menu goes on undisturbed; one that has just begun may wait for the pack.
            if (visited is not null && TutorialManager.Instance.IsStepRunning) continue;
            visited = home;
            if (canOpen && Packs is { Count: > 0 } packs)
            {
                await wyxViewContainer.Open(packs);
                // What cannot be opened waits for the next main menu.
                canOpen = Packs.Count == 0;
            }
            else GameUIManager.Instance.GetInstanceFromType<MainMenuWindow>()?.ShowOffers();
        }
    }
}
