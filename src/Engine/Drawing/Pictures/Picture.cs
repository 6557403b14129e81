using System.Numerics;

namespace Engine;

/// <summary>Widths of the edges that keep their size when a picture is stretched.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => this == default;
}

/// <summary>
/// A picture with a size in units, mostly drawn in vectors. It is painted on other threads, at the size in which it is needed, and shows
/// as soon as that is done.
/// </summary>
public sealed class Picture : IDisposable
{
    private readonly PictureSource source;
    private readonly List<Baked> baked = [];

    internal Picture(PictureSource source) => this.source = source;

    /// <param name="body">SVG elements. They may use the parts of the content's "pictures" folder by their ids.</param>
    /// <param name="name">For messages.</param>
    public static Picture Compose(float width, float height, string body, string name = "picture") =>
        new(new VectorSource(PartLibrary.Current, name, new Vector2(width, height), body));

    /// <summary>From the bytes of a PNG, JPEG or WebP file, such as a downloaded photo; null when they are none.</summary>
    public static Picture? Decode(ReadOnlySpan<byte> file, string name = "picture") =>
        SkiaSharp.SKImage.FromEncodedData(file) is { } image ? new Picture(new PixelSource(name, image)) : null;

    public string Name => source.Name;

    public Vector2 Size => source.Size;

    /// <summary>The edges that keep their size; from the attribute "slice" of the file.</summary>
    public Border Slice => source.Slice;

    /// <summary>How far the drawing reaches over its edges: outlines and shadows.</summary>
    public Border Bleed => source.Bleed;

    /// <summary>Drawn anew for each size, so that corners and outlines keep theirs.</summary>
    public bool IsRedrawn => source.IsRedrawn;

    public bool IsDisposed { get; private set; }

    /// <summary>In whichever size. A picture that cannot be painted ends this, too.</summary>
    internal bool IsBeingPainted
    {
        get
        {
            foreach (var version in baked)
                if (!version.Ready.Task.IsCompleted) return true;
            return false;
        }
    }

    /// <summary>Ends when the picture can be shown in the given size (none: its own): windows may wait for it before they open.</summary>
    public Task ReadyAsync(Vector2 size = default)
    {
        if (!Gpu.IsReady || IsDisposed) return Task.CompletedTask;
        var (area, scale) = Fit(size == default ? Size : size, Screen.PixelsPerUnit);
        return Request(area, scale).Ready.Task;
    }

    /// <summary>A texture of its own, for materials; null when it cannot be painted. Whoever asks for it disposes it.</summary>
    /// <param name="scale">Pixels for a unit.</param>
    public async Task<Texture?> PrintAsync(float scale, bool repeat = false)
    {
        if (!Gpu.IsReady) return null;
        try
        {
            using var bitmap = await Task.Run(() => source.Paint(Size, scale));
            return Texture.Create(bitmap.Width, bitmap.Height, bitmap.GetPixelSpan(), mipmaps: true, repeat);
        }
        catch (Exception e)
        {
            Log.Error($"Picture \"{Name}\": {e.Message}");
            return null;
        }
    }

    /// <summary>Paints it small and says what is wrong; null when nothing is. For checks of the content.</summary>
    public string? FindProblem()
    {
        try
        {
            Paint(0.1f).Dispose();
            return null;
        }
        catch (Exception e)
        {
            return e.Message;
        }
    }

    /// <summary>In its own size times the scale, at once.</summary>
    internal SkiaSharp.SKBitmap Paint(float scale) => source.Paint(Size, scale);

    /// <summary>The texture that fits best; none while the first one is being made.</summary>
    internal TexturePart? At(Vector2 size, float pixelsPerUnit)
    {
        if (IsDisposed || !Gpu.IsReady) return null;
        var (area, scale) = Fit(size, pixelsPerUnit);
        var wanted = Request(area, scale);
        wanted.LastUsed = Time.Frame;
        var shown = wanted;
        if (wanted.Texture is null)
        {
            foreach (var other in baked)
                if (other.Texture is not null && (shown.Texture is null || Distance(other) < Distance(shown))) shown = other;
            shown.LastUsed = Time.Frame;
        }
        if (baked.Count > 1) ReleaseUnused();
        return shown.Texture;

        float Distance(Baked other) => MathF.Abs(other.Scale - scale) + Vector2.Distance(other.Area, area);
    }

    public void Dispose()
    {
        IsDisposed = true;
        foreach (var version in baked) version.Release();
        baked.Clear();
    }

    /// <summary>What has to be painted for a size on the canvas: the same drawing larger, or another drawing.</summary>
    private (Vector2 Area, float Scale) Fit(Vector2 size, float pixelsPerUnit)
    {
        if (!Slice.IsEmpty) return (Size, pixelsPerUnit);
        if (IsRedrawn) return (new Vector2(MathF.Round(size.X), MathF.Round(size.Y)), pixelsPerUnit);
        return (Size, pixelsPerUnit * MathF.Max(size.X / Size.X, size.Y / Size.Y));
    }

    private Baked Request(Vector2 area, float scale)
    {
        Baked? underway = null;
        foreach (var version in baked)
        {
            if (version.Area == area && MathF.Abs(version.Scale - scale) < scale * 0.01f) return version;
            if (!version.Ready.Task.IsCompleted) underway = version;
        }
        // Whatever grows from frame to frame is not painted for each of them.
        if (underway is not null && baked.Count > 3) return underway;
        // The former ones stay until it is there: something may show meanwhile.
        var wanted = new Baked(area, scale);
        baked.Add(wanted);
        PictureBaker.Current.Bake(source, wanted);
        return wanted;
    }

    /// <summary>Sizes that nothing has shown for a while. Those for another window go at once: while its edge is dragged, each frame brings new ones.</summary>
    private void ReleaseUnused()
    {
        var window = (Screen.Width, Screen.Height);
        for (var i = baked.Count - 1; i >= 0; i--)
        {
            if (baked[i].Texture is null || Time.Frame - baked[i].LastUsed < (baked[i].Window == window ? 120 : 2)) continue;
            baked[i].Release();
            baked.RemoveAt(i);
        }
    }

    /// <summary>The picture at one size.</summary>
    internal sealed class Baked(Vector2 area, float scale)
    {
        public readonly Vector2 Area = area;
        public readonly float Scale = scale;
        public readonly (int Width, int Height) Window = (Screen.Width, Screen.Height);
        public readonly TaskCompletionSource Ready = new();
        public long LastUsed = Time.Frame;

        public TexturePart? Texture { get; private set; }

        /// <summary>Nobody waits for it any more.</summary>
        public volatile bool Dropped;

        public void Complete(TexturePart? texture)
        {
            Texture = texture;
            if (Dropped) Release();
            Ready.TrySetResult();
        }

        public void Release()
        {
            Dropped = true;
            Texture?.Dispose();
            Texture = null;
        }
    }
}
