using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

public interface IGameCancelledResponseHandler : IDisposable
{
    event Action<GameCancelled>? OnGameCancelledReceived;
    bool IsGameCancelled { get; }
}
