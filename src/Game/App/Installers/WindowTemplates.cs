/*
 * Binds the game's windows and popups to a template key and a UI layer. The keys are serialized
 * fields, filled from data before Register passes them to the UI setup. The layer chosen here also
 * steers BackButtonHandler, so moving a window to another layer changes what the back button does
 * while it is topmost.
 */
using Engine;
using Foundation.Ui;
using Game.Accounts;

namespace Game.App;

/// <summary>Which template belongs to each window: keys of the content.</summary>
[Serialized]
public sealed class WindowTemplates
{
    public string environmentSelectorWindow = "";
    public string loginWindow = "";
    public string loadingWindow = "";
    public string mainMenuHeaderWindow = "";
    public string mainMenuFooterWindow = "";
    public string mainMenuWindow = "";
    public string clubsWindow = "";
    public string eventsWindow = "";
    public string settingsWindow = "";
    public string creditsWindow = "";
    public string genericPopup = "";
    public string criticalPopup = "";
    public string loginConflictPopup = "";

    public void Register(UIManagerSetup<GameUILayers, GameUIGroups> setup)
    {
        // Only type, layer and template vary; a window that should be cached has to call
        // RegisterUI itself.
        void Add<T>(GameUILayers layer, string template) => setup.RegisterUI(typeof(T), layer, 0, UICachingMode.NoCaching, template, []);

        Add<EnvironmentSelectorWindow>(GameUILayers.Window, environmentSelectorWindow);
        Add<LoginWindow>(GameUILayers.Window, loginWindow);
        Add<LoadingWindow>(GameUILayers.WindowOverlay, loadingWindow);
        Add<MainMenuHeaderWindow>(GameUILayers.Window, mainMenuHeaderWindow);
        Add<MainMenuFooterWindow>(GameUILayers.Window, mainMenuFooterWindow);
        Add<MainMenuWindow>(GameUILayers.Window, mainMenuWindow);
        Add<ClubsWindow>(GameUILayers.Window, clubsWindow);
        Add<EventsWindow>(GameUILayers.Window, eventsWindow);
        // On the popup layer the back button closes it, unless the window handles the press
        // itself.
        Add<SettingsWindow>(GameUILayers.Popup, settingsWindow);
        Add<CreditsWindow>(GameUILayers.Popup, creditsWindow);
        Add<GenericPopup>(GameUILayers.Popup, genericPopup);
        // BackButtonHandler does not close this layer, so the popup has to offer its own way out.
        Add<CriticalGenericPopup>(GameUILayers.Critical, criticalPopup);
        Add<LoginConflictPopup>(GameUILayers.Popup, loginConflictPopup);
    }
}
