using System.Numerics;

namespace Engine;

/// <summary>Draws a picture like a dial: the part that a hand has swept, clockwise from the top.</summary>
internal static class RadialFill
{
    // Where the hand meets the edge of the rectangle: at the top, the four corners, the top again; as parts of its size.
    private static readonly Vector2[] Stops = [new(0.5f, 1), new(1, 1), new(1, 0), new(0, 0), new(0, 1), new(0.5f, 1)];
    private static readonly float[] Turns = [0, 0.125f, 0.375f, 0.625f, 0.875f, 1];

    public static void Draw(Batcher batcher, Texture texture, Rect part, Rect place, in Matrix4x4 world, float amount, bool backwards, Color color)
    {
        var packed = BatchVertex.Pack(color);
        for (var i = 0; i + 1 < Stops.Length && amount > Turns[i]; i++)
        {
            var (from, to) = (Stops[i], amount >= Turns[i + 1] ? Stops[i + 1] : OnEdge(amount));
            var corners = batcher.AddQuads(texture, 1);
            Set(ref corners[0], new Vector2(0.5f), world);
            Set(ref corners[1], from, world);
            Set(ref corners[2], to, world);
            Set(ref corners[3], to, world);
        }

        void Set(ref BatchVertex corner, Vector2 at, in Matrix4x4 matrix)
        {
            if (backwards) at.X = 1 - at.X;
            corner.Position = Vector3.Transform(new Vector3(place.Min + at * place.Size, 0), matrix);
            corner.TexCoord = new Vector2(part.X + at.X * part.Width, part.Top - at.Y * part.Height);
            corner.Color = packed;
        }
    }

    private static Vector2 OnEdge(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var reach = 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
        return new Vector2(0.5f + sin * reach, 0.5f + cos * reach);
    }
}
