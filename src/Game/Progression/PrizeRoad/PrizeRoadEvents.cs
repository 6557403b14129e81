namespace Game.Progression;

public static class PrizeRoadEvents
{
    /// <summary>A prize was claimed.</summary>
    public sealed record PrizeRoadComplete(string PrizeRoadId);

    /// <summary>The road has heard of more points.</summary>
    public sealed record PointsAdded(PrizeRoadState State);

    /// <summary>The server has told what is in the points bank.</summary>
    public sealed record BankUpdated(PointsBankState Bank);
}
