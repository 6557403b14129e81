namespace Game.Progression;

public sealed class MatchRewardManager;
