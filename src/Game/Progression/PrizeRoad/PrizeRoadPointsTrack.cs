namespace Game.Progression;

/// <summary>Counts what was won on each road since it was last shown. It outlives logins.</summary>
public static class PrizeRoadPointsTrack
{
    private static readonly Dictionary<string, uint> Trackers = [];

    public static void UpdatePoints(string tracker, uint points) => Trackers[tracker] = PointsAdded(tracker) + points;

    public static uint PointsAdded(string tracker) => Trackers.GetValueOrDefault(tracker);

    /// <returns>False when nothing was ever won.</returns>
    public static bool ResetPoints(string tracker)
    {
        var isKnown = Trackers.ContainsKey(tracker);
        if (isKnown) Trackers[tracker] = 0;
        return isKnown;
    }
}
