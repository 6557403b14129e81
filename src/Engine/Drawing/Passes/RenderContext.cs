using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>What passes work with while a camera draws: its colours, targets that live for the frame, and copies through shaders.</summary>
public sealed class RenderContext
{
    private const int ColorBits = 0x4000, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9;

    private static readonly int Texture0 = ShaderProperty.Id("texture0"), TexelSize = ShaderProperty.Id("texelSize");
    private static readonly int Mvp = ShaderProperty.Id("mvp"), World = ShaderProperty.Id("world"), Eye = ShaderProperty.Id("eye");

    private readonly RenderPipeline pipeline;
    private readonly TargetPool pool = new();
    private readonly ShaderValues blitValues = new();
    private RenderTarget bound = null!;
    private RenderTarget? colorCopy;
    private Mesh? fullScreen;

    internal RenderContext(RenderPipeline pipeline) => this.pipeline = pipeline;

    public Camera Camera { get; private set; } = null!;

    /// <summary>What the camera draws into. Whoever reads from it gets a copy as it is at that moment.</summary>
    public RenderTarget ColorBuffer { get; private set; } = null!;

    public Matrix4x4 ViewProjection { get; private set; }

    /// <summary>Hears of every mesh that was drawn, and into what: measurements draw the same by other means.</summary>
    internal Action<RenderTarget, Mesh, Matrix4x4, Material, int>? Watcher { get; set; }

    /// <summary>A target that ends with the frame, or earlier through <see cref="Release"/>.</summary>
    public RenderTarget GetTemporary(int width, int height, bool withDepth = false) => pool.Get(width, height, withDepth);

    public void Release(RenderTarget target) => pool.Return(target);

    /// <summary>All shaders of this frame may read the target's colours under this property.</summary>
    public void SetGlobalTexture(int property, RenderTarget source) => pipeline.Globals.Set(property, source == ColorBuffer ? CopyColor() : source.Texture);

    /// <summary>Fills the target with the source, through one pass of the material's shader; without a material it is a plain copy.</summary>
    public void Blit(RenderTarget source, RenderTarget target, Material? material = null, int pass = 0)
    {
        var texture = source.Texture ?? CopyColor();
        if ((material?.Shader ?? BuiltInShaders.Copy).Pass(pass) is not { } program) return;
        Bind(target);
        // Before the shader: when the blending changes, the library ends its own batch and with it the shader in use.
        RenderState.SetBlend(material?.Blend ?? BlendMode.Opaque);
        Rlgl.EnableShader(program.Id);
        Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        blitValues.Set(Texture0, texture);
        blitValues.Set(TexelSize, new Vector2(1f / texture.Width, 1f / texture.Height));
        blitValues.Apply(program);
        pipeline.Globals.Apply(program, 1);
        material?.Apply(program, 1 + pipeline.Globals.TextureCount);
        (fullScreen ??= NewFullScreen()).Draw();
        Rlgl.DisableShader();
        if (target == ColorBuffer) colorCopy = null;
        else Bind(ColorBuffer);
    }

    /// <summary>Draws the renderers of the chosen layers once more, all with one material.</summary>
    public void DrawRenderers(int layerMask, Material? material = null)
    {
        foreach (var renderer in pipeline.Visible)
            if ((layerMask & 1 << renderer.Owner.Layer) != 0) renderer.Draw(this, material);
    }

    /// <summary>Until <see cref="EndTarget"/> everything is drawn into the target, which begins in one colour.</summary>
    public void BeginTarget(RenderTarget target, Color background)
    {
        Bind(target);
        RenderPipeline.ClearTo(background);
    }

    public void EndTarget() => Bind(ColorBuffer);

    /// <summary>Asks all that the camera sees for its shadow on the ground.</summary>
    public void DrawShadows()
    {
        foreach (var renderer in pipeline.Visible) renderer.DrawShadow(this);
    }

    /// <summary>
    /// Draws a mesh with a material. Beside the material's values its shader may ask for "mvp" and "world", for "eye" (the camera's place),
    /// "time" (seconds) and whatever else the pipeline's globals hold.
    /// </summary>
    public void DrawMesh(Mesh mesh, in Matrix4x4 world, Material material, int pass = 0)
    {
        if (material.Shader.Pass(pass) is not { } program) return;
        // Before the shader, as above.
        RenderState.Set(material);
        Rlgl.EnableShader(program.Id);
        if (program.Location(Mvp) is >= 0 and var mvp) Gpu.SetUniform(mvp, world * ViewProjection);
        if (program.Location(World) is >= 0 and var place) Gpu.SetUniform(place, world);
        pipeline.Globals.Apply(program);
        material.Apply(program, pipeline.Globals.TextureCount);
        mesh.Draw();
        Watcher?.Invoke(bound, mesh, world, material, pass);
        colorCopy = null;
    }

    /// <summary>For flat things in the world: their corners are given in world space, and solid bodies hide them.</summary>
    public Batcher BeginFlat()
    {
        pipeline.Batcher.Begin(ViewProjection, Screen.PixelsPerUnit, depthTest: true);
        return pipeline.Batcher;
    }

    public void EndFlat()
    {
        pipeline.Batcher.End();
        colorCopy = null;
    }

    internal void Begin(Camera camera, RenderTarget target)
    {
        (Camera, ColorBuffer, ViewProjection, colorCopy) = (camera, target, camera.ViewProjection, null);
        pipeline.Globals.Set(Eye, camera.Transform.Position);
    }

    internal void Bind(RenderTarget target)
    {
        if (target.IsWindow) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(target.Framebuffer);
        Rlgl.Viewport((int)target.Area.X, (int)target.Area.Y, target.Width, target.Height);
        bound = target;
    }

    internal void EndFrame()
    {
        colorCopy = null;
        pool.EndFrame();
    }

    internal void ForgetCopy() => colorCopy = null;

    /// <summary>A shader cannot read what it writes to, and nobody can read the window.</summary>
    private Texture CopyColor()
    {
        if (colorCopy is not null) return colorCopy.Texture!;
        var (from, area) = (ColorBuffer, ColorBuffer.Area);
        colorCopy = pool.Get(from.Width, from.Height, withDepth: false);
        Rlgl.BindFramebuffer(ReadFramebuffer, from.Framebuffer);
        Rlgl.BindFramebuffer(DrawFramebuffer, colorCopy.Framebuffer);
        var (x, y) = ((int)area.X, (int)area.Y);
        Gpu.BlitFramebuffer(x, y, x + from.Width, y + from.Height, 0, 0, from.Width, from.Height, ColorBits);
        Bind(ColorBuffer);
        return colorCopy.Texture!;
    }

    private static Mesh NewFullScreen()
    {
        Span<MeshVertex> corners = stackalloc MeshVertex[4];
        for (var i = 0; i < 4; i++)
        {
            var corner = new Vector2(i is 1 or 2 ? 1 : 0, i >= 2 ? 1 : 0);
            corners[i] = new MeshVertex(new Vector3(corner * 2 - Vector2.One, 0), Vector3.UnitZ, corner, default, uint.MaxValue);
        }
        return new Mesh(corners, [0, 1, 2, 0, 2, 3]);
    }
}
