/*
 * Turns orders such as pass, shoot or defend into animator parameters; the graph plays the
 * motions. Actions call the order methods, most of which set one action flag plus the ids of those
 * involved, and some of which first clear older flags through Reset. Ids are resolved back to
 * transforms by TryGetTransform, using the lookup received in Initialize.
 * WhileAnimationRunningAsync lets a caller wait for the end of a motion, and OnFrame blends the
 * exhausted layer on its own.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

namespace Rigward;

/// <summary>Tells a puppet what to do, by the parameters of its animator.</summary>
public sealed partial class AnimatorController : Component
{
    private const int ExhaustedLayer = 1;

    /// <summary>As far as footballers leap or fall to the side.</summary>
    private const float SideStep = 0.7f;

    /// <summary>
    /// Seconds since the exhausted look was last switched on or off.
    /// </summary>
    private float exhaustedTransitionTimer;
    private bool wasShowingExhausted;

    [Serialized] public Animator Animator { get; private set; } = null!;
    [Serialized] public Puppet Puppet { get; private set; } = null!;

    /// <summary>What the way of its motions moves.</summary>
    [Serialized] public Transform PositionTarget { get; private set; } = null!;

    [Serialized] public Transform RotationTarget { get; private set; } = null!;

    /// <summary>Where the ball lies while it is his.</summary>
    [Serialized] public Transform BallBone { get; private set; } = null!;

    /// <summary>
    /// Usable before Initialize, which replaces the shared instance with the round's own lookup.
    /// </summary>
    public PuppetLookup PuppetLookup { get; private set; } = PuppetLookup.Instance;
    /// <summary>
    /// Null until Initialize, so its users here check for that.
    /// </summary>
    public BallController? BallController { get; private set; }

    public bool IsExhausted { get; set; }

    /// <summary>After it he winds down.</summary>
    public bool IsLastAction { get; set; }

    /// <summary>
    /// Goalkeepers and anyone busy with the ball, a steal, a celebration or a failure do not show
    /// it, even while IsExhausted stays true.
    /// </summary>
    public bool ShouldShowExhausted => IsExhausted && !IsGoalKeeper && !HasBall && !IsStealing && !IsReceiving && !IsPassing && !IsShooting && !IsCelebrating && !HasFailed;

    public void Initialize(PuppetLookup puppetLookup, BallController ballController, Quaternion rotation)
    {
        RotationTarget.Rotation = rotation;
        (PuppetLookup, BallController) = (puppetLookup, ballController);
        IsGoalKeeper = Puppet.FieldPosition == FieldPosition.GoalKeeper;
    }

    /// <param name="complete">True: also ends what he is doing.</param>
    public void Reset(bool complete)
    {
        if (!IsAnimatorValid) return;
        // HasBall is not cleared, so a shooter still has the ball after the Reset in Shoot.
        IsCelebrating = IsComplete = IsDefending = IsKickingOff = IsPassing = IsShooting = IsStealing = IsSuccessful = false;
        // Clearing an action flag also records it, so after a partial reset LastAction holds the
        // hash of IsReceiving until another action flag is written.
        IsReceiving = false;
        IsLastAction = Mirror = false;
        Opponent = Teammate = 0;
        if (!complete) return;
        IsActive = IsStopping = false;
        // Must come last, since clearing IsStopping has just written LastAction.
        LastAction = 0;
    }

    /// <summary>
    /// Resets in both cases, also when preparation ends.
    /// </summary>
    public void Prepare(bool value)
    {
        Reset(false);
        IsPreparing = value;
    }

    public void Kickoff()
    {
        Reset(false);
        IsKickingOff = true;
        // Gives the graph a current distance at once, without waiting for BallController to write
        // one.
        MeasureBallDistance();
    }

    /// <summary>
    /// The id may be a puppet's or that of a registered transform, as TryGetTransform looks for
    /// both. There is no Reset here, so the other flags stay as they were.
    /// </summary>
    public void Pass(int targetInstanceID)
    {
        IsPassing = true;
        Teammate = RunFocus = targetInstanceID;
    }

    public void Receive() => IsReceiving = true;

    public void Steal(Puppet opponent, bool successful)
    {
        IsStealing = true;
        IsSuccessful = successful;
        Opponent = opponent.InstanceId;
    }

    public void TurnOver(int opponentInstanceID)
    {
        ChooseSide();
        // Cleared before IsTurningOver is set; the other way round, LastAction would name
        // IsStopping.
        IsStopping = false;
        IsTurningOver = true;
        Opponent = opponentInstanceID;
    }

    /// <summary>The motion that follows leads aside, to where he has more room.</summary>
    public void ChooseSide() =>
        Animator.SetFloat(AnimatorParameter.RandomMotion, RoomAt(RotationTarget.Right) < RoomAt(-RotationTarget.Right) ? 1 : 0);

    public void Shoot(Puppet goalkeeper, bool success)
    {
        // Comes first, because it would wipe the success flag and the ids set below.
        Reset(false);
        IsShooting = true;
        IsSuccessful = success;
        // For a shot this holds the opposing goalkeeper, not a teammate.
        Teammate = goalkeeper.InstanceId;
    }

    public void Defend(bool success, ShootSideOption shootSide)
    {
        Reset(false);
        SetLookToGoal();
        // Stays false until BallController begins the shot, so that the keeper does not react to
        // the ball while it is still at the shooter's foot.
        IsShotAt = false;
        IsDefending = true;
        IsSuccessful = success;
        // The animator's value is one above the enum's number, so code that compares the two must
        // allow for the shift.
        ShootSide = (int)shootSide + 1;
        MeasureBallDistance();
    }

    public void Dodge(Puppet opponent)
    {
        IsDodging = true;
        Opponent = opponent.InstanceId;
    }

    public void Celebrate(bool mirror)
    {
        Reset(false);
        IsCelebrating = IsLastAction = true;
        // Reset clears Mirror, so it can only be set afterwards.
        Mirror = mirror;
    }

    public void Fail()
    {
        Reset(false);
        HasFailed = IsLastAction = true;
    }

    public void Merge() => IsMerging = true;

    public void Stop() => IsStopping = true;

    public void LookToTarget(Transform target)
    {
        IsStopping = false;
        // Without this entry, TryGetTransform could not find the target by the id stored below.
        PuppetLookup.AddTransform(target);
        SetLookFocus(target);
        SetGoalFocus(target);
    }

    public void SetLookFocus(Transform? focus)
    {
        // A missing focus leaves the former one in place; SetGoalFocus and SetRunFocus do the
        // same.
        if (focus.Exists()) LookFocus = focus.InstanceId;
    }

    public void SetLookToGoal() => LookFocus = GoalFocus;

    public void SetGoalFocus(Transform? goalTransform)
    {
        if (goalTransform.Exists()) GoalFocus = goalTransform.InstanceId;
    }

    public void SetRunFocus(Transform? focus)
    {
        if (focus.Exists()) RunFocus = LookFocus = focus.InstanceId;
    }

    /// <summary>Makes an object there, which stays until <see cref="ResetRunFocus(Transform)"/> takes it away.</summary>
    public Transform SetRunFocus(Vector3 focusPosition)
    {
        // Each call adds another object, so the caller should keep the returned transform and hand
        // it back when the run is over.
        var focus = PuppetLookup.AddTransform(focusPosition);
        SetRunFocus(focus);
        return focus;
    }

    public void ResetRunFocus()
    {
        // TryGetTransform treats 0 as no target.
        RunFocus = 0;
        Distance = 0;
        SetLookToGoal();
    }

    /// <summary>
    /// Destroys the transform's whole owner, so pass only what SetRunFocus(Vector3) returned, not a
    /// puppet's transform. RunFocus keeps its value; the overload without parameters clears it.
    /// </summary>
    public void ResetRunFocus(Transform? focusTransform)
    {
        if (!focusTransform.Exists()) return;
        PuppetLookup.RemoveTransform(focusTransform);
        focusTransform.Owner.Destroy();
    }

    public void SetActive(bool value) => IsActive = value;

    public void SetComplete(bool value) => IsComplete = value;

    public void AddBall() => HasBall = true;

    public void RemoveBall() => HasBall = false;

    public void SetLastAction(int id) => LastAction = id;

    /// <summary>For the moment of a motion in which he touches the ball.</summary>
    [Signal] public void RequestBallAnimationEvent() => BallController?.RequestBall(Puppet);

    /// <summary>Finds what an integer parameter names; says so when it names nothing.</summary>
    public bool TryGetTransform(string instanceIDParameterName, [NotNullWhen(true)] out Transform? transform)
    {
        transform = null;
        var id = Animator.GetInteger(Animator.Hash(instanceIDParameterName));
        if (id == 0)
        {
            Log.Error($"Transform not found for '{instanceIDParameterName}'!");
            return false;
        }
        // Registered transforms are tried before puppets, so a pass to a point and a pass to a
        // teammate resolve through the same parameter.
        if (PuppetLookup.TryGetTransform(id, out transform)) return true;
        if (PuppetLookup.TryGetPuppet(id, out var puppet))
        {
            transform = puppet.Transform;
            return true;
        }
        Log.Error($"[Rigward] Could not find '{instanceIDParameterName}' with instanceID: {id} for '{Puppet.FieldPosition}' ({Puppet.Team})");
        return false;
    }

    /// <summary>Until the animator has ended the puppet's action.</summary>
    public Task WhileAnimationRunningAsync(CancellationToken cancellationToken)
    {
        if (!IsAnimatorValid) return Task.CompletedTask;
        // Raised before the wait begins, or the condition could already hold and the wait would
        // end at once.
        IsActive = true;
        return Wait.Until(() => !IsActive, cancellationToken);
    }

    protected override void OnFrame()
    {
        var showsExhausted = ShouldShowExhausted;
        if (showsExhausted != wasShowingExhausted) exhaustedTransitionTimer = 0;
        exhaustedTransitionTimer += Time.Delta;
        // The timer serves as the weight: 0.4 seconds after the change it is about 0.4, so the
        // look fades in over a second but vanishes at once.
        if (IsAnimatorValid) Animator.SetLayerWeight(ExhaustedLayer, showsExhausted ? exhaustedTransitionTimer : 0);
        wasShowingExhausted = showsExhausted;
    }

    /// <summary>How far the next footballer stands from there.</summary>
    private float RoomAt(Vector3 way)
    {
        // Squared distances are enough, as they are only compared. With no other puppet both sides
        // stay at float.MaxValue, and the tie makes ChooseSide write 0.
        var (place, room) = (PositionTarget.Position + way * SideStep, float.MaxValue);
        foreach (var other in PuppetLookup.GetAllPuppets())
            if (other != Puppet) room = MathF.Min(room, Vector3.DistanceSquared(place, other.Transform.Position));
        return room;
    }

    private void MeasureBallDistance()
    {
        if (BallController is not null) BallDistance = BallController.GetDistanceToBall(Puppet.Transform.Position);
    }
}
