namespace Game.Progression;

public sealed class PrizeRoadDataProvider : IPrizeRoadDataProvider;
