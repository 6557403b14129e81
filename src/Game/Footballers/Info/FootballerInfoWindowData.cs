/*
 * Gathers, in one go, what the window shows of a footballer, and the callbacks it may call. Of
 * reads the card view, the rows of the current and next level, and the upgrade state, then stores
 * them in init-only properties. The result is a snapshot: after an upgrade, Of must be called
 * again to get new values.
 */
namespace Game.Footballers;

/// <summary>What the window tells of a footballer, and whom it calls.</summary>
public sealed class FootballerInfoWindowData
{
    public required FootballerCardViewData CardViewData { get; init; }

    /// <summary>What the next level adds.</summary>
    public required FootballerCardStatsViewData CardBonusViewData { get; init; }

    public required int CardsInDeck { get; init; }

    /// <summary>For the next level.</summary>
    public required int CardsNeeded { get; init; }

    /// <summary>For the next level.</summary>
    public required int UpgradeCoins { get; init; }

    public required bool CanUpgrade { get; init; }
    public required bool IsMaxLevel { get; init; }
    public required bool IsGoalKeeper { get; init; }
    public Action? OnCloseCallback { get; init; }
    public Action? OnUpgradeCallback { get; init; }

    /// <summary>
    /// The level comes from the wallet through the card view, not from the StatsHandler, whose
    /// level may differ in a match.
    /// </summary>
    public int Level => CardViewData.Level;

    /// <summary>As tables and wallet have him now.</summary>
    public static FootballerInfoWindowData Of(FootballerData footballerData, Action? onClose, Action? onUpgrade)
    {
        // The view is fetched once, so the shown stats and the ones subtracted for the bonus
        // belong to the same level.
        var (footballer, view) = (footballerData.Footballer, footballerData.GetViewData());
        return new FootballerInfoWindowData
        {
            CardViewData = view,
            CardBonusViewData = new FootballerCardStatsViewData(footballer.RequireFootballerStat(footballer.GetNextLevelFromWallet())) - view.FootballerCardStats,
            CardsInDeck = footballer.CurrentCardAmount,
            CardsNeeded = footballer.RequiredCardAmount,
            UpgradeCoins = footballer.Cost,
            CanUpgrade = footballer.IsUpgradeAvailable(),
            IsMaxLevel = footballer.IsAtMaxLevel,
            IsGoalKeeper = footballer is GoalKeeper,
            OnCloseCallback = onClose,
            OnUpgradeCallback = onUpgrade,
        };
    }
}
