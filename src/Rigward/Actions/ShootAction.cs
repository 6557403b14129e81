using System.Numerics;
using Engine;

namespace Rigward;

public sealed class ShootAction : SequenceAction
{
    /// <summary>The goal's mouth.</summary>
    public BoxCollider Destination { get; init; } = null!;

    public bool Goal { get; init; }
    public ShootSideOption ShootSide { get; set; }

    public override Task PlayAsync(Puppet puppet, bool stop, PuppetLookup puppetLookup, CancellationToken cancellationToken)
    {
        AwaitableActors.Add(puppet);
        if (!puppetLookup.TryGetPuppet(puppetLookup.GetOpponentTeam(puppet), FieldPosition.GoalKeeper, out var goalkeeper)) return Task.CompletedTask;
        puppet.AnimatorController.Shoot(goalkeeper, Goal);
        puppet.AnimatorController.IsLastAction = stop;
        goalkeeper.AnimatorController.Defend(!Goal, ShootSide);
        goalkeeper.AnimatorController.IsLastAction = stop;
        return Task.CompletedTask;
    }

    public override void LayOutBallPath(Puppet puppet, BallPath path, PuppetLookup puppetLookup)
    {
        var keeper = path.PuppetAt(puppet.Team.OtherSide(), FieldPosition.GoalKeeper);
        path.Goalkeeper = keeper.AnimatorController;
        path.Add(Goal ? puppetLookup.AddTransform(ChoosePointInGoal()) : keeper.Transform);
        if (Goal) ShootSide = puppet.FieldPosition.IsLeft() ? ShootSideOption.Right : ShootSideOption.Left;
    }

    public override string Description() => $"[ShootAction]: Shoot and score goal? {Goal}";

    private Vector3 ChoosePointInGoal()
    {
        var (min, max) = (Destination.Bounds.Min, Destination.Bounds.Max);
        return new Vector3(Chance.Between(min.X, max.X), Chance.Between(min.Y, max.Y), (min.Z + max.Z) / 2);
    }
}
