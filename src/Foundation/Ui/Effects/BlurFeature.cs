using Engine;

namespace Foundation.Ui;

/// <summary>Blurs all that its camera has drawn: what lies behind popups and windows.</summary>
public sealed class BlurFeature : RenderFeature
{
    private BlurPass? blurPass;

    public Settings BlurSettings { get; init; } = new();

    public override void Create() => blurPass = BlurSettings.BlurShader is { } shader ? new BlurPass(BlurSettings, shader) : null;

    public override void AddRenderPasses(RenderPipeline pipeline, Camera camera)
    {
        if (blurPass is not null) pipeline.Enqueue(blurPass);
    }

    [Serialized]
    public sealed class Settings
    {
        public int RenderPassEvent = Engine.RenderPassEvent.AfterTransparents;

        /// <summary>Without it nothing is blurred.</summary>
        public Shader? BlurShader;

        public int DownScaleCount = 1;

        /// <summary>The first step's size, as a part of the screen's.</summary>
        public float ResolutionScaling = 0.5f;

        /// <summary>The intensity counts as it is, not as a shade that the eye sees.</summary>
        public bool IsIntensityLinear;

        [Serialized] public float Intensity { get; set; } = 1;

        public void SetIntensity(float value) => Intensity = value;
    }
}
