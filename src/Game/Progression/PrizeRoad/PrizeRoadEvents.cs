namespace Game.Progression;

public static class PrizeRoadEvents
{
    /// <summary>A prize was claimed.</summary>
    public sealed record PrizeRoadComplete(string PrizeRoadId);
}
