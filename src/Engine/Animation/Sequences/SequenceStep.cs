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
