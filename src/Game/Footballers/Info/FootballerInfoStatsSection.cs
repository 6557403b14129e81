/*
 * Hands the four powers and their bonuses to one view each. Initialize shows values at once, while
 * the Update…Stat methods let a single view count up, called one by one by the window during the
 * upgrade show.
 */
using Engine;

namespace Game.Footballers;

/// <summary>The four powers. Of a keeper only one counts.</summary>
public sealed class FootballerInfoStatsSection : Component, IFootballerInfoSection
{
    [Serialized] private FootballerInfoStatsView attackView = null!, defendView = null!, shootView = null!, blockView = null!;
    [Serialized] private GridLayout grid = null!;

    public void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual)
    {
        var stats = windowData.CardViewData.FootballerCardStats;
        attackView.Initialize(stats.OffensivePower);
        defendView.Initialize(stats.DefensivePower);
        shootView.Initialize(stats.ShootPower);
        blockView.Initialize(stats.BlockPower);
        UpdateBonus(windowData);
        // Keepers keep only the block view, though all four were filled before.
        if (windowData.IsGoalKeeper) ChangeUIToGoalkeeper();
    }

    /// <summary>Shown only while the next level can be had.</summary>
    public void UpdateBonus(FootballerInfoWindowData windowData)
    {
        // Without an upgrade at hand the bonuses are zero, and a view hides a zero bonus.
        var bonus = windowData.CanUpgrade ? windowData.CardBonusViewData : default;
        attackView.UpdateBonus(bonus.OffensivePower);
        defendView.UpdateBonus(bonus.DefensivePower);
        shootView.UpdateBonus(bonus.ShootPower);
        blockView.UpdateBonus(bonus.BlockPower);
    }

    /// <summary>
    /// Takes the new total, not the increase: from 40 to 43 the view shows 41, 42 and 43.
    /// </summary>
    public void UpdateAttackStat(float statValue) => attackView.PlayStatsIncreaseAnimation(statValue);

    public void UpdateDefendStat(float statValue) => defendView.PlayStatsIncreaseAnimation(statValue);

    public void UpdateShootStat(float statValue) => shootView.PlayStatsIncreaseAnimation(statValue);

    public void UpdateBlockStat(float statValue) => blockView.PlayStatsIncreaseAnimation(statValue);

    private void ChangeUIToGoalkeeper()
    {
        foreach (var view in (FootballerInfoStatsView[])[attackView, defendView, shootView]) view.Owner.SetActive(false);
        // One cell as wide as the whole grid lets the remaining view fill the row.
        grid.CellSize = grid.CellSize with { X = grid.RectTransform.Size.X };
    }
}
