/*
 * Blurs the camera's colour buffer in place: Execute copies it into a smaller temporary texture,
 * has SofteningSteps soften that, and draws the result back over the buffer. The settings object
 * is shared with the feature, so its values can change between frames.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Makes the picture smaller step by step and large again: each step softens it.</summary>
public sealed class BlurPass : RenderPass
{
    private const int DownScalePass = 0, UpScalePass = 1;

    private static readonly int OriginalTextureId = ShaderProperty.Id("_OriginalTexture"), IntensityId = ShaderProperty.Id("_Intensity");

    private readonly BlurFeature.Settings settings;
    private readonly Material blurMaterial;
    private readonly SofteningSteps steps;

    public BlurPass(BlurFeature.Settings settings, Shader shader)
    {
        this.settings = settings;
        blurMaterial = new Material(shader);
        steps = new SofteningSteps(blurMaterial, DownScalePass, UpScalePass);
        RenderPassEvent = settings.RenderPassEvent;
    }

    /// <summary>Rounds halves to the even number, in pixels of the camera's picture.</summary>
    public static int StartingLength(float scaling, int length) => (int)MathF.Round(scaling * length, MidpointRounding.ToEven);

    /// <summary>
    /// Read anew at each camera setup, so a fading intensity shows without a new pass;
    /// RenderPassEvent is taken only in the constructor.
    /// </summary>
    public override void OnCameraSetup(RenderContext context) =>
        blurMaterial.Set(IntensityId, settings.IsIntensityLinear ? settings.Intensity : Color.GammaToLinear(settings.Intensity));

    public override void Execute(RenderContext context)
    {
        var colorBuffer = context.ColorBuffer;
        context.SetGlobalTexture(OriginalTextureId, colorBuffer);
        // At a scaling of 0.5, a 1920 × 1081 buffer starts at 960 × 540, since 540.5 rounds to the
        // even 540.
        var softened = context.GetTemporary(StartingLength(settings.ResolutionScaling, colorBuffer.Width), StartingLength(settings.ResolutionScaling, colorBuffer.Height));
        context.Blit(colorBuffer, softened, blurMaterial, DownScalePass);
        steps.Soften(context, softened, settings.DownScaleCount);
        context.Blit(softened, colorBuffer, blurMaterial, DownScalePass);
    }
}
