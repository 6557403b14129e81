namespace Engine;

/// <summary>Points of a camera's drawing at which passes step in.</summary>
public static class RenderPassEvent
{
    public const int BeforeOpaques = 250;
    public const int AfterOpaques = 300;
    public const int BeforeTransparents = 450;

    /// <summary>The scene and the camera's canvases stand.</summary>
    public const int AfterTransparents = 500;
}

/// <summary>A step that a feature adds to a camera's drawing.</summary>
public abstract class RenderPass
{
    /// <summary>See <see cref="Engine.RenderPassEvent"/>; equal ones run in the order in which they were added.</summary>
    public int RenderPassEvent { get; set; } = Engine.RenderPassEvent.AfterTransparents;

    /// <summary>Before the camera draws anything.</summary>
    public virtual void OnCameraSetup(RenderContext context) { }

    /// <summary>At the pass's point.</summary>
    public abstract void Execute(RenderContext context);
}

/// <summary>Something that the pipeline asks for extra passes, for each camera and frame, while it is active. Found by its type.</summary>
public abstract class RenderFeature
{
    public bool IsActive { get; set; } = true;

    internal bool IsCreated { get; set; }

    /// <summary>Once, before its first use.</summary>
    public virtual void Create() { }

    /// <summary>For each camera and frame: queue the passes that this camera needs.</summary>
    public abstract void AddRenderPasses(RenderPipeline pipeline, Camera camera);
}
