/*
 * Receives the results of rounds over DravikComm and passes them on as events. It listens from its
 * construction until Dispose. Each response overwrites LastReceivedRoundEvents, so a subscriber
 * has to read it before the next round is answered.
 */
using Foundation.Net;
using Game.Match.Server;
using Zelmora.Dravik.UserProto;
using Zelmora.Gameplay.UserProto;
using RoundResult = Zelmora.Gameplay.UserProto.RoundResult;

namespace Game.Match.LevelEditor;

/// <summary>Hears how the designer's rounds went. The score is counted as they are shown.</summary>
public sealed class LevelEditorRoundEvaluationResponseHandler : IRoundEvaluationResponseHandler
{
    private readonly DravikComm dravikComm;

    public LevelEditorRoundEvaluationResponseHandler(DravikComm dravikComm)
    {
        this.dravikComm = dravikComm;
        dravikComm.AddMessageListener<RoundEvaluationResponse>(OnRoundEvaluationResponse);
    }

    public event Action? OnRoundEventsReceived;

    public RoundEvent[]? LastReceivedRoundEvents { get; private set; }

    public ServerScoreboard? LastReceivedScoreboard => null;

    /// <summary>
    /// Must name the same method and message type as the constructor, or the listener would stay
    /// registered.
    /// </summary>
    public void Dispose() => dravikComm.RemoveListener<RoundEvaluationResponse>(OnRoundEvaluationResponse);

    private void OnRoundEvaluationResponse(RoundEvaluationResponse response)
    {
        // The result is a message packed inside the response and needs its own parser. It is
        // stored before the event is raised, because the event carries no data and its subscribers
        // read the property.
        LastReceivedRoundEvents = [.. RoundResult.Parser.ParseFrom(response.RoundResult).Events];
        OnRoundEventsReceived?.Invoke();
    }
}
