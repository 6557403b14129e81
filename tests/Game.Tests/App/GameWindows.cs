using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Game.App;

namespace Game.Tests.App;

/// <summary>The real windows out of the content, opened by a manager of their own.</summary>
public sealed class GameWindows : IDisposable
{
    public readonly GameLoop Loop;
    public readonly GameUIManager Manager;
    public readonly DiContainer Container = new();

    /// <param name="loop">The game in which they open; a new one by default.</param>
    public GameWindows(GameLoop? loop = null)
    {
        Loop = loop ?? new GameLoop();
        var setup = new UIManagerSetup<GameUILayers, GameUIGroups>();
        WindowTable.Register(setup);
        Container.Bind<ZoStatesManager>().FromInstance(new SceneObject("States").AddComponent<ZoStatesManager>());
        Manager = new SceneObject("MainUIManager").AddComponent<GameUIManager>();
        Manager.Initialize(new UIAssetCatalogTemplateLoader(), new UIContainerInstantiator(Container), setup);
    }

    public T Open<T>(Func<T, Task> setUp) where T : UIComponent => Loop.Run(Manager.EnterAsyncWithParameters(setUp))!;

    public void Dispose() => Loop.Dispose();
}
