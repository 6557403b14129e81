/*
 * Runs the render pipeline once with a watcher on its batcher, and turns each quad into a textured
 * rectangle for Raylib. Draw shows them as a whole frame of their own, while DrawPictures expects
 * that the caller has already begun one. Textures are kept by their id, so they must stay loaded
 * as long as this is drawn.
 */
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Bench.Drawing;

/// <summary>The pictures that the engine drew in one frame, to be drawn again with the graphics library alone.</summary>
internal sealed class RecordedFrame
{
    private readonly List<(Texture2D Texture, Raylib_cs.Rectangle From, Raylib_cs.Rectangle To, Raylib_cs.Color Color)> draws = [];

    public RecordedFrame()
    {
        var batcher = RenderPipeline.Current.Batcher;
        batcher.Watcher = (corners, runs) =>
        {
            // A run reaches from its first quad to the first of the next run, the last one to the
            // end. With 40 corners and runs that begin at 0 and 6, they hold the quads 0 to 5 and
            // 6 to 9.
            for (var i = 0; i < runs.Count; i++)
                for (var quad = runs[i].First; quad < (i + 1 < runs.Count ? runs[i + 1].First : corners.Length / 4); quad++) Add(runs[i].Texture, corners.Slice(quad * 4, 4));
        };
        RenderPipeline.Current.Run();
        batcher.Watcher = null;
    }

    public void Draw()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        DrawPictures();
        Raylib.EndDrawing();
    }

    public void DrawPictures()
    {
        Raylib.BeginBlendMode(Raylib_cs.BlendMode.AlphaPremultiply);
        foreach (var (texture, from, to, color) in draws) Raylib.DrawTexturePro(texture, from, to, Vector2.Zero, 0, color);
        Raylib.EndBlendMode();
    }

    private void Add(Texture texture, ReadOnlySpan<BatchVertex> corners)
    {
        // Corners 0 and 2 lie opposite each other. In the window Y grows downwards, so (10, 300)
        // and (110, 250) give a rectangle at (10, 250), 100 wide and 50 high.
        var (low, high) = (Window(corners[0].Position), Window(corners[2].Position));
        var (from, to) = (corners[3].TexCoord, corners[1].TexCoord);
        // Red is the lowest byte and alpha the highest: 0x80FF0000 is a half transparent blue. The
        // first corner's colour stands for the whole quad.
        var color = corners[0].Color;
        draws.Add((
            new Texture2D { Id = texture.Id, Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 },
            new Raylib_cs.Rectangle(from.X * texture.Width, from.Y * texture.Height, (to.X - from.X) * texture.Width, (to.Y - from.Y) * texture.Height),
            new Raylib_cs.Rectangle(low.X, high.Y, high.X - low.X, low.Y - high.Y),
            new Raylib_cs.Color((byte)color, (byte)(color >> 8), (byte)(color >> 16), (byte)(color >> 24))));

        static Vector2 Window(Vector3 place) => Screen.ToWindow(new Vector2(place.X, place.Y));
    }
}
