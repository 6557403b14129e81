using Engine;
using Foundation.Analytics;
using Foundation.Core;

namespace Game.App;

/// <summary>The game's attribution: beside the shared events, four milestones of the first days.</summary>
public sealed class ZelmoraAttributionManager : SharedAttributionManager<ZelmoraAttributionManager>
{
    private ZoStatesManager? zoStatesManager;

    protected override void OnStarted()
    {
        base.OnStarted();
        var retentionTracker = GameInstaller.ResolveDependency<RetentionTracker>();
        SetupForInitializing();
        new ZelmoraAttributionMatchTracker(retentionTracker, GameInstaller.ResolveDependency<MatchTracker>(), LogAndTrackEvent).SetupMatchTracking();
        new ZelmoraAttributionSessionTracker(retentionTracker, LogAndTrackEvent).SetupSessionTracking();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (zoStatesManager.Exists()) zoStatesManager.RemoveEnterEventListener(typeof(ConnectingState), OnConnectingStateEnter);
    }

    protected override void ReportUaTrackerEvent(string? adGroup, string adId, string? campaign, string network) =>
        OberranEventFactory.ReportUaTrackerEvent(adGroup, adId, campaign, network);

    private void SetupForInitializing()
    {
        zoStatesManager = GameInstaller.ResolveDependency<ZoStatesManager>();
        zoStatesManager.AddEnterEventListener(typeof(ConnectingState), OnConnectingStateEnter);
    }

    private void OnConnectingStateEnter(StateEventArgs args, ZoStatesManager manager) => InitializeInternal();

    private void LogAndTrackEvent(string eventName)
    {
        AttributionLogger.Log(eventName);
        TrackCustomEvent(eventName, new Dictionary<string, string>());
    }
}
