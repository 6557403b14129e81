using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>Paints pictures on pool threads and uploads what is done, a few megabytes a frame, so that no frame waits.</summary>
public sealed class PictureBaker
{
    private const int BytesPerFrame = 6 * 1024 * 1024;

    private readonly ConcurrentQueue<(SKBitmap? Bitmap, Picture.Baked Target)> painted = new();
    private int pending;

    public static PictureBaker Current { get; internal set; } = new();

    /// <summary>Pictures that were asked for and cannot be shown yet.</summary>
    public int Pending => Volatile.Read(ref pending);

    internal Atlas Atlas { get; private set; } = new();

    /// <summary>Small pictures and letters share large textures, and a new one takes longer than a frame may. Call it while nobody watches.</summary>
    public void MakeRoom()
    {
        if (Gpu.IsReady) Atlas.MakeRoom();
    }

    internal static void WarmUp()
    {
        using var svg = Fonts.NewSvg();
        svg.FromSvg("""<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><g transform="scale(2)"><path d="M0 0 H9 V9 Z" fill="#FFFFFF" stroke="#000000"/><text y="9">a</text></g></svg>""");
        using var bitmap = new SKBitmap(9, 9);
        using var canvas = new SKCanvas(bitmap);
        canvas.DrawPicture(svg.Picture);
    }

    internal void Bake(PictureSource source, Picture.Baked target)
    {
        Interlocked.Increment(ref pending);
        ThreadPool.QueueUserWorkItem(_ => painted.Enqueue((target.Dropped ? null : Paint(source, target), target)));
    }

    /// <summary>Called at the start of each drawn frame.</summary>
    internal void Upload()
    {
        for (var bytes = 0; bytes < BytesPerFrame && painted.TryDequeue(out var next);)
        {
            using var bitmap = next.Bitmap;
            next.Target.Complete(bitmap is null || next.Target.Dropped ? null : ToTexture(bitmap));
            bytes += bitmap?.ByteCount ?? 0;
            Interlocked.Decrement(ref pending);
        }
    }

    /// <summary>Returns when every picture that was asked for is there, or the time is up.</summary>
    internal void Finish(double seconds, Action? meanwhile = null)
    {
        var start = TimeProvider.System.GetTimestamp();
        while (Pending > 0 && TimeProvider.System.GetElapsedTime(start).TotalSeconds < seconds)
        {
            meanwhile?.Invoke();
            Upload();
            Thread.Sleep(1);
        }
    }

    private static SKBitmap? Paint(PictureSource source, Picture.Baked target)
    {
        try
        {
            return source.Paint(target.Area, target.Scale);
        }
        catch (Exception e)
        {
            Log.Error($"Picture \"{source.Name}\": {e.Message}");
            return null;
        }
    }

    private unsafe TexturePart ToTexture(SKBitmap bitmap)
    {
        var pixels = new ReadOnlySpan<byte>((void*)bitmap.GetPixels(), bitmap.ByteCount);
        if (Math.Max(bitmap.Width, bitmap.Height) <= Atlas.LargestSide) return Atlas.Add(bitmap.Width, bitmap.Height, pixels);
        return new TexturePart(Texture.Create(bitmap.Width, bitmap.Height, pixels), new Rect(0, 0, bitmap.Width, bitmap.Height));
    }
}
