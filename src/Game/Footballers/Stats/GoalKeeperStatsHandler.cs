using Rules.Footballers;

namespace Game.Footballers;

/// <summary>A keeper only blocks. Neither duels nor stars nor places change that.</summary>
public sealed class GoalKeeperStatsHandler(Footballer footballer, int level) : FootballerStatsHandler(
    footballer.GetFootballerInfoEntity().MaxStars, level,
    new MaxBlockPower(footballer.RequireFootballerStat(level).Block), new BlockPower(footballer.RequireFootballerStat(level).Block))
{
    public override void CleanConflictStats() { }

    public override void ApplyDebuff(FootballerData footballerData, INode node) { }

    protected override void ApplyStars() { }
}
