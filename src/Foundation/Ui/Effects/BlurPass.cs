using Engine;

namespace Foundation.Ui;

/// <summary>Makes the picture smaller step by step and large again: each step softens it.</summary>
public sealed class BlurPass : RenderPass
{
    private const int DownScalePass = 0, UpScalePass = 1, SmallestSide = 4;

    private static readonly int OriginalTextureId = ShaderProperty.Id("_OriginalTexture"), IntensityId = ShaderProperty.Id("_Intensity");

    private readonly BlurFeature.Settings settings;
    private readonly Material blurMaterial;
    private readonly List<RenderTarget> levels = [];

    public BlurPass(BlurFeature.Settings settings, Shader shader)
    {
        this.settings = settings;
        blurMaterial = new Material(shader);
        RenderPassEvent = settings.RenderPassEvent;
    }

    /// <summary>Rounds halves to the even number, in pixels of the camera's picture.</summary>
    public static int StartingLength(float scaling, int length) => (int)MathF.Round(scaling * length, MidpointRounding.ToEven);

    public override void OnCameraSetup(RenderContext context) => blurMaterial.Set(IntensityId, settings.IsIntensityLinear ? settings.Intensity : Color.GammaToLinear(settings.Intensity));

    public override void Execute(RenderContext context)
    {
        var colorBuffer = context.ColorBuffer;
        context.SetGlobalTexture(OriginalTextureId, colorBuffer);
        var (width, height) = (StartingLength(settings.ResolutionScaling, colorBuffer.Width), StartingLength(settings.ResolutionScaling, colorBuffer.Height));

        levels.Clear();
        levels.Add(context.GetTemporary(width, height));
        context.Blit(colorBuffer, levels[0], blurMaterial, DownScalePass);
        for (var i = 1; i <= settings.DownScaleCount && height >= SmallestSide && width >= SmallestSide; i++)
        {
            (width, height) = (width / 2, height / 2);
            levels.Add(context.GetTemporary(width, height));
            context.Blit(levels[i - 1], levels[i], blurMaterial, DownScalePass);
        }
        for (var i = levels.Count - 1; i > 0; i--)
        {
            context.Blit(levels[i], levels[i - 1], blurMaterial, UpScalePass);
            context.Release(levels[i]);
        }
        context.Blit(levels[0], colorBuffer, blurMaterial, DownScalePass);
    }
}
