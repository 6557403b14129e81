namespace Game.Progression;

/// <summary>The player's trophy road as last heard from the server. Tier and current milestone follow the current points, locks the highest.</summary>
public sealed class TrophyRoadData
{
    private readonly TrophyRoadPersistence persistence = new();

    /// <param name="milestones">In ascending order of their points.</param>
    public TrophyRoadData(
        uint points, uint highestPoints, List<ITrophyRoadMilestone> milestones, string currentTier,
        TrophyRoadStadiumMilestone? currentStadiumMilestone, ITrophyRoadMilestone? currentMilestone)
    {
        Points = PointsShown = points;
        HighestPoints = highestPoints;
        Milestones = milestones;
        ReversedMilestones = [.. Enumerable.Reverse(milestones)];
        CurrentTier = currentTier;
        CurrentStadiumMilestone = currentStadiumMilestone;
        CurrentMilestone = currentMilestone;
        NewStadiumMilestone = persistence.NewStadiumUnlocked;
    }

    public uint Points { get; internal set; }
    public uint HighestPoints { get; internal set; }

    /// <summary>What the home screen's counter stands at: it catches up when the player sees it.</summary>
    public uint PointsShown { get; internal set; }

    public List<ITrophyRoadMilestone> Milestones { get; }
    public List<ITrophyRoadMilestone> ReversedMilestones { get; }
    public string CurrentTier { get; internal set; }
    public TrophyRoadStadiumMilestone? CurrentStadiumMilestone { get; internal set; }
    public ITrophyRoadMilestone? CurrentMilestone { get; internal set; }

    /// <summary>A stadium was reached and its unlocking has not been shown yet.</summary>
    public bool NewStadiumMilestone { get; private set; }

    /// <summary>What lies between the current stadium and the next one, the next one included.</summary>
    public List<ITrophyRoadMilestone> GetCurrentMilestonesInterval()
    {
        var start = Milestones.FindIndex(m => m is TrophyRoadStadiumMilestone stadium && stadium.TierId == CurrentTier);
        if (start < 0) return [];
        var end = Milestones.FindIndex(start + 1, m => m is TrophyRoadStadiumMilestone stadium && stadium.TierId != CurrentTier);
        return Milestones.GetRange(start + 1, (end < 0 ? Milestones.Count - 1 : end) - start);
    }

    public void UpdateMilestonesState(IReadOnlyCollection<uint> claimableRewards)
    {
        // As the player last knew the road: the game may have been gone when a match led him to a stadium.
        var known = persistence.HighestPoints ?? HighestPoints;
        if (Milestones.Any(m => m is TrophyRoadStadiumMilestone && m.PointsRequired > known && m.PointsRequired <= HighestPoints))
            persistence.NewStadiumUnlocked = NewStadiumMilestone = true;
        persistence.HighestPoints = HighestPoints;
        foreach (var milestone in Milestones)
        {
            milestone.IsLocked = HighestPoints < milestone.PointsRequired;
            milestone.IsClaimed = !milestone.IsLocked && !claimableRewards.Contains(milestone.PointsRequired);
        }
    }

    public bool IsAnyRewardReadyToClaim() => Milestones.Any(m => !m.IsLocked && !m.IsClaimed);

    internal void MarkStadiumSeen() => persistence.NewStadiumUnlocked = NewStadiumMilestone = false;
}
