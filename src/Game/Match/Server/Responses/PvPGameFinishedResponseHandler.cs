/*
 * Keeps the server's final message and announces it. The message is stored before the event goes
 * out, so a subscriber can read it from the property as well, and a latecomer can check
 * IsGameFinishEventReceived.
 */
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>Keeps how the match ended, and what entitles to its reward.</summary>
public interface IGameFinishedResponseHandler : IDisposable
{
    event Action<GameFinished>? OnGameFinishReceived;
    GameFinished? LastReceivedGameFinishedEvent { get; }
    bool IsGameFinishEventReceived { get; }
}

public sealed class PvPGameFinishedResponseHandler : PvPResponseHandler, IGameFinishedResponseHandler
{
    public PvPGameFinishedResponseHandler(ZelmoraGameServer gameServer) => Listen<GameFinished>(gameServer, OnGameFinished);

    public event Action<GameFinished>? OnGameFinishReceived;

    public GameFinished? LastReceivedGameFinishedEvent { get; private set; }

    public bool IsGameFinishEventReceived => LastReceivedGameFinishedEvent is not null;

    public override void Dispose()
    {
        base.Dispose();
        // The result goes with the handler: whoever needs it for the reward must take it before
        // Dispose.
        LastReceivedGameFinishedEvent = null;
    }

    private void OnGameFinished(GameFinished end)
    {
        LastReceivedGameFinishedEvent = end;
        OnGameFinishReceived?.Invoke(end);
    }
}
