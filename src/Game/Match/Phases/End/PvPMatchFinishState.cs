using Foundation.Core;
using Game.Match.Modes;

namespace Game.Match.Phases;

public sealed class PvPMatchFinishState(ZoStatesManager statesManager, IMatchExits matchExits) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        matchExits.ToMainMenu();
        return Task.CompletedTask;
    }
}
