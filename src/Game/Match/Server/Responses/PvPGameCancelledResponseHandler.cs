/*
 * Remembers the server's message that the match was called off and passes it on. The kept message
 * doubles as the flag, so whoever subscribes too late can still ask IsGameCancelled. Dispose only
 * ends the listening; the flag stays as it was.
 */
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>Knows whether the match was called off. Such a match has no result and no reward.</summary>
public interface IGameCancelledResponseHandler : IDisposable
{
    event Action<GameCancelled>? OnGameCancelledReceived;
    bool IsGameCancelled { get; }
}

public sealed class PvPGameCancelledResponseHandler : PvPResponseHandler, IGameCancelledResponseHandler
{
    public PvPGameCancelledResponseHandler(ZelmoraGameServer gameServer) => Listen<GameCancelled>(gameServer, OnGameCancelled);

    public event Action<GameCancelled>? OnGameCancelledReceived;

    public GameCancelled? LastReceivedGameCancelledEvent { get; private set; }

    public bool IsGameCancelled => LastReceivedGameCancelledEvent is not null;

    private void OnGameCancelled(GameCancelled cancelled)
    {
        // Kept before the event is raised, so that subscribers already find IsGameCancelled true.
        LastReceivedGameCancelledEvent = cancelled;
        OnGameCancelledReceived?.Invoke(cancelled);
    }
}
