namespace Engine;

/// <summary>Plays a chain of moves that content describes.</summary>
public sealed class AnimationSequencer : Component
{
    [Serialized] private List<SequenceStep> steps = [];

    private Sequence? sequence;
    private bool knowsSteps;

    [Serialized] public bool PlaysOnActivation { get; set; }

    /// <summary>Seconds before the first step. Negative: it begins in the midst of it, so that things alike do not move alike.</summary>
    [Serialized] public float StartDelay { get; set; }

    /// <summary>How fast its time goes.</summary>
    [Serialized] public float Speed { get; set; } = 1;

    /// <summary>It counts from the game's start and not from its own: what goes and comes again has moved on meanwhile, and copies move alike.</summary>
    [Serialized] public bool FollowsClock { get; set; }

    /// <summary>Seconds until the last step ends; what is repeated for ever counts once.</summary>
    public float Length => StartDelay + Arrange(static (_, _) => { });

    public bool IsPlaying => sequence is { IsPlaying: true };

    /// <summary>From the beginning, whatever it did before.</summary>
    public void Play(Action? onComplete = null)
    {
        sequence?.Kill();
        RememberSteps();
        foreach (var step in steps) step.Prepare();

        var playing = sequence = new Sequence { Speed = Speed };
        playing.SetTarget(this).SetDelay(FollowsClock ? StartDelay - Time.Now * Speed : StartDelay).OnComplete(onComplete);
        Arrange((step, at) => playing.Insert(at, step.CreateTween()));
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

    protected internal override void OnCreated() => RememberSteps();

    protected internal override void OnActivated()
    {
        if (PlaysOnActivation) Play();
    }

    /// <summary>Its object may not have been active yet when it is told to play.</summary>
    private void RememberSteps()
    {
        if (knowsSteps) return;
        knowsSteps = true;
        steps.RemoveAll(step => !step.TryRemember(Owner));
    }

    /// <summary>Gives each step its beginning, and returns the end of the last one.</summary>
    private float Arrange(Action<SequenceStep, float> place)
    {
        var (begin, end) = (0f, 0f);
        foreach (var step in steps)
        {
            if (!step.Together) begin = end;
            place(step, begin + step.Delay);
            end = Math.Max(end, begin + step.Delay + step.Seconds * Math.Max(1, step.Loops));
        }
        return end;
    }
}
