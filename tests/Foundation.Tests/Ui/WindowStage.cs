/*
 * Provides the surroundings for tests of the UI manager: a game loop, a manager with seven
 * registered windows, and templates made in memory. The stage is itself the manager's template
 * loader and instantiator, so each load and release passes through it into Events, beside the
 * manager's states and what the windows tell. Windows derive from TestWindow and reach the stage
 * through a static property, so they report to the stage made last. Dispose it after each test to
 * end the loop and stop listening to the log.
 */
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

/// <summary>A game UI manager with test windows, whose templates stand in memory and load at once or when the test says so.</summary>
public sealed class WindowStage : IUITemplateLoader, IUIInstantiator, IDisposable
{
    public readonly GameLoop Loop = new();
    public readonly UIManagerSetup<GameUILayers, GameUIGroups> Setup = new();
    public readonly GameUIManager Manager;

    /// <summary>What windows, manager and templates did, in order.</summary>
    public readonly List<string> Events = [];

    public readonly List<string> Warnings = [];

    /// <summary>Set it to hold loads back.</summary>
    public Task Loading = Task.CompletedTask;

    private readonly HashSet<Type> broken = [];

    public WindowStage(UICachingMode mode = UICachingMode.NoCaching)
    {
        Log.Written += Remember;
        // The number after the layer is the priority in the popup queue. Two popups share 5, so
        // tests can see how a tie is settled. The last text appears in the load events, as in
        // "load home".
        Setup.RegisterUI(typeof(Home), GameUILayers.Window, 0, mode, "home");
        Setup.RegisterUI(typeof(Shop), GameUILayers.Window, 0, mode, "shop");
        Setup.RegisterUI(typeof(Banner), GameUILayers.WindowOverlay, 0, mode, "banner");
        Setup.RegisterUI(typeof(Offer), GameUILayers.Popup, 0, mode, "offer");
        Setup.RegisterUI(typeof(Reward), GameUILayers.Popup, 5, mode, "reward");
        Setup.RegisterUI(typeof(Prize), GameUILayers.Popup, 5, mode, "prize");
        Setup.RegisterUI(typeof(News), GameUILayers.Popup, 1, mode, "news");

        Manager = new SceneObject("MainUIManager").AddComponent<GameUIManager>();
        Manager.Initialize(this, this, Setup);
        Manager.StateUpdated += (_, e) => Events.Add(e.Components is null ? $"{e.State}" : $"{e.State} {Names(e.Components)}");
        TestWindow.Stage = this;
    }

    public static string Names(IEnumerable<UIComponent> components) => string.Join("+", components.Select(c => c.GetType().Name));

    /// <summary>
    /// Opens a window as preparation and clears Events, so a test sees just what follows. The
    /// manager gives null for a window that is already open, which throws here. Warnings are kept.
    /// </summary>
    public T Open<T>() where T : UIComponent
    {
        var window = Loop.Run(Manager.EnterAsync<T>()) ?? throw new InvalidOperationException($"{typeof(T).Name} was open already.");
        Events.Clear();
        return window;
    }

    /// <summary>
    /// From now on loads of this type give no template, which the manager has to treat as a
    /// failure.
    /// </summary>
    public void Break<T>() => broken.Add(typeof(T));

    public async Task<UIComponent?> LoadTemplate(Type uiType, string? templateGuid)
    {
        // Written before the wait, so a load that is held back by Loading can already be seen.
        Events.Add($"load {templateGuid}");
        await Loading;
        return broken.Contains(uiType) ? null : (UIComponent)new SceneObject(uiType.Name, inert: true).AddComponent(uiType);
    }

    /// <summary>
    /// Records the call and destroys nothing. It writes the type's name where a load writes the
    /// registered text, hence "release Offer" but "load offer".
    /// </summary>
    public void ReleaseTemplate(UIComponent template) => Events.Add($"release {template.GetType().Name}");

    public T? Instantiate<T>(T? template, SceneObject parent) where T : Component =>
        template is null ? null : new Template(template.Owner).Copy<T>(parent);

    public void Dispose()
    {
        // The log is static and would otherwise keep this stage alive and feed it the messages of
        // later tests.
        Log.Written -= Remember;
        Loop.Dispose();
    }

    // Other threads may still be busy with what an earlier test saved.
    private void Remember(LogLevel level, string message)
    {
        if (Loop.MainThread.IsCurrent) Warnings.Add(message);
    }
}

/// <summary>Tells the stage what happens to it. Transitions end at once unless the test gives it a task.</summary>
public abstract class TestWindow : UIComponent
{
    public static WindowStage Stage { get; set; } = null!;

    /// <summary>
    /// Shared by all test windows and kept between tests, so whoever sets it must put it back. A
    /// pending task holds transitions open, a failed one makes them fail.
    /// </summary>
    public static Task Entering { get; set; } = Task.CompletedTask;
    public static Task Exiting { get; set; } = Task.CompletedTask;

    public int DrawOrder { get; private set; }

    public object? Page { get; set; }

    protected TestWindow()
    {
        OnFocus += (_, _) => Tell("focus");
        OnLostFocus += (_, _) => Tell("lost focus");
    }

    public override void SetDrawOrder(int position) => DrawOrder = position;

    /// <summary>
    /// The manager's history keeps this value when the window leaves, so Page lets tests tell
    /// entries apart.
    /// </summary>
    public override object? GetState() => Page;

    public override async Task OnUIEnter()
    {
        // Told before the wait, so the event is there while the transition is still held.
        Tell("enter");
        await Entering;
    }

    public override async Task OnUIExit(bool fromTopOfStack)
    {
        Tell("exit");
        await Exiting;
    }

    private void Tell(string what) => Stage.Events.Add($"{GetType().Name} {what}");
}

/// <summary>
/// These classes differ in type alone, which is what the manager registers and finds windows by.
/// </summary>
public sealed class Home : TestWindow;
public sealed class Shop : TestWindow;
public sealed class Banner : TestWindow;
public sealed class Offer : TestWindow;
public sealed class Reward : TestWindow;
public sealed class Prize : TestWindow;
public sealed class News : TestWindow;
