using Engine;

namespace Game.Progression;

public interface ITrophyRoadDataProvider
{
    /// <summary>Every milestone of the road, in ascending order of its points.</summary>
    List<ITrophyRoadMilestone> GetMilestonesDataFromConfig(uint points, IReadOnlyCollection<uint> claimableRewards);
}

public interface ITrophyRoadScreenOpener
{
    /// <summary>Ends when the screen is open.</summary>
    Task EnterTrophyRoad();
}

/// <summary>Each report is sent by itself, and not at all when the source has been cancelled.</summary>
public interface ITrophyRoadEventReporter
{
    void ReportImpressionEvent(CancellationTokenSource cancellationTokenSource);
    void ReportOpenEvent(CancellationTokenSource cancellationTokenSource);
    void ReportStadiumCollectEvent(CancellationTokenSource cancellationTokenSource);
    void ReportRegularCollectEvent(CancellationTokenSource cancellationTokenSource);
}

/// <summary>Shows something of the road.</summary>
public abstract class TrophyRoadView : Component
{
    public abstract Task SetupAsync(TrophyRoadData data);
}

/// <summary>Shows what a prize on the road brings.</summary>
public abstract class BaseTrophyRoadRewardIcon : Component
{
    public abstract void SetRewardIcon(TrophyRoadRewardMilestone milestone);
}

/// <summary>Shows something by the name of its asset, which tables choose.</summary>
public abstract class AssetLoader : Component
{
    public abstract void LoadAsset(string assetName);
}

/// <summary>Stands beside the view of a stadium and makes the cards of those who join there.</summary>
public interface ICardsProvider
{
    /// <returns>In the order of the products.</returns>
    List<ICardAnimationController> CreateCards(IEnumerable<string> productsIds, SceneObject container, bool isLocked);
}

/// <summary>A card on the road.</summary>
public interface ICardAnimationController
{
    void SetLockIcon(bool isLocked);
    void TriggerUnlockAnimation();
}

public static class TrophyRoadEventReporterService
{
    public static ITrophyRoadEventReporter? TrophyRoadEventReporter { get; private set; }

    public static void UpdateReporter(ITrophyRoadEventReporter reporter) => TrophyRoadEventReporter = reporter;
}
