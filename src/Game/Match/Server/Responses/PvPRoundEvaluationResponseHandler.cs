/*
 * The contract for a played round's result: the event carries no data, so listeners read the
 * properties, which may be null.
 */
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IRoundEvaluationResponseHandler : IDisposable
{
    event Action? OnRoundEventsReceived;
    RoundEvent[]? LastReceivedRoundEvents { get; }
    ServerScoreboard? LastReceivedScoreboard { get; }
}
