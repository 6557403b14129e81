/*
 * Composes a random round that holds together: a kickoff, one to five steps, and a shot. The owner
 * of the ball is tracked along the way, so each action starts from the puppet that has it. Build
 * queues the actions on the master and notes in Expected the events they should raise. It is meant
 * for one call per instance, since Expected is not emptied.
 */
using Engine;
using Rigward;

namespace Shared;

/// <summary>A round that a match could send: everybody acts only when it is his turn.</summary>
public sealed class RandomRound(PuppetsMaster master, RunActionTester pitch, Random random)
{
    /// <summary>
    /// The keeper is left out, so a step never picks him to receive, to be dodged or to steal.
    /// </summary>
    private static readonly FieldPosition[] Outfield =
        [FieldPosition.DefenderLeft, FieldPosition.DefenderRight, FieldPosition.MidfielderLeft, FieldPosition.MidfielderCenter, FieldPosition.MidfielderRight, FieldPosition.ForwardLeft, FieldPosition.ForwardRight];

    private (Team Team, FieldPosition Position) owner;

    /// <summary>What the game must hear of, in this order.</summary>
    public List<AnimationEvent> Expected { get; } = [];

    public void Build()
    {
        foreach (var team in (Team[])[Team.Local, Team.Opponent])
            foreach (var position in Outfield.Append(FieldPosition.GoalKeeper))
                master.AddPuppet((int)position, null, team, position, pitch.GetNodeId(team, position), Goal(team).Transform);
        pitch.BallMover.Center();
        owner = (random.Next(2) == 0 ? Team.Local : Team.Opponent, FieldPosition.MidfielderCenter);
        master.AddActionKickoff(owner.Team, owner.Position, pitch.Ball);
        for (var steps = random.Next(1, 6); steps > 0; steps--) AddStep();
        var scores = random.Next(2) == 0;
        master.AddActionShoot(owner.Team, owner.Position, scores, Goal(owner.Team), (ShootSideOption)random.Next(3));
        Expected.AddRange(AnimationEvent.RunToShoot, AnimationEvent.Shoot, scores ? AnimationEvent.Goal : AnimationEvent.Save);
    }

    private BoxCollider Goal(Team attackers) => attackers == Team.Local ? pitch.OpponentGoal : pitch.LocalGoal;

    private void AddStep()
    {
        var other = Outfield[random.Next(Outfield.Length)];
        switch (random.Next(4))
        {
            // A pass to the owner himself fails the guard and falls to the default, a steal. With
            // seven positions, steals thus have a chance of 1/4 + 1/28 = 2/7.
            case 0 when other != owner.Position:
                master.AddActionPass(owner.Team, owner.Position, other);
                Expected.Add(AnimationEvent.Pass);
                owner.Position = other;
                break;
            case 1:
                master.AddActionDodge(owner.Team, owner.Position, other, Goal(owner.Team).Transform);
                Expected.Add(AnimationEvent.Dodge);
                break;
            case 2:
                // Here the drawn position only names the node to run to, and the owner keeps the
                // ball and his own position. Nothing is added to Expected.
                master.AddActionRun(owner.Team, owner.Position, master.GetTeamNodes(owner.Team)[(int)other - 1]);
                break;
            default:
                var thieves = owner.Team.OtherSide();
                master.AddActionSteal(thieves, other, owner.Position, true);
                Expected.Add(AnimationEvent.Steal);
                owner = (thieves, other);
                break;
        }
    }
}
