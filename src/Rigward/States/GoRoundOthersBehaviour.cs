using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Bends the way that the puppet runs round whoever stands in it.</summary>
public sealed class GoRoundOthersBehaviour : BaseStateMachineBehaviour
{
    /// <summary>How far ahead he sees them, how much room he leaves, and the degrees by which he turns aside at most.</summary>
    public float reach = 1.5f, room = 0.7f, mostDegrees = 65;

    /// <summary>By which he has turned aside.</summary>
    private float turn;

    protected override void OnStateMove(Animator animator)
    {
        if (PositionTarget is null || RotationTarget is null) return;
        var (place, ahead, right) = (PositionTarget.Position, RotationTarget.Forward, RotationTarget.Right);
        var nearest = MathF.Min(reach, Controller.Distance - room);
        turn = 0;
        foreach (var other in Controller.PuppetLookup.GetAllPuppets())
        {
            var way = other.Transform.Position - place;
            var (far, aside) = (Vector3.Dot(way, ahead), Vector3.Dot(way, right));
            if (other == Controller.Puppet || far <= 0 || far >= nearest || MathF.Abs(aside) >= room) continue;
            nearest = far;
            var degrees = MathF.Min(mostDegrees, float.RadiansToDegrees(MathF.Atan2(room - MathF.Abs(aside), far)));
            turn = aside > 0 ? -degrees : degrees;
        }
        if (turn != 0) RotationTarget.Rotation = Rotations.Euler(0, turn, 0) * RotationTarget.Rotation;
    }

    /// <summary>A tackle or a leap is meant for whomever he has run at.</summary>
    protected override void OnStateExit(Animator animator)
    {
        base.OnStateExit(animator);
        if (turn != 0 && RotationTarget is not null) RotationTarget.Rotation = Rotations.Euler(0, -turn, 0) * RotationTarget.Rotation;
        turn = 0;
    }
}
