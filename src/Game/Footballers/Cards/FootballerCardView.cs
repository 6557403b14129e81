using Engine;

namespace Game.Footballers;

/// <summary>The card of a field player.</summary>
public sealed class FootballerCardView : BaseFootballerCardView
{
    [Serialized] private Label offensivePower = null!, defensivePower = null!, shootPower = null!, blockPower = null!, energyCost = null!;
    [Serialized] private SceneObject? mergeArrow;

    /// <summary>Marks a card of the hand that merges with a footballer on the pitch.</summary>
    public void SetMergeable(bool mergeable) => mergeArrow?.SetActive(mergeable);

    protected override void CustomSetViewData()
    {
        var stats = ViewData.FootballerCardStats;
        offensivePower.Text = Number(stats.OffensivePower);
        defensivePower.Text = Number(stats.DefensivePower);
        shootPower.Text = Number(stats.ShootPower);
        blockPower.Text = Number(stats.BlockPower);
        energyCost.Text = Number(ViewData.EnergyCost);
    }
}
