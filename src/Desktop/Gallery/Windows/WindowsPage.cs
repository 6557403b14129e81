using Engine;
using Foundation.Ui;

namespace Desktop;

/// <summary>A button for each <see cref="WindowSample"/>, and one for the splash.</summary>
public sealed class WindowsPage : Component
{
    [Serialized] private Button button = null!;
    [Serialized] private Template splash = null!;

    private GameUIManager manager = null!;

    protected override void OnCreated()
    {
        manager = GalleryWindows.CreateManager();
        button.Owner.SetActive(false);
        var samples = typeof(WindowSample).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(WindowSample)) && !type.IsAbstract);
        foreach (var sample in samples.Select(type => (WindowSample)Activator.CreateInstance(type)!).OrderBy(sample => sample.Name))
            Add(sample.Name, sample.Open);
        Add("Splash", OpenSplash);
    }

    /// <summary>Windows that are still open give back what they have asked for, such as the blur behind them.</summary>
    protected override void OnDestroyed()
    {
        if (!GameLoop.IsRunning) return;
        foreach (var window in Enum.GetValues<GameUILayers>().SelectMany(manager.GetInstancesOnLayer)) window.OnUIExit(fromTopOfStack: false).Forget();
        manager.Owner.Destroy();
    }

    /// <summary>It stays until there is a window below it.</summary>
    private void OpenSplash()
    {
        splash.Copy();
        new LoginSample().Open();
    }

    private void Add(string text, Action open)
    {
        var added = button.Owner.Duplicate();
        added.SetActive(true);
        added.GetComponent<ButtonFace>()!.Text = text;
        added.GetComponent<Button>()!.Clicked += open;
    }
}
