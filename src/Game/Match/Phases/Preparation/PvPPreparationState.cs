using Foundation.Core;
using Game.Match.Server;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Phases;

/// <summary>Only passes on what comes, until it shows something.</summary>
public sealed class PvPPreparationState(ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager) : PreparationState(statesManager)
{
    public override Task OnStateEnter()
    {
        gameplayNetworkManager.RoundResultResponseHandler.OnRoundEventsReceived += OnRoundEventsReceived;
        gameplayNetworkManager.GameFinishedResponseHandler.OnGameFinishReceived += OnGameFinished;
        if (gameplayNetworkManager.GameFinishedResponseHandler.LastReceivedGameFinishedEvent is { } finished) OnGameFinished(finished);
        else gameplayNetworkManager.ReadyRequestHandler.SendRequestForRound(null, null);
        return Task.CompletedTask;
    }

    public override Task OnStateExit()
    {
        gameplayNetworkManager.RoundResultResponseHandler.OnRoundEventsReceived -= OnRoundEventsReceived;
        gameplayNetworkManager.GameFinishedResponseHandler.OnGameFinishReceived -= OnGameFinished;
        return Task.CompletedTask;
    }

    private void OnRoundEventsReceived() => StatesManager.TransitionTo<PvPRoundResultState>();

    private void OnGameFinished(GameFinished finished) => StatesManager.TransitionTo<PvPMatchFinishState>();
}
