using Foundation.Core;
using Game.Match.Modes;

namespace Game.Match.Matchmaking;

public sealed class MatchmakingState(ZoStatesManager statesManager, IMatchExits matchExits) : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        matchExits.ToMainMenu();
        return Task.CompletedTask;
    }
}
