using Foundation.Core;
using Game.Accounts;
using Game.Match.Board;
using Game.Match.Phases;
using Game.Match.Server;

namespace Game.Tutorial;

/// <summary>The player has all the time he needs. He stays after READY, too: a step leads on.</summary>
public sealed class FTUEPreparationState(
    ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, ZelmoraInputManager inputManager, ProfileManager profileManager, TimeBridge timeBridge, Team team)
    : LocalPreparationState(statesManager, gameplayNetworkManager, inputManager, profileManager, timeBridge, team)
{
    protected override bool ShouldCountdown => false;

    protected override bool IsRoundNext => Players.LocalPlayerRoundState.IsReady;

    protected override Task OnStateEnterCustom()
    {
        StatEffects.StopDimStatsForAllFootballers([]);
        // The steps open the places that they need.
        foreach (var node in Nodes!.GetAllLocalNodes()) node.Lock(true);
        return Task.CompletedTask;
    }

    protected override void OnStateExitCustom()
    {
        if (Nodes is not { } nodes) return;
        FieldManager.Instance?.PlaceOpponentNodes();
        StatEffects.DimStatsForAllFootballers([]);
        nodes.DisableAllNodes();
    }

    protected override void OnRoundEventsReceivedCustom() { }
}
