using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.App;

namespace Desktop;

/// <summary>A button for each <see cref="WindowSample"/>, and one for the splash.</summary>
public sealed class WindowsPage : Component
{
    [Serialized] private Button button = null!;
    [Serialized] private Template splash = null!;

    private GameUIManager manager = null!;

    protected override void OnCreated()
    {
        DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new FoundationLanguageBuilder(), "en", null).Forget();
        manager = CreateManager();
        button.Owner.SetActive(false);
        var samples = typeof(WindowSample).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(WindowSample)) && !type.IsAbstract);
        foreach (var sample in samples.Select(type => (WindowSample)Activator.CreateInstance(type)!).OrderBy(sample => sample.Name))
            Add(sample.Name, sample.Open);
        Add("Splash", () => splash.Copy());
    }

    protected override void OnDestroyed() => manager.Owner.Destroy();

    private static GameUIManager CreateManager()
    {
        var setup = new UIManagerSetup<GameUILayers, GameUIGroups>();
        WindowTable.Register(setup);
        var container = new DiContainer();
        container.Bind<ZoStatesManager>().FromInstance(new SceneObject("States").AddComponent<ZoStatesManager>());
        var manager = new SceneObject("MainUIManager").AddComponent<GameUIManager>();
        manager.Owner.KeepAcrossScenes();
        manager.Initialize(new UIAssetCatalogTemplateLoader(), new UIContainerInstantiator(container), setup);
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
}
