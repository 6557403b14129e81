using System.Numerics;
using Engine;

namespace Foundation.Ui;

/// <summary>A bolt from the lower to the upper edge of its rectangle. It strikes again and again, each time on another way.</summary>
public sealed class LightningGraphic : Graphic
{
    private const int Parts = 9;
    private const float Core = 7, Glow = 26, GlowAlpha = 0.45f;

    /// <summary>Seconds from strike to strike, how long one is seen, and how long it keeps to its way.</summary>
    private const double Pause = 1.6, Strike = 0.5, Way = 0.1;

    public LightningGraphic() => TakesPointer = false;

    /// <summary>Seconds by which it is later than others.</summary>
    [Serialized] public double Delay { get; set; }

    protected override void Draw(Batcher batcher, in Matrix4x4 place, Color color)
    {
        var time = Time.Now - Delay;
        var age = time - Math.Floor(time / Pause) * Pause;
        if (age > Strike) return;
        var way = (int)(time / Way);
        color = color.WithAlpha(color.A * (0.6f + 0.4f * Random(way, 0)) * (float)Math.Sqrt(1 - age / Strike));
        Draw(batcher, place, way, Glow, color.WithAlpha(color.A * GlowAlpha));
        Draw(batcher, place, way, Core, Color.Lerp(color, Color.White.WithAlpha(color.A), 0.6f));
    }

    private void Draw(Batcher batcher, in Matrix4x4 place, int way, float width, Color color)
    {
        var packed = BatchVertex.Pack(color);
        var corners = batcher.AddQuads(Texture.White, Parts);
        for (var i = 0; i < Parts; i++)
        {
            var (from, to) = (Kink(way, i), Kink(way, i + 1));
            var (fromSide, toSide) = (Vector2.UnitX * Thickness(i), Vector2.UnitX * Thickness(i + 1));
            Set(ref corners[4 * i], from - fromSide, place);
            Set(ref corners[4 * i + 1], from + fromSide, place);
            Set(ref corners[4 * i + 2], to + toSide, place);
            Set(ref corners[4 * i + 3], to - toSide, place);
        }

        // It comes to a point at both ends.
        float Thickness(int kink) => kink is 0 or Parts ? 0 : width / 2;

        void Set(ref BatchVertex corner, Vector2 point, in Matrix4x4 matrix) => (corner.Position, corner.Color) = (Vector3.Transform(new Vector3(point, 0), matrix), packed);
    }

    private Vector2 Kink(int way, int number) => RectTransform.Rect.Min + RectTransform.Rect.Size * new Vector2(Random(way, number + 1), (float)number / Parts);

    private static float Random(int way, int purpose)
    {
        var value = MathF.Sin(way % 1000 * 12.9898f + purpose * 78.233f) * 43758.547f;
        return value - MathF.Floor(value);
    }
}
