/*
 * Queues a duel as one step, a dodge or a steal, and waits for its decisive touch to settle the
 * numbers. While the step plays, Decide listens to the director's animation events; at the touch
 * it spends both powers and raises Decided.
 */
using Engine;
using Game.Footballers;
using Game.Match.Board;
using Rigward;
using Rules.Footballers;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

/// <summary>Two footballers meet: one goes past the other, or loses the ball to him.</summary>
public sealed class ConflictEventHandler(Team team) : RoundEventHandler(team)
{
    /// <summary>The touch that decides: what is left of both footballers' numbers shows from now on.</summary>
    public event Action<ConflictEvent>? Decided;

    protected override SequenceNode AddSteps(RoundEvent seen, RoundEvent? next, CancellationToken cancellationToken)
    {
        var conflict = seen.ConflictEvent;
        var side = SideOf(conflict.AttackerPlayerId);
        var (attackerPosition, defenderPosition) = (PositionOf(conflict.AttackerNode), PositionOf(conflict.DefenderNode));
        // A won duel is played by the attacker, towards the goal he attacks; a lost one by the
        // defender, so side and positions change places.
        var step = conflict.AttackerWon
            ? Director.AddActionDodge(side, attackerPosition, defenderPosition, GoalOf(side).Transform)
            : Director.AddActionSteal(OtherSide(side), defenderPosition, attackerPosition, true);
        var (attacker, defender) = (RoundEventNodes.NodeAt(conflict.AttackerNode)!, RoundEventNodes.NodeAt(conflict.DefenderNode)!);
        step.OnStart += () =>
        {
            // Subscribed only at the start: a round's steps are queued before they play, and the
            // touch of an earlier duel would otherwise decide this one.
            Director.OnEventUpdate += Decide;
            Stats.DimStatsForAllFootballers([attacker, defender]);
            Stats.LightAttackPower(attacker);
            Stats.LightDefendPower(defender);
        };
        step.OnComplete += () =>
        {
            // Covers a step that ends without a touch; after a touch it removes nothing.
            Director.OnEventUpdate -= Decide;
            // Only the loser's lit number goes out: the defender's DefendPower or the attacker's
            // AttackPower.
            if (conflict.AttackerWon) defender.AvatarInNode?.StatsViewHandler.DimStat<DefendPower>();
            else attacker.AvatarInNode?.StatsViewHandler.DimStat<AttackPower>();
        };
        return step;

        void Decide(Puppet puppet, AnimationEvent moment)
        {
            if (moment is not (AnimationEvent.Steal or AnimationEvent.Dodge)) return;
            // Only the first touch counts, or the powers would be spent twice.
            Director.OnEventUpdate -= Decide;
            // A cancel keeps the numbers from being spent, but Decided is still raised while both
            // avatars are there.
            if (!cancellationToken.IsCancellationRequested) SpendPowers(attacker, defender);
            if (attacker.AvatarInNode is not null && defender.AvatarInNode is not null) Decided.RaiseGuarded(this, conflict);
        }
    }

    private static void SpendPowers(Node attacker, Node defender)
    {
        if (attacker.AvatarInNode is not { } first) Log.Error($"[RoundEventManager] Avatar not found for attacker in node: {attacker}");
        else if (defender.AvatarInNode is not { } second) Log.Error($"[RoundEventManager] Avatar not found for defender in node: {defender}");
        else
        {
            // Reached only with both avatars found, so a missing one leaves the other's numbers
            // untouched.
            FootballerStatUtils.ReduceStatsFromEachOther(first.FootballerData, second.FootballerData);
            first.VisualiseFootballerStats();
            second.VisualiseFootballerStats();
        }
    }
}
