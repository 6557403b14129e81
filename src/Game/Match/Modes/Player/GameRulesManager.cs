using Foundation.Core;
using Game.Footballers;

namespace Game.Match.Modes;

/// <summary>Which cards a hand may hold that is dealt without a server.</summary>
public sealed class GameRulesManager : SceneSingleton<GameRulesManager>
{
    private const int MostEnergyInFirstRound = 3;

    public IFootballerFilter[] GetFiltersForTurn(int currentTurn) =>
        currentTurn == 1 ? [new FilterFootballersByMaxEnergyCost(MostEnergyInFirstRound)] : [];
}
