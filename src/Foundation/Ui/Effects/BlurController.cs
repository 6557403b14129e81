/*
 * Adds a BlurFeature to the current render pipeline on activation and removes it on deactivation.
 * Activate and Deactivate pass requests to the base class; Switch and SetIntensity apply its
 * decisions to this component and its feature.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>A blur of its own for scenes without the pipeline's: it exists exactly while the controller is enabled.</summary>
public sealed class BlurController : BlurRequests<BlurController>
{
    private BlurFeature? blur;

    [Serialized] private Shader? blurShader;
    [Serialized] private int downScaleCount = 2;
    [Serialized] private float resolutionScaling = 0.5f;

    public BlurController() => TransitionDuration = 0.1f;

    public override bool IsActive => Enabled && HasRequests;

    public void Activate(bool blurAll, bool isInstant) => Begin(blurAll, isInstant);

    public void Deactivate(bool isInstant) => End(isInstant);

    /// <summary>Begins anew, after changes of the settings.</summary>
    public void Startup()
    {
        // Takes the earlier feature out first; otherwise the pipeline would keep it beside the new
        // one.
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

    protected override void Switch(bool on) => Enabled = on;

    /// <summary>
    /// Without a feature the value is dropped, and the next Startup begins with the settings'
    /// default intensity of 1.
    /// </summary>
    protected override void SetIntensity(float value) => blur?.BlurSettings.SetIntensity(value);

    private void Cleanup()
    {
        if (blur is not null) RenderPipeline.Current.Features.Remove(blur);
        blur = null;
    }
}
