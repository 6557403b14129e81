using System.Globalization;
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Game.Footballers;
using Game.Packs;
using Game.Progression;

namespace Game.App;

/// <summary>A prize on the road.</summary>
[Requires(typeof(SpriteAssetLoader))]
public sealed class TrophyRoadRewardMilestoneView : Component, ITrophyRoadMilestoneView
{
    private const float CardSize = 0.78f;

    [Serialized] private Label amountValue = null!, nameText = null!, infoText = null!;
    [Serialized] private Image rewardIcon = null!, background = null!, glow = null!, amountDarkOverlay = null!;
    [Serialized] private SceneObject footballerRoot = null!, darkOverlay = null!, collectedCheckmark = null!, lockIcon = null!, collectPanel = null!, infoPanel = null!;
    [Serialized] private Button collectButton = null!;
    [Serialized] private TrophyRoadMilestoneProgressBar progressBar = null!;

    private BaseFootballerCardView? card;

    public void Setup(TrophyRoadMilestoneViewModel viewModel)
    {
        var milestone = (TrophyRoadRewardMilestone)viewModel.MilestoneData;
        // Such a pack counts by the cards that it may hold.
        var amount = milestone.ProductType == "gacha_card" ? SoccerGachaPack.GetGachaPackContents(milestone.ProductId).MinMaxCardAmount.Max : milestone.Value;
        amountValue.Text = string.Create(CultureInfo.InvariantCulture, $"x{amount}");
        nameText.Text = milestone.LocalizedName;
        (background.Color, glow.Color, amountDarkOverlay.Color) = (milestone.BackgroundColor, milestone.GlowColor, milestone.DarkOverlayColor);
        ShowReward(milestone);
        var isReady = milestone is { IsLocked: false, IsClaimed: false };
        darkOverlay.SetActive(milestone.IsLocked);
        lockIcon.SetActive(milestone.IsLocked);
        collectedCheckmark.SetActive(milestone.IsClaimed);
        collectPanel.SetActive(isReady);
        infoPanel.SetActive(!isReady);
        infoText.Text = milestone.IsLocked
            ? LocalizationService.Format("road_trophies", milestone.PointsRequired)
            : LocalizationService.GetLocalizedText("road_collected");
        collectButton.RemoveAllListeners();
        collectButton.Clicked += () =>
        {
            viewModel.CollectRewardCallback(milestone.PointsRequired);
            TrophyRoadEventReporterService.TrophyRoadEventReporter?.ReportRegularCollectEvent(new CancellationTokenSource());
        };
        progressBar.Setup(viewModel);
    }

    private void ShowReward(TrophyRoadRewardMilestone milestone)
    {
        if (card.Exists()) card.Owner.Destroy();
        card = null;
        var footballer = milestone.ProductType == "footballer" ? FootballersManager.Instance!.AllFootballers.GetFootballerByProductName(milestone.ProductId) : null;
        rewardIcon.Owner.SetActive(footballer is null);
        if (footballer is not null)
        {
            card = GameplayDeckManager.Instance!.CardFactory.GetSimpleCardOf(footballerRoot, FootballerInfoFactory.CreateFootballerInfo(footballer.Id));
            card.Transform.LocalScale = new System.Numerics.Vector3(CardSize, CardSize, 1);
            return;
        }
        var picture = milestone.ProductType is "gacha" or "gacha_card" ? SoccerGachaPack.GetGachaPackContents(milestone.ProductId).PackAsset : milestone.RewardAssetName;
        GetComponent<SpriteAssetLoader>()!.LoadSpriteAssetKeyAsync(picture, rewardIcon, DestroyedToken).Forget();
    }
}
