/*
 * Builds a FootballerData from a footballer or his id by pairing him with the stats handler and
 * the behaviours that fit his position. The overloads that take an id look him up first, then all
 * end in the last one, which separates keepers from field players.
 */
using Rules.Footballers;
using Rules.Matches;

namespace Game.Footballers;

/// <summary>Puts footballers into play.</summary>
public static class FootballerInfoFactory
{
    /// <summary>At the level that the player has.</summary>
    public static FootballerData CreateFootballerInfo(int footballerId)
    {
        var footballer = Find(footballerId);
        return CreateFootballerInfo(footballer, footballer.GetLevelFromWallet(), 0);
    }

    public static FootballerData CreateFootballerInfo(int footballerId, int level, int star) => CreateFootballerInfo(Find(footballerId), level, star);

    /// <param name="footballer">Who.</param>
    /// <param name="level">From 1.</param>
    /// <param name="star">Keepers have none.</param>
    public static FootballerData CreateFootballerInfo(Footballer footballer, int level, int star)
    {
        // Keepers must branch off here, since LineOf throws for them. Their star argument is
        // dropped.
        if (footballer is GoalKeeper)
        {
            return new FootballerData(footballer, new GoalKeeperStatsHandler(footballer, level),
                new GoalKeeperDraggableBehaviour(), new GoalKeeperSwappableBehaviour(), new GoalKeeperMergeableBehaviour(), new NonSellableBehaviour());
        }
        var stats = new FieldPlayerStatsHandler(footballer, level, star, LineOf(footballer));
        // Merging and selling get the same stat objects that the handler holds, not numbers, so
        // they can read later changes. Neither GetStat is null here: the base adds Star, and the
        // field handler passes EnergyCost.
        return new FootballerData(footballer, stats,
            new FootballerDraggableBehaviour(), new FootballerSwappableBehaviour(), new FootballerMergeableBehaviour(footballer, stats),
            new FootballerSellableBehaviour(stats.GetStat<EnergyCost>()!, stats.GetStat<Star>()!));
    }

    /// <summary>
    /// Throws as well when there is no FootballersManager yet, not only for an unknown id.
    /// </summary>
    private static Footballer Find(int id) =>
        FootballersManager.Instance?.AllFootballers.GetFootballerById(id) ?? throw new ArgumentException($"No footballer has the id {id}.", nameof(id));

    private static Line LineOf(Footballer footballer) => footballer switch
    {
        Defender => Line.Defence,
        MidFielder => Line.Midfield,
        Forward => Line.Attack,
        _ => throw new ArgumentException($"A {footballer.GetType().Name} plays on no line.", nameof(footballer)),
    };
}
