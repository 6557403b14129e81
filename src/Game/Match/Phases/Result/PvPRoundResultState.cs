using Foundation.Core;
using Game.Match.Modes;
using Game.Match.Server;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Phases;

/// <summary>Only passes on what comes, until it shows something.</summary>
public sealed class PvPRoundResultState(ZoStatesManager statesManager, GameplayNetworkManager gameplayNetworkManager, PVPKickoffHandler kickoffHandler)
    : ZoState(statesManager)
{
    public override Task OnStateEnter()
    {
        gameplayNetworkManager.RoundStartResponseHandler.OnRoundStartReceived += OnRoundStarted;
        gameplayNetworkManager.GameFinishedResponseHandler.OnGameFinishReceived += OnGameFinished;
        if (gameplayNetworkManager.GameFinishedResponseHandler.LastReceivedGameFinishedEvent is { } finished) OnGameFinished(finished);
        else gameplayNetworkManager.RoundAnimationFinishedRequestHandler.SendRoundAnimationFinished();
        return Task.CompletedTask;
    }

    public override Task OnStateExit()
    {
        gameplayNetworkManager.RoundStartResponseHandler.OnRoundStartReceived -= OnRoundStarted;
        gameplayNetworkManager.GameFinishedResponseHandler.OnGameFinishReceived -= OnGameFinished;
        return Task.CompletedTask;
    }

    private void OnRoundStarted(RoundStarted round) => StatesManager.TransitionTo<PvPPreparationState>(state => state.Initialize(kickoffHandler));

    private void OnGameFinished(GameFinished finished) => StatesManager.TransitionTo<PvPMatchFinishState>();
}
