/*
 * Holds one trophy road per player and brings it up to date in two ways. GetTrophyRoadData fetches
 * the whole road while ShouldRefresh is set, and CreateTrophyRoadData stores the result;
 * UpdateState changes the stored road in place after a match or a claim. Both derive tier, stadium
 * and current milestone with the same two helpers.
 */
using Foundation.Core;

namespace Game.Progression;

/// <summary>Keeps the road's last good state and fetches it anew after each session's begin.</summary>
public sealed class TrophyRoadDataManager(ITrophyRoadDataProvider dataProvider, TrophyRoadRequestHandler requestHandler)
{
    private readonly PerPlayer<TrophyRoadData?> road = new(static () => null);

    /// <summary>Stays set until a fetch has succeeded.</summary>
    public bool ShouldRefresh { get; set; }

    /// <summary>
    /// False during a pending refresh, as the stored road may be out of date.
    /// </summary>
    public bool HasNewStadium => !ShouldRefresh && road.Value is { NewStadiumMilestone: true };

    /// <summary>A failed fetch gives the former state.</summary>
    public async Task<TrophyRoadData?> GetTrophyRoadData(CancellationToken cancellation)
    {
        // The callback stores the new road before this await ends, so the next line already
        // returns it. On failure it isn't called, and the flag stays set for the next caller.
        if (ShouldRefresh) await requestHandler.GetTrophyRoadState(cancellation, CreateTrophyRoadData);
        return road.Value;
    }

    public void UpdateState(uint points, uint highestPoints, IReadOnlyCollection<uint> claimableRewards)
    {
        // Before the first fetch there is no road to change, and the update is dropped.
        if (road.Value is not { } data) return;
        data.Points = points;
        data.HighestPoints = highestPoints;
        // Compares the milestones with data.HighestPoints, which must be set before.
        data.UpdateMilestonesState(claimableRewards);
        (data.CurrentTier, data.CurrentStadiumMilestone) = GetCurrentTier(data.Milestones, points);
        data.CurrentMilestone = GetCurrentMilestone(data.Milestones, points);
    }

    public void MarkStadiumSeen() => road.Value?.MarkStadiumSeen();

    private void CreateTrophyRoadData(uint points, uint highestPoints, List<uint> claimableRewards)
    {
        var milestones = dataProvider.GetMilestonesDataFromConfig(points, claimableRewards);
        var (tier, stadium) = GetCurrentTier(milestones, points);
        var data = new TrophyRoadData(points, highestPoints, milestones, tier, stadium, GetCurrentMilestone(milestones, points));
        // The provider knows the current points only; what was reached once stays open.
        data.UpdateMilestonesState(claimableRewards);
        (road.Value, ShouldRefresh) = (data, false);
    }

    /// <summary>
    /// With stadiums at 0, 400 and 1000, 650 points give the one at 400; a fall to 390 gives the
    /// one at 0. Below the first stadium the tier is empty.
    /// </summary>
    private static (string Tier, TrophyRoadStadiumMilestone? Stadium) GetCurrentTier(List<ITrophyRoadMilestone> milestones, uint points)
    {
        var stadium = milestones.OfType<TrophyRoadStadiumMilestone>().LastOrDefault(m => m.PointsRequired <= points);
        return (stadium?.TierId ?? "", stadium);
    }

    /// <summary>
    /// Rewards count here too: one at 500 is current at 650 points, though the stadium is the one
    /// at 400. Stopping at the first unreached milestone needs the ascending order.
    /// </summary>
    private static ITrophyRoadMilestone? GetCurrentMilestone(List<ITrophyRoadMilestone> milestones, uint points) =>
        milestones.TakeWhile(m => m.PointsRequired <= points).LastOrDefault();
}
