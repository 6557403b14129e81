using System.Numerics;
using Engine;
using Game.Match.Modes;

namespace Game.Match.Pitch;

/// <summary>Turns a footballer outside of rounds.</summary>
public sealed class FootballerRotateController : Component
{
    private Action<FootballerRotateController>? callback;
    private Vector3 lastTargetDirection;

    [Serialized] public Transform ModelTransform { get; private set; } = null!;

    public bool IsRotating { get; private set; }

    /// <summary>Remembers what to turn to.</summary>
    /// <param name="target">Whom or what.</param>
    /// <param name="callback">Called when he has turned.</param>
    public void LookAt(Transform target, Action<FootballerRotateController>? callback) => LookAt(target.Position, callback);

    public void LookAt(Vector3 position, Action<FootballerRotateController>? callback)
    {
        lastTargetDirection = position - ModelTransform.Position;
        this.callback += callback;
        IsRotating = true;
    }

    /// <summary>Degrees to the right that are missing, or that this frame brings.</summary>
    /// <param name="from">The direction that he looks in.</param>
    /// <param name="limit">True: only this frame's part, which gets smaller with the way that is left.</param>
    public float GetAngle(Vector3 from, bool limit)
    {
        var angle = AngleTo(from, lastTargetDirection);
        if (!limit) return angle;
        var step = MathF.Abs(angle) / GameplayManager.Instance!.GameSettings.FootballerRotateDuration * Time.Delta;
        return MathF.CopySign(MathF.Min(step, MathF.Abs(angle)), angle);
    }

    public void InstantlyRotate()
    {
        ModelTransform.Rotation = Rotations.Euler(0, GetAngle(ModelTransform.Forward, false), 0) * ModelTransform.Rotation;
        OnRotationComplete();
    }

    /// <param name="complete">False changes nothing.</param>
    public void Stop(bool complete)
    {
        if (complete) InstantlyRotate();
    }

    /// <summary>Degrees between two directions; above 0 when the way goes to the right, seen from above.</summary>
    internal static float AngleTo(Vector3 from, Vector3 to)
    {
        var lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        if (lengths < 1e-15f) return 0;
        var angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / lengths, -1, 1)));
        return Vector3.Cross(from, to).Y < 0 ? -angle : angle;
    }

    protected override void OnStarted() => IsRotating = true;

    private void OnRotationComplete()
    {
        IsRotating = false;
        var waiting = callback;
        callback = null;
        waiting.RaiseGuarded(this, this);
    }
}
