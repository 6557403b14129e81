/*
 * Plays a shot as a pair of orders, one to the shooter and the opposite one to the other team's
 * goalkeeper. LayOutBallPath has to run first: it ends the ball's path at a point in the goal or
 * at the keeper, and PlayAsync then moves that point once the shooter's place is known.
 */
using System.Numerics;
using Engine;

namespace Rigward;

public sealed class ShootAction : SequenceAction
{
    private Transform? goalTarget;

    /// <summary>The goal's mouth.</summary>
    [Serialized] public BoxCollider Destination { get; init; } = null!;

    [Serialized] public bool Goal { get; init; }
    [Serialized] public ShootSideOption ShootSide { get; set; }

    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        AwaitableActors.Add(puppet);
        // When the round began nobody knew from where he would shoot.
        if (goalTarget.Exists()) goalTarget.Position = ChoosePointInGoal(puppet.Transform.Position);
        if (!puppetLookup.TryGetPuppet(puppetLookup.GetOpponentTeam(puppet), FieldPosition.GoalKeeper, out var goalkeeper)) return Task.CompletedTask;
        puppet.AnimatorController.Shoot(goalkeeper, Goal);
        // Set after Shoot, whose Reset clears it; the same order holds for the keeper and Defend.
        puppet.AnimatorController.IsLastAction = stop;
        goalkeeper.AnimatorController.Defend(!Goal, ShootSide);
        goalkeeper.AnimatorController.IsLastAction = stop;
        return Task.CompletedTask;
    }

    public override void LayOutBallPath(Puppet puppet, BallPath path, PuppetLookup puppetLookup)
    {
        var keeper = path.PuppetAt(puppet.Team.OtherSide(), FieldPosition.GoalKeeper);
        path.Goalkeeper = keeper.AnimatorController;
        // Only a goal needs a point of its own. The centre is provisional; on a miss null keeps
        // PlayAsync from moving anything.
        goalTarget = Goal ? puppetLookup.AddTransform(Destination.Bounds.Center) : null;
        path.Add(goalTarget ?? keeper.Transform);
        if (Goal) ShootSide = puppet.FieldPosition.IsLeft() ? ShootSideOption.Right : ShootSideOption.Left;
    }

    public override string Description() => $"[ShootAction]: Shoot and score goal? {Goal}";

    /// <summary>Near the post on the shooter's side: the way to the other one leads through the keeper.</summary>
    private Vector3 ChoosePointInGoal(Vector3 shooter)
    {
        var (min, max, middle) = (Destination.Bounds.Min, Destination.Bounds.Max, Destination.Bounds.Center);
        // With posts at X -4 and 4 and a shooter at X -10, the post is -4 and the aim lies between
        // -4 and -3.4.
        var post = shooter.X < middle.X ? min.X : max.X;
        return new Vector3(float.Lerp(post, middle.X, Chance.Between(0, 0.15f)), Chance.Between(min.Y, max.Y), middle.Z);
    }
}
