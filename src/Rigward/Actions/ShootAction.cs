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

    public override string Description() => $"[ShootAction]: Shoot and score goal? {Goal}";
}
