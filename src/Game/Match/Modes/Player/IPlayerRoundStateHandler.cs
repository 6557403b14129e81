using Game.Match.Server;

namespace Game.Match.Modes;

/// <summary>Owns the players' round states in one kind of match.</summary>
public interface IPlayerRoundStateHandler
{
    /// <summary>Of the side that is being played now.</summary>
    PlayerRoundState LocalPlayerRoundState { get; }

    void ResetReRollCountTo(int reRollCount);
    void SetIsHandDistributed(bool isHandDistributed);
    void OnReRollPressed();
}

/// <summary>In a match whose hands are dealt by the steps of a tutorial.</summary>
public sealed class FTUEPlayerRoundStateHandler : IPlayerRoundStateHandler
{
    public PlayerRoundState LocalPlayerRoundState { get; } = new() { IsActualLocalPlayer = true };

    public PlayerRoundState OpponentPlayerRoundState { get; } = new();

    public void ResetReRollCountTo(int reRollCount)
    {
        LocalPlayerRoundState.ResetReRollCountTo(reRollCount);
        LocalPlayerRoundState.SetReRollActive(true);
    }

    public void SetIsHandDistributed(bool isHandDistributed) => LocalPlayerRoundState.SetIsHandDistributed(isHandDistributed);

    public void OnReRollPressed() => ReRollManager.Instance!.ReRollPressed();
}

/// <summary>In a match on a server, which alone knows the opponent's hand.</summary>
public sealed class PvPPlayerRoundStateHandler(GameplayNetworkManager gameplayNetworkManager) : IPlayerRoundStateHandler
{
    public PlayerRoundState LocalPlayerRoundState { get; } = new() { IsActualLocalPlayer = true };

    public void ResetReRollCountTo(int reRollCount)
    {
        LocalPlayerRoundState.ResetReRollCountTo(reRollCount);
        LocalPlayerRoundState.SetReRollActive(true);
    }

    public void SetIsHandDistributed(bool isHandDistributed) => LocalPlayerRoundState.SetIsHandDistributed(isHandDistributed);

    /// <summary>Nothing changes before the server answers.</summary>
    public void OnReRollPressed() => gameplayNetworkManager.ReRollRequestHandler.SendRequestForReRoll();
}
