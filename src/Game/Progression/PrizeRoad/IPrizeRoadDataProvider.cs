namespace Game.Progression;

public interface IPrizeRoadDataProvider;
