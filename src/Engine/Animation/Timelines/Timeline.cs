namespace Engine;

/// <summary>What happens when: tracks side by side, each for one object that the <see cref="TimelinePlayer"/> binds to it. Written as content.</summary>
public sealed class Timeline : DataAsset
{
    /// <summary>The least length; the last thing on a track may come later.</summary>
    [Serialized] public float Seconds { get; private set; }

    /// <summary>Where the impatient may jump ahead: see <see cref="TimelinePlayer.Hurry"/>.</summary>
    [Serialized] public List<TimelineSkip> Skips { get; private set; } = [];

    [Serialized] public List<TimelineTrack> Tracks { get; private set; } = [];
}

[Serialized]
public sealed class TimelineSkip
{
    public float From, To;
}

[Serialized]
public abstract class TimelineTrack
{
    public string Name = "";

    /// <param name="player">Knows the other objects that the track names.</param>
    internal abstract void AddTo(Sequence sequence, SceneObject bound, TimelinePlayer player);

    /// <summary>The same track for one bound object, with what it must remember of it.</summary>
    internal virtual TimelineTrack For(SceneObject bound) => this;

    /// <summary>Shows the bound object as it was before.</summary>
    internal virtual void Reset() { }
}

/// <summary>Moves, turns, scales, fades, shows and hides the object. Each step's delay counts from the timeline's start.</summary>
public sealed class MotionTrack : TimelineTrack
{
    public List<SequenceStep> Steps = [];

    internal override TimelineTrack For(SceneObject bound)
    {
        var copy = TreeCopier.CopyRecord(this);
        copy.Steps.RemoveAll(step => !step.TryRemember(bound));
        return copy;
    }

    internal override void AddTo(Sequence sequence, SceneObject bound, TimelinePlayer player)
    {
        // The first step of a kind decides how the object looks until then.
        foreach (var step in Enumerable.Reverse(Steps)) step.Prepare();
        foreach (var step in Steps) sequence.Insert(step.Delay, step.CreateTween());
    }

    internal override void Reset()
    {
        foreach (var step in Steps) step.Reset();
    }
}

/// <summary>Leads the object's animator from state to state.</summary>
public sealed class AnimatorTrack : TimelineTrack
{
    public List<AnimatorMoment> Moments = [];

    internal override void AddTo(Sequence sequence, SceneObject bound, TimelinePlayer player)
    {
        if (bound.GetComponent<Animator>() is not { } animator) Log.Error($"\"{bound.Path}\" has no animator for the track \"{Name}\".");
        else foreach (var moment in Moments) sequence.InsertCallback(moment.At, () => animator.CrossFade(Animator.Hash(moment.State), moment.Fade));
    }
}

[Serialized]
public sealed class AnimatorMoment
{
    public float At;
    public string State = "";

    /// <summary>Seconds in which the body passes from the motion before.</summary>
    public float Fade;
}

/// <summary>Calls operations of the object's components: those marked as <see cref="SignalAttribute"/>.</summary>
public sealed class SignalTrack : TimelineTrack
{
    public List<SignalMoment> Moments = [];

    internal override void AddTo(Sequence sequence, SceneObject bound, TimelinePlayer player)
    {
        foreach (var moment in Moments) sequence.InsertCallback(moment.At, () => SignalAttribute.Send(bound, moment.Call, moment.Value));
    }
}

[Serialized]
public sealed class SignalMoment
{
    public float At;
    public string Call = "";

    /// <summary>For an operation that takes one.</summary>
    public bool? Value;
}
