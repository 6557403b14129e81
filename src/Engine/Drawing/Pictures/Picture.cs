using System.Numerics;

namespace Engine;

/// <summary>Widths of the edges that keep their size when a picture is stretched.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => this == default;
}

/// <summary>
/// A vector picture with a size in units. It is drawn into textures on other threads, at the size in which it is needed, and shows as
/// soon as that is done.
/// </summary>
public sealed class Picture : IDisposable
{
    private readonly PictureSource source;
    private readonly List<Baked> baked = [];

    internal Picture(PictureSource source) => this.source = source;

    /// <param name="body">SVG elements. They may use the parts of the content's "pictures" folder by their ids.</param>
    /// <param name="name">For messages.</param>
    public static Picture Compose(float width, float height, string body, string name = "picture") =>
        new(new PictureSource(PartLibrary.Current, name, new Vector2(width, height), body));

    public string Name => source.Name;

    public Vector2 Size => source.Size;

    /// <summary>The edges that keep their size; from the attribute "slice" of the file.</summary>
    public Border Slice => source.Slice;

    public bool IsDisposed { get; private set; }

    /// <summary>Ends when the picture can be shown at the given width (none: its own): windows may wait for it before they open.</summary>
    public Task ReadyAsync(float width = 0)
    {
        if (!Gpu.IsReady || IsDisposed) return Task.CompletedTask;
        return Request(Screen.PixelsPerUnit * (width > 0 ? width / Size.X : 1)).Ready.Task;
    }

    /// <summary>The texture that fits best; none while the first one is being made.</summary>
    internal Sprite? At(float pixelsPerUnit)
    {
        if (IsDisposed || !Gpu.IsReady) return null;
        var wanted = Request(pixelsPerUnit);
        wanted.LastUsed = Time.Frame;
        if (wanted.Sprite is not null) return wanted.Sprite;

        Baked? nearest = null;
        foreach (var other in baked)
            if (other.Sprite is not null && (nearest is null || MathF.Abs(other.Scale - pixelsPerUnit) < MathF.Abs(nearest.Scale - pixelsPerUnit))) nearest = other;
        if (nearest is not null) nearest.LastUsed = Time.Frame;
        return nearest?.Sprite;
    }

    public void Dispose()
    {
        IsDisposed = true;
        foreach (var version in baked) version.Release();
        baked.Clear();
        source.Dispose();
    }

    private Baked Request(float scale)
    {
        foreach (var version in baked)
            if (MathF.Abs(version.Scale - scale) < scale * 0.01f) return version;
        ReleaseUnused();
        var wanted = new Baked(scale);
        baked.Add(wanted);
        PictureBaker.Current.Bake(source, wanted);
        return wanted;
    }

    /// <summary>Sizes that nothing has shown for a while, such as those of the window's former size.</summary>
    private void ReleaseUnused()
    {
        for (var i = baked.Count - 1; i >= 0; i--)
        {
            if (baked[i].Sprite is null || Time.Frame - baked[i].LastUsed < 120) continue;
            baked[i].Release();
            baked.RemoveAt(i);
        }
    }

    /// <summary>The picture at one size.</summary>
    internal sealed class Baked(float scale)
    {
        public readonly float Scale = scale;
        public readonly TaskCompletionSource Ready = new();
        public long LastUsed = Time.Frame;

        public Sprite? Sprite { get; private set; }

        /// <summary>Nobody waits for it any more.</summary>
        public volatile bool Dropped;

        public void Complete(Sprite? sprite)
        {
            Sprite = sprite;
            if (Dropped) Release();
            Ready.TrySetResult();
        }

        public void Release()
        {
            Dropped = true;
            Sprite?.Dispose();
            Sprite = null;
        }
    }
}
