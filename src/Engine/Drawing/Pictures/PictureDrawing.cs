using System.Numerics;

namespace Engine;

/// <summary>How pictures get onto a batcher.</summary>
public static class PictureDrawing
{
    /// <summary>Draws the picture into the rectangle; what bleeds lies outside of it. False: the picture is not ready, and nothing shows.</summary>
    /// <param name="detail">More than 1 for what is shown enlarged for long.</param>
    public static bool Draw(this Batcher batcher, Picture picture, Rect place, in Matrix4x4 world, Color color, float detail = 1)
    {
        if (color.A <= 0 || place.Width <= 0 || place.Height <= 0) return true;
        if (picture.For(place.Size, batcher.PixelsPerUnit * detail) is not { } texture) return false;
        place = picture.WithBleed(place);
        if (!picture.Slice.IsEmpty) DrawSliced(batcher, picture, texture, place, world, color);
        else DrawWhole(batcher, texture, place, world, color);
        return true;
    }

    /// <summary>What is drawn into a rectangle of that size; null until the picture is ready.</summary>
    internal static TexturePart? For(this Picture picture, Vector2 size, float pixelsPerUnit) =>
        picture.At(picture.Slice.IsEmpty ? size : picture.Size, pixelsPerUnit);

    /// <summary>The rectangle that a picture's texture covers when the picture fills the given one.</summary>
    internal static Rect WithBleed(this Picture picture, Rect place)
    {
        var bleed = picture.Bleed;
        if (bleed.IsEmpty) return place;
        var grown = picture.IsRedrawn || !picture.Slice.IsEmpty ? Vector2.One : place.Size / picture.Size;
        return new Rect(
            place.X - bleed.Left * grown.X, place.Y - bleed.Bottom * grown.Y,
            place.Width + (bleed.Left + bleed.Right) * grown.X, place.Height + (bleed.Top + bleed.Bottom) * grown.Y);
    }

    private static void DrawWhole(Batcher batcher, TexturePart texture, Rect place, in Matrix4x4 world, Color color)
    {
        // A picture that was painted for this size is shown pixel by pixel.
        var pixels = place.Size * batcher.PixelsPerUnit;
        if (Vector2.DistanceSquared(pixels, texture.Pixels.Size) > 2)
        {
            batcher.Draw(texture.Texture, texture.Part, place, world, color);
            return;
        }
        var size = texture.Pixels.Size / batcher.PixelsPerUnit;
        var aligned = PixelGrid.Align(batcher, new Vector2(place.X, place.Top), world, fits: MathF.Abs(world.M11 - 1) < 1e-4f);
        batcher.Draw(texture.Texture, texture.Part, new Rect(0, -size.Y, size.X, size.Y), aligned, color);
    }

    private static void DrawSliced(Batcher batcher, Picture picture, TexturePart texture, Rect place, in Matrix4x4 world, Color color)
    {
        var (slice, bleed) = (picture.Slice, picture.Bleed);
        var size = picture.Size + new Vector2(bleed.Left + bleed.Right, bleed.Top + bleed.Bottom);
        var (left, top, right, bottom) = (slice.Left + bleed.Left, slice.Top + bleed.Top, slice.Right + bleed.Right, slice.Bottom + bleed.Bottom);
        // Edges that have no room shrink together.
        var shrink = MathF.Min(1, MathF.Min(place.Width / MathF.Max(1, left + right), place.Height / MathF.Max(1, top + bottom)));
        Span<float> x = [place.X, place.X + left * shrink, place.Right - right * shrink, place.Right];
        Span<float> y = [place.Top, place.Top - top * shrink, place.Y + bottom * shrink, place.Y];
        var part = texture.Part;
        Span<float> u = [part.X, part.X + part.Width * left / size.X, part.Right - part.Width * right / size.X, part.Right];
        Span<float> v = [part.Y, part.Y + part.Height * top / size.Y, part.Top - part.Height * bottom / size.Y, part.Top];

        var packed = BatchVertex.Pack(color);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var cell = new Rect(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]);
                if (cell.Width <= 0 || cell.Height <= 0) continue;
                Batcher.SetQuad(batcher.AddQuads(texture.Texture, 1), new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), cell, world, packed);
            }
        }
    }
}
