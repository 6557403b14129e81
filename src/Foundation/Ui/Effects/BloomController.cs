using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>A glow of its own for scenes without the pipeline's: it exists exactly while the controller is enabled.</summary>
public sealed class BloomController : Component
{
    private RoutineHandle? transitionRoutine;
    private BloomFeature? bloom;
    private float faded = 1;

    [Serialized] private Shader? bloomShader;
    [Serialized] private int downScaleCount = 1;

    /// <summary>Seconds.</summary>
    [Serialized] private float transitionDuration;

    [Serialized] private float threshold = 1;
    [Serialized] private float softThreshold = 0.5f;
    [Serialized] private float intensity = 1;

    public void SetActive(bool activate, bool isInstant)
    {
        if (Enabled == activate) return;
        transitionRoutine?.Stop();
        // Fading out it stays enabled, and goes when nothing is left.
        Enabled = true;
        transitionRoutine = StartRoutine(EffectFade.Steps(activate ? 1 : 0, isInstant ? 0 : transitionDuration, value => faded = value, () => Enabled = false));
    }

    /// <summary>Begins anew, after changes of the settings.</summary>
    public void Startup()
    {
        Cleanup();
        bloom = new BloomFeature { BloomSettings = new() { BloomShader = bloomShader, DownScaleCount = downScaleCount } };
        RenderPipeline.Current.Features.Add(bloom);
    }

    /// <summary>As the pipeline's bloom has it, but the threshold counts as it is, and the second part is its distance from the knee.</summary>
    public static Vector4 Filter(float threshold, float softThreshold)
    {
        var knee = threshold * softThreshold;
        return new Vector4(threshold, threshold - knee, 2 * knee, 0.25f / (knee + 0.00001f));
    }

    protected override void OnActivated()
    {
        if (bloom is null) Startup();
    }

    protected override void OnFrame()
    {
        if (bloom is null) return;
        bloom.BloomSettings.Intensity = intensity * faded;
        bloom.BloomSettings.OwnFilter = Filter(threshold, softThreshold);
    }

    protected override void OnDeactivated()
    {
        Cleanup();
        faded = 1;
    }

    private void Cleanup()
    {
        if (bloom is not null) RenderPipeline.Current.Features.Remove(bloom);
        bloom = null;
    }
}
