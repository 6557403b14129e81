using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>A stop on the ball's way: a footballer, or a point.</summary>
public readonly record struct BallOwner(Transform Position, AnimatorController? Animator)
{
    public bool IsFootballer => Animator is not null;

    public Vector3 BallPosition => Animator!.BallBone.Position;

    public Puppet Puppet => Animator!.Puppet;

    public FieldPosition FieldPosition => Puppet.FieldPosition;

    /// <summary>Of the pitch node that he stands on.</summary>
    public Vector3 NodePosition => (Puppet.Transform.Parent ?? Puppet.Transform).Position;
}
