/*
 * Turns a small text notation into timed notes. Read walks a track token by token: Expand unfolds
 * pattern references, then Pitches makes MIDI numbers of the rest, using the chord in force at
 * that beat where a token asks for it. Pitch knows note and chord names. Nothing is kept between
 * calls, so a changed Tempo or pattern shows on the next read.
 */
using System.Globalization;

namespace Engine.Synthesis;

/// <summary>Music as text: a tempo, chords bar by bar, and tracks of notes.</summary>
public sealed class Score
{
    public double Tempo { get; set; } = 110;
    public int Beats { get; set; } = 4;
    public double Swing { get; set; }
    public string Chords { get; set; } = "";
    public Dictionary<string, string> Patterns { get; set; } = [];
    public Track[] Tracks { get; set; } = [];

    internal double SecondsPerBeat => 60 / Tempo;

    /// <summary>
    /// The longest track counts, closing rests included: 16 beats at tempo 120 give 8 s. Without
    /// tracks, Max throws.
    /// </summary>
    internal double Seconds => Tracks.Max(t => Read(t).Length) * SecondsPerBeat;

    internal (List<ScoreNote> Notes, double Length) Read(Track track)
    {
        var notes = new List<ScoreNote>();
        var chords = Chords.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        double beat = 0;
        var current = 0; // how many entries of notes the last token added: a chord adds several
        foreach (var token in track.Notes.SelectMany(Expand))
        {
            if (token == "|")
            {
                // The tolerance is needed because steps such as 1/3 don't add up exactly.
                if (Math.Abs(beat / Beats - Math.Round(beat / Beats)) > 1e-6)
                    throw new FormatException($"Track '{track.Use}': bar line at beat {beat}, not at the end of a bar.");
                continue;
            }
            // After C4+E4 at step 0.5, a "-" takes both notes from 0.5 to 1 beat. After a rest
            // current is 0, so it only lets time pass.
            if (token == "-")
                for (var i = notes.Count - current; i < notes.Count; i++) notes[i] = notes[i] with { Beats = notes[i].Beats + track.Step };
            else if (token != ".")
            {
                var accent = token[^1] switch { '!' => 3.0, ',' => -6, _ => 0 };
                var pitches = Pitches(accent == 0 ? token : token[..^1], track, chords, beat).ToArray();
                current = pitches.Length;
                notes.AddRange(pitches.Select(p => new ScoreNote(beat, track.Step, p, accent)));
            }
            else current = 0;
            beat += track.Step;
        }
        return (notes, beat);
    }

    private IEnumerable<string> Expand(string text)
    {
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word[0] != '@') { yield return word; continue; }
            var parts = word[1..].Split('*');
            if (!Patterns.TryGetValue(parts[0], out var pattern)) throw new FormatException($"No pattern '{parts[0]}'.");
            for (var i = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 1; i > 0; i--)
                foreach (var token in Expand(pattern)) yield return token;
        }
    }

    private IEnumerable<int> Pitches(string token, Track track, string[] chords, double beat)
    {
        if (token == "x") return [60];
        if (token != "*" && !char.IsAsciiDigit(token[0])) return token.Split('+').Select(Pitch.Midi);
        if (chords.Length == 0) throw new FormatException("Chord tones need chords.");
        // Chord bars repeat, and the chords in a bar share it equally. With four beats, four chord
        // bars and two chords in each, beat 18 lands in bar 4 % 4 = 0, and 2 / 4 * 2 = 1 picks the
        // second chord.
        var bar = chords[(int)(beat / Beats) % chords.Length].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var (root, tones) = Pitch.Chord(bar[(int)(beat % Beats / Beats * bar.Length)]);
        var bottom = Pitch.Midi(track.Bottom);
        // Lowest pitch of the same name at or above floor. The first % keeps the sign, hence the
        // second: G (7) over 48 gives -5, then 7, so 55.
        int Above(int pitch, int floor) => floor + ((pitch - floor) % 12 + 12) % 12;
        if (token == "*") return tones.Select(t => Above(root + t, bottom));
        var degree = token[0] - '1';
        // Degrees 3, 5 and 7 follow the chord, the rest are fixed. A triad has no fourth tone, so
        // its seventh is 10 semitones.
        var aboveRoot = (degree % 7) switch
        {
            0 => 0,
            1 => 2,
            2 => tones[1],
            3 => 5,
            4 => tones[2],
            5 => 9,
            _ => tones.Length > 3 ? tones[3] : 10,
        };
        // Only the root is folded to Bottom; the degree climbs from there. An 8 over C with Bottom
        // C3 is 48 + 12 = 60.
        return [Above(root, bottom) + degree / 7 * 12 + aboveRoot];
    }
}

/// <summary>One line of the score. Step is the length of a token in beats; Bottom the lowest note for chord tones.</summary>
public sealed class Track
{
    public string Use { get; set; } = "";
    public string[] Notes { get; set; } = [];
    public double Step { get; set; } = 0.5;
    public string Bottom { get; set; } = "C3";
    public double Hold { get; set; } = 0.9;
    public double Gain { get; set; }
    public double Pan { get; set; }
    public double Wet { get; set; } = 0.3;
}

readonly record struct ScoreNote(double Beat, double Beats, int Midi, double Gain);

static class Pitch
{
    /// <summary>
    /// Semitones above the root. Pitches reads entries 1 and 2 without a check, so a kind needs at
    /// least three.
    /// </summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["sus4"] = [0, 5, 7], ["7sus4"] = [0, 5, 7, 10], ["add9"] = [0, 4, 7, 14], ["dim"] = [0, 3, 6],
    };

    public static double Hz(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);

    public static int Midi(string name)
    {
        // Bb3 is 10 + 12 * 4 = 58, and C4 is 60.
        var at = Letter(name, out var pitch);
        return int.TryParse(name.AsSpan(at), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var octave)
            ? pitch + 12 * (octave + 1) : throw new FormatException($"'{name}' is no note.");
    }

    public static (int Root, int[] Tones) Chord(string name)
    {
        var at = Letter(name, out var root);
        return Kinds.TryGetValue(name[at..], out var tones) ? (root, tones) : throw new FormatException($"'{name}' is no chord.");
    }

    private static int Letter(string name, out int pitch)
    {
        // The position is the semitone, with blanks for the black keys. Cb gives -1 and B# 12,
        // which the callers' sums can take.
        var letter = "C D EF G A B".IndexOf(name[0]);
        if (letter < 0 || name[0] == ' ') throw new FormatException($"'{name}' is no note.");
        var sign = name.Length > 1 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0;
        pitch = letter + sign;
        return sign == 0 ? 1 : 2;
    }
}
