/*
 * Compares what GameUIManager takes to open and close a window with the same calls made by hand on
 * a copy of the same template. The class itself serves as the manager's loader and instantiator,
 * so no asset is read and both sides copy one small tree of objects. The constructor creates the
 * loop and the template, and Run picks that loop up again through GameLoop.Current.
 */
using Engine;
using Foundation.Ui;

namespace Bench.Ui;

/// <summary>Opening and closing a window that needs no frame of its own, beside copying, calling and destroying it by hand.</summary>
internal sealed class WindowBenchmark : IBenchmark, IUITemplateLoader, IUIInstantiator
{
    private readonly Template template;

    public WindowBenchmark()
    {
        _ = new GameLoop();
        var root = new SceneObject("window", inert: true);
        root.AddComponent<Window>();
        for (var i = 0; i < 20; i++) new SceneObject($"part {i}", inert: true).SetParent(root);
        template = new Template(root);
    }

    public void Run(Measure measure)
    {
        var loop = GameLoop.Current;
        var manager = new SceneObject("MainUIManager").AddComponent<GameUIManager>();
        var setup = new UIManagerSetup<GameUILayers, GameUIGroups>();
        // NoCaching matches the side done by hand, which copies and destroys its window in every
        // round.
        setup.RegisterUI(typeof(Window), GameUILayers.Window, 0, UICachingMode.NoCaching, null);
        manager.Initialize(this, this, setup);

        measure.Compare("window: enter and exit", () =>
        {
            manager.EnterAsync<Window>().Forget();
            loop.Step();
            manager.ExitAsync<Window>().Forget();
            loop.Step();
            // Clears the manager's history, so that each round starts without the windows of
            // earlier ones.
            manager.ResetHistory();
        }, () =>
        {
            var window = template.Copy<Window>(manager.Owner);
            window.OnUIEnter().Forget();
            loop.Step();
            window.OnUIExit(true).Forget();
            window.Owner.Destroy();
            loop.Step();
        });

        measure.Compare("window: a frame with an idle manager", () => StepWith(enabled: true), () => StepWith(enabled: false));

        // The same step with the manager switched on or off, so the difference is what its idle
        // frame costs.
        void StepWith(bool enabled)
        {
            manager.Enabled = enabled;
            loop.Step();
        }
    }

    /// <summary>
    /// The task is already complete, so awaiting it costs no frame.
    /// </summary>
    public Task<UIComponent?> LoadTemplate(Type uiType, string? templateGuid) => Task.FromResult(template.Root.GetComponent<UIComponent>());

    public void ReleaseTemplate(UIComponent template) { }

    /// <summary>
    /// The parameter hides the field, hence "this": the copy is made from the whole stored
    /// template, and the component passed in is not used.
    /// </summary>
    public T? Instantiate<T>(T? template, SceneObject parent) where T : Component => this.template.Copy(parent).GetComponent<T>();

    private sealed class Window : UIComponent
    {
        public override void SetDrawOrder(int position) { }
    }
}
