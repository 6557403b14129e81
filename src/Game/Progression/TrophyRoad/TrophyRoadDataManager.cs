using Foundation.Core;

namespace Game.Progression;

/// <summary>Keeps the road's last good state and fetches it anew after each session's begin.</summary>
public sealed class TrophyRoadDataManager(ITrophyRoadDataProvider dataProvider, TrophyRoadRequestHandler requestHandler)
{
    private TrophyRoadData? data;

    /// <summary>Whose road it is.</summary>
    private string? userId;

    /// <summary>Stays set until a fetch has succeeded.</summary>
    public bool ShouldRefresh { get; set; }

    public bool HasNewStadium => !ShouldRefresh && data is { NewStadiumMilestone: true };

    /// <summary>Nobody sees another player's, or changes it.</summary>
    private TrophyRoadData? OwnData => userId == UserService.UserData?.UserId ? data : null;

    /// <summary>A failed fetch gives the former state.</summary>
    public async Task<TrophyRoadData?> GetTrophyRoadData(CancellationToken cancellation)
    {
        if (ShouldRefresh) await requestHandler.GetTrophyRoadState(cancellation, CreateTrophyRoadData);
        return OwnData;
    }

    public void UpdateState(uint points, uint highestPoints, IReadOnlyCollection<uint> claimableRewards)
    {
        if (OwnData is not { } data) return;
        data.Points = points;
        data.HighestPoints = highestPoints;
        data.UpdateMilestonesState(claimableRewards);
        (data.CurrentTier, data.CurrentStadiumMilestone) = GetCurrentTier(data.Milestones, points);
        data.CurrentMilestone = GetCurrentMilestone(data.Milestones, points);
    }

    public void MarkStadiumSeen() => data?.MarkStadiumSeen();

    private void CreateTrophyRoadData(uint points, uint highestPoints, List<uint> claimableRewards)
    {
        var milestones = dataProvider.GetMilestonesDataFromConfig(points, claimableRewards);
        var (tier, stadium) = GetCurrentTier(milestones, points);
        data = new TrophyRoadData(points, highestPoints, milestones, tier, stadium, GetCurrentMilestone(milestones, points));
        // The provider knows the current points only; what was reached once stays open.
        data.UpdateMilestonesState(claimableRewards);
        (userId, ShouldRefresh) = (UserService.UserData?.UserId, false);
    }

    private static (string Tier, TrophyRoadStadiumMilestone? Stadium) GetCurrentTier(List<ITrophyRoadMilestone> milestones, uint points)
    {
        var stadium = milestones.OfType<TrophyRoadStadiumMilestone>().LastOrDefault(m => m.PointsRequired <= points);
        return (stadium?.TierId ?? "", stadium);
    }

    private static ITrophyRoadMilestone? GetCurrentMilestone(List<ITrophyRoadMilestone> milestones, uint points) =>
        milestones.TakeWhile(m => m.PointsRequired <= points).LastOrDefault();
}
