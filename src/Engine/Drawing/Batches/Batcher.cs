using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Collects the flat pictures of canvases and draws runs with the same texture and material at once. Places are rectangles (y up)
/// in the space of <c>world</c>, the matrix that brings them onto the canvas.
/// </summary>
/// <param name="globals">Values that the shaders of all materials may ask for.</param>
public sealed class Batcher(ShaderValues? globals = null) : IDisposable
{
    private static readonly Vector4 NoClip = new(-1e7f, -1e7f, 1e7f, 1e7f);

    private readonly BatchBuffer buffer = new(globals);
    private readonly List<Run> runs = [];
    private readonly Stack<(Vector4 Area, Vector2 Fade)> clips = new();
    private BatchVertex[] vertices = new BatchVertex[1024];
    private int quads;
    private (Vector4 Area, Vector2 Fade) clip = (NoClip, Vector2.One);
    private Matrix4x4 projection = Matrix4x4.Identity;
    private bool testsDepth;
    private BatchCounters counters;

    /// <summary>Null for plain pictures. Fragment shaders of canvas materials begin with #include "canvas.glsl".</summary>
    public Material? Material { get; set; }

    /// <summary>How much colour pictures without a material lose, 0 to 1.</summary>
    public float Greyed { get; set; }

    /// <summary>Counts since the frame began.</summary>
    public BatchCounters Counters => counters;

    /// <summary>Sees what is about to be drawn: measurements draw the same by other means.</summary>
    internal Action<ReadOnlySpan<BatchVertex>, IReadOnlyList<Run>>? Watcher { get; set; }

    /// <summary>Pixels of the window that a unit of the canvas takes.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>From the canvas's middle to the next corner between pixels.</summary>
    internal Vector2 PixelOffset { get; private set; }

    /// <param name="canvasToView">From the canvas to the view's -1..1.</param>
    /// <param name="depthTest">Solid things of the world hide what lies behind them.</param>
    public void Begin(in Matrix4x4 canvasToView, float pixelsPerUnit, bool depthTest = false)
    {
        (projection, PixelsPerUnit, Material, Greyed, testsDepth) = (canvasToView, pixelsPerUnit, null, 0, depthTest);
        // A stage of an odd length has its middle between two pixels.
        var stage = Screen.StagePixels;
        PixelOffset = new Vector2(stage.Width % 2 / 2, stage.Height % 2 / 2);
        clips.Clear();
        clip = (NoClip, Vector2.One);
    }

    public void End() => Flush();

    /// <summary>Only what lies in the area stays visible, and within the areas that hold already. Turned areas are taken by the box around them.</summary>
    /// <param name="fade">Units over which the left and right, the lower and upper edges fade out.</param>
    public void PushClip(Rect area, in Matrix4x4 world, Vector2 fade = default)
    {
        clips.Push(clip);
        var (a, b) = (Vector2.Transform(area.Min, world), Vector2.Transform(area.Max, world));
        var (c, d) = (Vector2.Transform(new Vector2(area.X, area.Top), world), Vector2.Transform(new Vector2(area.Right, area.Y), world));
        // A hard edge covers one pixel, half of it outside.
        var pixel = new Vector2(1 / PixelsPerUnit);
        var spare = new Vector2(fade.X > 0 ? 0 : pixel.X / 2, fade.Y > 0 ? 0 : pixel.Y / 2);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)) - spare;
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) + spare;
        var outer = clip.Area;
        clip = (new Vector4(MathF.Max(min.X, outer.X), MathF.Max(min.Y, outer.Y), MathF.Min(max.X, outer.Z), MathF.Min(max.Y, outer.W)), Vector2.Max(fade, pixel));
    }

    public void PopClip() => clip = clips.Pop();

    /// <summary>A plain rectangle.</summary>
    public void Fill(Rect place, in Matrix4x4 world, Color color) => Draw(Texture.White, new Rect(0, 0, 1, 1), place, world, color);

    /// <param name="part">In the texture, 0 to 1, by its upper left corner.</param>
    public void Draw(Texture texture, Rect part, Rect place, in Matrix4x4 world, Color color)
    {
        if (color.A <= 0) return;
        var corners = AddQuads(texture, 1);
        if (texture.BottomUp) part = new Rect(part.X, 1 - part.Y, part.Width, -part.Height);
        SetQuad(corners, part, place, world, BatchVertex.Pack(color));
    }

    /// <summary>Room for quads of four corners each (lower left, lower right, upper right, upper left), for the caller to fill at once.</summary>
    public Span<BatchVertex> AddQuads(Texture texture, int count)
    {
        if (quads + count > BatchBuffer.MaximumQuads) Flush();
        if (count > BatchBuffer.MaximumQuads) throw new ArgumentException($"At most {BatchBuffer.MaximumQuads} quads at once, not {count}.");
        if ((quads + count) * 4 > vertices.Length) Array.Resize(ref vertices, Math.Max(vertices.Length * 2, (quads + count) * 4));

        if (runs.Count == 0 || runs[^1] is var last && (last.Texture != texture || last.Material != Material))
        {
            if (runs.Count > 0 && runs[^1].Texture != texture) counters.TextureChanges++;
            if (runs.Count > 0 && runs[^1].Material != Material) counters.MaterialChanges++;
            runs.Add(new Run(texture, Material, quads));
        }
        var corners = vertices.AsSpan(quads * 4, count * 4);
        var extra = new Vector2(Greyed, 0);
        foreach (ref var corner in corners) (corner.ClipArea, corner.ClipFade, corner.Extra) = (clip.Area, clip.Fade, extra);
        quads += count;
        return corners;
    }

    /// <summary>The corners of the quads that came after so many. A full batcher begins anew and then gives only the last ones.</summary>
    internal Span<BatchVertex> Since(int formerQuads) => vertices.AsSpan((formerQuads <= quads ? formerQuads : 0) * 4, (formerQuads <= quads ? quads - formerQuads : quads) * 4);

    internal int QuadCount => quads;

    /// <summary>Writes the four corners of an upright rectangle.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void SetQuad(Span<BatchVertex> corners, Rect part, Rect place, in Matrix4x4 world, uint color)
    {
        var origin = new Vector3(
            place.X * world.M11 + place.Y * world.M21 + world.M41,
            place.X * world.M12 + place.Y * world.M22 + world.M42,
            place.X * world.M13 + place.Y * world.M23 + world.M43);
        var right = new Vector3(world.M11, world.M12, world.M13) * place.Width;
        var up = new Vector3(world.M21, world.M22, world.M23) * place.Height;
        Set(ref corners[0], origin, part.X, part.Top, color);
        Set(ref corners[1], origin + right, part.Right, part.Top, color);
        Set(ref corners[2], origin + right + up, part.Right, part.Y, color);
        Set(ref corners[3], origin + up, part.X, part.Y, color);
    }

    public void Dispose() => buffer.Dispose();

    internal void ResetCounters() => counters = default;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Set(ref BatchVertex corner, Vector3 position, float u, float v, uint color)
    {
        corner.Position = position;
        corner.TexCoord = new Vector2(u, v);
        corner.Color = color;
    }

    private void Flush()
    {
        counters.Quads += quads;
        counters.Batches += runs.Count;
        Watcher?.Invoke(vertices.AsSpan(0, quads * 4), runs);
        if (quads > 0 && Gpu.IsReady) buffer.Draw(vertices.AsSpan(0, quads * 4), runs, projection, testsDepth);
        runs.Clear();
        quads = 0;
    }

    /// <summary>Quads from First up to the next run's.</summary>
    internal readonly record struct Run(Texture Texture, Material? Material, int First);
}
