/*
 * Turns the JSON text of sounds, and of the palette they share, into objects, and evaluates those
 * values that change over time. Recipe.Parse and Palette.Parse both go through RecipeJson, whose
 * options skip comments and allow trailing commas but throw on a key that no property has. The
 * data classes hold just values and defaults: a key left out keeps its initializer, a key given
 * replaces it whole. CurveConverter builds a Curve from a number or a list of points and rejects
 * lists that are empty or out of order, because Curve itself checks nothing.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine.Synthesis;

/// <summary>One sound of the game, as text. sound.md explains every field with examples.</summary>
public sealed class Recipe
{
    public string Event { get; set; } = "";
    public string About { get; set; } = "";
    public string Group { get; set; } = "interface";
    public double Trim { get; set; }
    public double Length { get; set; }
    public bool Loop { get; set; }
    public int Variants { get; set; } = 1;
    public double[] Steps { get; set; } = [];
    public int Seed { get; set; } = 1;
    public Layer[] Layers { get; set; } = [];
    public Score? Score { get; set; }
    /// <summary>
    /// Null without the key, whereas an empty object, "echo": {}, gives an Echo with its defaults
    /// 0.2, 0.3 and -12. Room and a layer's Swarm behave alike.
    /// </summary>
    public Echo? Echo { get; set; }
    public Room? Room { get; set; }
    public Playback Play { get; set; } = new();

    /// <summary>
    /// The FormatException is for the JSON literal null; malformed text and unknown keys end in a
    /// JsonException instead.
    /// </summary>
    public static Recipe Parse(string json) =>
        JsonSerializer.Deserialize(json, RecipeJson.Default.Recipe) ?? throw new FormatException("Empty recipe.");
}

/// <summary>What the game's audio manager needs to know to play the clips.</summary>
public sealed class Playback
{
    public string Priority { get; set; } = "low";
    public bool Randomize { get; set; } = true;
    public double Interval { get; set; }
    public double PitchVariance { get; set; }
    public double Duck { get; set; }

    /// <summary>The event that begins when this sound's clip ends.</summary>
    public string? Next { get; set; }
}

/// <summary>What all recipes share: the instruments and the loudness of every group.</summary>
public sealed class Palette
{
    public Dictionary<string, double> Levels { get; set; } = [];
    /// <summary>
    /// Names here are dictionary keys: they are kept as written, upper and lower case included, and
    /// the check for unknown keys does not reach them.
    /// </summary>
    public Dictionary<string, Layer[]> Instruments { get; set; } = [];

    public static Palette Parse(string json) =>
        JsonSerializer.Deserialize(json, RecipeJson.Default.Palette) ?? throw new FormatException("Empty palette.");
}

/// <summary>One sounding part: a source, its filters and its envelope, or an instrument of the palette.</summary>
public sealed class Layer
{
    /// <summary>
    /// Parsing does not look this name up, since recipe and palette are read by separate calls.
    /// </summary>
    public string? Use { get; set; }
    public string Osc { get; set; } = "sine";
    public string? Note { get; set; }
    public double Freq { get; set; }
    public double Ratio { get; set; } = 1;
    public double At { get; set; }
    public double For { get; set; }
    /// <summary>
    /// A list in the JSON replaces all four numbers; a shorter one is not filled up from these.
    /// </summary>
    public double[] Env { get; set; } = [0.003, 0.3, 0, 0.1];
    public Curve Gain { get; set; } = Curve.Zero;
    public double Pan { get; set; }
    public double Wet { get; set; } = 0.3;
    public Curve? Pitch { get; set; }
    public double[]? Vibrato { get; set; }
    public double[]? Tremolo { get; set; }
    public int Unison { get; set; } = 1;
    public double Detune { get; set; } = 10;
    public double Width { get; set; } = 0.5;
    public double FmRatio { get; set; } = 1;
    public Curve FmIndex { get; set; } = Curve.Zero;
    public double[][] Modes { get; set; } = [];
    public double Strike { get; set; } = 0.4;
    public double Damp { get; set; } = 0.5;
    /// <summary>
    /// Null tells a missing curve from one that is 0 throughout, which a default of Curve.Zero, as
    /// Gain has, could not.
    /// </summary>
    public Curve? Low { get; set; }
    public Curve? High { get; set; }
    public Curve? Band { get; set; }
    public double Q { get; set; } = 0.7;
    public double Track { get; set; }
    public string? Vowel { get; set; }
    public double Drive { get; set; }
    public double Chorus { get; set; }
    public double[]? Vary { get; set; }
    public Swarm? Swarm { get; set; }
    public bool Bed { get; set; }
}

/// <summary>Plays a layer many times over, each time a little different: claps, voices, confetti.</summary>
public sealed class Swarm
{
    public int Count { get; set; } = 8;
    public double Over { get; set; }
    public double Lean { get; set; } = 1;
    public double Pitch { get; set; }
    public double Gain { get; set; }
    public double Pan { get; set; }
}

public sealed class Echo
{
    public double Time { get; set; } = 0.2;
    public double Feedback { get; set; } = 0.3;
    public double Gain { get; set; } = -12;
}

public sealed class Room
{
    public double Decay { get; set; } = 0.8;
    public double Size { get; set; } = 1;
    public double Damp { get; set; } = 5000;
    public double Gain { get; set; } = -6;
}

/// <summary>A value that may move: a plain number, or a list of [seconds, value] points joined by straight lines.</summary>
[JsonConverter(typeof(CurveConverter))]
public sealed class Curve(float[] times, float[] values)
{
    public static readonly Curve Zero = new([0], [0]);

    /// <summary>
    /// False for a plain number and for a single point: At then gives the same value at any time.
    /// </summary>
    public bool Moves => times.Length > 1;

    public float At(double t) => Between(t, out var a, out var b, out var f) ? a + (b - a) * f : a;

    /// <summary>The same, but even in octaves; for frequencies.</summary>
    public float HzAt(double t) => Between(t, out var a, out var b, out var f) ? a * MathF.Pow(b / a, f) : a;

    /// <summary>
    /// Finds the points around t. With [0, 10] and [2, 30], t = 0.5 gives a = 10, b = 30 and
    /// fraction 0.25, so At returns 15. Before the first point and from the last one on, a and b
    /// are the same end value, which is held. False means that a alone is the answer.
    /// </summary>
    private bool Between(double t, out float a, out float b, out float fraction)
    {
        var i = 0;
        while (i < times.Length && times[i] <= t) i++;
        a = values[Math.Max(i - 1, 0)];
        b = values[Math.Min(i, values.Length - 1)];
        // The divisor cannot be 0, because the converter demands strictly rising times.
        fraction = i > 0 && i < times.Length ? ((float)t - times[i - 1]) / (times[i] - times[i - 1]) : 0;
        return fraction > 0 && a != b;
    }
}

sealed class CurveConverter : JsonConverter<Curve>
{
    public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // A plain number becomes one point at time 0, which holds everywhere.
        if (reader.TokenType == JsonTokenType.Number) return new([0], [reader.GetSingle()]);
        using var document = JsonDocument.ParseValue(ref reader);
        var points = document.RootElement.EnumerateArray().Select(p => (Time: p[0].GetSingle(), Value: p[1].GetSingle())).ToArray();
        // Pairs each point with its successor. Equal times fail too, so a jump needs two points
        // slightly apart; a single point has no pair and passes.
        if (points.Length == 0 || !points.Zip(points.Skip(1)).All(p => p.First.Time < p.Second.Time))
            throw new JsonException("A curve needs points in rising order of time.");
        return new([.. points.Select(p => p.Time)], [.. points.Select(p => p.Value)]);
    }

    public override void Write(Utf8JsonWriter writer, Curve value, JsonSerializerOptions options) => throw new NotSupportedException();
}

[JsonSourceGenerationOptions(PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, ReadCommentHandling = JsonCommentHandling.Skip,
    AllowTrailingCommas = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(Recipe))]
[JsonSerializable(typeof(Palette))]
sealed partial class RecipeJson : JsonSerializerContext;
