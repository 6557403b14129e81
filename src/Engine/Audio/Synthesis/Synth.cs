/*
 * Renders a recipe into finished clips, one per variant. Render lets the recipe's layers and then
 * its score play into two mixes: dry, which is heard, and wet, which feeds Echo and Room; these
 * add to dry, and Master makes the clip. Instruments are layers too, so Perform calls itself to
 * build a note in a Stereo of its own before mixing it. One Rng runs through a whole variant, so a
 * draw added or moved changes what follows it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Synthesis;

/// <summary>A rendered sound: 16-bit stereo, left and right in turn, 44 100 frames a second.</summary>
public sealed record Clip(short[] Samples, bool Loop)
{
    public const int Rate = 44100;

    public int Frames => Samples.Length / 2;
}

/// <summary>Turns recipes into clips. Holds no state, so several threads may render at once.</summary>
public sealed class Synth(Palette palette)
{
    private const int Rate = Clip.Rate;
    private const double MiddleC = 261.63;
    private const int MostTakes = 24; // a larger swarm repeats its members at other times and places

    /// <summary>One clip for each variant of the recipe.</summary>
    public Clip[] Render(Recipe recipe) => [.. Enumerable.Range(0, recipe.Variants).Select(v => Render(recipe, v))];

    private Clip Render(Recipe recipe, int variant)
    {
        // The factor keeps neighbouring seeds apart: seed 3 gives 303, 304 and on, seed 4 starts
        // at 404.
        var rng = new Rng(recipe.Seed * 101 + variant);
        // A loop without Length lasts as long as its score, so it must have one. For other sounds
        // 0 means no limit.
        var seconds = recipe.Length > 0 ? recipe.Length : recipe.Loop ? recipe.Score!.Seconds : 0;
        // Zero frames make a Stereo that grows as notes are mixed in.
        var frames = recipe.Loop ? (int)Math.Round(seconds * Rate) : 0;
        Stereo dry = new(frames), wet = new(frames);
        // Steps are semitones, so 12 doubles the pitch. Variants past the list stay unshifted, and
        // the shift doesn't reach the score.
        var shift = variant < recipe.Steps.Length ? Math.Pow(2, recipe.Steps[variant] / 12) : 1;
        Perform(recipe.Layers, MiddleC, 0, rng, dry, wet, shift);
        if (recipe.Score is not null) Perform(recipe.Score, rng, dry, wet);
        if (recipe.Echo is not null) Space.Echo(recipe.Echo, wet, dry);
        if (recipe.Room is not null) Space.Room(recipe.Room, wet, dry);
        if (!palette.Levels.TryGetValue(recipe.Group, out var level)) throw new FormatException($"No group '{recipe.Group}'.");
        // A loop passes 0, as its length is already fixed.
        return Master.Finish(dry, recipe.Loop ? 0 : seconds, level + recipe.Trim);
    }

    /// <summary>
    /// hz and hold are the pitch and length a layer falls back on. wet is null inside an
    /// instrument, where the caller sends the finished note to the effects itself.
    /// </summary>
    private void Perform(Layer[] layers, double hz, double hold, Rng rng, Stereo dry, Stereo? wet, double shift = 1)
    {
        foreach (var p in layers)
        {
            var swarm = p.Swarm ?? new Swarm { Count = 1 };
            var vary = p.Vary ?? [0, 0, 0];
            var takes = new List<Stereo>();
            for (var i = 0; i < swarm.Count; i++)
            {
                // The draws are made even when their factor is 0, so turning a variation on leaves
                // the later draws in place.
                var semitones = swarm.Pitch * rng.Signed() + vary[0] * rng.Signed();
                // A moving gain counts as 0 dB here; its curve shapes the take below.
                var gain = Gain((p.Gain.Moves ? 0 : p.Gain.At(0)) + vary[1] * rng.Signed() - swarm.Gain * rng.Next());
                // A Lean above 1 crowds the swarm towards its start: at 2, a draw of 0.5 lands at
                // 0.25 of Over.
                var at = (int)(Rate * (p.At + swarm.Over * Math.Pow(rng.Next(), swarm.Lean) + vary[2] * rng.Next()));
                var pan = p.Pan + swarm.Pan * rng.Signed();
                var pitch = p.Note is not null ? Pitch.Hz(Pitch.Midi(p.Note)) : p.Freq > 0 ? p.Freq : hz * p.Ratio;
                pitch *= shift * Math.Pow(2, semitones / 12);
                var length = p.For > 0 ? p.For : hold;
                if (i < MostTakes)
                {
                    var take = new Stereo(0);
                    if (p.Use is not null) Perform(Instrument(p.Use), pitch, length, rng, take, null);
                    else take = p.Bed ? Bed(p, pitch, dry.Length, rng) : Space.Chorus(Tone.Render(p, pitch, length, false, rng), p.Chorus);
                    if (p.Gain.Moves) take.Shape(t => Gain(p.Gain.At(t)));
                    takes.Add(take);
                }
                // Member 24 plays take 0 again, with its own gain, time and place but the old
                // pitch.
                var note = takes[i % MostTakes];
                dry.Mix(note, at, gain, pan);
                wet?.Mix(note, at, gain * (float)p.Wet, pan);
            }
        }
    }

    /// <summary>A sound without beginning or end: longer than the loop, its end faded over its start at equal power.</summary>
    private static Stereo Bed(Layer p, double hz, int frames, Rng rng)
    {
        if (frames == 0) throw new FormatException("A bed needs a loop.");
        // A 12 s loop renders 14 s, and the last 2 s wrap round over the first 2 when mixed.
        double loop = frames / (double)Rate, fade = Math.Min(2, loop / 3);
        float[] Side()
        {
            var x = Tone.Render(p, hz, loop + fade, true, rng);
            // The root makes the squares of the two ramps add up to 1 where end and start overlap.
            Tone.Shape(x, t => Math.Sqrt(Math.Clamp(Math.Min(t, loop + fade - t) / fade, 0, 1)));
            return x;
        }
        // Two runs of the same rng give each side its own noise.
        return new(Side(), Side());
    }

    private void Perform(Score score, Rng rng, Stereo dry, Stereo wet)
    {
        // Notes already rendered, kept without track gain or pan, so equal notes from several
        // tracks can share one.
        var notes = new Dictionary<(string, int, double, int), Stereo>();
        foreach (var track in score.Tracks)
        {
            var turn = 0;
            foreach (var note in score.Read(track).Notes)
            {
                // Two takes of every short note, played in turn, keep repeats alive and cost little.
                var hold = note.Beats * score.SecondsPerBeat * track.Hold;
                var key = (track.Use, note.Midi, hold, hold < 0.5 ? turn++ % 2 : 0);
                if (!notes.TryGetValue(key, out var sound)) Perform(Instrument(track.Use), Pitch.Hz(note.Midi), hold, rng, notes[key] = sound = new(0), null);
                // Beat 0.25 is sixteenth 1 and comes late, beat 0.5 is sixteenth 2 and does not.
                // Rounding hides the drift of summed steps.
                var late = Math.Round(note.Beat * 4, 3) % 2 == 1 ? score.Swing / 4 : 0; // every second sixteenth
                var at = (int)(Rate * ((note.Beat + late) * score.SecondsPerBeat + 0.004 * rng.Next()));
                // Track level, accent and up to 1 dB of chance add up in decibels.
                var gain = Gain(track.Gain + note.Gain + rng.Signed());
                dry.Mix(sound, at, gain, track.Pan);
                wet.Mix(sound, at, gain * (float)track.Wet, track.Pan);
            }
        }
    }

    private Layer[] Instrument(string name) => palette.Instruments.TryGetValue(name, out var layers) ? layers : throw new FormatException($"No instrument '{name}'.");

    /// <summary>
    /// 0 dB gives 1, -6 dB about 0.5, 20 dB 10.
    /// </summary>
    internal static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);
}

/// <summary>Two channels. With a loop length, what runs past the end comes in again at the start.</summary>
sealed class Stereo
{
    public float[] Left, Right;
    public readonly bool Loop;

    public Stereo(int loopFrames) => (Left, Right, Loop) = (new float[loopFrames], new float[loopFrames], loopFrames > 0);

    /// <summary>
    /// Takes the arrays as they are; Loop stays false.
    /// </summary>
    public Stereo(float[] left, float[] right) => (Left, Right) = (left, right);

    public int Length => Left.Length;

    public void Grow(int length)
    {
        // A loop keeps its length, and Mix wraps instead.
        if (Loop || length <= Length) return;
        Array.Resize(ref Left, length);
        Array.Resize(ref Right, length);
    }

    public void Shape(Func<double, double> gain)
    {
        Tone.Shape(Left, gain);
        if (Right != Left) Tone.Shape(Right, gain);
    }

    public void Mix(Stereo other, int at, float gain, double pan)
    {
        Grow(at + other.Length);
        // Equal-power panning, scaled so that the centre leaves both sides at 1; hard left gives
        // 1.41 and 0.
        var angle = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        float left = gain * (float)(Math.Cos(angle) * Math.Sqrt(2)), right = gain * (float)(Math.Sin(angle) * Math.Sqrt(2));
        if (Loop) at %= Length;
        // Each pass fills up to the end, then goes on at 0: 250 frames mixed at 90 into a loop of
        // 100 go in as 10, 100, 100 and 40. Without a loop, Grow has made room for a single pass.
        for (int from = 0, count; from < other.Length; from += count, at = 0)
        {
            count = Math.Min(other.Length - from, Length - at);
            Add(other.Left.AsSpan(from, count), left, Left.AsSpan(at));
            Add(other.Right.AsSpan(from, count), right, Right.AsSpan(at));
        }
    }

    [MethodImpl(Tone.Hot)]
    private static void Add(ReadOnlySpan<float> from, float gain, Span<float> to)
    {
        var i = 0;
        for (; i <= from.Length - Vector<float>.Count; i += Vector<float>.Count) (new Vector<float>(from[i..]) * gain + new Vector<float>(to[i..])).CopyTo(to[i..]);
        // Adds the samples left over when the length is no multiple of the vector's.
        for (; i < from.Length; i++) to[i] += from[i] * gain;
    }
}
