using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IRoundStartResponseHandler : IDisposable
{
    event Action<RoundStarted>? OnRoundStartReceived;
    RoundStarted? LastReceivedRoundStartedEvent { get; }
    bool IsRoundStartEventReceived { get; }
}
