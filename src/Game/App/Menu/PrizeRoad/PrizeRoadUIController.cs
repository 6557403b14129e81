using Engine;
using Engine.Container;
using Foundation.Core;
using Foundation.Ui;
using Foundation.Ui.Audio;
using Game.Progression;

namespace Game.App;

/// <summary>The prize that comes next, on the home screen.</summary>
[Requires(typeof(PrizeRoadView))]
public sealed class PrizeRoadUIController : Component
{
    public const string Road = "reward_progression";

    [Inject] private PrizeRoadManager prizeRoadManager = null!;
    [Inject] private PointsRoadPopupController popups = null!;
    [Inject] private PrizeRoadEventReporter reporter = null!;

    private bool isClaiming;

    public PrizeRoadView PrizeRoadView { get; private set; } = null!;

    /// <summary>Without an answer the widget stays as it was, which may be hidden.</summary>
    public async Task Initialize(bool forceRefresh)
    {
        var answer = await prizeRoadManager.SendGetPrizeRoadRequest(Road, forceRefresh);
        if (!IsResponseAndInstanceValid(answer)) return;
        PrizeRoadView.Setup(answer.State!);
        reporter.ReportImpressionEvent();
    }

    protected override void OnCreated()
    {
        PrizeRoadView = GetComponent<PrizeRoadView>()!;
        PrizeRoadView.SetClaimCallback(() => ClaimPrize().Forget());
        PrizeRoadView.PrizeRoadButton.Clicked += OnPrizeRoadButtonClicked;
    }

    /// <summary>Points of the trophy road come late when the server is slow: the player may be at home again.</summary>
    protected override void OnActivated() => GlobalEventDispatcher.AddSubscriber<PrizeRoadEvents.PointsAdded>(added =>
    {
        if (added.State is { PrizeRoadId: Road, NeedsRefresh: false } && GameUIManager.Instance.IsUIOpen(typeof(MainMenuWindow))) PrizeRoadView.Setup(added.State);
    }, this);

    protected override void OnDeactivated() => GlobalEventDispatcher.RemoveSubscriber(this);

    /// <summary>Called again before the answer, it claims nothing more.</summary>
    public async Task ClaimPrize()
    {
        if (isClaiming) return;
        isClaiming = true;
        try
        {
            var tier = prizeRoadManager.GetPrizeRoadState(Road)?.GetCurrentTierState()?.Tier;
            var (success, road) = await prizeRoadManager.SendClaimRequest(Road);
            // Also without an answer the prize may be his: then the road has gone on.
            if (road is null || !IsInstanceValid() || (!success && road.GetCurrentTierState()?.Tier == tier)) return;
            reporter.ReportCollectEvent(PointsRoadEventReporterRewardStatus.Claimed);
            AudioEvents.uicollectrewardbuttonevent.Trigger(1, 0);
            PrizeRoadView.Claim(road).Forget();
        }
        finally
        {
            isClaiming = false;
        }
    }

    /// <summary>False once the player has left the home screen.</summary>
    public bool IsInstanceValid() => this.Exists() && IsActiveAndEnabled;

    /// <summary>The server has said yes, and there is still somebody to see it.</summary>
    public bool IsResponseAndInstanceValid((bool Success, PrizeRoadState? State) response) => response is { Success: true, State: not null } && IsInstanceValid();

    private void OnPrizeRoadButtonClicked()
    {
        reporter.ReportOpenEvent(PrizeRoadView.IsReady ? PointsRoadEventReporterRewardStatus.Unclaimed : PointsRoadEventReporterRewardStatus.Blocked);
        popups.EnterRewardCollectionPopupAsync(PointsRoadEntryPoint.PointsRoad).Forget();
    }
}
