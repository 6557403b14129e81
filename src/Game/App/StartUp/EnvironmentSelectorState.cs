using Game.Core;

namespace Game.App;

public sealed class EnvironmentSelectorState(ZoStatesManager statesManager, EnvironmentSelectorManager environmentSelectorManager) : ZoState(statesManager)
{
    // Held so that it exists from here on: it listens for changes of the environment.
    private readonly EnvironmentSelectorManager environmentSelectorManager = environmentSelectorManager;

    public override Task OnStateEnter()
    {
        _ = environmentSelectorManager;
        StatesManager.TransitionTo<BootstrapState>();
        return Task.CompletedTask;
    }
}
