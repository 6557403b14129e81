using Engine;

namespace Game.Match.Modes;

/// <summary>What designers tune of a match. Distances are in units of the pitch, times in seconds.</summary>
public sealed class LocalGameSettings : DataAsset
{
    [Serialized] public float SwappableOffsetAmount { get; private set; }

    /// <summary>Scales how high a footballer is lifted who can be swapped.</summary>
    [Serialized] public float SwappableHeightOffset { get; private set; }

    /// <summary>How far from a node the pointer still finds it.</summary>
    [Serialized] public float MaxNodeDetectionRadius { get; private set; }

    [Serialized] public float MaxSwapDetectionRadius { get; private set; }
    [Serialized] public float MaxMergeDetectionRadius { get; private set; }
    [Serialized] public bool RemoveFromDeckWhenCardPlaced { get; private set; }

    /// <summary>Further copies of each outfield footballer in a match deck.</summary>
    [Serialized] public int DuplicateCardCountToBeAdded { get; private set; }

    [Serialized] public int TotalRoundCount { get; private set; }
    [Serialized] public int MaxConflictCountPerRound { get; private set; }
    [Serialized] public int PreparationPhaseDuration { get; private set; }
    [Serialized] public int ResolutionPhaseDuration { get; private set; }
    [Serialized] public int[] DeltaEnergyPerTurn { get; private set; } = [];

    /// <summary>Cards for a hand that the client deals itself.</summary>
    [Serialized] public int DeltaCardPerTurn { get; private set; }

    [Serialized] public float MinDefendPowerForExhaustion { get; private set; }
    [Serialized] public float MinAttackPowerForExhaustion { get; private set; }
    [Serialized] public float FootballerRotateDuration { get; private set; }
    [Serialized] public float MinRotation { get; private set; }
    [Serialized] public float PassReachDuration { get; private set; }
    [Serialized] public bool IsPassSpeedBased { get; private set; }
    [Serialized] public float ShootReachDuration { get; private set; }
    [Serialized] public bool IsShootSpeedBased { get; private set; }

    /// <summary>The push that a ball gets when it has gone into the goal.</summary>
    [Serialized] public float PostShootForce { get; private set; }

    /// <summary>Energy for the cheapest footballer who is sold.</summary>
    [Serialized] public int MinRefundValue { get; private set; }

    public void ChangeTotalRoundCount(int count) => TotalRoundCount = count;
}
