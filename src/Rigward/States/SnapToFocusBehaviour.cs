/*
 * Turns the puppet to its look focus on each move, except while the controller is stopping or the
 * focus cannot be resolved.
 */
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Faces what the puppet is to look at.</summary>
public sealed class SnapToFocusBehaviour : BaseStateMachineBehaviour
{
    private FocusCache look;

    protected override void OnStateMove(Animator animator)
    {
        if (RotationTarget is null || PositionTarget is null || Controller.IsStopping) return;
        // The focus is taken at the puppet's own height, so he turns without tilting.
        if (look.Resolve(Controller.LookFocus, Controller.PuppetLookup) is { } focus) RotationTarget.LookAt(focus.Position with { Y = PositionTarget.Position.Y }, Vector3.UnitY);
    }
}
