using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>Takes out what is bright, softens it step by step, and adds it to the picture.</summary>
public sealed class BloomPass : RenderPass
{
    private const int CombinePass = 0, PreFilterPass = 1, DownScalePass = 2, UpScalePass = 3;

    private static readonly int FilterId = ShaderProperty.Id("_Filter"), OriginalTextureId = ShaderProperty.Id("_OriginalTexture"), IntensityId = ShaderProperty.Id("_Intensity");

    private readonly BloomFeature.Settings settings;
    private readonly Material bloomMaterial;
    private readonly SofteningSteps steps;

    public BloomPass(BloomFeature.Settings settings, Shader shader)
    {
        this.settings = settings;
        bloomMaterial = new Material(shader);
        steps = new SofteningSteps(bloomMaterial, DownScalePass, UpScalePass);
        RenderPassEvent = settings.RenderPassEvent;
    }

    /// <summary>Threshold, knee minus threshold, twice the knee, and what brings the square of the knee's width back to 1.</summary>
    public static Vector4 Filter(float threshold, float softThreshold)
    {
        var linear = Color.GammaToLinear(threshold);
        var knee = linear * softThreshold;
        return new Vector4(linear, knee - linear, 2 * knee, 0.25f / (knee + 0.00001f));
    }

    public override void OnCameraSetup(RenderContext context)
    {
        bloomMaterial.Set(IntensityId, Color.GammaToLinear(settings.Intensity));
        bloomMaterial.Set(FilterId, settings.OwnFilter ?? Filter(settings.Threshold, settings.SoftThreshold));
    }

    public override void Execute(RenderContext context)
    {
        var colorBuffer = context.ColorBuffer;
        context.SetGlobalTexture(OriginalTextureId, colorBuffer);
        var glow = context.GetTemporary(colorBuffer.Width, colorBuffer.Height);
        context.Blit(colorBuffer, glow, bloomMaterial, PreFilterPass);
        // The first of the settings' steps is the full size.
        steps.Soften(context, glow, settings.DownScaleCount - 1);
        context.Blit(glow, colorBuffer, bloomMaterial, CombinePass);
    }
}
