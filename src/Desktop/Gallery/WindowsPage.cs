/*
 * Offers buttons that open the game's windows through a window manager which the page builds for
 * itself. OnCreated starts the language, creates the manager and then adds the buttons. Most of
 * them ask the manager to enter a window type and pass a setup, which gives the window made-up
 * data and callbacks that end in Close. The page owns the manager and destroys it when it goes.
 */
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;
using Game.App;

namespace Desktop;

/// <summary>Opens the game's windows with made-up data.</summary>
public sealed class WindowsPage : Component
{
    [Serialized] private Button button = null!;
    [Serialized] private Template splash = null!;

    /// <summary>
    /// Set before the first button is added, because the buttons' actions and Close read it.
    /// </summary>
    private GameUIManager manager = null!;

    protected override void OnCreated()
    {
        // Not awaited, so the buttons may appear before the language is ready.
        DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new FoundationLanguageBuilder(), "en", null).Forget();
        manager = CreateManager();
        // Only a pattern for the others; Add switches each duplicate on again.
        button.Owner.SetActive(false);
        Add("Question", () => OpenPopup<GenericPopup>(true, true, true));
        Add("Message", () => OpenPopup<GenericPopup>(true, false, false));
        Add("Above everything", () => OpenPopup<CriticalGenericPopup>(true, false, false));
        Add("Two in a queue", () =>
        {
            // The message enters the queue first, then the credits.
            OpenPopup<GenericPopup>(true, false, false, addToQueue: true);
            manager.EnterAsyncWithParameters<CreditsWindow>(SetUp, addToQueue: true).Forget();
        });
        // The callback drops its argument, so whichever environment is picked, the window just
        // closes.
        Add("Environment", () => manager.EnterAsyncWithParameters<EnvironmentSelectorWindow>(window => window.SetupAsync(new EnvironmentSelectorWindowModel(
            _ => Close<EnvironmentSelectorWindow>(), BuildEnvironmentRouter.Instance!.Settings, "tls://127.0.0.1:7411", 12))).Forget());
        Add("Login", () => manager.EnterAsyncWithParameters<LoginWindow>(window => window.SetupAsync(new LoginWindowData(Close<LoginWindow>, null, Close<LoginWindow>, null, null))).Forget());
        // The window type picks the overload of SetUp. Another window opened this way needs an
        // overload of its own.
        Add("Settings", () => manager.EnterAsyncWithParameters<SettingsWindow>(SetUp).Forget());
        Add("Credits", () => manager.EnterAsyncWithParameters<CreditsWindow>(SetUp).Forget());
        Add("Two accounts", () => manager.EnterAsyncWithParameters<LoginConflictPopup>(SetUp).Forget());
        Add("Loading", () => OpenLoading().Forget());
        // A plain copy that the manager doesn't know, so Close can't take it away.
        Add("Splash", () => splash.Copy());
    }

    /// <summary>
    /// The manager is kept across scenes and would otherwise outlive the page.
    /// </summary>
    protected override void OnDestroyed() => manager.Owner.Destroy();

    private static GameUIManager CreateManager()
    {
        var setup = new UIManagerSetup<GameUILayers, GameUIGroups>();
        // Fills the setup before Initialize receives it.
        WindowTable.Register(setup);
        var container = new DiContainer();
        container.Bind<ZoStatesManager>().FromInstance(new SceneObject("States").AddComponent<ZoStatesManager>());
        var manager = new SceneObject("MainUIManager").AddComponent<GameUIManager>();
        manager.Owner.KeepAcrossScenes();
        manager.Initialize(new UIAssetCatalogTemplateLoader(), new UIContainerInstantiator(container), setup);
        // Back leaves the top of the popup layer only; windows on other layers stay.
        manager.BackButtonSelected += (_, _) => manager.ExitTopAsync(GameUILayers.Popup).Forget();
        return manager;
    }

    private void Add(string text, Action open)
    {
        var added = button.Owner.Duplicate();
        added.SetActive(true);
        added.GetComponent<ButtonFace>()!.Text = text;
        added.GetComponent<Button>()!.Clicked += open;
    }

    /// <summary>
    /// The flags decide which callbacks exist, and cancel also picks the preset. "Question" sets
    /// all three and gets the exit confirmation; "Message" sets only confirm and gets the error
    /// preset with two null callbacks.
    /// </summary>
    private void OpenPopup<T>(bool confirm, bool cancel, bool exit, bool addToQueue = false) where T : GenericPopup
    {
        var presets = GameLoop.Current.Assets.Load<GenericPopupDataLoader>("data/popups").Result!;
        // Each callback closes T, the type being opened, so the critical popup closes itself and
        // not a GenericPopup.
        var callbacks = new GenericPopupCallbacks(confirm ? Close<T> : null, cancel ? Close<T> : null, exit ? Close<T> : null);
        manager.EnterAsyncWithParameters<T>(popup => popup.SetupAsync(cancel ? presets.ExitConfirmationPopupData : presets.ConfirmGenericErrorPopupData, callbacks), addToQueue).Forget();
    }

    /// <summary>
    /// The fourth callback enters the credits without closing the settings first.
    /// </summary>
    private Task SetUp(SettingsWindow window) => window.SetupAsync(new SettingsWindowData(
        null, null, null, () => manager.EnterAsyncWithParameters<CreditsWindow>(SetUp).Forget(), Close<SettingsWindow>, null, null, null, null,
        "1.0.0(#1) / Local / 1 / 12", "7f3a-02c9-55de") { SoundEffectsEnabled = true });

    private Task SetUp(CreditsWindow window) => window.SetupAsync(new CreditsWindowData(Close<CreditsWindow>, new Dictionary<string, List<string>>
    {
        ["direction"] = ["Ada Lund"],
        ["lead_programmer"] = ["Ben Okoro", "Clara Voss"],
        ["art"] = ["Dario Melis", "Edda Halvorsen", "Femi Adeyemi"],
        ["sound"] = ["Gwen Parry"],
        ["testing"] = [.. Enumerable.Range(1, 14).Select(i => $"Tester {i}")],
    }));

    /// <summary>
    /// Either choice only closes the popup, and no account changes.
    /// </summary>
    private Task SetUp(LoginConflictPopup popup) => popup.SetupAsync(new LoginConflictPopupData
    {
        OnUseDeviceCallback = Close<LoginConflictPopup>,
        OnUseCloudCallback = Close<LoginConflictPopup>,
        DeviceData = new LoginConflictOptionData { Coins = 1500, Cash = 20 },
        CloudData = new LoginConflictOptionData { Coins = 28400, Cash = 365 },
    });

    private async Task OpenLoading()
    {
        // Awaited, so the two seconds start only when entering has finished.
        await manager.EnterAsync<LoadingWindow>();
        await Wait.Seconds(2);
        await manager.ExitAsync<LoadingWindow>();
    }

    /// <summary>
    /// Finds the window by its type, not by instance. It starts the exit and returns at once, which
    /// lets it serve as a plain callback.
    /// </summary>
    private void Close<T>() where T : UIComponent => manager.ExitAsync<T>().Forget();
}
