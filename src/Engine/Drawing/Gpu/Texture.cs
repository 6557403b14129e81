using Raylib_cs;

namespace Engine;

/// <summary>Pixels on the graphics card, 4 bytes each, colours multiplied by their opacity. Without a card only its size is known.</summary>
public sealed class Texture : IDisposable
{
    private static Texture? white;
    private static int sessionOfWhite;

    internal Texture(uint id, int width, int height, bool bottomUp = false) => (Id, Width, Height, BottomUp) = (id, width, height, bottomUp);

    /// <param name="pixels">Rows from the top; empty for a texture that is filled later.</param>
    /// <param name="mipmaps">For textures that are seen much smaller than they are.</param>
    public static unsafe Texture Create(int width, int height, ReadOnlySpan<byte> pixels, bool mipmaps = false, bool repeat = false)
    {
        if (pixels.Length > 0 && pixels.Length < width * height * 4) throw new ArgumentException($"{width} x {height} pixels need {width * height * 4} bytes, not {pixels.Length}.");
        if (!Gpu.IsReady) return new Texture(0, width, height);

        // PERF: without a graphics card, its driver takes several frames to make the smaller ones.
        var levels = 1;
        if (mipmaps) (pixels, levels) = AddSmaller(pixels, width, height);
        uint id;
        fixed (byte* start = pixels) id = Rlgl.LoadTexture(start, width, height, PixelFormat.UncompressedR8G8B8A8, levels);
        SetSampling(id, repeat, mipmaps);
        return new Texture(id, width, height);
    }

    /// <summary>One white pixel: plain rectangles are drawn with it.</summary>
    public static Texture White
    {
        get
        {
            if (white is null || sessionOfWhite != Gpu.Session) (white, sessionOfWhite) = (Create(1, 1, [255, 255, 255, 255]), Gpu.Session);
            return white;
        }
    }

    public int Width { get; }
    public int Height { get; }
    public bool IsDisposed { get; private set; }

    internal uint Id { get; private set; }

    /// <summary>Pictures that were drawn on the card begin with their lowest row.</summary>
    internal bool BottomUp { get; }

    /// <summary>Replaces a part of the pixels; x and y count from the upper left corner.</summary>
    public unsafe void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (Id == 0) return;
        fixed (byte* start = pixels) Rlgl.UpdateTexture(Id, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, start);
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        if (Id != 0 && Gpu.IsReady) Rlgl.UnloadTexture(Id);
        Id = 0;
    }

    /// <summary>Behind the pixels come those of half the size, and so on down to one.</summary>
    private static (byte[] Pixels, int Levels) AddSmaller(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var all = new byte[width * height * 4 * 2];
        pixels[..(width * height * 4)].CopyTo(all);
        var (from, levels) = (0, 1);
        for (; width > 1 || height > 1; levels++)
        {
            var (halfWidth, halfHeight, to) = (Math.Max(1, width / 2), Math.Max(1, height / 2), from + width * height * 4);
            var (right, below) = (width > 1 ? 4 : 0, height > 1 ? width * 4 : 0);
            for (var i = 0; i < halfWidth * halfHeight * 4; i++)
            {
                var corner = from + (i / 4 / halfWidth * 2 * width + i / 4 % halfWidth * 2) * 4 + i % 4;
                all[to + i] = (byte)((all[corner] + all[corner + right] + all[corner + below] + all[corner + right + below] + 2) / 4);
            }
            (from, width, height) = (to, halfWidth, halfHeight);
        }
        return (all, levels);
    }

    internal static void SetSampling(uint id, bool repeat, bool mipmaps)
    {
        var wrap = repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, mipmaps ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
    }
}
