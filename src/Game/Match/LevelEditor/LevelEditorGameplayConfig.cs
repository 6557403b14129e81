using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Rules.LevelEditor;

namespace Game.Match.LevelEditor;

/// <summary>The designers' numbers. Footballers are found by their id as text, factors by the position.</summary>
public sealed record LevelEditorGameplayConfig(
    Dictionary<string, LevelEditorFootballerConfig> Footballers, Dictionary<string, LevelEditorMergeConfig> Merges, Dictionary<string, LevelEditorDebuffConfig> Debuffs,
    LevelEditorGameSettingsConfig GameSettings, IReadOnlyList<LevelEditorRoundConfig> Rounds, LevelEditorTierInfoConfig Tier)
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, Converters = { new RealConverter() } };

    /// <summary>What the server needs to play a round.</summary>
    public string ToJson()
    {
        var config = new Dictionary<string, object> { ["footballers"] = Footballers, ["footballers_merge"] = Merges, ["footballers_debuff"] = Debuffs };
        foreach (var (name, value) in GameSettings.GetConfigAsDictionary()) config.Add(name, value);
        return JsonSerializer.Serialize(new { config }, Options);
    }

    /// <summary>Whole numbers keep their point, by which the other side knows that they are real.</summary>
    private sealed class RealConverter : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetSingle();

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
            writer.WriteRawValue(value.ToString("0.0######", CultureInfo.InvariantCulture));
    }
}
