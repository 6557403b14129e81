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

    public PlayerRoundState OpponentPlayerRoundState { get; set; } = new();

    public void ResetReRollCountTo(int reRollCount)
    {
        LocalPlayerRoundState.ResetReRollCountTo(reRollCount);
        LocalPlayerRoundState.SetReRollActive(true);
    }

    public void SetIsHandDistributed(bool isHandDistributed) => LocalPlayerRoundState.SetIsHandDistributed(isHandDistributed);

    public void OnReRollPressed() => ReRollManager.Instance!.ReRollPressed();
}

/// <summary>Both sides are played here, one at a time: the local one is the one that is played now.</summary>
public sealed class LevelEditorPlayerRoundStateHandler : IPlayerRoundStateHandler
{
    public PlayerRoundState LocalPlayerRoundState { get; set; } = new() { IsActualLocalPlayer = true };

    public PlayerRoundState OpponentPlayerRoundState { get; set; } = new();

    public void ResetReRollCountTo(int reRollCount)
    {
        foreach (var side in (PlayerRoundState[])[LocalPlayerRoundState, OpponentPlayerRoundState])
        {
            side.ResetReRollCountTo(reRollCount);
            side.SetReRollActive(true);
        }
    }

    public void SetIsHandDistributed(bool isHandDistributed)
    {
        LocalPlayerRoundState.SetIsHandDistributed(isHandDistributed);
        OpponentPlayerRoundState.SetIsHandDistributed(isHandDistributed);
    }

    public void OnReRollPressed()
    {
        ReRollManager.Instance!.ReRollPressed();
        ReRollHand(LocalPlayerRoundState);
    }

    /// <summary>The window shows the new cards in its own time, after it has turned the old ones away.</summary>
    public void ReRollHand(PlayerRoundState playerRoundState) => playerRoundState.SetNewHand(playerRoundState.DrawHand());

    public void SwitchPlayerInfos() => (LocalPlayerRoundState, OpponentPlayerRoundState) = (OpponentPlayerRoundState, LocalPlayerRoundState.DeepCopy());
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
