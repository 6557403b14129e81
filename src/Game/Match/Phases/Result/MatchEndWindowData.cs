using Game.Accounts;
using Game.Match.Modes;
using Game.Progression;

namespace Game.Match.Phases;

public sealed record MatchEndWindowData(Action OnRestartSelectCallback, Action OnBackCallback, Action? OnReportPlayerCallback, UserProfileData LocalUserProfileData,
    UserProfileData OpponentUserProfileData, MatchResultType MatchResultType, MatchRewardResult MatchRewardResult);
