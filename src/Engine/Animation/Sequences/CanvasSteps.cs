/*
 * Sequence steps that move, turn and fade objects. The base class calls Read to learn the
 * content's value, and Write to show the start, each tween frame and the reset. Only MoveStep
 * counts From and To from that value; the others take them as they are.
 */
using System.Numerics;

namespace Engine;

/// <summary>For what lies on a canvas. From and To are distances from the object's own place.</summary>
public sealed class MoveStep : SequenceStep<Vector2>
{
    /// <summary>
    /// An object without a RectTransform fails this cast; TryRemember catches that, logs it, and
    /// the sequencer drops the step.
    /// </summary>
    protected override Vector2 Read(SceneObject thing) => ((RectTransform)thing.Transform).AnchoredPosition;

    protected override void Write(SceneObject thing, Vector2 value) => ((RectTransform)thing.Transform).AnchoredPosition = value;

    protected override Vector2 Lerp(Vector2 from, Vector2 to, float t) => Vector2.Lerp(from, to, t);

    protected override Vector2 Around(Vector2 own, Vector2 value) => own + value;
}

/// <summary>In degrees, against the clock.</summary>
public sealed class TurnStep : SequenceStep<float>
{
    protected override float Read(SceneObject thing)
    {
        var right = Vector3.Transform(Vector3.UnitX, thing.Transform.LocalRotation);
        // The angle lies between -180 and 180, so a rotation of 270 reads as -90.
        return float.RadiansToDegrees(MathF.Atan2(right.Y, right.X));
    }

    /// <summary>
    /// Sets the whole rotation, so any tilt about x or y is lost.
    /// </summary>
    protected override void Write(SceneObject thing, float value) => thing.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(value));

    /// <summary>
    /// Plain numbers, not the shortest way: 0 to 720 makes two full turns.
    /// </summary>
    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);
}

/// <summary>The opacity of a canvas group or, without one, of the object's graphic.</summary>
public sealed class FadeStep : SequenceStep<float>
{
    private CanvasGroup? group;
    private Graphic? graphic;

    /// <summary>
    /// Must run before Write, which uses the component found here; remembering the step sees to
    /// that.
    /// </summary>
    protected override float Read(SceneObject thing)
    {
        group = thing.GetComponent<CanvasGroup>();
        graphic = group is null ? GraphicOf(thing) : null;
        return group?.Alpha ?? graphic!.Alpha;
    }

    protected override void Write(SceneObject thing, float value)
    {
        if (group is not null) group.Alpha = value;
        else graphic!.Alpha = value;
    }

    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);

    private static Graphic GraphicOf(SceneObject thing) => thing.GetComponent<Graphic>() ?? throw new InvalidOperationException("it has neither a canvas group nor a graphic.");
}
