/*
 * Drives the run in two halves that share the controller's Velocity and Distance. Update brakes,
 * and move takes the animation's step, measures what is left and speeds up again until arrival
 * clears the run focus.
 */
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Runs to what the puppet is to run to, and slows down before it.</summary>
public sealed class MoveToFocusBehaviour : BaseStateMachineBehaviour
{
    private const float Arrived = 0.1f;

    public float friction, acceleration;

    private FocusCache run;

    protected override void OnStateUpdate(Animator animator)
    {
        // The cap keeps a long frame from reversing him: friction 5 over 0.5 seconds gives 0, not
        // -1.5 times the velocity.
        var velocity = Controller.Velocity * (1 - MathF.Min(1, friction * Time.Delta));
        // Velocity may not exceed the distance left, which slows him near the target and stops him
        // at 0.
        Controller.Velocity = MathF.Min(velocity, Controller.Distance);
    }

    protected override void OnStateMove(Animator animator)
    {
        if (Controller.IsComplete || PositionTarget is null || run.Resolve(Controller.RunFocus, Controller.PuppetLookup) is not { } target) return;
        var (current, root, focus) = (PositionTarget.Position, animator.RootPosition, target.Position with { Y = 0 });
        // Only a step that brings him nearer is taken, so he cannot run past the target.
        if (Vector3.DistanceSquared(root, focus) < Vector3.DistanceSquared(current, focus)) PositionTarget.Position = current = root;
        var distance = Vector3.Distance(current, focus);
        if (distance < Arrived)
        {
            Controller.ResetRunFocus();
            distance = 0;
        }
        Controller.Distance = distance;
        if (distance > Arrived) Controller.Velocity += acceleration * Time.Delta;
    }
}
