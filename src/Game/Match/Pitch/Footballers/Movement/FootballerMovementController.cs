using System.Collections;
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Moves a footballer outside of rounds, and knows where he is at home.</summary>
public sealed class FootballerMovementController : Component
{
    private const float Arrival = 0.1f;

    private Vector3 originalPosition;
    private Action<FootballerMovementController>? callback;
    private RoutineHandle? moving;

    public bool IsMoving { get; private set; }

    public void SetOriginalPosition(Vector3 position) => originalPosition = position;

    public void ResetPositionTo() => Transform.Position = originalPosition;

    /// <summary>Keeps up with the target until he is stopped, also after he has reached it.</summary>
    /// <param name="target">Where to.</param>
    /// <param name="speed">Units in a second.</param>
    /// <param name="callback">Called when he has arrived, with those of moves that were cut short.</param>
    public void MoveTowards(Transform target, float speed, Action<FootballerMovementController>? callback)
    {
        Stop();
        this.callback += callback;
        IsMoving = true;
        moving = StartRoutine(MoveTo(target, speed));
    }

    /// <summary>On and on.</summary>
    public void MoveTowards(Vector3 direction, float speed)
    {
        Stop();
        callback = null;
        IsMoving = true;
        moving = StartRoutine(MoveAlong(direction, speed));
    }

    public void Stop()
    {
        moving?.Stop();
        moving = null;
    }

    public Task WaitUntilCompletion() => Wait.Until(() => !IsMoving, DestroyedToken);

    protected override void OnDestroyed() => Stop();

    private IEnumerator MoveTo(Transform target, float speed)
    {
        while (target.Exists())
        {
            Step((target.Position - Transform.Position).Direction(), speed);
            if (Vector3.Distance(Transform.Position, target.Position) <= Arrival) OnMovementComplete();
            yield return null;
        }
    }

    private IEnumerator MoveAlong(Vector3 direction, float speed)
    {
        while (true)
        {
            Step(direction, speed);
            yield return null;
        }
    }

    private void Step(Vector3 direction, float speed) => (Transform.Position, Transform.Rotation) = (Transform.Position + direction * speed * Time.Delta, Quaternion.Identity);

    private void OnMovementComplete()
    {
        IsMoving = false;
        var waiting = callback;
        callback = null;
        waiting.RaiseGuarded(this, this);
    }
}
