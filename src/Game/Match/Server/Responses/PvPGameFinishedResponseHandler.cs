using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IGameFinishedResponseHandler : IDisposable
{
    event Action<GameFinished>? OnGameFinishReceived;
    GameFinished? LastReceivedGameFinishedEvent { get; }
    bool IsGameFinishEventReceived { get; }
}
