/*
 * Turns the requests of a match or a test into SequenceNodes, each with one action, and appends
 * them to the list that PlaySequenceAsync plays. Some methods check at once that the puppets are
 * registered, so place those before adding the steps. Transforms that an action aims at are
 * registered in PuppetLookup where needed. Order of calls is order of play, and steps stay in the
 * list until Clear or the CelebratePuppet that plays a round of its own empties it.
 */
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>The steps of a round, in their order.</summary>
public sealed partial class PuppetsMaster
{
    [Serialized] private List<SequenceNode> sequence = [];

    public SequenceNode AddActionKickoff(Team team, FieldPosition position, Transform target)
    {
        // Registered so that the target can be found by its instance id later; PuppetLookup.Clear
        // forgets it, so this is repeated for every step.
        PuppetLookup.AddTransform(target);
        return AddStep(team, position, new KickoffAction { TargetPosition = target });
    }

    public SequenceNode AddActionRun(Team team, FieldPosition position, Transform target)
    {
        PuppetLookup.AddTransform(target);
        return AddStep(team, position, new RunAction { TargetPosition = target });
    }

    public SequenceNode AddActionPass(Team team, FieldPosition fromPosition, FieldPosition toPosition)
    {
        // Passer and receiver are both checked here, so a wrong position throws while the round is
        // being built and not in the middle of play.
        RequirePasser(team, fromPosition);
        if (!PuppetLookup.TryGetPuppet(team, toPosition, out _)) throw new InvalidOperationException($"[Rigward] Puppet in position '{toPosition}' ({team}) was not found!");
        return AddStep(team, fromPosition, new PassAction { PassToFieldPosition = toPosition });
    }

    public SequenceNode AddActionPass(Team team, FieldPosition fromPosition, Vector3 point)
    {
        RequirePasser(team, fromPosition);
        // A point has no transform, so the lookup makes an object there and registers it; each
        // call makes a new one.
        return AddStep(team, fromPosition, new PassAction { PassToPosition = PuppetLookup.AddTransform(point) });
    }

    /// <summary>
    /// Nothing is checked here: if the stealer is not registered when the round is played,
    /// GetOrSpawnPuppet tries to make a test puppet.
    /// </summary>
    public SequenceNode AddActionSteal(Team team, FieldPosition fromPosition, FieldPosition toPosition, bool success) =>
        AddStep(team, fromPosition, new StealAction { StealFieldPosition = toPosition, Success = success });

    public SequenceNode AddActionShoot(Team team, FieldPosition position, bool isGoal, BoxCollider target, ShootSideOption shootSide)
    {
        RequirePuppet(team, position);
        return AddStep(team, position, new ShootAction { Destination = target, Goal = isGoal, ShootSide = shootSide });
    }

    public SequenceNode AddActionDodge(Team team, FieldPosition position, FieldPosition defenderPosition, Transform target)
    {
        RequirePuppet(team, position);
        return AddStep(team, position, new DodgeAction { RunTarget = target, DodgeFieldPosition = defenderPosition });
    }

    public void AddActionCelebrate(Team team, FieldPosition position)
    {
        RequirePuppet(team, position);
        // ignoreBall keeps the step out of LayOutBallPathAsync, so celebrating does not make him a
        // stop on the ball's way.
        AddStep(team, position, new CelebrateAction(), ignoreBall: true);
    }

    public void AddActionFail(Team team, FieldPosition position)
    {
        RequirePuppet(team, position);
        AddStep(team, position, new FailAction(), ignoreBall: true);
    }

    private SequenceNode AddStep(Team team, FieldPosition position, SequenceAction action, bool ignoreBall = false)
    {
        // WaitUntilFinished makes Begin wait for the animations of the actors, too, so the next
        // step does not start while they are still running.
        var step = new SequenceNode { Team = team, FieldPosition = position, Actions = [action], WaitUntilFinished = true, IgnoreBallPossession = ignoreBall };
        sequence.Add(step);
        return step;
    }

    private void RequirePuppet(Team team, FieldPosition position)
    {
        // Fails for Team.None and FieldPosition.None as well, since TryGetPuppet refuses both.
        if (!PuppetLookup.TryGetPuppet(team, position, out _)) throw new InvalidOperationException($"[Rigward] Puppet in position '{position}' was not found!");
    }

    private void RequirePasser(Team team, FieldPosition position)
    {
        if (!PuppetLookup.TryGetPuppet(team, position, out _)) throw new InvalidOperationException($"[Rigward] Puppet in position '{position}' ({team}) not found!");
    }
}
