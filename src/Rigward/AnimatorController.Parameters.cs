/*
 * Exposes the animator's parameters as properties, each bound to a hash from AnimatorParameter.
 * The animator holds the values and nothing is cached here, so a change made by the graph shows at
 * the next read. Bools pass through Get and Set, or through SetAction when the write must also be
 * recorded in LastAction. Integers and floats go straight to the animator.
 */
using Engine;

namespace Rigward;

/// <summary>The animator's parameters by name.</summary>
public sealed partial class AnimatorController
{
    public bool HasBall { get => Get(AnimatorParameter.HasBall); set => Set(AnimatorParameter.HasBall, value); }
    /// <summary>
    /// WhileAnimationRunningAsync raises it and then waits for it to fall.
    /// </summary>
    public bool IsActive { get => Get(AnimatorParameter.IsActive); set => Set(AnimatorParameter.IsActive, value); }
    public bool IsComplete { get => Get(AnimatorParameter.IsComplete); set => Set(AnimatorParameter.IsComplete, value); }
    public bool IsGoalKeeper { get => Get(AnimatorParameter.IsGoalKeeper); set => Set(AnimatorParameter.IsGoalKeeper, value); }
    public bool IsPreparing { get => Get(AnimatorParameter.IsPreparing); set => Set(AnimatorParameter.IsPreparing, value); }
    public bool IsSuccessful { get => Get(AnimatorParameter.IsSuccessful); set => Set(AnimatorParameter.IsSuccessful, value); }
    public bool IsShotAt { get => Get(AnimatorParameter.IsShotAt); set => Set(AnimatorParameter.IsShotAt, value); }
    public bool Mirror { get => Get(AnimatorParameter.Mirror); set => Set(AnimatorParameter.Mirror, value); }

    // Whoever writes one of these also notes it as the last action.
    public bool HasFailed { get => Get(AnimatorParameter.HasFailed); set => SetAction(AnimatorParameter.HasFailed, value); }
    public bool IsCelebrating { get => Get(AnimatorParameter.IsCelebrating); set => SetAction(AnimatorParameter.IsCelebrating, value); }
    public bool IsDefending { get => Get(AnimatorParameter.IsDefending); set => SetAction(AnimatorParameter.IsDefending, value); }
    public bool IsDodging { get => Get(AnimatorParameter.IsDodging); set => SetAction(AnimatorParameter.IsDodging, value); }
    public bool IsMerging { get => Get(AnimatorParameter.IsMerging); set => SetAction(AnimatorParameter.IsMerging, value); }
    public bool IsPassing { get => Get(AnimatorParameter.IsPassing); set => SetAction(AnimatorParameter.IsPassing, value); }
    public bool IsReceiving { get => Get(AnimatorParameter.IsReceiving); set => SetAction(AnimatorParameter.IsReceiving, value); }
    public bool IsKickingOff { get => Get(AnimatorParameter.IsKickingOff); set => SetAction(AnimatorParameter.IsKickingOff, value); }
    public bool IsShooting { get => Get(AnimatorParameter.IsShooting); set => SetAction(AnimatorParameter.IsShooting, value); }
    public bool IsStealing { get => Get(AnimatorParameter.IsStealing); set => SetAction(AnimatorParameter.IsStealing, value); }
    public bool IsStopping { get => Get(AnimatorParameter.IsStopping); set => SetAction(AnimatorParameter.IsStopping, value); }
    public bool IsTurningOver { get => Get(AnimatorParameter.IsTurningOver); set => SetAction(AnimatorParameter.IsTurningOver, value); }

    /// <summary>
    /// Holds an instance id, as do the other focus values, Opponent and Teammate; 0 names nothing.
    /// The integer and float properties do not check the animator first, so it must exist when they
    /// are used.
    /// </summary>
    public int LookFocus { get => Animator.GetInteger(AnimatorParameter.LookFocus); set => Animator.SetInteger(AnimatorParameter.LookFocus, value); }
    public int GoalFocus { get => Animator.GetInteger(AnimatorParameter.GoalFocus); set => Animator.SetInteger(AnimatorParameter.GoalFocus, value); }
    public int Opponent { get => Animator.GetInteger(AnimatorParameter.Opponent); set => Animator.SetInteger(AnimatorParameter.Opponent, value); }
    public int RunFocus { get => Animator.GetInteger(AnimatorParameter.RunFocus); set => Animator.SetInteger(AnimatorParameter.RunFocus, value); }
    public int Teammate { get => Animator.GetInteger(AnimatorParameter.Teammate); set => Animator.SetInteger(AnimatorParameter.Teammate, value); }
    public int ShootSide { get => Animator.GetInteger(AnimatorParameter.ShootSide); set => Animator.SetInteger(AnimatorParameter.ShootSide, value); }
    /// <summary>
    /// The hash of the action flag written last, or 0 after a full Reset.
    /// </summary>
    public int LastAction { get => Animator.GetInteger(AnimatorParameter.LastAction); set => Animator.SetInteger(AnimatorParameter.LastAction, value); }

    public float Distance { get => Animator.GetFloat(AnimatorParameter.Distance); set => Animator.SetFloat(AnimatorParameter.Distance, value); }
    public float Velocity { get => Animator.GetFloat(AnimatorParameter.Velocity); set => Animator.SetFloat(AnimatorParameter.Velocity, value); }
    /// <summary>
    /// Has several writers: Kickoff and Defend measure from the puppet's own position, while
    /// BallController measures from the ball bone, for its goalkeeper along Z alone, and gives the
    /// carrier 0.
    /// </summary>
    public float BallDistance { get => Animator.GetFloat(AnimatorParameter.BallDistance); set => Animator.SetFloat(AnimatorParameter.BallDistance, value); }
    /// <summary>
    /// BallController writes the same value to the carrier and to the next receiver: the distance
    /// between their ball bones.
    /// </summary>
    public float TargetDistance { get => Animator.GetFloat(AnimatorParameter.TargetDistance); set => Animator.SetFloat(AnimatorParameter.TargetDistance, value); }

    private bool IsAnimatorValid => Animator.Exists();

    /// <summary>
    /// Reads false without a valid animator, so a wait for a flag to fall ends instead of hanging.
    /// </summary>
    private bool Get(int parameter) => IsAnimatorValid && Animator.GetBool(parameter);

    private void Set(int parameter, bool value)
    {
        if (IsAnimatorValid) Animator.SetBool(parameter, value);
    }

    /// <summary>
    /// Writing false is recorded too: when KickoffAction arrives and clears IsKickingOff,
    /// LastAction becomes the hash of IsKickingOff. Where several flags are written in a row, the
    /// last write decides what LastAction holds.
    /// </summary>
    private void SetAction(int parameter, bool value)
    {
        if (!IsAnimatorValid) return;
        Animator.SetBool(parameter, value);
        LastAction = parameter;
    }
}
