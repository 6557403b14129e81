namespace Engine;

/// <summary>Plays a chain of moves that content describes.</summary>
public sealed class AnimationSequencer : Component
{
    [Serialized] private List<SequenceStep> steps = [];

    private Sequence? sequence;

    [Serialized] public bool PlaysOnActivation { get; set; }

    /// <summary>Seconds before the first step.</summary>
    [Serialized] public float StartDelay { get; set; }

    public bool IsPlaying => sequence is { IsPlaying: true };

    /// <summary>From the beginning, whatever it did before.</summary>
    public void Play(Action? onComplete = null)
    {
        sequence?.Kill();
        foreach (var step in steps) step.Prepare();

        sequence = new Sequence();
        sequence.SetTarget(this).SetDelay(StartDelay).OnComplete(onComplete);
        var (begin, end) = (0f, 0f);
        foreach (var step in steps)
        {
            if (!step.Together) begin = end;
            sequence.Insert(begin + step.Delay, step.CreateTween());
            end = Math.Max(end, begin + step.Delay + step.Seconds * Math.Max(1, step.Loops));
        }
    }

    public void Pause()
    {
        if (sequence is not null) sequence.IsPaused = true;
    }

    public void Continue()
    {
        if (sequence is not null) sequence.IsPaused = false;
    }

    /// <summary>Stops and shows everything as the content gave it.</summary>
    public void Rewind()
    {
        sequence?.Kill();
        foreach (var step in steps) step.Reset();
    }

    /// <summary>Jumps to the end; the callback runs.</summary>
    public void Complete() => Kill(complete: true);

    /// <summary>Stops where it is, or at the end.</summary>
    public void Kill(bool complete = false) => sequence?.Kill(complete);

    protected internal override void OnCreated() => steps.RemoveAll(step => !step.TryRemember(Owner));

    protected internal override void OnActivated()
    {
        if (PlaysOnActivation) Play();
    }
}
