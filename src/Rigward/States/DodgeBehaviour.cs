/*
 * Takes the puppet through a dodge in three phases. Entry sends him towards the opponent and has
 * that one try a steal; once near, he turns to the teammate; after some way he triggers the exit
 * from the state. Leaving the state lets the controller choose a side.
 */
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Runs at the defender, and past him.</summary>
public sealed class DodgeBehaviour : BaseStateMachineBehaviour
{
    public float maximumDistanceBeforeDodging = 1, minimumDistanceBeforePassing = 1;

    private Transform? teammate, opponent;
    /// <summary>
    /// Set when the dodge begins, so the way is measured from there and not from the start of the
    /// run.
    /// </summary>
    private Vector3 lastPosition;
    private float traversed;
    private bool dodged, passed;

    protected override void OnStateEnter(Animator animator)
    {
        base.OnStateEnter(animator);
        (dodged, passed, traversed) = (false, false, 0);
        teammate = Find(Controller.Teammate)?.Transform;
        var defender = Find(Controller.Opponent);
        opponent = defender?.Transform;
        Controller.SetRunFocus(opponent);
        defender?.AnimatorController.Steal(Controller.Puppet, false);
    }

    protected override void OnStateMove(Animator animator)
    {
        // Once passed is set the trigger is not fired again; with no opponent it is not fired at
        // all.
        if (passed || !opponent.Exists() || PositionTarget is null) return;
        var position = PositionTarget.Position;
        if (!dodged)
        {
            // At exactly the maximum he still runs on: with 1, a distance of 1.0 waits and 0.9
            // dodges.
            if (Vector3.Distance(position, opponent.Position) >= maximumDistanceBeforeDodging) return;
            (dodged, lastPosition) = (true, position);
            Controller.SetRunFocus(teammate);
            return;
        }
        // Adds up the path, not the straight line. With a minimum of 1 and steps of 0.4, the third
        // step makes 1.2 and ends the dodge.
        traversed += Vector3.Distance(position, lastPosition);
        lastPosition = position;
        if (traversed <= minimumDistanceBeforePassing) return;
        animator.SetTrigger(AnimatorParameter.ExitCurrentState);
        passed = true;
    }

    protected override void OnStateExit(Animator animator)
    {
        base.OnStateExit(animator);
        Controller.ChooseSide();
    }

    /// <summary>
    /// An id of 0 is an ordinary case and stays silent; only an id that the lookup does not know is
    /// logged.
    /// </summary>
    private Puppet? Find(int instanceID)
    {
        // Who goes on alone passes to nobody, and a round that is cut short leaves him without an opponent.
        if (instanceID == 0) return null;
        if (Controller.PuppetLookup.TryGetPuppet(instanceID, out var puppet)) return puppet;
        Log.Error($"Cannot dodge, can't find instanceID: {instanceID}!");
        return null;
    }
}
