namespace Rules.Matches;

/// <summary>Why a request of the preparation phase is refused.</summary>
public enum Refusal
{
    None,
    NotInHand,
    NotEnoughEnergy,
    UnknownPosition,
    OccupiedPosition,
    DuplicateFootballer,
    MaxStars,
    AlreadyReady,
    AlreadyInPosition,
    NotInPosition,
    NotEnoughRerolls,
}
