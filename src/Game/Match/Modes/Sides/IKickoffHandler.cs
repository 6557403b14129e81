using Game.Match.Server;

namespace Game.Match.Modes;

/// <summary>Knows which player has the first touch of the round that is being prepared.</summary>
public interface IKickoffHandler
{
    int GetKickoffPlayer();
}

/// <summary>The server says it.</summary>
public sealed class PVPKickoffHandler(GameplayNetworkManager gameplayNetworkManager) : IKickoffHandler
{
    public int GetKickoffPlayer() => (int)(gameplayNetworkManager.RoundStartResponseHandler.LastReceivedRoundStartedEvent?.KickoffPlayerId ?? 0);
}
