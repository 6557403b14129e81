using System.Numerics;

namespace Engine;

/// <summary>One move of an <see cref="AnimationSequencer"/>. Without From it starts at the present value, without To it ends at the one that the content gave.</summary>
[Serialized]
public abstract class SequenceStep
{
    /// <summary>Null: the sequencer's own object.</summary>
    public SceneObject? Target;

    /// <summary>Begins together with the step before it instead of after it.</summary>
    public bool Together;

    public float Delay;
    public float Seconds = 0.25f;
    public Ease Ease = Ease.OutQuad;

    /// <summary>Negative: for ever.</summary>
    public int Loops = 1;
    public LoopType LoopType = LoopType.Yoyo;

    /// <summary>Learns the values that the content gave. False, and an error, when the object has nothing that the step could move.</summary>
    internal bool TryRemember(SceneObject owner)
    {
        try
        {
            Remember(Target ?? owner);
            return true;
        }
        catch (Exception e) when (e is InvalidCastException or InvalidOperationException)
        {
            Log.Error($"{GetType().Name} cannot move \"{(Target ?? owner).Path}\": {e.Message}");
            return false;
        }
    }

    /// <summary>Shows the values that the content gave.</summary>
    internal abstract void Reset();

    /// <summary>Shows the start before the step's turn comes.</summary>
    internal abstract void Prepare();

    internal abstract Tween CreateTween();

    private protected abstract void Remember(SceneObject thing);
}

public abstract class SequenceStep<T> : SequenceStep where T : struct
{
    public T? From;
    public T? To;

    private SceneObject thing = null!;
    private T own;

    internal override void Reset() => Write(thing, own);

    internal override void Prepare()
    {
        if (From is { } start) Write(thing, Around(own, start));
    }

    internal override Tween CreateTween()
    {
        var (start, end) = (own, To is { } to ? Around(own, to) : own);
        return new Tween(Seconds, () => start = From is { } from ? Around(own, from) : Read(thing), t => Write(thing, Lerp(start, end, t))).SetEase(Ease).SetLoops(Loops, LoopType);
    }

    private protected override void Remember(SceneObject thing) => (this.thing, own) = (thing, Read(thing));

    protected abstract T Read(SceneObject thing);

    protected abstract void Write(SceneObject thing, T value);

    protected abstract T Lerp(T from, T to, float t);

    /// <summary>Places count from the object's own.</summary>
    protected virtual T Around(T own, T value) => value;
}

/// <summary>For what lies on a canvas. From and To are distances from the object's own place.</summary>
public sealed class MoveStep : SequenceStep<Vector2>
{
    protected override Vector2 Read(SceneObject thing) => ((RectTransform)thing.Transform).AnchoredPosition;

    protected override void Write(SceneObject thing, Vector2 value) => ((RectTransform)thing.Transform).AnchoredPosition = value;

    protected override Vector2 Lerp(Vector2 from, Vector2 to, float t) => Vector2.Lerp(from, to, t);

    protected override Vector2 Around(Vector2 own, Vector2 value) => own + value;
}

/// <summary>All directions alike; what is flat keeps its depth.</summary>
public sealed class ScaleStep : SequenceStep<float>
{
    protected override float Read(SceneObject thing) => thing.Transform.LocalScale.X;

    protected override void Write(SceneObject thing, float value) => thing.Transform.LocalScale = new Vector3(value, value, thing.Transform is RectTransform ? 1 : value);

    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);
}

/// <summary>In degrees, against the clock.</summary>
public sealed class TurnStep : SequenceStep<float>
{
    protected override float Read(SceneObject thing)
    {
        var right = Vector3.Transform(Vector3.UnitX, thing.Transform.LocalRotation);
        return float.RadiansToDegrees(MathF.Atan2(right.Y, right.X));
    }

    protected override void Write(SceneObject thing, float value) => thing.Transform.LocalRotation = Rotations.Euler(0, 0, value);

    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);
}

/// <summary>The opacity of a canvas group or, without one, of the object's graphic.</summary>
public sealed class FadeStep : SequenceStep<float>
{
    protected override float Read(SceneObject thing) => thing.GetComponent<CanvasGroup>()?.Alpha ?? GraphicOf(thing).Alpha;

    protected override void Write(SceneObject thing, float value)
    {
        if (thing.GetComponent<CanvasGroup>() is { } group) group.Alpha = value;
        else GraphicOf(thing).Alpha = value;
    }

    protected override float Lerp(float from, float to, float t) => float.Lerp(from, to, t);

    private static Graphic GraphicOf(SceneObject thing) => thing.GetComponent<Graphic>() ?? throw new InvalidOperationException("it has neither a canvas group nor a graphic.");
}

/// <summary>Shows or hides the object at the step's end.</summary>
public sealed class ShowStep : SequenceStep<bool>
{
    protected override bool Read(SceneObject thing) => thing.ActiveSelf;

    protected override void Write(SceneObject thing, bool value) => thing.SetActive(value);

    protected override bool Lerp(bool from, bool to, float t) => t < 1 ? from : to;
}

/// <summary>Triggers the object's <see cref="AnimationCallback"/>: the animation has come this far.</summary>
public sealed class EventStep : SequenceStep
{
    public string Event = "";

    private SceneObject thing = null!;

    public EventStep() => Seconds = 0;

    internal override void Remember(SceneObject owner) => thing = Target ?? owner;

    internal override void Reset() { }

    internal override void Prepare() { }

    internal override Tween CreateTween() => new Tween(Seconds, null, null).OnComplete(() => thing.GetComponent<AnimationCallback>()?.Trigger(Event));
}
