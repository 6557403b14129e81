using System.Numerics;

namespace Engine;

/// <summary>How pictures get onto a batcher.</summary>
public static class PictureDrawing
{
    /// <summary>Draws the picture into the rectangle; one with a slice keeps the size of its edges. Nothing shows until it is ready.</summary>
    /// <param name="detail">More than 1 for what is shown enlarged for long.</param>
    public static void Draw(this Batcher batcher, Picture picture, Rect place, in Matrix4x4 world, Color color, float detail = 1)
    {
        if (color.A <= 0 || place.Width <= 0 || place.Height <= 0) return;
        if (!picture.Slice.IsEmpty)
        {
            DrawSliced(batcher, picture, place, world, color, detail);
            return;
        }
        var scale = MathF.Max(place.Width / picture.Size.X, place.Height / picture.Size.Y);
        if (picture.At(batcher.PixelsPerUnit * scale * detail) is { } sprite) batcher.Draw(sprite.Texture, sprite.Part, place, world, color);
    }

    private static void DrawSliced(Batcher batcher, Picture picture, Rect place, in Matrix4x4 world, Color color, float detail)
    {
        if (picture.At(batcher.PixelsPerUnit * detail) is not { } sprite) return;
        var slice = picture.Slice;
        // Edges that have no room shrink together.
        var shrink = MathF.Min(1, MathF.Min(place.Width / MathF.Max(1, slice.Left + slice.Right), place.Height / MathF.Max(1, slice.Top + slice.Bottom)));
        Span<float> x = [place.X, place.X + slice.Left * shrink, place.Right - slice.Right * shrink, place.Right];
        Span<float> y = [place.Top, place.Top - slice.Top * shrink, place.Y + slice.Bottom * shrink, place.Y];
        var (part, size) = (sprite.Part, picture.Size);
        Span<float> u = [part.X, part.X + part.Width * slice.Left / size.X, part.Right - part.Width * slice.Right / size.X, part.Right];
        Span<float> v = [part.Y, part.Y + part.Height * slice.Top / size.Y, part.Top - part.Height * slice.Bottom / size.Y, part.Top];

        var packed = BatchVertex.Pack(color);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var cell = new Rect(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]);
                if (cell.Width <= 0 || cell.Height <= 0) continue;
                Batcher.SetQuad(batcher.AddQuads(sprite.Texture, 1), new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), cell, world, packed);
            }
        }
    }
}
