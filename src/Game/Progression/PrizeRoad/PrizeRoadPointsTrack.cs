using Foundation.Core;

namespace Game.Progression;

/// <summary>Counts what each player has won on each road since it was last shown to him. It outlives logins.</summary>
public static class PrizeRoadPointsTrack
{
    private static readonly Dictionary<(string? Player, string Road), uint> Trackers = [];

    public static void UpdatePoints(string tracker, uint points) => Trackers[KeyOf(tracker)] = PointsAdded(tracker) + points;

    public static uint PointsAdded(string tracker) => Trackers.GetValueOrDefault(KeyOf(tracker));

    /// <returns>False when nothing was ever won.</returns>
    public static bool ResetPoints(string tracker)
    {
        var isKnown = Trackers.ContainsKey(KeyOf(tracker));
        if (isKnown) Trackers[KeyOf(tracker)] = 0;
        return isKnown;
    }

    private static (string? Player, string Road) KeyOf(string tracker) => (UserService.UserData?.UserId, tracker);
}
