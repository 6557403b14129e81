/*
 * Answers READY on the spot by firing the scripted round's event, within the same call and without
 * using either line-up.
 */
using Game.Match.Board;

namespace Game.Match.Server;

/// <summary>Asks nobody: the round is written already.</summary>
public sealed class FTUERoundEvaluationRequestHandler(GameplayNetworkManager gameplayNetworkManager) : IReadyRequestHandler
{
    /// <summary>
    /// The cast needs the handler that LoadFTUEHandlers puts in the slot; another kind would throw
    /// here.
    /// </summary>
    public void SendRequestForRound(Dictionary<int, FieldData> localPlayerFieldData, Dictionary<int, FieldData> opponentPlayerFieldData) =>
        ((FTUERoundEvaluationResponseHandler)gameplayNetworkManager.RoundResultResponseHandler).FireLastReceivedResponse();
}
