using System.Collections;
using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>A blur of its own for scenes without the pipeline's: it exists exactly while the controller is enabled.</summary>
public sealed class BlurController : SingletonBehaviour<BlurController>
{
    private readonly Stack<bool> blurCallStack = new();
    private RoutineHandle? transitionRoutine;
    private BlurFeature? blur;

    [Serialized] private Shader? blurShader;
    [Serialized] private int downScaleCount = 2;
    [Serialized] private float resolutionScaling = 0.5f;
    [Serialized] private float transitionDuration = 0.1f;

    /// <summary>Raised on every request and its end.</summary>
    public event Action? OnBlurStackUpdatedEvent;

    /// <summary>Draws the canvases that stay sharp.</summary>
    [Serialized] public Camera? ExclusionCamera { get; private set; }

    public bool ShouldBlurEverything => blurCallStack.TryPeek(out var everything) && everything;

    public bool IsActive => Enabled && blurCallStack.Count > 0;

    public void Activate(bool blurAll, bool isInstant)
    {
        blurCallStack.Push(blurAll);
        Enabled = true;
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
        if (blurCallStack.Count == 1) Fade(1, isInstant);
    }

    public void Deactivate(bool isInstant)
    {
        if (!blurCallStack.TryPop(out _)) return;
        OnBlurStackUpdatedEvent.RaiseGuarded(this);
        if (blurCallStack.Count == 0) Fade(0, isInstant);
    }

    /// <summary>Begins anew, after changes of the settings.</summary>
    public void Startup()
    {
        Cleanup();
        blur = new BlurFeature
        {
            BlurSettings = new() { BlurShader = blurShader, DownScaleCount = downScaleCount, ResolutionScaling = resolutionScaling, IsIntensityLinear = true },
        };
        RenderPipeline.Current.Features.Add(blur);
    }

    protected override void OnActivated()
    {
        if (blur is null) Startup();
    }

    protected override void OnDeactivated() => Cleanup();

    private void Cleanup()
    {
        if (blur is not null) RenderPipeline.Current.Features.Remove(blur);
        blur = null;
    }

    private void Fade(float target, bool isInstant)
    {
        transitionRoutine?.Stop();
        transitionRoutine = StartRoutine(EffectFade.Steps(target, isInstant ? 0 : transitionDuration, value => blur?.BlurSettings.SetIntensity(value), () => Enabled = false));
    }
}
