namespace Engine;

/// <summary>Draws the renderers of chosen layers once more, in another material.</summary>
public abstract class RenderObjectsFeature : RenderFeature
{
    private readonly ObjectsPass pass = new();

    public int RenderPassEvent { get; set; } = Engine.RenderPassEvent.AfterOpaques;

    /// <summary>One bit for each layer.</summary>
    public int LayerMask { get; set; }

    /// <summary>Without one the feature draws nothing.</summary>
    public Material? OverrideMaterial { get; set; }

    public override void AddRenderPasses(RenderPipeline pipeline, Camera camera)
    {
        if (OverrideMaterial is null) return;
        (pass.RenderPassEvent, pass.LayerMask, pass.Material) = (RenderPassEvent, LayerMask, OverrideMaterial);
        pipeline.Enqueue(pass);
    }

    private sealed class ObjectsPass : RenderPass
    {
        public int LayerMask;
        public Material? Material;

        public override void Execute(RenderContext context) => context.DrawRenderers(LayerMask, Material);
    }
}
