using Foundation.Config;
using Rules.Tables;

namespace Game.Match.Modes;

/// <summary>Changes the energy of the side being played, and tells of it.</summary>
public interface IPlayerEnergyHandler
{
    /// <summary>The energy there is now, and the change that was asked for.</summary>
    static event Action<int, int>? OnEnergyUpdated;

    private static PlayerRoundState State => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    void AddEnergy(int energy)
    {
        State.AddEnergy(energy);
        OnEnergyUpdated?.Invoke(State.CurrentEnergy, energy);
    }

    void SpendEnergy(int energy)
    {
        State.SpendEnergy(energy);
        OnEnergyUpdated?.Invoke(State.CurrentEnergy, -energy);
    }

    void SetEnergy(int energy)
    {
        var before = State.CurrentEnergy;
        State.SetEnergy(energy);
        OnEnergyUpdated?.Invoke(State.CurrentEnergy, energy - before);
    }

    /// <summary>What a new round brings.</summary>
    void AddNewRoundEnergy();
}

/// <summary>Both sides are played here, and get what the tables say.</summary>
public sealed class LevelEditorPlayerEnergyHandler : IPlayerEnergyHandler
{
    public void AddNewRoundEnergy()
    {
        if (!ConfigurationService.Get<RoundSettings>().TryGetValue(GameplayManager.Instance!.ActiveGameplay!.CurrentRoundNumber - 1, out var round)) return;
        ((IPlayerEnergyHandler)this).AddEnergy(round.DeltaEnergy);
        ((LevelEditorPlayerRoundStateHandler)PlayerRoundStateManager.Instance!.PlayerRoundStateHandler).OpponentPlayerRoundState.AddEnergy(round.DeltaEnergy);
    }
}

/// <summary>The energy of a round comes with the server's word that it begins.</summary>
public sealed class PvPPlayerEnergyHandler : IPlayerEnergyHandler
{
    public void AddNewRoundEnergy() { }
}
