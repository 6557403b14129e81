/*
 * Draws a renderer through a chain of materials by adding its own feature to the running pipeline.
 * ApplyEffects hides the renderer and registers a Chain, which enqueues its Pass for one camera;
 * the Pass then draws the hidden renderer off screen and blits it from material to material into
 * the colour buffer. Cleanup undoes both steps, and the chain field tells whether there is
 * anything to undo.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>Shows the renderer beside it through one material after another. The last one's blending says how it meets the picture behind.</summary>
public sealed class SpriteMultiMaterialApplier : Component
{
    [Serialized] private Camera? renderCamera;
    [Serialized] private Material[] materials = [];

    private Renderer? spriteRenderer;
    private Chain? chain;

    [Signal]
    public void ApplyEffects()
    {
        if (materials.Length == 0) return;
        // A second call would otherwise leave the earlier chain in the pipeline, with nothing left
        // that refers to it.
        Cleanup();
        spriteRenderer = GetComponent<Renderer>();
        if (spriteRenderer is null) return;
        // The pass draws the renderer itself, so the normal drawing must not show it a second
        // time.
        spriteRenderer.Enabled = false;
        chain = new Chain(renderCamera, spriteRenderer, materials);
        RenderPipeline.Current.Features.Add(chain);
    }

    /// <summary>Shows the renderer as it is again.</summary>
    public void Cleanup()
    {
        if (chain is null) return;
        RenderPipeline.Current.Features.Remove(chain);
        chain = null;
        // The renderer may have been destroyed before this component.
        if (spriteRenderer.Exists()) spriteRenderer!.Enabled = true;
    }

    protected override void OnDestroyed() => Cleanup();

    private sealed class Chain(Camera? renderCamera, Renderer renderer, Material[] materials) : RenderFeature
    {
        private readonly Pass pass = new(renderer, materials);

        public override void AddRenderPasses(RenderPipeline pipeline, Camera camera)
        {
            // The main camera is looked up at each call, so the chain follows when another camera
            // becomes the main one.
            if (camera == (renderCamera ?? Camera.Main)) pipeline.Enqueue(pass);
        }
    }

    private sealed class Pass : RenderPass
    {
        private readonly Renderer renderer;
        private readonly Material[] materials;

        public Pass(Renderer renderer, Material[] materials)
        {
            (this.renderer, this.materials) = (renderer, materials);
            RenderPassEvent = Engine.RenderPassEvent.AfterTransparents;
        }

        public override void Execute(RenderContext context)
        {
            var (width, height) = (context.ColorBuffer.Width, context.ColorBuffer.Height);
            var current = context.GetTemporary(width, height, withDepth: true);
            context.BeginTarget(current, default);
            renderer.Draw(context);
            context.EndTarget();
            // The last material is kept for the blit onto the screen. With a single material this
            // loop does nothing.
            foreach (var material in materials.AsSpan(0, materials.Length - 1))
            {
                var next = context.GetTemporary(width, height);
                context.Blit(current, next, material);
                context.Release(current);
                current = next;
            }
            context.Blit(current, context.ColorBuffer, materials[^1]);
            context.Release(current);
        }
    }
}
