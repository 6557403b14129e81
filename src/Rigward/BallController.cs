using System.Numerics;
using Engine;

namespace Rigward;

public enum BallState { Start, Owned, Disputed, Shot, Finish }

/// <summary>
/// Leads the ball along a line of owners that is known before a round plays: it lies at its owner's feet, flies to the next when he lets
/// it go, and belongs to whoever of them reaches it.
/// </summary>
[Serialized]
public sealed class BallController
{
    private const float CatchUp = 12;

    public Transform Ball = null!;
    public IPuppetBallMover? ballMover;
    public float minDistanceForPossession = 0.5f;
    public float shootVelocity = 3;
    public float passVelocity = 2;
    public float handPassVelocity = 1;

    private readonly List<BallOwner> ownerWaitingLine = [];
    private AnimatorController? goalkeeper;
    private int index = -1;

    /// <summary>How far the ball still is from where its new owner wants it.</summary>
    private Vector3 behind;

    /// <summary>Of the ball's last move; zero when it had no way to go.</summary>
    public Vector3 MoveDirection { get; private set; }

    public BallState state { get; private set; }

    public BallOwner? CurrentOwner => At(index);

    public BallOwner? NextOwner => At(index + 1);

    private bool IsLast => index == ownerWaitingLine.Count - 1;

    public async Task Init(IEnumerable<Transform> targets, AnimatorController? goalkeeper, PuppetLookup puppetLookup, CancellationToken cancellation)
    {
        await Reset(cancellation);
        this.goalkeeper = goalkeeper;
        ownerWaitingLine.Clear();
        foreach (var target in targets)
        {
            if (ownerWaitingLine.Count > 0 && ownerWaitingLine[^1].Position == target) continue;
            var puppet = puppetLookup.TryGetPuppet(target.InstanceId, out var found) ? found : null;
            ownerWaitingLine.Add(new BallOwner(target, puppet?.AnimatorController));
        }
    }

    /// <summary>Waits until the last round's goalkeeper has ended what he does.</summary>
    public async Task Reset(CancellationToken cancellation)
    {
        (index, state) = (-1, BallState.Start);
        if (!goalkeeper.Exists()) return;
        goalkeeper.HasBall = false;
        if (goalkeeper.IsActive) await Wait.Until(() => !goalkeeper.Exists() || !goalkeeper.IsActive, cancellation);
    }

    public void RequestBall(Puppet requester)
    {
        if (IsOwner(CurrentOwner, requester)) Log.Info($"[BallController] {requester.FieldPosition} already has the ball!");
        else if (IsOwner(NextOwner, requester)) Advance();
        else if (state == BallState.Disputed && IsOwner(At(index + 2), requester))
        {
            // Whoever should have had it came too late for the pass, and loses it here.
            index++;
            Advance();
        }
        else Log.Error($"[BallController] {requester.FieldPosition} is not the next in line.!");
    }

    public void ReleaseBall(Puppet requester)
    {
        // He came back to his place too late to touch the pass: without him the ball would lie there for the rest of the round.
        if (state == BallState.Disputed && IsOwner(NextOwner, requester)) Advance();
        if (!IsOwner(CurrentOwner, requester))
        {
            Log.Error($"[BallController] {requester.FieldPosition} does not have the ball!");
            return;
        }
        requester.AnimatorController.HasBall = false;
        if (NextOwner is not { } next) return;
        if (next is { IsFootballer: true, FieldPosition: FieldPosition.GoalKeeper })
        {
            MoveTo(next.BallPosition, shootVelocity, Ease.OutSine);
            BeginShot();
            return;
        }
        if (next.IsFootballer)
        {
            MoveTo(next.NodePosition with { Y = Ball.Position.Y }, passVelocity, Ease.OutSine);
        }
        else
        {
            index++;
            if (IsLast) MoveTo(next.Position.Position, shootVelocity, Ease.OutSine);
            else MoveTo(next.Position.Position, handPassVelocity, Ease.OutCirc);
        }
        if (IsLast) BeginShot();
        else state = BallState.Disputed;
    }

    /// <param name="onlyVertical">Along the pitch alone.</param>
    public float GetDistanceToBall(Vector3 position, bool onlyVertical = false) =>
        onlyVertical ? MathF.Abs(Ball.Position.Z - position.Z) : Vector3.Distance(Ball.Position, position);

    public void Finish()
    {
        if (CurrentOwner?.Animator is { } owner && owner.Exists()) owner.HasBall = false;
        state = BallState.Finish;
    }

    /// <summary>Each frame.</summary>
    public void Update()
    {
        if (ownerWaitingLine.Count == 0) return;
        switch (state)
        {
            case BallState.Start:
                state = BallState.Disputed;
                break;
            case BallState.Owned:
                Carry();
                break;
            case BallState.Disputed:
                AwaitOwner();
                break;
            case BallState.Shot:
                UpdateBallDistance(goalkeeper);
                break;
            case BallState.Finish:
                break;
            default:
                throw new InvalidOperationException($"The ball has no state {state}.");
        }
    }

    private static bool IsOwner(BallOwner? owner, Puppet puppet) => owner?.Animator is { } animator && animator == puppet.AnimatorController;

    private BallOwner? At(int place) => place >= 0 && place < ownerWaitingLine.Count ? ownerWaitingLine[place] : null;

    private void BeginShot()
    {
        state = BallState.Shot;
        if (goalkeeper.Exists()) goalkeeper.IsShotAt = true;
    }

    private void Carry()
    {
        if (CurrentOwner is not { Animator: { } owner } current || !owner.Exists()) return;
        behind *= MathF.Exp(-CatchUp * Time.Delta);
        Ball.Position = current.BallPosition + behind;
        owner.BallDistance = 0;
        if (NextOwner is not { Animator: { } receiver } next || !receiver.Exists()) return;
        owner.TargetDistance = receiver.TargetDistance = Vector3.Distance(current.BallPosition, next.BallPosition);
        UpdateBallDistance(receiver);
    }

    private void AwaitOwner()
    {
        if (NextOwner is not { Animator: { } animator } next || !animator.Exists()) UpdateBallDistance(goalkeeper);
        else if (GetDistanceToBall(next.BallPosition) < minDistanceForPossession) Advance();
        else UpdateBallDistance(animator);
    }

    private void Advance()
    {
        if (CurrentOwner?.Animator is { } former) former.HasBall = false;
        if (NextOwner is null)
        {
            Log.Error("[BallController] There are no more ball targets!");
            return;
        }
        index++;
        if (CurrentOwner is { Animator: { } owner } current)
        {
            owner.HasBall = true;
            // From here he leads it: its flight must not go on without him.
            MoveTo(Ball.Position, passVelocity, Ease.OutSine);
            behind = Ball.Position - current.BallPosition;
        }
        state = BallState.Owned;
    }

    private void UpdateBallDistance(AnimatorController? animator)
    {
        if (animator.Exists()) animator.BallDistance = GetDistanceToBall(animator.BallBone.Position, animator == goalkeeper);
    }

    private void MoveTo(Vector3 end, float velocity, Ease ease)
    {
        var way = end - Ball.Position;
        MoveDirection = way.Direction();
        ballMover?.MoveTo(end, way.Length() / velocity, false, ease);
    }
}
