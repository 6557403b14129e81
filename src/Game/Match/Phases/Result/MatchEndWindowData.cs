using Game.Accounts;
using Game.Match.Modes;
using Game.Progression;

namespace Game.Match.Phases;

/// <param name="OnRestartSelectCallback">Null where no match can follow at once.</param>
public sealed record MatchEndWindowData(Action? OnRestartSelectCallback, Action OnBackCallback, Action? OnReportPlayerCallback, UserProfileData LocalUserProfileData,
    UserProfileData OpponentUserProfileData, MatchResultType MatchResultType, MatchRewardResult MatchRewardResult);
