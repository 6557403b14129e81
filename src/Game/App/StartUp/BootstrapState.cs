using Engine;
using Foundation.Core;
using Foundation.Ui;

namespace Game.App;

public sealed class BootstrapState(ZoStatesManager statesManager) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        InGameNotificationManager.Instance.Initialize();
        GameLoop.Current.Host.KeepScreenOn();
        GoOnTo<LoginState>();
        return Task.CompletedTask;
    }
}
