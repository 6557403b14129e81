/*
 * Plays the collected steps in order, after the ball's path has been worked out from them.
 * PlaySequenceAsync takes a copy of the list, skips muted and faulty steps and hands the others to
 * PlayAsync. There Begin starts the actions, the tasks are awaited under a time limit, and End
 * tells the listeners and resets the animators. A failed step makes PlayAsync return false, which
 * ends the round without an exception. The list itself is not emptied by playing.
 */
using Engine;

namespace Rigward;

/// <summary>Plays the steps, one after the other.</summary>
public sealed partial class PuppetsMaster
{
    [Serialized] private int timeoutAction = 10;

    /// <summary>A step that fails or takes too long ends the round; the task then ends as usual.</summary>
    public async Task PlaySequenceAsync(CancellationToken cancellationToken)
    {
        // Comes before the first step and outside PlayAsync's try, so an exception from here, such
        // as a missing test template, reaches the caller.
        await LayOutBallPathAsync(cancellationToken);
        SetPuppetsPreparation(false);
        Log.Info($"[Rigward] Playing sequence with {sequence.Count} steps.");
        // The match may empty the list while a step ends.
        SequenceNode[] steps = [.. sequence];
        for (var i = 0; i < steps.Length; i++)
        {
            Log.Info($"[Rigward] Playing sequence node: {steps[i]?.Description()}");
            if (steps[i] is { Mute: true })
            {
                Log.Warning("[Rigward] Skipping muted node");
                continue;
            }
            if (FindFault(steps[i]) is { } fault)
            {
                Log.Error(fault);
                Log.Warning("[Rigward] Skipping invalid node");
                continue;
            }
            // The second argument is true for the last two steps: with four steps, i = 2 gives 3
            // >= 3, while i = 1 gives 2 >= 3, false. A round of one or two steps passes true
            // throughout.
            if (!await PlayAsync(steps[i], i + 1 >= steps.Length - 1, cancellationToken)) return;
        }
    }

    /// <summary>Ends with the puppet looking at the camera.</summary>
    public async Task CelebratePuppet(Team team, FieldPosition position, Transform cameraTransform, CancellationToken cancellationToken)
    {
        sequence.Clear();
        AddStep(team, position, new CelebrateAction());
        await PlaySequenceAsync(cancellationToken);
        // Has to follow the playing, because End resets the animators after the step. If nobody is
        // registered at the position, nothing happens.
        PuppetLookup.GetPuppetByPosition(team, position)?.AnimatorController.LookToTarget(cameraTransform);
    }

    /// <summary>
    /// Returns the first fault found, or null for a step that can be played. The null test comes
    /// first because a serialized list can hold empty entries.
    /// </summary>
    private static string? FindFault(SequenceNode? step) =>
        step is null ? "Empty node!" : step.Team == Team.None ? "Team is not set!" : step.FieldPosition == FieldPosition.None ? "Field position is not set!" : null;

    private async Task<bool> PlayAsync(SequenceNode step, bool stop, CancellationToken cancellationToken)
    {
        try
        {
            // Begin stands inside the try, so an order that throws at once ends the round just as
            // a failed task does.
            var running = Begin(step, stop, cancellationToken);
            step.TriggerStart();
            // One limit covers the whole step, not each task by itself.
            await Task.WhenAll(running).WithTimeout(timeoutAction);
            return true;
        }
        catch (Exception e)
        {
            // Logged for any failure unless the round was cancelled; the next line adds the
            // exception when it was neither a timeout nor a cancellation.
            if (!cancellationToken.IsCancellationRequested) Log.Error($"[Rigward] Action '{step.Actions.LastOrDefault()?.GetType().Name}' timeout!");
            if (e is not (TimeoutException or OperationCanceledException)) Log.Exception(e, step.Description());
            return false;
        }
        finally
        {
            // With the match its steps end, too, but nobody is there any more whom that concerns.
            if (!IsDestroyed) End(step);
        }
    }

    /// <summary>Gives the orders; the tasks end when they are carried out.</summary>
    private List<Task> Begin(SequenceNode step, bool stop, CancellationToken cancellationToken)
    {
        var puppet = GetOrSpawnPuppet(step.Team, step.FieldPosition);
        var running = new List<Task>();
        foreach (var action in step.Actions)
        {
            running.Add(action.PlayAsync(puppet, stop, PuppetLookup, cancellationToken));
            // Without WaitUntilFinished the step lasts as long as its actions' own tasks; with it,
            // the animations of the awaitable actors must end, too.
            if (!step.WaitUntilFinished) continue;
            foreach (var actor in action.AwaitableActors) running.Add(actor.AnimatorController.WhileAnimationRunningAsync(cancellationToken));
        }
        return running;
    }

    private void End(SequenceNode step)
    {
        // Listeners hear of the end before the animators are reset, and also after a step that
        // failed.
        step.TriggerComplete();
        foreach (var each in PuppetLookup.GetAllPuppets()) each.AnimatorController.Reset(false);
    }

    private Task LayOutBallPathAsync(CancellationToken cancellationToken)
    {
        var path = new BallPath(this);
        // FindFault has to be asked first: it weeds out null steps before IgnoreBallPossession is
        // read.
        foreach (var step in sequence.Where(step => FindFault(step) is null && !step.IgnoreBallPossession))
        {
            var puppet = GetOrSpawnPuppet(step.Team, step.FieldPosition);
            path.Add(puppet.Transform);
            foreach (var action in step.Actions) action.LayOutBallPath(puppet, path, PuppetLookup);
        }
        return ballController.Init(path.Owners, path.Goalkeeper, PuppetLookup, cancellationToken);
    }
}
