using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>
/// Stands where the ball belongs while its footballer has it: where the motion wants it, else where it was put at first. When one motion
/// follows another, it rolls from the old place to the new one.
/// </summary>
public sealed class BallBone : Component
{
    private const float BallRadius = 0.195f, BallRadiusInClips = 0.15f, Jump = 0.25f, CatchUp = 12;

    private Vector3 home, wanted, behind;
    private Animator? animator;

    protected override void OnCreated() => home = wanted = Transform.LocalPosition;

    protected override void OnActivated()
    {
        animator = Owner.GetComponentInParent<Animator>();
        if (animator is not null) animator.Posed += Follow;
    }

    protected override void OnDeactivated()
    {
        if (animator is not null) animator.Posed -= Follow;
    }

    private void Follow(Pose pose)
    {
        var target = pose.Prop ?? home;
        // Footballers and ball are drawn larger than they were made, but not by the same measure: it stays on the ground.
        target.Y += BallRadius / MathF.Max(Transform.WorldScale.Y, 0.1f) - BallRadiusInClips;
        if (Vector3.Distance(target, wanted) > Jump) behind += wanted - target;
        wanted = target;
        behind *= MathF.Exp(-CatchUp * Time.Delta);
        Transform.LocalPosition = target + behind;
    }
}
