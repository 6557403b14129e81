/*
 * Joins a field player's table rows and settings into one FieldPowers object and hands its stats
 * to the base class. GetStat and the duels therefore work on the same objects, and refills, stars
 * and places all go through Powers.
 */
using Foundation.Config;
using Rules.Footballers;
using Rules.Matches;
using Rules.Tables;

namespace Game.Footballers;

/// <summary>A field player's powers, by the rules that the match server has, too.</summary>
public sealed class FieldPlayerStatsHandler : FootballerStatsHandler
{
    /// <summary>
    /// Stars come last, because SetStars calls ApplyStars, which needs Powers to be assigned
    /// already.
    /// </summary>
    public FieldPlayerStatsHandler(Footballer footballer, int level, int stars, Line line)
        : this(footballer.GetFootballerInfoEntity(), level, CreatePowers(footballer.RequireFootballerStat(level), line.PositionId())) => SetStars(stars);

    private FieldPlayerStatsHandler(FootballerInfoEntity info, int level, FieldPowers powers)
        : base(info.MaxStars, level, powers.MaxAttack, powers.MaxDefend, powers.Shoot, new EnergyCost(info.EnergyCost), powers.Attack, powers.Defend) => Powers = powers;

    internal FieldPowers Powers { get; }

    public override void CleanConflictStats() => Powers.Refill();

    /// <summary>
    /// A defender on an IDefendNode needs no debuff, so StandOn gets true. A node type outside the
    /// lookup table throws.
    /// </summary>
    public override void ApplyDebuff(FootballerData footballerData, INode node) =>
        Powers.StandOn(!FootballerStatUtils.ShouldApplyDebuff(node.NodeType, footballerData.Footballer.GetType()));

    protected override void ApplyStars() => Powers.SetStars(Stars);

    private static FieldPowers CreatePowers(FootballerStat row, int position) => new(row, 0,
        ConfigurationService.Get<FootballerMerge>()[position], ConfigurationService.Get<FootballerDebuff>()[position], ConfigurationService.Get<GameSettings>()[0]);
}
