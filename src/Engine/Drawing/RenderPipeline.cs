/*
 * Draws a frame in the loop's Draw phase: Run uploads finished pictures, clears the window, draws
 * the surroundings, then the cameras by ascending order, and last the canvases that belong to no
 * camera. For each camera, Draw sets up the context, collects the visible renderers and queues its
 * own passes and those of the features; all passes are set up before the first one executes. The
 * context and the lists of visible renderers and passes are refilled for each camera, so their
 * contents hold only while it draws. Exceptions from features, passes and canvases are logged, and
 * the frame goes on.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Draws each frame: every camera in its order, with what it sees, its canvases and the passes of the active features. Works once a window
/// is there; without one it only keeps its lists.
/// </summary>
public sealed class RenderPipeline : IFrameSystem
{
    private static readonly Color DarkPlum = Color.FromBytes(0x24, 0x0E, 0x36);

    /// <summary>Then the shaders' time begins anew: of larger numbers their precision would leave no frames.</summary>
    private const double LongestShaderTime = 86_400;

    private static readonly int Seconds = ShaderProperty.Id("time");

    /// <summary>
    /// Belongs to one loop. When another loop is current, the next access to Current makes a new
    /// pipeline with empty lists; cameras, renderers and canvases are not carried over.
    /// </summary>
    private static RenderPipeline? current;

    private readonly GameLoop loop;
    private readonly RenderContext context;
    private readonly List<Camera> cameras = [];
    private readonly List<Renderer> renderers = [];
    private readonly List<ICanvasSurface> canvases = [];
    private readonly List<Renderer> visible = [];
    private readonly List<RenderPass> passes = [];
    private readonly RenderPass[] ownPasses;
    /// <summary>
    /// Kept as a field because passing the method itself to Sort would allocate a delegate for each
    /// camera.
    /// </summary>
    private readonly Comparison<Renderer> byDrawingOrder;
    private RenderTarget stage = RenderTarget.Window(default);

    private RenderPipeline(GameLoop loop)
    {
        this.loop = loop;
        context = new RenderContext(this);
        Batcher = new Batcher(Globals);
        ownPasses = [new ScenePass(this, transparent: false), new ScenePass(this, transparent: true), new CanvasPass(this)];
        byDrawingOrder = CompareDrawingOrder;
        loop.Add(FramePhase.Draw, this);
    }

    /// <summary>The running loop's; made when something first asks for it.</summary>
    public static RenderPipeline Current => current?.loop == GameLoop.Current ? current : current = new RenderPipeline(GameLoop.Current);

    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>Those that are switched on, the latest last.</summary>
    internal List<VirtualCamera> VirtualCameras { get; } = [];

    /// <summary>Asked for passes in this order.</summary>
    public List<RenderFeature> Features { get; } = [];

    /// <summary>Values that every shader may ask for, such as the light.</summary>
    public ShaderValues Globals { get; } = new();

    public Batcher Batcher { get; }

    /// <summary>Fills the window; the stage covers its middle.</summary>
    public Picture? Surroundings { get; set; }

    /// <summary>What the camera that is drawing sees, in drawing order.</summary>
    internal List<Renderer> Visible => visible;

    internal RenderContext Context => context;

    public void Add(ICanvasSurface canvas) => canvases.Add(canvas);

    public void Remove(ICanvasSurface canvas) => canvases.Remove(canvas);

    public void Run()
    {
        // In a window without width or height nothing is drawn, and painted pictures stay in the
        // baker's queue, as Upload is skipped too.
        if (!Gpu.IsReady || loop.Host.WindowSize is not { Width: > 0, Height: > 0 }) return;
        PictureBaker.Current.Upload();
        GlyphCache.Current.Refresh();
        Batcher.ResetCounters();
        // The remainder is taken in double precision before the cast to float. After 86,401
        // seconds shaders get 1 again, so whatever they animate may jump once at that point.
        Globals.Set(Seconds, (float)(Time.Now % LongestShaderTime));
        if (stage.Area != Screen.StagePixels) stage = RenderTarget.Window(Screen.StagePixels);

        // Must come before the cameras, because it clears the whole window.
        DrawSurroundings();
        foreach (var camera in cameras) Draw(camera);
        // The last camera may have drawn into a target of its own, so the stage is bound again.
        // These canvases come last and cover what the cameras drew there.
        context.Bind(stage);
        DrawCanvases(null);
        RenderState.Reset();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        context.EndFrame();
    }

    internal void Add(Camera camera)
    {
        // Goes behind cameras of equal order, so the one added first draws first: 3 lands between
        // 0 and 5. The order is read only at this moment; a later change needs Remove and Add.
        // Neither may happen while Run walks through the list.
        var place = cameras.Count;
        while (place > 0 && cameras[place - 1].Order > camera.Order) place--;
        cameras.Insert(place, camera);
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Renderer renderer) => renderers.Add(renderer);

    internal void Remove(Renderer renderer) => renderers.Remove(renderer);

    private void Draw(Camera camera)
    {
        // Comes first because FindVisible takes the frustum, and the sorting takes the eye, from
        // the context.
        context.Begin(camera, camera.Target ?? stage);
        FindVisible(camera);
        passes.Clear();
        // Queued before those of the features, so at the same event the pipeline's own passes run
        // first.
        foreach (var pass in ownPasses) Enqueue(pass);
        if (camera.RunsFeatures) AskFeatures();

        foreach (var pass in passes) Guard(pass, static (p, c) => p.OnCameraSetup(c));
        context.Bind(context.ColorBuffer);
        Clear(camera);
        foreach (var pass in passes) Guard(pass, static (p, c) => p.Execute(c));
        RenderState.Reset();
    }

    /// <summary>Queues a pass for the camera that is about to draw.</summary>
    public void Enqueue(RenderPass pass)
    {
        // Searches from the end, so passes with the same event keep the order in which they were
        // queued. Draw empties the list for each camera; a pass has to be queued again every time.
        var place = passes.Count;
        while (place > 0 && passes[place - 1].RenderPassEvent > pass.RenderPassEvent) place--;
        passes.Insert(place, pass);
    }

    private void AskFeatures()
    {
        foreach (var feature in Features)
        {
            if (!feature.IsActive) continue;
            try
            {
                // Created when first asked. The mark is set only after Create returns, so a
                // feature whose Create failed goes through it again once it is switched back on.
                if (!feature.IsCreated) feature.Create();
                feature.IsCreated = true;
                feature.AddRenderPasses(this, context.Camera);
            }
            catch (Exception e)
            {
                // Stays off until something activates it again, unlike a failing pass, which is
                // merely logged. Passes it queued before the exception still run for this camera.
                feature.IsActive = false;
                Log.Exception(e, $"{feature.GetType().Name}, which is switched off now");
            }
        }
    }

    private void FindVisible(Camera camera)
    {
        visible.Clear();
        if (renderers.Count == 0) return;
        var frustum = new Frustum(context.ViewProjection);
        foreach (var renderer in renderers)
        {
            // Each layer is one bit of the mask: layer 3 is seen when the bit of value 8 is set.
            if ((camera.CullingMask & 1 << renderer.Owner.Layer) == 0) continue;
            // A renderer without bounds cannot be tested and counts as visible.
            if (renderer.Bounds is { } bounds && !frustum.Touches(bounds)) continue;
            visible.Add(renderer);
        }
        // Sort is not stable: renderers that compare as equal may change places.
        visible.Sort(byDrawingOrder);
    }

    /// <summary>
    /// Opaque ones come first, then lower sorting orders. Among equals, opaque ones go from near to
    /// far, so that the depth test can reject what is hidden, and transparent ones from far to
    /// near, as blending needs what lies behind. At distances 2 and 5 the squares 4 and 25 are
    /// compared, which gives the same order without a root.
    /// </summary>
    private int CompareDrawingOrder(Renderer a, Renderer b)
    {
        if (a.IsTransparent != b.IsTransparent) return a.IsTransparent ? 1 : -1;
        if (a.SortingOrder != b.SortingOrder) return a.SortingOrder.CompareTo(b.SortingOrder);
        var eye = context.Camera.Transform.Position;
        var (near, far) = (Vector3.DistanceSquared(eye, a.Transform.Position), Vector3.DistanceSquared(eye, b.Transform.Position));
        return a.IsTransparent ? far.CompareTo(near) : near.CompareTo(far);
    }

    private void DrawCanvases(Camera? camera)
    {
        // Few, and mostly in order already.
        for (var i = 1; i < canvases.Count; i++)
            for (var j = i; j > 0 && LiesBefore(canvases[j - 1], canvases[j]); j--) (canvases[j - 1], canvases[j]) = (canvases[j], canvases[j - 1]);

        RenderState.Reset();
        // Maps stage units to -1 to 1 with the origin in the middle: on a stage 1600 wide, x = 800
        // lands at 1. The zero flattens all depth.
        Batcher.Begin(Matrix4x4.CreateScale(2 / Screen.StageWidth, 2 / Screen.StageHeight, 0), Screen.PixelsPerUnit);
        for (var i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].Camera != camera) continue;
            try
            {
                canvases[i].Draw(Batcher);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"drawing {canvases[i]}");
            }
        }
        Batcher.End();
        context.ForgetCopy();
    }

    /// <summary>
    /// True when a must be drawn after b: it has the higher sorting order or, at the same one, the
    /// smaller distance. Equal canvases give false both ways, so they are never swapped and keep
    /// their order.
    /// </summary>
    private static bool LiesBefore(ICanvasSurface a, ICanvasSurface b) =>
        a.SortingOrder != b.SortingOrder ? a.SortingOrder > b.SortingOrder : a.Distance < b.Distance;

    private void DrawSurroundings()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        ClearTo(DarkPlum);
        // Where the stage covers the window in both directions, the picture would be hidden, and
        // clearing is enough. While the picture is not ready, the cleared color shows around the
        // stage.
        if (Surroundings is null || (stage.Width >= Screen.Width && stage.Height >= Screen.Height)) return;
        // Pixels become units here: 1920 by 1080 at 1.5 pixels per unit gives 1280 by 720,
        // centered on the origin.
        var size = new Vector2(Screen.Width, Screen.Height) / Screen.PixelsPerUnit;
        Batcher.Begin(Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 0), Screen.PixelsPerUnit);
        Batcher.Draw(Surroundings, Rect.Between(-size / 2, size / 2), Matrix4x4.Identity, Color.White);
        Batcher.End();
    }

    private void Clear(Camera camera)
    {
        if (camera.Clear == CameraClear.Nothing) return;
        var area = context.ColorBuffer.Area;
        // Clearing ignores the viewport but obeys the scissor. Without it, a camera on the stage
        // would also wipe the surroundings.
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        // A depth buffer is cleared only while writing to it is enabled.
        Rlgl.EnableDepthMask();
        // ClearTo clears color and depth together, so the color is masked off when only depth
        // should go.
        if (camera.Clear == CameraClear.Depth) Rlgl.ColorMask(false, false, false, false);
        ClearTo(camera.Background);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableScissorTest();
    }

    internal static void ClearTo(Color color)
    {
        // The lowest byte holds red and the highest alpha.
        var bytes = MeshVertex.Pack(color);
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>
    /// Logs what a pass throws, so the others still run; a pass whose setup failed is executed
    /// nevertheless. The step gets pass and context as arguments, so the callers' lambdas capture
    /// nothing.
    /// </summary>
    private void Guard(RenderPass pass, Action<RenderPass, RenderContext> step)
    {
        try
        {
            step(pass, context);
        }
        catch (Exception e)
        {
            Log.Exception(e, pass.GetType().Name);
        }
    }

    /// <summary>
    /// Two of these share the visible list, and each draws its half in the sorted order. If one
    /// renderer throws, the rest of that half is missing for this camera.
    /// </summary>
    private sealed class ScenePass : RenderPass
    {
        private readonly RenderPipeline pipeline;
        private readonly bool transparent;

        public ScenePass(RenderPipeline pipeline, bool transparent)
        {
            (this.pipeline, this.transparent) = (pipeline, transparent);
            // Transparent renderers run at 2 before AfterTransparents and the camera's canvases at
            // 1 before, so canvases cover them, and a feature's pass at AfterTransparents itself
            // finds both drawn.
            RenderPassEvent = transparent ? Engine.RenderPassEvent.AfterTransparents - 2 : Engine.RenderPassEvent.AfterOpaques - 1;
        }

        public override void Execute(RenderContext context)
        {
            foreach (var renderer in pipeline.visible)
                if (renderer.IsTransparent == transparent) renderer.Draw(context);
        }
    }

    private sealed class CanvasPass : RenderPass
    {
        private readonly RenderPipeline pipeline;

        public CanvasPass(RenderPipeline pipeline) => (this.pipeline, RenderPassEvent) = (pipeline, Engine.RenderPassEvent.AfterTransparents - 1);

        public override void Execute(RenderContext context) => pipeline.DrawCanvases(context.Camera);
    }
}
