/*
 * Shows the points bank on the home screen: its content, the size of the next refill, and either a
 * countdown or the full panel. Initialize draws it and reports the impression, while OnCreated
 * attaches the click that opens the popup. Every drawing goes through RefreshAsync, which the
 * timer calls again when it runs out, so the widget keeps itself up to date while the bank is
 * filling.
 */
using System.Globalization;
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <summary>The bank that fills by itself and pays into the prize road, on the home screen.</summary>
public sealed class PointsBankUIController : Component
{
    [Serialized] private Label rewardCountText = null!, nextRewardText = null!;
    [Serialized] private StandardTimer rewardTimer = null!;
    [Serialized] private SceneObject timerPanel = null!, fullPanel = null!;
    [Serialized] private Button infoButton = null!;

    [Inject] private PointsBankManager pointsBankManager = null!;
    [Inject] private PointsRoadPopupController popups = null!;
    [Inject] private PointsRoadEventReporter reporter = null!;

    public void Initialize()
    {
        RefreshUI();
        reporter.ReportImpression(PointsRoadEventReporter.PointsBank);
    }

    protected override void OnCreated()
    {
        // Formatter and click are set here and not in Initialize, so calling Initialize again does
        // not add a second click listener.
        rewardTimer.ChangeFormatter(new StringTimeSpecialFormatter(LocalizationService.GetLocalizedText("time_in")));
        infoButton.Clicked += () =>
        {
            popups.EnterRewardCollectionPopupAsync(PointsRoadEventReporter.PointsBank).Forget();
            reporter.ReportClick(PointsRoadEventReporter.PointsBank, "tap_open").Forget();
        };
    }

    private void RefreshUI() => RefreshAsync().Forget();

    private async Task RefreshAsync()
    {
        var state = await pointsBankManager.GetPointsBank();
        // The widget may have been destroyed during the await, and its labels must not be touched
        // then.
        if (!this.Exists()) return;
        var (points, left) = (state.PointsBank.CurrentPoints, pointsBankManager.GetTimeLeftInSeconds());
        var isFull = points == state.MaxPoints;
        // With 40 of 100 points and 90 seconds left, the timer panel shows and counts down from
        // 90. At 100 of 100 the full panel shows and no timer is started.
        var waits = !isFull && left > 0;
        rewardCountText.Text = string.Create(CultureInfo.InvariantCulture, $"{points} / {state.MaxPoints}");
        nextRewardText.Text = string.Create(CultureInfo.InvariantCulture, $"+{state.ReplenishAmount}");
        fullPanel.SetActive(isFull);
        timerPanel.SetActive(waits);
        // It comes back when the bank is refilled.
        if (waits) rewardTimer.StartTimer(left, RefreshUI);
    }
}
