namespace Game.Progression;

public static class TrophyRoadEvents
{
    /// <summary>A match has won or lost points.</summary>
    public sealed record PointsAdded;
}
