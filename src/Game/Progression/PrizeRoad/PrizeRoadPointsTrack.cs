using Foundation.Core;

namespace Game.Progression;

/// <summary>Counts what each player has won on each road since it was last shown to him. It outlives logins.</summary>
public static class PrizeRoadPointsTrack
{
    private static readonly PerPlayer<Dictionary<string, uint>> Trackers = new(static () => []);

    public static void UpdatePoints(string tracker, uint points) => Trackers.Value[tracker] = PointsAdded(tracker) + points;

    public static uint PointsAdded(string tracker) => Trackers.Value.GetValueOrDefault(tracker);

    /// <returns>False when nothing was ever won.</returns>
    public static bool ResetPoints(string tracker)
    {
        var isKnown = Trackers.Value.ContainsKey(tracker);
        if (isKnown) Trackers.Value[tracker] = 0;
        return isKnown;
    }
}
