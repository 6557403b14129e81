/*
 * Turns a shot of the round into one playback step. AddSteps queues the shoot action with the
 * Director and hooks into its start and end. From start to end the step listens to animation
 * events, so that the shooter's numbers and stars vanish at the moment he runs up. A goal reaches
 * the score only when the step completes, so the score does not run ahead of the picture.
 */
using Engine;
using Game.Match.Modes;
using Rigward;
using Zelmora.Gameplay.UserProto;

namespace Game.Match.Playback;

public sealed class ShootEventHandler(Team team) : RoundEventHandler(team)
{
    public ShootEvent? ShootEvent => RoundEvent?.ShootEvent;

    protected override SequenceNode AddSteps(RoundEvent seen, RoundEvent? next, CancellationToken cancellationToken)
    {
        var shot = seen.ShootEvent;
        var side = SideOf(shot.AttackerPlayerId);
        var step = Director.AddActionShoot(side, PositionOf(shot.AttackerNode), shot.IsGoal, GoalOf(side), (ShootSideOption)Chance.Below(3));
        // Looked up while the steps are built, not when the shot plays. It may be null, and then
        // only the hiding is skipped.
        var shooter = RoundEventNodes.NodeAt(shot.AttackerNode)?.AvatarInNode;
        step.OnStart += () =>
        {
            Stats.DimStatsForAllFootballers([]);
            Director.OnEventUpdate += HideNumbers;
        };
        step.OnComplete += () =>
        {
            // Covers a shot whose RunToShoot never came. After HideNumbers has removed itself this
            // second removal does nothing.
            Director.OnEventUpdate -= HideNumbers;
            if (shot.IsGoal) CountGoal(shot.AttackerPlayerId);
        };
        return step;

        void HideNumbers(Puppet puppet, AnimationEvent moment)
        {
            if (moment != AnimationEvent.RunToShoot) return;
            Director.OnEventUpdate -= HideNumbers;
            shooter?.StatsViewHandler.SetActiveStats(false);
            shooter?.SetActiveStars(false);
        }
    }

    private void CountGoal(uint playerId)
    {
        if (ScoreManager.Instance is not { } score) return;
        if (IsOpponent(playerId)) score.OpponentPlayerScored();
        else score.LocalPlayerScored();
    }
}
