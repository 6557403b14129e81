using System.Runtime.CompilerServices;

namespace Engine.Synthesis;

/// <summary>Renders one layer as one mono note: source, drive, filters, envelope.</summary>
static class Tone
{
    private const int Rate = Clip.Rate;
    private const int Block = 16; // moving values are worked out once per block

    /// <summary>For inner loops: most recipes are rendered once, at start, before the runtime would have optimised them.</summary>
    public const MethodImplOptions Hot = MethodImplOptions.AggressiveOptimization;

    /// <summary>First three resonances of the mouth for each vowel, in Hz.</summary>
    private static readonly Dictionary<char, float[]> Vowels = new()
    {
        ['a'] = [780, 1250, 2600], ['e'] = [480, 1850, 2550], ['i'] = [300, 2200, 3000], ['o'] = [480, 850, 2500], ['u'] = [330, 750, 2400],
    };

    /// <summary>With steady, the note has no envelope and lasts exactly hold seconds.</summary>
    public static float[] Render(Layer p, double hz, double hold, bool steady, Rng rng)
    {
        if (p.Env is not [var attack, var decay, var sustain, var release]) throw new FormatException("An envelope needs four numbers.");
        if (hold <= 0) hold = attack + decay;
        var modal = p.Osc == "modal";
        var seconds = steady ? hold : modal ? p.Modes.Max(m => m[2]) + p.Strike / 1000 : sustain > 0 ? hold + release : attack + decay;
        var x = new float[(int)(seconds * Rate) + 1];
        switch (p.Osc)
        {
            case "modal": Modes(p, x, hz, rng); break;
            case "white" or "pink" or "brown": Noise(p.Osc, x, rng); break;
            case "pluck": Pluck(p, x, Steps(p, x.Length, hz, rng), rng); break;
            default: Oscillate(p, x, Steps(p, x.Length, hz, rng), rng); break;
        }
        if (p.Drive > 0)
            for (var i = 0; i < x.Length; i++) x[i] = SoftClip(x[i] * (1 + (float)p.Drive));
        if (p.Vowel is not null) Mouth(p.Vowel, x, rng);
        var track = Math.Pow(hz / 261.6, p.Track);
        if (p.High is not null) Filter(x, p.High, p.Q, track, Svf.High);
        if (p.Low is not null) Filter(x, p.Low, p.Q, track, Svf.Low);
        if (p.Band is not null) Filter(x, p.Band, p.Q, track, Svf.Band);
        if (!steady && !modal)
            Shape(x, t => t < hold || sustain == 0 ? Held(t) : Held(hold) * Math.Exp(-6.9 * (t - hold) / Math.Max(release, 1e-4)));
        if (p.Tremolo is [var rate, var depth])
        {
            var phase = rng.Next();
            Shape(x, t => 1 - depth * (0.5 + 0.5 * Math.Sin(Math.Tau * (t * rate + phase))));
        }
        if (!steady)
            for (int i = 1, fade = Math.Min(x.Length, Rate / 200); i <= fade; i++) x[^i] *= (i - 1f) / fade;
        return x;

        // The attack rises as half a cosine, which is what makes it round.
        double Held(double t) => t < attack ? 0.5 - 0.5 * Math.Cos(Math.PI * t / attack) : sustain + (1 - sustain) * Math.Exp(-6.9 * (t - attack) / Math.Max(decay, 1e-4));
    }

    [MethodImpl(Hot)]
    public static void Shape(float[] x, Func<double, double> gain)
    {
        var from = (float)gain(0);
        for (var start = 0; start < x.Length; start += Block)
        {
            var to = (float)gain((start + Block) / (double)Rate);
            for (int i = start, end = Math.Min(start + Block, x.Length); i < end; i++) x[i] *= from + (to - from) * (i - start) / Block;
            from = to;
        }
    }

    /// <summary>Sine of a full turn: a polynomial over its rising half, exact to -109 dB.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Sine(float turns)
    {
        var x = turns - MathF.Floor(turns + 0.5f);
        if (MathF.Abs(x) > 0.25f) x = MathF.CopySign(0.5f, x) - x;
        x *= MathF.Tau;
        var y = x * x;
        return x * (1 + y * (-1 / 6f + y * (1 / 120f + y * (-1 / 5040f + y / 362880f))));
    }

    public static float SoftClip(float x) => x >= 3 ? 1 : x <= -3 ? -1 : x * (27 + x * x) / (27 + 9 * x * x);

