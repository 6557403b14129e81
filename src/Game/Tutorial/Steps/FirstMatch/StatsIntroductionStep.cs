/*
 * Highlights the attack of the player's footballer and the defence of the opponent's while the
 * coach explains them. Duel picks the pair, here and for the step that shows the falling numbers,
 * so both speak of the same two as long as the line-up is unchanged.
 */
using Engine;
using Game.Match.Board;
using Game.Match.Playback;
using Game.Match.Server;
using Rules.Footballers;

namespace Game.Tutorial;

/// <summary>Attack against defence: the two numbers that will meet.</summary>
public sealed class StatsIntroductionStep : TutorialStep
{
    private const double Delay = 1;

    private static readonly int TriggerAttack = Animator.Hash("triggerAttackHighlight"), TriggerAttackExit = Animator.Hash("triggerAttackHighlightExit");
    private static readonly int TriggerDefense = Animator.Hash("triggerDefenseHighlight"), TriggerDefenseExit = Animator.Hash("triggerDefenseHighlightExit");

    [Serialized] private ZelmoraSpeechBubble speechBubble = new();

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        await Wait.Seconds(Delay, cancellation);
        var (own, opponent) = Duel.First();
        // FTUEPreparationState dims the stats when it is left; that is lifted before two of them
        // are highlighted.
        new RoundEventStatVFXHandler(Resolve<Team>()).StopDimStatsForAllFootballers([]);
        opponent.AvatarInNode!.HighlightStat<DefendPower>(Color.White, TriggerDefense);
        own.AvatarInNode!.HighlightStat<AttackPower>(Color.White, TriggerAttack);
        await speechBubble.ShowOverlayAsync(cancellation);
        // Each side needs the exit trigger that matches its entry: attack for the own footballer,
        // defence for the opponent.
        ZelmoraFTUEExtensions.ResetStats(TriggerAttackExit, own);
        ZelmoraFTUEExtensions.ResetStats(TriggerDefenseExit, opponent);
        await Wait.Seconds(Delay, cancellation);
    }
}

internal static class Duel
{
    /// <summary>The first footballer of each side; keepers do not count.</summary>
    public static (Node Own, Node Opponent) First()
    {
        // Throws when either side has only a keeper or nobody, so both footballers must be on the
        // pitch before such a step runs.
        var nodes = MatchInPlay.Nodes.GetAllNodesWithFootballers([typeof(GoalKeeperNode)]);
        return (nodes.First(node => !node.IsOpponent), nodes.First(node => node.IsOpponent));
    }
}
