using Rules.Footballers;

namespace Game.Footballers;

/// <summary>Chooses who may be dealt.</summary>
public interface IFootballerFilter
{
    List<FootballerData> ApplyFilter(List<FootballerData> candidates);
}

/// <summary>Those who cost at most so much energy. Keepers have no price and are left out.</summary>
public sealed class FilterFootballersByMaxEnergyCost(int maxEnergyCost) : IFootballerFilter
{
    public List<FootballerData> ApplyFilter(List<FootballerData> candidates) =>
        candidates.FindAll(candidate => candidate.StatsHandler.GetStat<EnergyCost>()?.TotalValue <= maxEnergyCost);
}
