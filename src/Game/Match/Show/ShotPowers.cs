/*
 * Works out the whole numbers that are shown for a shot. Both methods take the live stats of a
 * footballer and the nodes of the current stadium, let RoundOdds calculate, and round the result,
 * so a stadium must be loaded.
 */
using Game.Match.Board;
using Game.Match.Pitch;
using Rules.Footballers;
using Rules.Matches;

namespace Game.Match.Show;

/// <summary>What shooter and keeper bring against each other, by the rules that the match server has, too.</summary>
public static class ShotPowers
{
    private static readonly Tuning Tuning = new();

    private static NodeController Nodes => StadiumManager.Instance.Stadium!.NodeController;

    public static int StrengthOf(FootballerAvatar shooter)
    {
        // The node where he stands now decides this, not his type.
        var isOnAttackLine = Nodes.GetNodeWithFootballerId(shooter.Footballer.Id, shooter.IsOpponent) is ForwardNode;
        return Shown(RoundOdds.Strength(Tuning, shooter.StatsHandler.GetStat<ShootPower>()!.TotalValue, isOnAttackLine));
    }

    /// <summary>Defenders who have defence power left help the keeper.</summary>
    public static int ResistanceOf(FootballerAvatar keeper)
    {
        // Empty nodes drop out, and so do defenders without a defence stat or with one at its
        // minimum.
        var defenders = Nodes.GetAllNodesByType<DefendNode>(keeper.IsOpponent)
            .Select(node => node.AvatarInNode).OfType<FootballerAvatar>()
            .Where(man => man.StatsHandler.GetStat<DefendPower>() is { IsMinimumValue: false });
        return Shown(RoundOdds.Resistance(Tuning, keeper.StatsHandler.GetStat<BlockPower>()!.TotalValue, defenders.Sum(BlockOf)));
    }

    /// <summary>
    /// Read from the footballer's data for his level, not from his live stats.
    /// </summary>
    private static int BlockOf(FootballerAvatar man) => man.Footballer.RequireFootballerStat(man.StatsHandler.Level).Block;

    /// <summary>
    /// Halves go to the even number: 6.5 becomes 6, 7.5 becomes 8.
    /// </summary>
    private static int Shown(double power) => (int)Math.Round(power);
}
