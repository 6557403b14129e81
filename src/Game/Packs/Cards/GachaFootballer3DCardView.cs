/*
 * Fills the card out of which a new footballer is revealed. SetViewData reads his view data once,
 * writes type, pictures and numbers, and then shows either the field player's values or the
 * goalkeeper's.
 */
using System.Globalization;
using Engine;
using Game.Footballers;
using Rules.Footballers;

namespace Game.Packs;

/// <summary>A new footballer's card: where he comes from and what he can do.</summary>
public sealed class GachaFootballer3DCardView : Component
{
    [Serialized] private Label typeAbbreviation = null!, offensivePower = null!, defensivePower = null!, blockPower = null!, energyCost = null!;
    [Serialized] private Image icon = null!, flag = null!;

    /// <summary>All that a keeper does is to block.</summary>
    [Serialized] private SceneObject fieldPlayerValues = null!, goalkeeperValues = null!;

    public void SetViewData(FootballerGachaCardData card)
    {
        var data = card.FootballerData.GetViewData();
        typeAbbreviation.Text = CardsUtils.AbbreviateCardType[data.FootballerType];
        (icon.Picture, flag.Picture) = (data.Icon, data.Flag);
        offensivePower.Text = Number(data.FootballerCardStats.OffensivePower);
        defensivePower.Text = Number(data.FootballerCardStats.DefensivePower);
        blockPower.Text = Number(data.FootballerCardStats.BlockPower);
        energyCost.Text = Number(data.EnergyCost);
        // The numbers of both groups are written whatever he is; this decides only which group is
        // visible, so that one is on and the other off.
        var isGoalkeeper = card.FootballerData.Footballer is GoalKeeper;
        fieldPlayerValues.SetActive(!isGoalkeeper);
        goalkeeperValues.SetActive(isGoalkeeper);
    }

    /// <summary>
    /// The invariant culture keeps the decimal point whatever the device's language: 2.5 gives
    /// "2.5" and not "2,5". PodiumBannerView writes its number with it too.
    /// </summary>
    internal static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
