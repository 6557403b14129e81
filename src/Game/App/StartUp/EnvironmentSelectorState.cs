using Foundation.Core;

namespace Game.App;

/// <summary>The place to ask for the environment. This build brings its own.</summary>
public sealed class EnvironmentSelectorState(ZoStatesManager statesManager) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        GoOnTo<BootstrapState>();
        return Task.CompletedTask;
    }
}
