using Foundation.Core;

namespace Game.App;

public sealed class BootstrapState(ZoStatesManager statesManager) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        GoOnTo<LoginState>();
        return Task.CompletedTask;
    }
}
