/*
 * Carries the input for either window state; the opponent may be null while searching.
 */
using Game.Accounts;

namespace Game.Match.Matchmaking;

public sealed record MatchmakingWindowData(
    int NumberOfRounds,
    string StadiumName,
    int CancelAllowedDuration,
    Action OnBackButtonPressCallback,
    UserProfileData LocalUserProfile,
    UserProfileData? OpponentUserProfile);
