using Engine;

namespace Game.Match.Modes;

/// <summary>What designers tune of a match. Distances are in units of the pitch, times in seconds.</summary>
public sealed class LocalGameSettings : DataAsset
{
    [Serialized] public float SwappableOffsetAmount { get; set; }

    /// <summary>Scales how high a footballer is lifted who can be swapped.</summary>
    [Serialized] public float SwappableHeightOffset { get; set; }

    /// <summary>How far from a node the pointer still finds it.</summary>
    [Serialized] public float MaxNodeDetectionRadius { get; set; }

    [Serialized] public float MaxSwapDetectionRadius { get; set; }
    [Serialized] public float MaxMergeDetectionRadius { get; set; }
    [Serialized] public bool RemoveFromDeckWhenCardPlaced { get; set; }

    /// <summary>Further copies of each outfield footballer in a match deck.</summary>
    [Serialized] public int DuplicateCardCountToBeAdded { get; set; }

    [Serialized] public int TotalRoundCount { get; set; }
    [Serialized] public int MaxConflictCountPerRound { get; set; }
    [Serialized] public int PreparationPhaseDuration { get; set; }
    [Serialized] public int ResolutionPhaseDuration { get; set; }
    [Serialized] public int[] DeltaEnergyPerTurn { get; set; } = [];

    /// <summary>Cards for a hand that the client deals itself.</summary>
    [Serialized] public int DeltaCardPerTurn { get; set; }

    [Serialized] public float MinDefendPowerForExhaustion { get; set; }
    [Serialized] public float MinAttackPowerForExhaustion { get; set; }
    [Serialized] public float FootballerRotateDuration { get; set; }
    [Serialized] public float MinRotation { get; set; }
    [Serialized] public float PassReachDuration { get; set; }
    [Serialized] public bool IsPassSpeedBased { get; set; }
    [Serialized] public float ShootReachDuration { get; set; }
    [Serialized] public bool IsShootSpeedBased { get; set; }

    /// <summary>The push that a ball gets when it has gone into the goal.</summary>
    [Serialized] public float PostShootForce { get; set; }

    /// <summary>Changes nothing: the smallest refund is "sell_min_energy" of the table GameSettings.</summary>
    [Serialized] public int MinRefundValue { get; set; }

    public void ChangeTotalRoundCount(int count) => TotalRoundCount = count;
}
