using Game.Accounts;

namespace Game.Match.Phases;

/// <param name="CurrentRound">From 1.</param>
/// <param name="IsDecisiveRound">The match may be over after it.</param>
/// <param name="IsOpponentStart">The opponent has the first touch.</param>
public sealed record PreparationPhaseWindowData(
    Action OnReadyButtonPressCallback, Action OnReRollButtonPressCallback, Action EnableInputCallback, UserProfileData LocalUserProfile, UserProfileData OpponentUserProfile,
    int NumberOfRounds, int CurrentRound, bool IsDecisiveRound, bool IsOpponentStart)
{
    /// <summary>Without one there is no way out.</summary>
    public Action? ExitGameCallback { get; set; }

    /// <summary>The player has all the time he needs.</summary>
    public bool IsTimeless { get; set; }

    /// <summary>For whoever plays both sides.</summary>
    public Action? SwitchCallback { get; set; }
}
