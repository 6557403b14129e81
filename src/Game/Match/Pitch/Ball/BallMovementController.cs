using System.Numerics;
using Engine;
using Rigward;

namespace Game.Match.Pitch;

/// <summary>Moves the ball from place to place, and hands it to footballers.</summary>
public class BallMovementController : Component, IPuppetBallMover
{
    /// <summary>The ball on the centre spot.</summary>
    public static readonly Vector3 CenterField = new(0, 0.1f, 0);

    [Serialized] private Ease ease = Ease.OutSine;

    private Tween? moveTween;
    private Action<BallMovementController>? callback;

    [Serialized] public Transform Ball { get; private set; } = null!;
    [Serialized] public MeshRenderer MeshRenderer { get; private set; } = null!;

    /// <summary>Until a move has come to its end.</summary>
    public bool IsMoving => moveTween is not null;

    /// <summary>Of the last move; zero when it had no way to go.</summary>
    public Vector3 MoveDirection { get; private set; }

    /// <summary>Raised at the beginning of every stop; every move begins with one.</summary>
    public event Action? OnStop;

    public virtual void MoveTo(Vector3 endPosition, float duration, bool isSpeedBased, Ease ease) => MoveTo(endPosition, duration, isSpeedBased, ease, null);

    public virtual void Center()
    {
        Stop(false);
        Ball.Position = CenterField;
    }

    /// <param name="complete">True: the ball jumps to the end of its move, and whoever waits for that is told.</param>
    public virtual void Stop(bool complete)
    {
        OnStop.RaiseGuarded(this);
        moveTween?.Kill(complete);
    }

    public void MoveTo(BallMovementData data, Action<BallMovementController>? callback = null) =>
        MoveTo(data.EndValue, data.Duration, data.IsSpeedBased, data.Ease, callback);

    /// <param name="callback">Called when a move has come to its end: this one, or a later one that cut it short.</param>
    public void MoveTo(Vector3 endValue, float duration, bool isSpeedBased, Ease? ease, Action<BallMovementController>? callback)
    {
        Stop(false);
        this.callback += callback;
        var way = endValue - Ball.Position;
        MoveDirection = way.Direction();
        Ball.Owner.SetParent(null);
        MeshRenderer.Enabled = true;
        var seconds = isSpeedBased ? way.Length() / MathF.Max(duration, 1e-3f) : duration;
        moveTween = Ball.MoveTo(endValue, seconds).SetEase(ease ?? this.ease).OnComplete(Complete);
    }

    /// <param name="resetLocalPosition">Puts the ball over the parent's middle, at its own height.</param>
    public void SetBallParent(Transform parent, bool resetLocalPosition)
    {
        Ball.Owner.SetParent(parent.Owner);
        if (!resetLocalPosition) return;
        Ball.LocalPosition = new Vector3(0, Ball.LocalPosition.Y, 0);
        Ball.LocalRotation = Quaternion.Identity;
    }

    protected override void OnDestroyed() => Stop(false);

    private void Complete()
    {
        moveTween = null;
        var waiting = callback;
        callback = null;
        waiting.RaiseGuarded(this, this);
    }
}
