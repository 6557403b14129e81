/*
 * Hashes each parameter name once, when the class is first used, so that AnimatorController can
 * address parameters by integer. The strings must match the names in the animator graph exactly;
 * renaming one here means renaming it there as well.
 */
using Engine;

namespace Rigward;

/// <summary>What the puppets' animator graph must declare.</summary>
public static class AnimatorParameter
{
    public static readonly int Distance = Animator.Hash("Distance"), Velocity = Animator.Hash("Velocity");
    public static readonly int BallDistance = Animator.Hash("BallDistance"), TargetDistance = Animator.Hash("TargetDistance");
    /// <summary>
    /// ChooseSide writes RandomMotion as a float that is either 0 or 1, with 1 when the right side
    /// has less room.
    /// </summary>
    public static readonly int ExitCurrentState = Animator.Hash("ExitCurrentState"), RandomMotion = Animator.Hash("RandomMotion");
    public static readonly int HasBall = Animator.Hash("HasBall"), HasFailed = Animator.Hash("HasFailed");
    public static readonly int IsActive = Animator.Hash("IsActive"), IsCelebrating = Animator.Hash("IsCelebrating"), IsComplete = Animator.Hash("IsComplete");
    public static readonly int IsDefending = Animator.Hash("IsDefending"), IsDodging = Animator.Hash("IsDodging"), IsGoalKeeper = Animator.Hash("IsGoalKeeper");
    public static readonly int IsMerging = Animator.Hash("IsMerging"), IsPassing = Animator.Hash("IsPassing"), IsPreparing = Animator.Hash("IsPreparing");
    public static readonly int IsReceiving = Animator.Hash("IsReceiving"), IsKickingOff = Animator.Hash("IsKickingOff"), IsShooting = Animator.Hash("IsShooting");
    public static readonly int IsStealing = Animator.Hash("IsStealing"), IsSuccessful = Animator.Hash("IsSuccessful"), IsStopping = Animator.Hash("IsStopping");
    public static readonly int IsTurningOver = Animator.Hash("IsTurningOver"), Mirror = Animator.Hash("Mirror");

    /// <summary>The ball has left the shooter's foot. Before, a keeper takes no notice of how near it is.</summary>
    public static readonly int IsShotAt = Animator.Hash("IsShotAt");

    /// <summary>
    /// These three and the two below carry instance ids, which change from object to object, so the
    /// graph can pass them on but not compare them with fixed numbers.
    /// </summary>
    public static readonly int LookFocus = Animator.Hash("LookFocus"), GoalFocus = Animator.Hash("GoalFocus"), RunFocus = Animator.Hash("RunFocus");
    public static readonly int Opponent = Animator.Hash("Opponent"), Teammate = Animator.Hash("Teammate");
    /// <summary>
    /// LastAction takes one of the hashes above as its value, not an index.
    /// </summary>
    public static readonly int ShootSide = Animator.Hash("ShootSide"), LastAction = Animator.Hash("LastAction");
}
