using Foundation.Core;

namespace Game.Match.Modes;

/// <summary>How often the player may still ask for new cards in this round.</summary>
public sealed class ReRollManager : SceneSingleton<ReRollManager>
{
    /// <summary>The button can be used now, or no longer.</summary>
    public event Action<PlayerRoundState, bool>? OnReRollStateUpdated;

    /// <summary>One was used: how many are left.</summary>
    public event Action<int>? OnRemainingReRollUpdate;

    private static PlayerRoundState State => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    public void ReRollPressed()
    {
        State.SpendReRoll();
        UpdateReRollState();
        OnRemainingReRollUpdate?.Invoke(State.RemainingReRollCount);
    }

    public bool IsReRollEnabled() => State.IsReRollActive;

    public void UpdateReRollState() => SetReRollActive(HasEnoughReRoll());

    public bool HasEnoughReRoll() => State.RemainingReRollCount != 0;

    public void SetReRollActive(bool isActive)
    {
        State.SetReRollActive(isActive);
        OnReRollStateUpdated?.Invoke(State, isActive);
    }
}
