/*
 * Holds the game's windows as data and registers them in one loop. GameInstaller calls Register
 * with the setup object, and each row becomes one registration by type, layer and template path.
 * The static import of GameUILayers lets the rows name their layers without a prefix, so Window
 * and Popup here are layers and not classes.
 */
using Foundation.Ui;
using Game.Accounts;
using Game.Footballers;
using Game.Match.LevelEditor;
using Game.Match.Matchmaking;
using Game.Match.Phases;
using Game.Packs;
using Game.Shop;
using Game.Tutorial;
using static Foundation.Ui.GameUILayers;

namespace Game.App;

/// <summary>Every window of the game: its class, its layer, and its template in "content/windows". A new window is a new row.</summary>
public static class WindowTable
{
    /// <summary>
    /// Each class and each template appears once. The template is a name without its folder and
    /// need not resemble the class: MainMenuWindow uses "home". Renaming a class therefore leaves
    /// its template alone, but renaming a template means changing its row. CriticalGenericPopup is
    /// the only row in the Critical layer, apart from the ordinary GenericPopup.
    /// </summary>
    public static readonly IReadOnlyList<(Type Type, GameUILayers Layer, string Template)> Rows =
    [
        (typeof(EnvironmentSelectorWindow), Window, "environment-selector"),
        (typeof(LoginWindow), Window, "login"),
        (typeof(LoadingWindow), WindowOverlay, "loading"),
        (typeof(MainMenuHeaderWindow), Window, "main-menu-header"),
        (typeof(MainMenuFooterWindow), Window, "main-menu-footer"),
        (typeof(MainMenuWindow), Window, "home"),
        (typeof(ClubsWindow), Window, "clubs"),
        (typeof(EventsWindow), Window, "events"),
        (typeof(DeckWindow), Window, "deck"),
        (typeof(ShopWindow), Window, "shop"),
        (typeof(GachaOpeningSummaryWindow), WindowOverlay, "pack-summary"),
        (typeof(RewardWindow), Window, "reward"),
        (typeof(FootballerInfoWindow), Popup, "footballer-info"),
        (typeof(SettingsWindow), Popup, "settings"),
        (typeof(CreditsWindow), Popup, "credits"),
        (typeof(MatchmakingWindow), Window, "matchmaking"),
        (typeof(PreparationPhaseWindow), Window, "preparation-phase"),
        (typeof(ResolutionPhaseWindow), Window, "resolution-phase"),
        (typeof(MatchEndWindow), Window, "match-end"),
        (typeof(LevelEditorStadiumSelectionWindow), Window, "stadium-selection"),
        (typeof(FTUESpeechBubbleWindow), WindowOverlay, "speech-bubble"),
        (typeof(ConfirmTransactionPopup), Popup, "confirm-purchase"),
        (typeof(ConfirmPurchasePackInfoPopup), Popup, "confirm-pack"),
        (typeof(PackInfoPopup), Popup, "pack-info"),
        (typeof(ZelmoraPendingPurchasePopup), Popup, "pending-purchase"),
        (typeof(PurchaseCompletePopup), Popup, "purchase-complete"),
        (typeof(CustomPurchaseCompletePopup), Popup, "purchase-shown"),
        (typeof(PromoPopup), Popup, "promotion"),
        (typeof(PointsBankRewardCollectionPopup), Popup, "points-road"),
        (typeof(TrophyRoadWindow), Window, "trophy-road"),
        (typeof(KickoffWindow), Window, "kickoff"),
        (typeof(GenericPopup), Popup, "generic-popup"),
        (typeof(CriticalGenericPopup), Critical, "critical-generic-popup"),
        (typeof(LoginConflictPopup), Popup, "login-conflict"),
        (typeof(AccountDeletionPopup), Popup, "account-deletion"),
    ];

    public static void Register(UIManagerSetup<GameUILayers, GameUIGroups> setup)
    {
        // The row of LoginWindow becomes the Window layer with the path "windows/login". The 0 and
        // NoCaching are the same for all rows; a window that needs other values would need a
        // further column. Without caching, a window should not count on what it held at an earlier
        // opening.
        foreach (var (type, layer, template) in Rows) setup.RegisterUI(type, layer, 0, UICachingMode.NoCaching, "windows/" + template);
    }
}
