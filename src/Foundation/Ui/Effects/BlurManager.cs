using System.Collections;
using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Keeps the open requests for a blurred background and fades the blur in and out. Windows ask when they enter and give back when they exit.</summary>
public sealed class BlurManager : SingletonBehaviour<BlurManager>
{
    private readonly Stack<bool> blurCallStack = new();
    private RoutineHandle? transitionRoutine;
    private BlurFeature? blurFeature;

    /// <summary>Raised on every request and its end, and when the blur has gone.</summary>
    public event Action? OnBlurStackUpdatedEvent;

    /// <summary>Draws the canvases that stay sharp above the blur; without one they lie above all cameras.</summary>
    [Serialized] public Camera? ExclusionCamera { get; set; }

    /// <summary>Seconds of a fade; more than 0.</summary>
    [Serialized] public float TransitionDuration { get; set; } = 0.18f;

    /// <summary>The newest request covers the interface, too, not only the world behind it.</summary>
    public bool ShouldBlurEverything => blurCallStack.TryPeek(out var everything) && everything;

    public bool IsActive => Feature is { IsActive: true };

    /// <summary>The last request has ended, and the blur still fades.</summary>
    public bool IsEnding => IsActive && blurCallStack.Count == 0;

    public void Activate(bool blurAll)
    {
        blurCallStack.Push(blurAll);
        if (Feature is not null) Feature.IsActive = true;
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
        if (blurCallStack.Count == 1) Fade(1);
    }

    public void Deactivate()
    {
        if (!blurCallStack.TryPop(out _)) return;
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
        if (blurCallStack.Count == 0) Fade(0);
    }

    /// <summary>Does not register: the instance is found when it is first asked for.</summary>
    protected override void OnCreated() { }

    /// <summary>Looked up on first use: a window may ask for the blur in the frame in which the manager is made.</summary>
    private BlurFeature? Feature => blurFeature ??= UniversalRendererManager.Instance.GetRendererFeature<BlurFeature>();

    private void Fade(float target)
    {
        transitionRoutine?.Stop();
        transitionRoutine = StartRoutine(FadeSteps(target));
    }

    /// <summary>Always the full way, from 0 or from 1, wherever the fade before it had come.</summary>
    private IEnumerator FadeSteps(float target)
    {
        for (var passed = 0f; passed <= TransitionDuration; passed += Time.Delta)
        {
            var from = 1 - target;
            Feature?.BlurSettings.SetIntensity(from + Math.Clamp(passed / TransitionDuration, 0, 1) * (target - from));
            yield return null;
        }
        Feature?.BlurSettings.SetIntensity(target);
        transitionRoutine = null;
        if (target != 0 || Feature is null) yield break;
        Feature.IsActive = false;
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
    }
}
