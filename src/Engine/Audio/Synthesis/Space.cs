/*
 * Adds chorus, echo and room to rendered sound, and masters the result into a 16-bit clip. Echo
 * and Room each hand Run a closure that takes one wet frame and returns what to add to dry; their
 * delay lines live in captured locals, so nothing outlasts a call. Both read wet and write to dry,
 * so neither hears the other. Master.Finish comes last: it trims, filters with Biquad, measures
 * loudness, then sets the level and limits.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine.Synthesis;

/// <summary>Effects with a memory. In a loop they first run over the end, so that the start already holds its tail.</summary>
static class Space
{
    private const int Rate = Clip.Rate;

    /// <summary>One voice becomes several: each side adds a copy whose delay sways.</summary>
    public static Stereo Chorus(float[] x, double depth)
    {
        // Both sides share one array here. Stereo.Shape looks out for that, so as not to apply a
        // gain twice.
        if (depth <= 0) return new(x, x);
        [MethodImpl(Tone.Hot)]
        float[] Side(float phase)
        {
            var y = new float[x.Length];
            // Sways between 8 and 14 ms, 0.8 times a second. It is worked out every 64 samples,
            // with a straight line between.
            float Delay(int i) => Rate * (0.011f + 0.003f * Tone.Sine(phase + i * 0.8f / Rate));
            float back = 0, slope = 0;
            for (var i = 0; i < x.Length; i++, back += slope)
            {
                if (i % 64 == 0) (back, slope) = (Delay(i), (Delay(i + 64) - Delay(i)) / 64);
                var at = i - back;
                // The delay is at least 352 samples, so k + 1 stays within x. Until it has passed,
                // at is negative and the dry sample stands alone.
                var k = (int)at;
                y[i] = at < 0 ? x[i] : x[i] + (float)depth * (x[k] + (x[k + 1] - x[k]) * (at - k));
            }
            return y;
        }
        // The right side sways 0.4 of a turn ahead; with equal phases the sides would be
        // identical.
        return new(Side(0), Side(0.4f));
    }

    public static void Echo(Echo p, Stereo wet, Stereo dry)
    {
        float feedback = (float)p.Feedback, gain = Synth.Gain(p.Gain), softLeft = 0, softRight = 0;
        // One delay, plus one more for each multiplication by Feedback it takes to get down to 1
        // %: 0.5 needs 6.6, so a Time of 0.3 s gives 2.3 s. Without the clamp, a feedback of 1
        // would divide by zero.
        var tail = (int)(Rate * p.Time * (1 + Math.Log(0.01) / Math.Log(Math.Clamp(p.Feedback, 0.01, 0.9))));
        float[] left = new float[(int)(p.Time * Rate)], right = new float[left.Length];
        var at = 0;
        Run(wet, dry, tail, [MethodImpl(Tone.Hot)] (l, r) =>
        {
            // Read before the slot is overwritten: it holds what went in left.Length frames ago.
            var (outLeft, outRight) = (left[at], right[at]);
            // A low-pass in the feedback path, so repeats grow duller. What is heard is taken
            // before it.
            softLeft += (outLeft - softLeft) * 0.4f;
            softRight += (outRight - softRight) * 0.4f;
            left[at] = (l + r) / 2 + softRight * feedback; // the echo crosses from side to side
            right[at] = softLeft;
            if (++at == left.Length) at = 0;
            return (outLeft * gain, outRight * gain);
        });
    }

    /// <summary>Eight delays that feed each other: a small hall. One vector holds all eight.</summary>
    public static void Room(Room p, Stereo wet, Stereo dry)
    {
        // Delays in frames, times 8 because the ring interleaves the eight lines: 887 becomes
        // 7096. The cap keeps a delay shorter than the ring's 4096 frames.
        int[] back = [.. new[] { 887, 1031, 1153, 1327, 1523, 1697, 1871, 2053 }.Select(n => 8 * Math.Min(4095, (int)(n * p.Size)))];
        var ring = new float[8 * 4096];
        // Longer lines lose more per pass, so that all fall 60 dB in Decay seconds: 887 frames at
        // 2 s keep 0.933. The integer division is exact, as n is a multiple of 8.
        var keep = Vector256.Create([.. back.Select(n => (float)Math.Pow(10, -3 * n / 8 / (p.Decay * Rate)))]);
        var damp = Vector256.Create(1 - (float)Math.Exp(-Math.Tau * p.Damp / Rate));
        // Left hears the even lines and right the odd ones, with alternating signs.
        var left = Vector256.Create(1f, 0, -1, 0, 1, 0, -1, 0) * Synth.Gain(p.Gain) * 0.5f;
        var right = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, -1) * Synth.Gain(p.Gain) * 0.5f;
        var soft = Vector256<float>.Zero;
        var now = 0;
        Run(wet, dry, (int)(p.Decay * Rate), [MethodImpl(Tone.Hot)] (l, r) =>
        {
            // The mask wraps negative positions too, which works because the ring's length is a
            // power of two: -7096 becomes 25672.
            float Line(int i) => ring[now - back[i] + i & ring.Length - 1];
            soft += (Vector256.Create(Line(0), Line(1), Line(2), Line(3), Line(4), Line(5), Line(6), Line(7)) - soft) * damp;
            // Taking a quarter of the sum from each line mixes all eight without changing their
            // energy, so decay rests on keep and damp. The quarter is 2 / 8 and must follow the
            // number of lines.
            var heard = soft * keep;
            (Vector256.Create(l, r, l, r, l, r, l, r) + heard - Vector256.Create(Vector256.Sum(heard) / 4)).CopyTo(ring, now);
            now = now + 8 & ring.Length - 1;
            return (Vector256.Sum(heard * left), Vector256.Sum(heard * right));
        });
    }

    [MethodImpl(Tone.Hot)]
    private static void Run(Stereo wet, Stereo dry, int tail, Func<float, float, (float, float)> effect)
    {
        var input = wet.Length;
        // A loop runs its last tail frames through the effect and drops the output, which only
        // fills the delays. Any other sound grows instead, and silence drives the tail out.
        if (wet.Loop)
            for (var i = Math.Max(0, input - tail); i < input; i++) effect(wet.Left[i], wet.Right[i]);
        else dry.Grow(input + tail);
        for (var i = 0; i < dry.Length; i++)
        {
            var (left, right) = i < input ? effect(wet.Left[i], wet.Right[i]) : effect(0, 0);
            dry.Left[i] += left;
            dry.Right[i] += right;
        }
    }
}

/// <summary>Brings every clip to its level: no offset, no silence at the end, loudness as the ear weighs it.</summary>
public static class Master
{
    private const float Ceiling = 0.8f; // -2 dB

    [MethodImpl(Tone.Hot)]
    internal static Clip Finish(Stereo x, double seconds, double loudness)
    {
        var end = x.Length;
        if (!x.Loop)
        {
            // Quiet means 60 dB below the clip's own peak, on both sides at once.
            var quiet = 0.001f * Math.Max(x.Left.Max(MathF.Abs), x.Right.Max(MathF.Abs));
            while (end > 1 && Math.Abs(x.Left[end - 1]) < quiet && Math.Abs(x.Right[end - 1]) < quiet) end--;
            if (seconds > 0) end = Math.Min(end, (int)(seconds * Clip.Rate));
        }
        // Ranges copy arrays, so the filtering and fading below leave x as it was.
        float[][] sides = [x.Left[..end], x.Right[..end]];
        Biquad.HighPass(30, 0.7).Run(sides[0], sides[1], x.Loop);
        // The fade follows the high-pass, whose output need not end at zero. It spans 50 ms or a
        // quarter of the clip, whichever is shorter.
        if (!x.Loop)
            foreach (var side in sides)
                for (int i = 1, fade = Math.Min(end / 4, Clip.Rate / 20); i <= fade; i++) side[^i] *= (i - 1f) / fade;
        // Loud peaks may lean 4 dB into the soft ceiling, not more: beyond that the clip stays quieter than its level.
        var gain = Math.Min(Synth.Gain(loudness - Loudness(sides[0], sides[1], x.Loop)), 1.6f * Ceiling / sides.Max(s => s.Max(MathF.Abs)));
        // Pinned: it stays as long as the game runs, and the collector need not carry it about.
        var samples = GC.AllocateUninitializedArray<short>(end * 2, pinned: true);
        // Limit stays within 0.8, so the cast to short can't overflow.
        for (var side = 0; side < 2; side++)
            for (var i = 0; i < end; i++) samples[2 * i + side] = (short)MathF.Round(32767 * Limit(sides[side][i] * gain));
        return new(samples, x.Loop);
    }

    private static float Limit(float x)
    {
        // Below 0.48 samples pass unchanged; above, tanh bends them towards 0.8, starting at slope
        // 1 so that no corner is heard. 1.28 comes out at about 0.796.
        const float knee = 0.6f * Ceiling;
        var over = Math.Abs(x) - knee;
        return over <= 0 ? x : Math.Sign(x) * (knee + (Ceiling - knee) * MathF.Tanh(over / (Ceiling - knee)));
    }

    /// <summary>Loudness in LUFS: of the whole for a loop, of the loudest 0.4 s for a single sound.</summary>
    [MethodImpl(Tone.Hot)]
    public static double Loudness(float[] left, float[] right, bool loop)
    {
        (left, right) = ((float[])left.Clone(), (float[])right.Clone());
        Biquad.HighShelf(1682, 4).Run(left, right, loop);
        Biquad.HighPass(38, 0.5).Run(left, right, loop);
        // Running sums: the energy of any window is one subtraction.
        var power = new double[left.Length + 1];
        for (var i = 0; i < left.Length; i++) power[i + 1] = power[i] + left[i] * left[i] + right[i] * right[i];
        var window = loop ? left.Length : Clip.Rate * 2 / 5;
        double loudest = 1e-12;
        // Windows move by 10 ms. A sound shorter than 0.4 s is still divided by the full window,
        // so 0.2 s reads 3 dB lower than 0.4 s at the same level.
        for (var end = Math.Min(window, left.Length); end <= left.Length; end += 441) loudest = Math.Max(loudest, power[end] - power[Math.Max(0, end - window)]);
        return -0.691 + 10 * Math.Log10(loudest / window);
    }
}

/// <summary>Second-order filter with fixed settings.</summary>
sealed class Biquad(double b0, double b1, double b2, double a0, double a1, double a2)
{
    public static Biquad HighPass(double hz, double q)
    {
        var (cos, alpha) = Angle(hz, q);
        return new((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Biquad HighShelf(double hz, double decibels)
    {
        var (cos, alpha) = Angle(hz, 0.707);
        // a is the square root of the shelf's gain, hence 40 and not 20: 4 dB gives 1.259, and the
        // highs rise by its square, 1.585.
        double a = Math.Pow(10, decibels / 40), root = 2 * Math.Sqrt(a) * alpha;
        return new(a * (a + 1 + (a - 1) * cos + root), -2 * a * (a - 1 + (a + 1) * cos), a * (a + 1 + (a - 1) * cos - root),
            a + 1 - (a - 1) * cos + root, 2 * (a - 1 - (a + 1) * cos), a + 1 - (a - 1) * cos - root);
    }

    private static (double Cos, double Alpha) Angle(double hz, double q) => (Math.Cos(Math.Tau * hz / Clip.Rate), Math.Sin(Math.Tau * hz / Clip.Rate) / (2 * q));

    [MethodImpl(Tone.Hot)]
    public void Run(float[] left, float[] right, bool loop)
    {
        double p0 = b0 / a0, p1 = b1 / a0, p2 = b2 / a0, q1 = a1 / a0, q2 = a2 / a0;
        Vector128<double> s1 = default, s2 = default;
        // A loop first runs up to a second of its end through the filter, at negative i and
        // without writing, so that the state at the start fits the seam.
        for (var i = loop ? -Math.Min(left.Length, Clip.Rate) : 0; i < left.Length; i++)
        {
            var k = i < 0 ? i + left.Length : i;
            var x = Vector128.Create((double)left[k], right[k]);
            var y = x * p0 + s1;
            // s1 needs the old s2, so it goes first.
            s1 = x * p1 - y * q1 + s2;
            s2 = x * p2 - y * q2;
            if (i >= 0) (left[i], right[i]) = ((float)y[0], (float)y[1]);
        }
    }
}
