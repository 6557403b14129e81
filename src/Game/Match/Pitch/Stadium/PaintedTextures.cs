/*
 * Computes three pictures as RGBA bytes and wraps each in a texture on demand. The bytes sit in
 * Lazy fields, so each picture is painted once, and a getter that comes while PaintAhead is still
 * painting it waits for that result. The textures are held apart from the bytes: when a game loop
 * is created they are forgotten, and the next getter makes a new texture from the bytes at hand.
 */
using System.Numerics;
using Engine;

namespace Game.Match.Pitch;

/// <summary>Small pictures that are sums rather than drawings. Each is made when it is first asked for.</summary>
internal static class PaintedTextures
{
    private const int DigitWidth = 48, DigitHeight = 64, GrainSize = 128;

    private static readonly Lazy<byte[]> DigitPixels = new(PaintDigits), GrainPixels = new(PaintGrain), PeoplePixels = new(CrowdPicture.Paint);

    private static Texture? digits, grain, people;

    static PaintedTextures() => GameLoop.Created += () => (digits, grain, people) = (null, null, null);

    /// <summary>0 to 9 side by side, thick enough for an outline: it lies at .08, the fill at .4.</summary>
    public static Texture Digits => digits ??= Texture.Create(DigitWidth * 10, DigitHeight, DigitPixels.Value);

    /// <summary>Short upright blades; repeats.</summary>
    public static Texture Grain => grain ??= Texture.Create(GrainSize, GrainSize, GrainPixels.Value, mipmaps: true, repeat: true);

    /// <summary>Eight spectators, calm above, cheering below.</summary>
    public static Texture People => people ??= Texture.Create(CrowdPicture.Width, CrowdPicture.Height, PeoplePixels.Value, mipmaps: true);

    /// <summary>On another thread: together they take several frames.</summary>
    public static void PaintAhead() => Task.Run(static () => (GrainPixels.Value, PeoplePixels.Value, DigitPixels.Value)).Forget();

    /// <summary>
    /// Each string holds x y pairs that are joined to one line, and a bar starts a new line, as in
    /// the two loops of the 8. The place in the array is the digit.
    /// </summary>
    private static byte[] PaintDigits()
    {
        // Lines through points of a field of 100 x 104.
        string[] strokes =
        [
            "34 18 66 18 80 30 80 70 66 86 34 86 20 70 20 30 34 18", "34 32 54 18 54 86", "20 32 34 18 66 18 80 30 80 42 22 86 80 86",
            "22 18 78 18 50 46 66 46 80 58 80 72 66 86 34 86 20 74", "64 86 64 18 20 66 84 66", "78 18 26 18 24 48 64 46 80 58 80 72 66 86 34 86 20 76",
            "70 18 42 18 20 46 20 72 34 86 66 86 80 72 80 60 66 48 24 48", "20 18 80 18 44 86",
            "36 18 64 18 76 28 76 40 64 50 36 50 24 40 24 28 36 18|36 50 66 50 80 62 80 74 66 86 34 86 20 74 20 62 36 50",
            "30 86 58 86 80 58 80 32 66 18 34 18 20 32 20 44 34 56 76 56",
        ];
        var pixels = new byte[DigitWidth * 10 * DigitHeight * 4];
        for (var digit = 0; digit < strokes.Length; digit++)
        {
            var lines = strokes[digit].Split('|').Select(line => Points(line)).ToArray();
            for (var y = 0; y < DigitHeight; y++)
            {
                for (var x = 0; x < DigitWidth; x++)
                {
                    var place = new Vector2((x + 0.5f) / DigitWidth * 100, (y + 0.5f) / DigitHeight * 104);
                    // The value falls by 16 for each unit away from the stroke: 255 on its middle,
                    // 128 at a distance of 9.5, and 0 from 17.5 on.
                    var ink = (byte)Math.Clamp(128 + (9.5f - lines.Min(line => Distance(place, line))) * 16, 0, 255);
                    Set(pixels, (y * DigitWidth * 10 + digit * DigitWidth + x) * 4, ink, ink, ink, 255);
                }
            }
        }
        return pixels;
    }

    /// <summary>
    /// Numbers must be parted by single spaces and come in pairs; a lone last number would throw at
    /// pair[1].
    /// </summary>
    private static Vector2[] Points(string line) => [.. line.Split(' ').Select(int.Parse).Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];

    /// <summary>
    /// Neighbouring points must differ, or the division by the squared length gives NaN.
    /// </summary>
    private static float Distance(Vector2 place, Vector2[] line)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i + 1 < line.Length; i++)
        {
            var (way, from) = (line[i + 1] - line[i], place - line[i]);
            var off = from - way * Math.Clamp(Vector2.Dot(from, way) / way.LengthSquared(), 0, 1);
            // Height counts less than width, so level strokes come out thicker: the distance 9.5
            // is reached about 11 units above the line.
            nearest = MathF.Min(nearest, MathF.Sqrt(off.X * off.X + off.Y * off.Y * 0.75f));
        }
        return nearest;
    }

    private static byte[] PaintGrain()
    {
        // The fixed seed gives the same grass on each run.
        var (heights, random) = (new float[GrainSize, GrainSize], new Random(3));
        for (var blade = 0; blade < 2600; blade++)
        {
            var (x, y, length, strength) = (random.Next(GrainSize), random.Next(GrainSize), random.Next(3, 9), random.NextSingle() - 0.5f);
            // A blade fades along its length and goes on at the other edge: one of length 4 from
            // row 126 fills rows 126, 127, 0 and 1 with strengths 1, 0.75, 0.5 and 0.25. Without
            // the wrap the repeated picture would show a seam.
            for (var k = 0; k < length; k++) heights[x, (y + k) % GrainSize] += strength * (1 - k / (float)length);
        }
        for (var spot = 0; spot < 40; spot++) AddSpot(heights, random.Next(GrainSize), random.Next(GrainSize), (random.NextSingle() - 0.5f) * 0.35f, 8 + random.Next(14));
        var pixels = new byte[GrainSize * GrainSize * 4];
        for (var i = 0; i < GrainSize * GrainSize; i++)
        {
            // Flat ground is the middle grey 128; a height of 0.5 gives 163, one of -0.5 gives 93.
            var light = (byte)Math.Clamp(128 + 70 * heights[i % GrainSize, i / GrainSize], 0, 255);
            Set(pixels, i * 4, light, light, light, 255);
        }
        return pixels;
    }

    private static void AddSpot(float[,] heights, int centerX, int centerY, float strength, float radius)
    {
        var size = heights.GetLength(0);
        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                // The shorter way round the edge counts, so that spots repeat without a seam too:
                // from 125 to 3 it is 6, not 122.
                var (dx, dy) = (Math.Min(Math.Abs(x - centerX), size - Math.Abs(x - centerX)), Math.Min(Math.Abs(y - centerY), size - Math.Abs(y - centerY)));
                heights[x, y] += strength * MathF.Exp(-(dx * dx + dy * dy) / (radius * radius));
            }
        }
    }

    /// <summary>
    /// The place is an offset in bytes, so callers multiply the number of the pixel by 4.
    /// </summary>
    internal static void Set(byte[] pixels, int place, byte r, byte g, byte b, byte a) => (pixels[place], pixels[place + 1], pixels[place + 2], pixels[place + 3]) = (r, g, b, a);
}
