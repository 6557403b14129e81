/*
 * Computes an RGBA picture of two rows of eight cells, each 64 x 96 pixels, with one spectator in
 * each cell. Paint goes through the pixels, PaintPixel averages nine samples of each, and Person
 * names the ink at a sample by testing one shape after another, with FaceAndHair for the head. The
 * first shape that fits wins, so the order of the tests is the order of the layers, front to back.
 * Box and Line give the distances that the tests compare.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Draws eight spectators, calm above and cheering below. Red is cloth, green skin, blue hair, each times the opacity.</summary>
internal static class CrowdPicture
{
    public const int Width = PersonWidth * 8, Height = PersonHeight * 2;

    private const int PersonWidth = 64, PersonHeight = 96, Samples = 3;

    private static readonly Vector2 Head = new(0, 59), Shoulder = new(14, 36);

    private enum Ink { Nothing, Cloth, Skin, Hair, Dark, PaleCloth, ShadedCloth }

    public static byte[] Paint()
    {
        var pixels = new byte[Width * Height * 4];
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++) PaintPixel(pixels, x, y);
        return pixels;
    }

    private static void PaintPixel(byte[] pixels, int x, int y)
    {
        var sum = Vector4.Zero;
        for (var sample = 0; sample < Samples * Samples; sample++)
        {
            // Measured from the middle of the cell, with y growing upwards. The middle sample of
            // pixel (32, 0) lands on (0.5, 94.5), which is in the free edge.
            var place = new Vector2(x % PersonWidth + (sample % Samples + 0.5f) / Samples - PersonWidth / 2f, PersonHeight - (y % PersonHeight + (sample / Samples + 0.5f) / Samples) - 1);
            // A free edge keeps neighbours apart when the picture gets small.
            if (MathF.Abs(place.X) > 30.5f || place.Y > 93) continue;
            sum += Person(place, x / PersonWidth, isCheering: y >= PersonHeight) switch
            {
                Ink.Cloth => new Vector4(1, 0, 0, 1),
                Ink.Skin => new Vector4(0, 1, 0, 1),
                Ink.Hair => new Vector4(0, 0, 1, 1),
                Ink.Dark => new Vector4(0, 0, 0, 1),
                Ink.PaleCloth => new Vector4(0.45f, 0.7f, 0.6f, 1),
                Ink.ShadedCloth => new Vector4(0.72f, 0, 0, 1),
                _ => Vector4.Zero,
            };
        }
        // Samples that hit nothing add nothing to colour or opacity, so three cloth samples of
        // nine give about 85 in both red and alpha.
        sum *= 255f / (Samples * Samples);
        PaintedTextures.Set(pixels, (y * Width + x) * 4, (byte)sum.X, (byte)sum.Y, (byte)sum.Z, (byte)sum.W);
    }

    private static Ink Person(Vector2 at, int who, bool isCheering)
    {
        // The left half is folded onto the right, so one hand, one shoulder and one eye serve both
        // sides. Where the sides differ, the unfolded point is used.
        var both = new Vector2(MathF.Abs(at.X), at.Y);
        var hasScarf = who is 3 or 6;
        // One of them waves with one hand only.
        var isArmUp = isCheering && !(who == 4 && at.X >= 0);
        var hand = isArmUp ? new Vector2(hasScarf ? 25 : 23, 78) : who == 5 ? new Vector2(6, 30) : new Vector2(20, 14);

        // Stripes are 9 wide. The added 40 keeps the number positive over the whole scarf, which
        // reaches from -27 to 27, so the remainder is 0 or 1.
        if (hasScarf && isCheering && Box(at, new(0, 84), new(27, 5.5f), 2) < 0) return (int)MathF.Floor((at.X + 40) / 9) % 2 == 0 ? Ink.Cloth : Ink.PaleCloth;
        if (Vector2.Distance(both, hand) < 5.2f) return Ink.Skin;
        if (isArmUp && Line(both, Shoulder, hand) < 4.8f) return at.Y > 62 ? Ink.Skin : Ink.ShadedCloth;
        if (FaceAndHair(at, both, who, isCheering) is not Ink.Nothing and var ink) return ink;
        // A lowered arm comes after the head and a raised one before it, so only raised arms cover
        // face and hair.
        if (!isArmUp && Line(both, Shoulder, hand) < 5.2f) return at.Y < 20 ? Ink.Skin : Ink.ShadedCloth;
        if (who % 3 == 1 && Box(at, new(0, 41), new(11, 4), 3) < 0) return Ink.PaleCloth;
        if (Box(at, new(0, 16), new(17.5f + (40 - at.Y) * 0.02f, 28), 10) < 0) return at.Y < 6 ? Ink.ShadedCloth : Ink.Cloth;
        return Ink.Nothing;
    }

    private static Ink FaceAndHair(Vector2 at, Vector2 both, int who, bool isCheering)
    {
        var (hasCap, hasLongHair, hasCurls) = (who == 2, who is 1 or 6, who == 5);
        var fromMiddle = ((at - Head) * new Vector2(0.96f, 1)).Length();
        if (hasCap && at.Y < 68 && Box(at, new(0, 66), new(19, 3), 2) < 0) return Ink.ShadedCloth;
        if (Vector2.Distance(both, new(6.2f, 58)) < 2.3f) return Ink.Dark;
        // A laugh is flat above; a round mouth would be a snout.
        var mouth = isCheering ? at.Y < 53 && ((at - new Vector2(0, 53)) * new Vector2(0.85f, 1)).Length() < 7 : Line(both, new(0, 50.4f), new(3.4f, 51.6f)) < 1.1f;
        if (mouth) return Ink.Dark;

        var top = hasCap ? Ink.Cloth : Ink.Hair;
        // Above a wavy hairline lies hair or cap. It sinks towards the sides: 10 away from the
        // middle by 3.5 with long hair, else by 1.2.
        if (fromMiddle < 17.5f) return at.Y > 65 + 2.5f * MathF.Cos(at.X * 0.3f + who) - both.X * (hasLongHair ? 0.35f : 0.12f) ? top : Ink.Skin;
        if (hasCurls && fromMiddle < 22 && at.Y > 56) return Ink.Hair;
        if (hasLongHair && Box(at, new(0, 56), new(19.5f, 20), 12) < 0) return Ink.Hair;
        if (fromMiddle < 19.3f && at.Y > 62) return top;
        return Vector2.Distance(both, new(17.5f, 57)) < 3.4f ? Ink.Skin : Ink.Nothing;
    }

    /// <summary>Distance to a box with round corners, negative inside.</summary>
    private static float Box(Vector2 at, Vector2 center, Vector2 half, float radius)
    {
        // At the middle of a box with half size (27, 5.5) and radius 2, off is (-25, -3.5), and
        // the result is -3.5 - 2 = -5.5, the way to the nearest edge.
        var off = Vector2.Abs(at - center) - half + new Vector2(radius);
        return Vector2.Max(off, Vector2.Zero).Length() + MathF.Min(MathF.Max(off.X, off.Y), 0) - radius;
    }

    private static float Line(Vector2 at, Vector2 from, Vector2 to)
    {
        var way = to - from;
        // The clamp holds the nearest point between the ends, which makes them round. The ends
        // must differ, or the division gives NaN.
        return (at - from - way * Math.Clamp(Vector2.Dot(at - from, way) / way.LengthSquared(), 0, 1)).Length();
    }
}
