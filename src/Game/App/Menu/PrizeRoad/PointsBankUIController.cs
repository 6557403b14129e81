using System.Globalization;
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <summary>The bank that fills by itself and pays into the prize road, on the home screen.</summary>
public sealed class PointsBankUIController : Component
{
    private const double LeastWaitInSeconds = 1;

    [Serialized] private Label rewardCountText = null!, nextRewardText = null!;
    [Serialized] private StandardTimer rewardTimer = null!;
    [Serialized] private SceneObject timerPanel = null!, fullPanel = null!;
    [Serialized] private Button infoButton = null!;

    [Inject] private PointsBankManager pointsBankManager = null!;
    [Inject] private PointsRoadPopupController popups = null!;
    [Inject] private PointsBankEventReporter reporter = null!;

    /// <param name="prizeRoad">Over when the road is known, whose name belongs to the report.</param>
    public async Task Initialize(Task prizeRoad)
    {
        RefreshUI();
        await prizeRoad;
        reporter.ReportImpressionEvent();
    }

    public void RefreshUI() => RefreshAsync().Forget();

    protected override void OnCreated()
    {
        rewardTimer.ChangeFormatter(new StringTimeSpecialFormatter(LocalizationService.GetLocalizedText("time_in")));
        infoButton.Clicked += () =>
        {
            popups.EnterRewardCollectionPopupAsync(PointsRoadEntryPoint.PointsBank).Forget();
            reporter.ReportOpenEvent();
        };
    }

    /// <summary>Whoever has won takes points out of it, and with a slow server he may be at home by then.</summary>
    protected override void OnActivated() => GlobalEventDispatcher.AddSubscriber<PrizeRoadEvents.BankUpdated>(updated => Show(updated.Bank), this);

    protected override void OnDeactivated() => GlobalEventDispatcher.RemoveSubscriber(this);

    private async Task RefreshAsync()
    {
        var state = await pointsBankManager.GetPointsBank();
        if (this.Exists()) Show(state);
    }

    private void Show(PointsBankState state)
    {
        var (points, left) = (state.PointsBank.CurrentPoints, pointsBankManager.GetTimeLeftInSeconds());
        var isFull = points >= state.MaxPoints;
        rewardCountText.Text = string.Create(CultureInfo.InvariantCulture, $"{points} / {state.MaxPoints}");
        nextRewardText.Text = string.Create(CultureInfo.InvariantCulture, $"+{state.ReplenishAmount}");
        fullPanel.SetActive(isFull);
        timerPanel.SetActive(!isFull);
        // It comes back when the bank is refilled. The server's clock may say so a moment later than this one.
        if (!isFull) rewardTimer.StartTimer(Math.Max(LeastWaitInSeconds, left), RefreshUI);
    }
}
