using Engine;
using Engine.Container;
using Foundation.Core;
using Game.Packs;
using Game.Tabs;

namespace Game.App;

/// <summary>Gives a scene a state machine of its own, whose states get it by their constructors.</summary>
public abstract class BaseSubStateMachineInstaller<TMachine, TState> : Installer
    where TMachine : ZoStatesManager
    where TState : ZoState
{
    protected abstract string MachineName { get; }

    public override void InstallBindings()
    {
        var setup = new ZoStatesContainerManagerSetup(Container);
        RegisterStates(setup);
        var machine = new SceneObject(MachineName).AddComponent<TMachine>();
        // It must go with its scene: new objects belong to the one that was active before.
        machine.Owner.SetParent(Owner);
        machine.Initialize(new ZoStatesContainerInstantiator(Container), setup);
        Container.Bind<TMachine>().FromInstance(machine).WhenInjectedInto<TState>();
    }

    protected abstract void RegisterStates(ZoStatesManagerSetup setup);
}

public sealed class MainMenuSubStateMachineInstaller : BaseSubStateMachineInstaller<MainMenuStatesManager, ZoState>
{
    protected override string MachineName => "MainMenuSubStateMachine";

    protected override void RegisterStates(ZoStatesManagerSetup setup)
    {
        const ZoStatesCachingMode discard = ZoStatesCachingMode.DiscardInstanceAfterExit;
        foreach (var tab in MainMenuTabs.Rows) tab.Register(setup);
        setup.RegisterState<MainMenuCleanSubState>(false, discard);
        setup.RegisterState<MainMenuGachaOpeningSubState>(false, discard);
        setup.RegisterState<MainMenuTrophyRoadSubState>(false, discard);
    }
}
