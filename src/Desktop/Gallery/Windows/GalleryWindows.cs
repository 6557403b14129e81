/*
 * Builds a window manager that can open windows by itself, with a language, the table of windows
 * and a container whose one binding is a ZoStatesManager.
 */
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.StartUp;
using Foundation.Ui;
using Game.App;

namespace Desktop;

/// <summary>Opens the game's real windows without the game.</summary>
internal static class GalleryWindows
{
    /// <summary>Closes its popups with Escape. Whoever made it takes it away.</summary>
    public static GameUIManager CreateManager()
    {
        // Not awaited, so the manager may be returned before the language is ready.
        DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new FoundationLanguageBuilder(), "en", null).Forget();
        var setup = new UIManagerSetup<GameUILayers, GameUIGroups>();
        // Fills the setup before Initialize receives it.
        WindowTable.Register(setup);
        var container = new DiContainer();
        container.Bind<ZoStatesManager>().FromInstance(new SceneObject("States").AddComponent<ZoStatesManager>());
        var manager = new SceneObject("MainUIManager").AddComponent<GameUIManager>();
        // Loading another scene doesn't remove the manager, so its owner has to be destroyed
        // explicitly.
        manager.Owner.KeepAcrossScenes();
        manager.Initialize(new UIAssetCatalogTemplateLoader(), new UIContainerInstantiator(container), setup);
        manager.BackButtonSelected += (_, _) => manager.ExitTopAsync(GameUILayers.Popup).Forget();
        return manager;
    }
}
