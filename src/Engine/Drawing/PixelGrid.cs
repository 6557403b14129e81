using System.Numerics;

namespace Engine;

/// <summary>Moves upright pictures and texts by less than a pixel, so that their pixels meet the window's and stay sharp.</summary>
internal static class PixelGrid
{
    /// <summary>The matrix for a thing that begins at a corner in the space of <paramref name="world"/>.</summary>
    /// <param name="fits">Its pixels are as large as the window's. What grows and shrinks would only tremble.</param>
    public static Matrix4x4 Align(Batcher batcher, Vector2 corner, in Matrix4x4 world, bool fits)
    {
        var place = world;
        place.Translation = Vector3.Transform(new Vector3(corner, 0), world);
        if (!fits || MathF.Abs(world.M12) > 1e-5f || MathF.Abs(world.M21) > 1e-5f) return place;
        var (pixels, offset) = (batcher.PixelsPerUnit, batcher.PixelOffset);
        place.M41 = (MathF.Round(place.M41 * pixels + offset.X) - offset.X) / pixels;
        place.M42 = (MathF.Round(place.M42 * pixels + offset.Y) - offset.Y) / pixels;
        return place;
    }
}
