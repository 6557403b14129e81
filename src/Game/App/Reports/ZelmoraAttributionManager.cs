using Engine;
using Engine.Container;
using Foundation.Analytics;
using Foundation.Core;

namespace Game.App;

/// <summary>The game's attribution: beside the shared events, four milestones of the first days.</summary>
public sealed class ZelmoraAttributionManager : SharedAttributionManager<ZelmoraAttributionManager>
{
    [Inject] private readonly ZoStatesManager zoStatesManager = null!;
    [Inject] private readonly RetentionTracker retentionTracker = null!;
    [Inject] private readonly MatchTracker matchTracker = null!;
    [Inject] private readonly SessionTimeTracker sessionTimeTracker = null!;

    protected override void OnStarted()
    {
        base.OnStarted();
        zoStatesManager.AddEnterEventListener(typeof(ConnectingState), OnConnectingStateEnter);
        new ZelmoraAttributionMatchTracker(retentionTracker, matchTracker, LogAndTrackEvent).SetupMatchTracking();
        new ZelmoraAttributionSessionTracker(retentionTracker, sessionTimeTracker, LogAndTrackEvent).SetupSessionTracking();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (zoStatesManager.Exists()) zoStatesManager.RemoveEnterEventListener(typeof(ConnectingState), OnConnectingStateEnter);
    }

    protected override void ReportUaTrackerEvent(string? adGroup, string adId, string? campaign, string network) =>
        OberranEventFactory.ReportUaTrackerEvent(adGroup, adId, campaign, network);

    private void OnConnectingStateEnter(StateEventArgs args, ZoStatesManager manager) => InitializeInternal();

    private void LogAndTrackEvent(string eventName)
    {
        AttributionLogger.Log(eventName);
        TrackCustomEvent(eventName, new Dictionary<string, string>());
    }
}
