using Rules.Footballers;

namespace Game.Footballers;

/// <summary>A footballer in play, or on a card: who he is, his stats, and what may be done with him.</summary>
public sealed class FootballerData(
    Footballer footballer, FootballerStatsHandler statsHandler,
    IDraggableBehaviour draggableBehaviour, ISwappableBehaviour swappableBehaviour,
    IMergeableBehaviour mergeableBehaviour, ISellableBehaviour sellableBehaviour)
{
    public Footballer Footballer => footballer;
    public FootballerStatsHandler StatsHandler => statsHandler;
    public IDraggableBehaviour DraggableBehaviour => draggableBehaviour;
    public ISwappableBehaviour SwappableBehaviour => swappableBehaviour;
    public IMergeableBehaviour MergeableBehaviour => mergeableBehaviour;
    public ISellableBehaviour SellableBehaviour { get; private set; } = sellableBehaviour;

    public void OverrideSellableBehaviour(ISellableBehaviour newBehaviour) => SellableBehaviour = newBehaviour;

    /// <summary>Has he spent both his powers? Keepers never do.</summary>
    public bool IsExhausted() =>
        statsHandler.GetStat<AttackPower>() is { IsMinimumValue: true } && statsHandler.GetStat<DefendPower>() is { IsMinimumValue: true };

    /// <summary>What a card shows: the footballer at the level that the player has, whatever happens in a match.</summary>
    public FootballerCardViewData GetViewData()
    {
        var (info, level) = (footballer.GetFootballerInfoEntity(), footballer.GetLevelFromWallet());
        return new FootballerCardViewData
        {
            FootballerName = info.DisplayName,
            FootballerCardStats = new FootballerCardStatsViewData(footballer.RequireFootballerStat(level)),
            Level = level,
            EnergyCost = statsHandler.GetStat<EnergyCost>()?.BaseValue ?? 0,
            FootballerType = info.Type,
            Country = info.CountryCode,
            Icon = footballer.Icon,
            Flag = FootballersManager.Instance?.Countries.GetFlag(info.CountryCode),
            IsOwned = footballer.IsOwned(),
            Rarity = info.Rarity,
        };
    }
}