    /// <summary>Turns per sample for every block: pitch curve and vibrato on top of the note.</summary>
    private static float[] Steps(Layer p, int length, double hz, Rng rng)
    {
        var steps = new float[length / Block + 1];
        var phase = rng.Next();
        for (var b = 0; b < steps.Length; b++)
        {
            var t = b * (double)Block / Rate;
            var semitones = (double)(p.Pitch?.At(t) ?? 0);
            if (p.Vibrato is [var rate, var depth, var delay])
                semitones += depth * Math.Clamp((t - delay) / 0.25, 0, 1) * Math.Sin(Math.Tau * (t * rate + phase));
            steps[b] = (float)Math.Min(hz * Math.Pow(2, semitones / 12) / Rate, 0.45);
        }
        return steps;
    }

    [MethodImpl(Hot)]
    private static void Oscillate(Layer p, float[] x, float[] steps, Rng rng)
    {
        float width = (float)p.Width, level = 1 / MathF.Sqrt(p.Unison), ratio = (float)p.FmRatio, index = 0;
        var kind = Array.IndexOf(["sine", "triangle", "saw", "pulse", "fm"], p.Osc);
        if (kind < 0) throw new FormatException($"No source '{p.Osc}'.");
        for (var voice = 0; voice < p.Unison; voice++)
        {
            // From -1, the lowest voice, to 1. They start a little apart and meet first: by chance, one note would be twice as loud as the next.
            var place = p.Unison == 1 ? 0 : 2f * voice / (p.Unison - 1) - 1;
            var detune = (float)Math.Pow(2, p.Detune * place / 1200);
            float phase = p.Unison == 1 ? 0 : 0.5f - place / 6 + 0.05f * rng.Next(), modulator = 0, step = 0;
            for (var i = 0; i < x.Length; i++)
            {
                if (i % Block == 0)
                {
                    step = steps[i / Block] * detune;
                    if (kind == 4) index = p.FmIndex.At(i / (double)Rate) / MathF.Tau;
                }
                x[i] += level * kind switch
                {
                    0 => Sine(phase),
                    1 => 1 - 4 * MathF.Abs((phase + 0.25f) % 1 - 0.5f),
                    2 => 2 * phase - 1 - Corner(phase, step),
                    3 => (phase < width ? 2 - 2 * width : -2 * width) + Corner(phase, step) - Corner((phase + 1 - width) % 1, step),
                    _ => Sine(phase + index * Sine(modulator)),
                };
                if ((phase += step) >= 1) phase--;
                if ((modulator += step * ratio) >= 1) modulator %= 1;
            }
        }
    }

    /// <summary>Rounds the jump of a saw or pulse over two samples, so that it does not alias (polynomial step).</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Corner(float phase, float step)
    {
        if (phase < step) { phase /= step; return phase + phase - phase * phase - 1; }
        if (phase > 1 - step) { phase = (phase - 1) / step; return phase * phase + phase + phase + 1; }
        return 0;
    }

    [MethodImpl(Hot)]
    private static void Noise(string colour, float[] x, Rng rng)
    {
        float a = 0, b = 0, c = 0;
        for (var i = 0; i < x.Length; i++)
        {
            var white = rng.Signed();
            if (colour == "white") { x[i] = white; continue; }
            a += (white - a) * 0.006f; // low-passes at about 40, 400 and 4000 Hz: their sum falls 3 dB an octave
            b += (white - b) * 0.055f;
            c += (white - c) * 0.43f;
            x[i] = colour == "pink" ? 5 * a + 1.8f * b + 0.6f * c : 12 * a;
        }
    }

    /// <summary>A string: mostly noise, so that its overtones don't meet in one peak, which runs round a delay of one period and loses its top on every turn.</summary>
    [MethodImpl(Hot)]
    private static void Pluck(Layer p, float[] x, float[] steps, Rng rng)
    {
        float damp = (float)p.Damp / 2, soft = 0;
        var burst = (int)(1 / steps[0]);
        for (var i = 0; i < x.Length; i++)
        {
            if (i < burst) x[i] = soft += (0.5f - (float)i / burst + 1.2f * rng.Signed() - soft) * (1 - damp);
            var back = i - (1 / steps[i / Block] - damp);
            if (back < 2) continue;
            var k = (int)back;
            float f = back - k, now = x[k] + (x[k + 1] - x[k]) * f, before = x[k - 1] + (x[k] - x[k - 1]) * f;
            x[i] += 0.998f * (now + (before - now) * damp);
        }
    }

