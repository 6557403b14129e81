/*
 * Draws the grains of one effect from a start time, an end time and a seed, with no list of grains
 * to update. Play sets the clock and a new seed; Draw then works out each grain anew from its
 * number and the present time, and writes one quad for it into the caller's batcher. Stop only
 * moves the end, which matters to looping kinds alone.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// The grains of one effect. Nothing is kept for each of them: where a grain is follows from its number and its age, so that a cloud costs
/// nothing until it is drawn.
/// </summary>
internal sealed class ParticleCloud
{
    private double start = double.NegativeInfinity, end = double.PositiveInfinity;
    private int seed;
    private ParticleKind? kind;
    private (Color From, Color To)? colors;

    public ParticleKind? Kind
    {
        get => kind;
        set
        {
            kind = value;
            // Most bursts are over before a picture that is asked for in time would be painted.
            kind?.Shape?.ReadyAsync();
        }
    }

    /// <summary>
    /// An infinite start means never played. A loop counts from its end, infinite until Stop, so it
    /// plays on and then lasts one more Duration for the grains still in the air.
    /// </summary>
    public bool IsPlaying => Kind is not null && double.IsFinite(start) && Time.Now - (Kind.Loops ? end : start) < Kind.Duration;

    public void Play()
    {
        (start, end) = (Time.Now, double.PositiveInfinity);
        // Gives the grains other random numbers than last time, so that repeated bursts differ.
        seed += 131;
    }

    public void Stop() => end = Math.Min(end, Time.Now);

    public void SetColors(Color from, Color to) => colors = (from, to);

    /// <param name="right">The viewer's directions, as long as one unit.</param>
    /// <param name="floor">Grains come to rest at this height.</param>
    public void Draw(Batcher batcher, Vector3 origin, Vector3 right, Vector3 up, float unit, Color color, float floor = float.NegativeInfinity)
    {
        if (Kind is null || !IsPlaying) return;
        var texture = Texture.White;
        var part = new Rect(0, 0, 1, 1);
        if (Kind.Shape is not null)
        {
            // While there is no texture nothing is drawn, but the clock runs on: a late one shows
            // the burst midway.
            if (Kind.Shape.At(Kind.Shape.Size, Screen.PixelsPerUnit) is not { } shape) return;
            (texture, part) = (shape.Texture, shape.Part);
        }
        for (var i = 0; i < Kind.Count; i++)
        {
            var life = Between(Kind.Life, Random(i, 1));
            var age = (float)(Time.Now - start);
            if (Kind.Loops)
            {
                // Each grain starts up to one life late, so that they do not pulse together. With
                // a life of 0.5 and a delay of 0.2 it is born at 0.2, 0.7 and 1.2; after a Stop at
                // 1.0 the second flies on until 1.2 and the third is left out.
                age -= Random(i, 7) * life;
                if (age < 0) continue;
                age %= life;
                if (Time.Now - age > end) continue;
            }
            if (age < 0 || age >= life) continue;
            DrawGrain(i, age, age / life);
        }

        void DrawGrain(int i, float age, float part01)
        {
            // Distance at a starting speed of 1 that drag wears down: with Drag 2 it is 0.43 after
            // one second and stays below 0.5. Without drag the formula would divide by zero.
            var way = Kind.Drag > 0 ? (1 - MathF.Exp(-Kind.Drag * age)) / Kind.Drag : age;
            var (sin, cos) = MathF.SinCos(Random(i, 2) * MathF.Tau);
            var away = Between(Kind.Out, Random(i, 3)) * way;
            var rise = Between(Kind.Up, Random(i, 4)) * way - 0.5f * Kind.Pull * way * age;
            var place = origin + new Vector3(cos * away, rise, sin * away) * unit;
            place.Y = MathF.Max(place.Y, floor);

            // The root makes the size change fastest at first: a quarter through its life a grain
            // is half way to its end size.
            var half = Between(Kind.Size, MathF.Sqrt(part01)) * (0.75f + 0.5f * Random(i, 5)) * 0.5f;
            var (x, y) = (right * half, up * half);
            var tint = colors is { } own ? Color.Lerp(own.From, own.To, Random(i, 8)) : Kind.Colors[i % Kind.Colors.Count];
            if (Kind.Tumbles)
            {
                var turn = age * (5 + 6 * Random(i, 6)) + sin * 3;
                var tumble = Quaternion.CreateFromYawPitchRoll(turn, turn * 0.7f, sin * 3);
                (x, y) = (Vector3.Transform(Vector3.UnitX, tumble) * half * unit, Vector3.Transform(Vector3.UnitY, tumble) * half * unit * 0.6f);
                var light = 0.92f + 0.25f * MathF.Sin(turn * 1.3f);
                tint = new Color(tint.R * light, tint.G * light, tint.B * light, tint.A);
            }
            else if (Kind.Turns)
            {
                var (turnSin, turnCos) = MathF.SinCos(age * 4 + sin * 3);
                (x, y) = (x * turnCos + y * turnSin, y * turnCos - x * turnSin);
            }
            // Full for 60% of the life, then evenly down to 0; at 80% it is 0.5.
            var fade = MathF.Min(1, (1 - part01) * 2.5f);
            var packed = BatchVertex.Pack(tint.WithAlpha(tint.A * Kind.Alpha * fade) * color);
            var corners = batcher.AddQuads(texture, 1);
            Set(ref corners[0], place - x - y, part.X, part.Top);
            Set(ref corners[1], place + x - y, part.Right, part.Top);
            Set(ref corners[2], place + x + y, part.Right, part.Y);
            Set(ref corners[3], place - x + y, part.X, part.Y);

            void Set(ref BatchVertex corner, Vector3 at, float u, float v) => (corner.Position, corner.TexCoord, corner.Color) = (at, new Vector2(u, v), packed);
        }
    }

    private static float Between(Vector2 range, float part) => range.X + (range.Y - range.X) * part;

    /// <summary>0 to 1, the same for the same grain and purpose.</summary>
    private float Random(int grain, int purpose)
    {
        // A new trait needs a purpose number of its own, or it would follow the trait that shares
        // it.
        var hash = unchecked((uint)((grain + seed) * 374761393 + purpose * 668265263));
        hash = unchecked((hash ^ hash >> 13) * 1274126177);
        return ((hash ^ hash >> 16) & 0xFFFF) / 65535f;
    }
}
