/*
 * Shows the tracking consent popup, prepares in-game notifications and keeps the screen on, then
 * goes to the login without awaiting any answer.
 */
using Engine;
using Foundation.Core;
using Foundation.Ui;
using Game.Accounts;

namespace Game.App;

public sealed class BootstrapState(ZoStatesManager statesManager) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        IDFA.ShowATTPopup();
        InGameNotificationManager.Instance.Initialize();
        GameLoop.Current.Host.KeepScreenOn();
        GoOnTo<LoginState>();
        return Task.CompletedTask;
    }
}
