using Engine;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>Keeps the start of the current round: it may come long before the pitch is there.</summary>
public interface IRoundStartResponseHandler : IDisposable
{
    event Action<RoundStarted>? OnRoundStartReceived;
    RoundStarted? LastReceivedRoundStartedEvent { get; }
    bool IsRoundStartEventReceived { get; }

    /// <summary>When it came, in UTC: the frames in which a slow machine loads the pitch take longer than they count.</summary>
    DateTime Received { get; }
}

public sealed class PvPRoundStartResponseHandler : PvPResponseHandler, IRoundStartResponseHandler
{
    public PvPRoundStartResponseHandler(ZelmoraGameServer gameServer) => Listen<RoundStarted>(gameServer, OnRoundStarted);

    public event Action<RoundStarted>? OnRoundStartReceived;

    public RoundStarted? LastReceivedRoundStartedEvent { get; private set; }

    public bool IsRoundStartEventReceived => LastReceivedRoundStartedEvent is not null;

    public DateTime Received { get; private set; }

    public override void Dispose()
    {
        base.Dispose();
        (OnRoundStartReceived, LastReceivedRoundStartedEvent) = (null, null);
    }

    private void OnRoundStarted(RoundStarted round)
    {
        (LastReceivedRoundStartedEvent, Received) = (round, Time.UtcNow);
        OnRoundStartReceived?.Invoke(round);
    }
}
