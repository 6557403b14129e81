using Foundation.Core;
using Foundation.Ui;

namespace Game.App;

public sealed class BootstrapState(ZoStatesManager statesManager) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        InGameNotificationManager.Instance.Initialize();
        GoOnTo<LoginState>();
        return Task.CompletedTask;
    }
}
