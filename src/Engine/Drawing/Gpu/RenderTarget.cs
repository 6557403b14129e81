using Raylib_cs;

namespace Engine;

/// <summary>Something that cameras and passes draw into: a texture, or the stage's part of the window.</summary>
public sealed class RenderTarget : IDisposable
{
    private readonly uint depth;

    private RenderTarget(uint framebuffer, uint depth, Texture? texture, Rect area)
    {
        (Framebuffer, this.depth) = (framebuffer, depth);
        (Texture, Area) = (texture, area);
    }

    public RenderTarget(int width, int height, bool withDepth = true) : this(0, 0, null, new Rect(0, 0, width, height))
    {
        if (!Gpu.IsReady)
        {
            Texture = new Texture(0, width, height, bottomUp: true);
            return;
        }
        Framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Framebuffer);
        uint color;
        unsafe
        {
            color = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        }
        Texture.SetSampling(color, repeat: false, mipmaps: false);
        Rlgl.FramebufferAttach(Framebuffer, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (withDepth)
        {
            depth = Rlgl.LoadTextureDepth(width, height, true);
            Rlgl.FramebufferAttach(Framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        if (!Rlgl.FramebufferComplete(Framebuffer)) Log.Error($"The graphics card refuses a drawing target of {width} x {height}.");
        Rlgl.DisableFramebuffer();
        Texture = new Texture(color, width, height, bottomUp: true);
    }

    public int Width => (int)Area.Width;
    public int Height => (int)Area.Height;

    /// <summary>Null for the window: its colours are read through a copy.</summary>
    public Texture? Texture { get; }

    public bool IsWindow => Texture is null;

    internal uint Framebuffer { get; }
    internal Rect Area { get; }

    /// <summary>For a picture that is finished and will be seen much smaller than it is.</summary>
    public unsafe void MakeMipmaps()
    {
        if (Texture is not { Id: not 0 } texture) return;
        int levels;
        Rlgl.GenTextureMipmaps(texture.Id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Texture.SetSampling(texture.Id, repeat: false, mipmaps: true);
    }

    internal static RenderTarget Window(Rect area) => new(0, 0, null, area);

    public void Dispose()
    {
        if (Texture is null or { IsDisposed: true }) return;
        Texture.Dispose();
        // The library takes the depth buffer away with its framebuffer.
        if (Framebuffer != 0 && Gpu.IsReady) Rlgl.UnloadFramebuffer(Framebuffer);
    }
}
