/*
 * Fills a reward's row on the trophy road and wires its collect button. The row is in one of three
 * states: locked, ready to collect, or collected. Setup runs anew for each milestone the row comes
 * to show, so it sets everything again.
 */
using System.Globalization;
using Engine;
using Foundation.Config;
using Game.Progression;

namespace Game.App;

/// <summary>A prize on the road.</summary>
public sealed class TrophyRoadRewardMilestoneView : Component, ITrophyRoadMilestoneView
{
    [Serialized] private Label amountValue = null!, nameText = null!, infoText = null!;
    [Serialized] private BaseTrophyRoadRewardIcon rewardIcon = null!;
    [Serialized] private Image background = null!, glow = null!, amountDarkOverlay = null!;
    [Serialized] private SceneObject darkOverlay = null!, collectedCheckmark = null!, lockIcon = null!, collectPanel = null!, infoPanel = null!;
    [Serialized] private Button collectButton = null!;
    [Serialized] private TrophyRoadMilestoneProgressBar progressBar = null!;

    public void Setup(TrophyRoadMilestoneViewModel viewModel)
    {
        // The cast holds because the list uses this view's template only for milestones that are
        // no stadium.
        var milestone = (TrophyRoadRewardMilestone)viewModel.MilestoneData;
        amountValue.Text = string.Create(CultureInfo.InvariantCulture, $"x{milestone.Value}");
        nameText.Text = milestone.LocalizedName;
        (background.Color, glow.Color, amountDarkOverlay.Color) = (milestone.BackgroundColor, milestone.GlowColor, milestone.DarkOverlayColor);
        rewardIcon.SetRewardIcon(milestone);
        var isReady = milestone is { IsLocked: false, IsClaimed: false };
        darkOverlay.SetActive(milestone.IsLocked);
        lockIcon.SetActive(milestone.IsLocked);
        collectedCheckmark.SetActive(milestone.IsClaimed);
        collectPanel.SetActive(isReady);
        // The info panel takes the place of the button: it names the trophies needed while locked
        // and says "collected" afterwards.
        infoPanel.SetActive(!isReady);
        infoText.Text = milestone.IsLocked
            ? LocalizationService.Format("road_trophies", milestone.PointsRequired)
            : LocalizationService.GetLocalizedText("road_collected");
        // Without this, a reused row would also collect the rewards it showed before.
        collectButton.RemoveAllListeners();
        collectButton.Clicked += () =>
        {
            // The milestone is named by its points, the same key by which claimable rewards are
            // listed.
            viewModel.CollectRewardCallback(milestone.PointsRequired);
            TrophyRoadEventReporterService.TrophyRoadEventReporter?.ReportRegularCollectEvent(new CancellationTokenSource());
        };
        progressBar.Setup(viewModel);
    }
}
