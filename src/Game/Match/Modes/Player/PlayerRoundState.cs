using Game.Footballers;

namespace Game.Match.Modes;

/// <summary>What one player has in a match: the cards he may still draw, a hand of three, energy and re-rolls.</summary>
public sealed partial class PlayerRoundState
{
    public int CurrentEnergy { get; set; }

    /// <summary>He has pressed ready in this round.</summary>
    public bool IsReady { get; set; }

    /// <summary>The match deck: cards not yet placed or merged, copies included. Two cards are the same only when they are one object.</summary>
    public List<FootballerData> PlayerDeck { get; set; } = [];

    public int RemainingReRollCount { get; set; }
    public bool IsReRollActive { get; set; } = true;

    /// <summary>The side of the device's owner, which is not always the one being played.</summary>
    public bool IsActualLocalPlayer { get; set; }

    public void ToggleIsReady(bool isReady) => IsReady = isReady;
    public void AddEnergy(int energy) => CurrentEnergy += energy;
    public void SpendEnergy(int energyCost) => SetEnergy(CurrentEnergy - energyCost);
    public void SetEnergy(int energy) => CurrentEnergy = Math.Max(0, energy);
    public void SpendReRoll() => RemainingReRollCount--;
    public void ResetReRollCountTo(int reRollCount) => RemainingReRollCount = reRollCount;
    public void SetReRollActive(bool isActive) => IsReRollActive = isActive;
    public void SetAsActualLocalPlayer() => IsActualLocalPlayer = true;

    /// <summary>Hand, deck and whoever listens to the hand are shared with the copy.</summary>
    public PlayerRoundState DeepCopy() => new()
    {
        CurrentEnergy = CurrentEnergy,
        IsReady = IsReady,
        PlayerDeck = PlayerDeck,
        RemainingReRollCount = RemainingReRollCount,
        IsReRollActive = IsReRollActive,
        IsActualLocalPlayer = IsActualLocalPlayer,
        IsHandGenerated = IsHandGenerated,
        SlotsInHand = SlotsInHand,
        OnHandUpdate = OnHandUpdate,
    };
}
