using Engine;

namespace Foundation.Ui;

/// <summary>Lets bright things glow: while two footballers merge.</summary>
public sealed class BloomFeature : RenderFeature
{
    private BloomPass? bloomPass;

    public Settings BloomSettings { get; init; } = new();

    public override void Create() => bloomPass = BloomSettings.BloomShader is { } shader ? new BloomPass(BloomSettings, shader) : null;

    public override void AddRenderPasses(RenderPipeline pipeline, Camera camera)
    {
        if (bloomPass is not null) pipeline.Enqueue(bloomPass);
    }

    [Serialized]
    public sealed class Settings
    {
        public int RenderPassEvent = Engine.RenderPassEvent.AfterTransparents;

        /// <summary>Without it nothing glows.</summary>
        public Shader? BloomShader;

        public int DownScaleCount = 1;

        /// <summary>What is brighter than this glows.</summary>
        public float Threshold = 1;

        /// <summary>How gently the glow sets in below the threshold.</summary>
        public float SoftThreshold = 0.5f;

        public float Intensity = 1;

        /// <summary>In place of what the thresholds give.</summary>
        internal System.Numerics.Vector4? OwnFilter;
    }
}
