using Zelmora.Gameplay.UserProto;

namespace Game.Match.Server;

/// <summary>Keeps the events of the round that a tutorial has scripted.</summary>
public sealed class FTUERoundEvaluationResponseHandler : IRoundEvaluationResponseHandler
{
    public event Action? OnRoundEventsReceived;

    public RoundEvent[]? LastReceivedRoundEvents { get; set; }

    public ServerScoreboard? LastReceivedScoreboard { get; set; }

    public void FireLastReceivedResponse() => OnRoundEventsReceived?.Invoke();

    public void Dispose() { }
}
