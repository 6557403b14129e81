using Engine;

namespace Foundation.Ui;

/// <summary>A transition that is enabled, and gets frames, only while it runs.</summary>
public class UIBaseTransition : Component, IUITransition
{
    [Serialized] private TransitionDirection direction = TransitionDirection.Both;

    private TaskCompletionSource? promiseCompleted;

    public bool Complete { get; private set; }

    public TransitionDirection Direction => direction;

    protected bool Inverted { get; set; }

    /// <summary>Scaled time at which the run began.</summary>
    protected double StartTime { get; set; }

    protected override void OnCreated() => Init();

    protected override void OnDestroyed() => promiseCompleted?.TrySetCanceled();

    protected virtual void Init() => Complete = false;

    public virtual void Stop()
    {
        Enabled = false;
        Complete = true;
        promiseCompleted?.TrySetResult();
    }

    /// <summary>A run that was still going ends cancelled.</summary>
    public Task Run(bool invert)
    {
        promiseCompleted?.TrySetCanceled();
        promiseCompleted = new TaskCompletionSource();
        Enabled = true;
        Complete = false;
        Inverted = invert;
        StartTime = Time.Now;
        return promiseCompleted.Task;
    }

    public async Task RunDelayed(bool invert, int millisecondsDelay)
    {
        await Wait.Seconds(millisecondsDelay / 1000.0, DestroyedToken);
        await Run(invert);
    }
}
