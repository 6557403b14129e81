using Game.Accounts;

namespace Game.Match.Phases;

/// <param name="CurrentRound">Counts from 1.</param>
public sealed record ResolutionPhaseWindowData(UserProfileData LocalUserProfile, UserProfileData OpponentUserProfile, int NumberOfRounds, int CurrentRound)
{
    /// <summary>Null: there is no way out.</summary>
    public Action? OnExitGameCallback { get; set; }
}