    /// <summary>A struck body: one resonator per mode [ratio, dB, seconds], hit by a soft mallet. A long strike sounds dull.</summary>
    [MethodImpl(Hot)]
    private static void Modes(Layer p, float[] x, double hz, Rng rng)
    {
        var strike = Math.Max(2, (int)(p.Strike / 1000 * Rate));
        foreach (var mode in p.Modes)
        {
            var w = Math.Tau * hz * mode[0] * (1 + 0.002 * rng.Signed()) / Rate;
            if (w > 2.6) continue;
            double r = Math.Exp(-6.9 / (mode[2] * Rate)), a = 2 * r * Math.Cos(w), b = r * r, y1 = 0, y2 = 0;
            var gain = Math.Pow(10, mode[1] / 20) * Math.Sin(w) * 2 / strike;
            for (var i = 0; i < x.Length; i++)
            {
                var y = a * y1 - b * y2 + (i < strike ? gain * (0.5 - 0.5 * Math.Cos(Math.Tau * i / strike)) : 0);
                x[i] += (float)y;
                (y2, y1) = (y1, y);
            }
        }
    }

    /// <summary>Sends the source through the resonances of a mouth that goes from vowel to vowel.</summary>
    [MethodImpl(Hot)]
    private static void Mouth(string vowels, float[] x, Rng rng)
    {
        var size = MathF.Pow(2, 0.2f * rng.Signed());
        Svf first = new(), second = new(), third = new();
        for (var i = 0; i < x.Length; i++)
        {
            if (i % 64 == 0)
            {
                var at = (vowels.Length - 1) * (float)i / x.Length;
                float[] from = Vowels[vowels[(int)at]], to = Vowels[vowels[Math.Min((int)at + 1, vowels.Length - 1)]];
                first.Tune(size * (from[0] + (to[0] - from[0]) * (at % 1)), 6);
                second.Tune(size * (from[1] + (to[1] - from[1]) * (at % 1)), 6);
                third.Tune(size * (from[2] + (to[2] - from[2]) * (at % 1)), 6);
            }
            x[i] = first.Run(x[i], Svf.Band) + 0.6f * second.Run(x[i], Svf.Band) + 0.2f * third.Run(x[i], Svf.Band);
        }
    }

    [MethodImpl(Hot)]
    private static void Filter(float[] x, Curve hz, double q, double track, int kind)
    {
        var filter = new Svf();
        for (var i = 0; i < x.Length; i++)
        {
            if (i % Block == 0) filter.Tune(hz.HzAt(i / (double)Rate) * track, q);
            x[i] = filter.Run(x[i], kind);
        }
    }
}

/// <summary>State-variable filter, 12 dB an octave, steady while its frequency moves.</summary>
struct Svf
{
    public const int Low = 0, Band = 1, High = 2;
    private float k, a1, a2, a3, s1, s2, tuned;

    public void Tune(double hz, double q)
    {
        if ((float)hz == tuned) return;
        tuned = (float)hz;
        var g = MathF.Tan(MathF.PI * Math.Clamp(tuned, 10, 19000) / Clip.Rate);
        k = 1 / (float)q;
        a1 = 1 / (1 + g * (g + k));
        a2 = g * a1;
        a3 = g * a2;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Run(float x, int kind)
    {
        var v3 = x - s2;
        var v1 = a1 * s1 + a2 * v3;
        var v2 = s2 + a2 * s1 + a3 * v3;
        s1 = 2 * v1 - s1;
        s2 = 2 * v2 - s2;
        return kind == Low ? v2 : kind == Band ? k * v1 : x - k * v1 - v2;
    }
}

/// <summary>Small random generator: the same seed gives the same sound everywhere.</summary>
sealed class Rng(int seed)
{
    private uint state = (uint)seed * 2654435769u ^ 0x9E3779B9u;

    /// <summary>0 to 1.</summary>
    public float Next()
    {
        state += 0x6D2B79F5;
        var z = (state ^ state >> 15) * (state | 1);
        z ^= z + (z ^ z >> 7) * (z | 61);
        return ((z ^ z >> 14) >> 8) / 16777216f;
    }

    /// <summary>-1 to 1.</summary>
    public float Signed() => 2 * Next() - 1;
}
