using Rules.Matches;

namespace Game.Footballers;

public static class FootballerStatUtils
{
    private static readonly Dictionary<Type, Type> NodeTypeToFootballerType = new()
    {
        [typeof(IGoalKeeperNode)] = typeof(GoalKeeper),
        [typeof(IDefendNode)] = typeof(Defender),
        [typeof(IMidfieldNode)] = typeof(MidFielder),
        [typeof(IForwardNode)] = typeof(Forward),
    };

    /// <summary>Is he out of position there?</summary>
    public static bool ShouldApplyDebuff(Type typeOfNode, Type typeOfFootballer) => NodeTypeToFootballerType[typeOfNode] != typeOfFootballer;

    /// <summary>A duel: what one has of attack and the other of defence power goes off the other's. Keepers have neither.</summary>
    public static void ReduceStatsFromEachOther(FootballerData ballOwner, FootballerData stealer)
    {
        if (ballOwner.StatsHandler is FieldPlayerStatsHandler owner && stealer.StatsHandler is FieldPlayerStatsHandler challenger)
            FieldPowers.Exchange(owner.Powers, challenger.Powers);
    }
}
