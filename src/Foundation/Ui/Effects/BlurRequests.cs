using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Keeps the open requests for a blurred background; the newest one counts. The first fades the blur in, the end of the last fades it out.</summary>
public abstract class BlurRequests<T> : SingletonBehaviour<T> where T : BlurRequests<T>
{
    private readonly Stack<bool> blurCallStack = new();
    private RoutineHandle? transitionRoutine;

    /// <summary>Raised on every request and its end, and when the blur has gone.</summary>
    public event Action? OnBlurStackUpdatedEvent;

    /// <summary>Draws the canvases that stay sharp above the blur; without one they lie above all cameras.</summary>
    [Serialized] public Camera? ExclusionCamera { get; set; }

    /// <summary>Seconds of a fade.</summary>
    [Serialized] public float TransitionDuration { get; set; }

    /// <summary>The newest request covers the interface, too, not only the world behind it.</summary>
    public bool ShouldBlurEverything => blurCallStack.TryPeek(out var everything) && everything;

    public abstract bool IsActive { get; }

    /// <summary>The last request has ended, and the blur still fades.</summary>
    public bool IsEnding => IsActive && !HasRequests;

    protected bool HasRequests => blurCallStack.Count > 0;

    protected void Begin(bool blurAll, bool isInstant)
    {
        blurCallStack.Push(blurAll);
        Switch(true);
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
        if (blurCallStack.Count == 1) Fade(1, isInstant);
    }

    protected void End(bool isInstant)
    {
        if (!blurCallStack.TryPop(out _)) return;
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
        if (!HasRequests) Fade(0, isInstant);
    }

    protected abstract void Switch(bool on);

    protected abstract void SetIntensity(float value);

    private void Fade(float target, bool isInstant)
    {
        transitionRoutine?.Stop();
        transitionRoutine = StartRoutine(EffectFade.Steps(target, isInstant ? 0 : TransitionDuration, SetIntensity, onGone: () =>
        {
            Switch(false);
            OnBlurStackUpdatedEvent.RaiseGuarded(this);
        }));
    }
}
