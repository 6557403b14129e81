/*
 * Shows a reward either as a footballer card built for it or as a loaded picture, and switches
 * between the two whenever the icon is set again.
 */
using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Progression;

namespace Game.App;

/// <summary>A footballer shows his card, everything else its picture.</summary>
public sealed class TrophyRoadRewardIcon : BaseTrophyRoadRewardIcon
{
    private const float CardSize = 0.78f;

    [Serialized] private AssetLoader picture = null!;
    [Serialized] private SceneObject footballerRoot = null!;

    private BaseFootballerCardView? card;

    public override void SetRewardIcon(TrophyRoadRewardMilestone milestone)
    {
        // List views are reused, so the card of an earlier reward must go before the new one is
        // shown.
        CleanFootballerIfNeeded();
        // A footballer product that cannot be found leaves this null, and the picture is shown
        // instead.
        var footballer = milestone.ProductType == "footballer" ? FootballersManager.Instance!.AllFootballers.GetFootballerByProductName(milestone.ProductId) : null;
        picture.Owner.SetActive(footballer is null);
        if (footballer is not null)
        {
            card = GameplayDeckManager.Instance!.CardFactory.GetSimpleCardOf(footballerRoot, FootballerInfoFactory.CreateFootballerInfo(footballer.Id));
            card.Transform.LocalScale = new Vector3(CardSize, CardSize, 1);
            return;
        }
        picture.LoadAsset(milestone.RewardAssetName);
    }

    public void CleanFootballerIfNeeded()
    {
        if (card.Exists()) card.Owner.Destroy();
        // Forgotten even if already destroyed, so that no later call reaches for the old card.
        card = null;
    }
}
