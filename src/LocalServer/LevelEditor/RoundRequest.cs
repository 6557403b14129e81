/*
 * Reads the level editor's request in two stages. ReadAsync parses the outer JSON; ReadTeam and
 * ReadNumbers later parse the texts inside it, so an error in those shows only when they are
 * called. Whatever is absent or malformed as JSON ends in a JsonException, except for the numbers,
 * which may be left out.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Rules.LevelEditor;

namespace LocalServer.LevelEditor;

/// <summary>A round as the level editor sends it. Teams and numbers are texts that hold JSON themselves.</summary>
internal sealed class RoundRequest
{
    /// <summary>
    /// The maps in Numbers are public fields, which the serializer skips by default.
    /// </summary>
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    [JsonPropertyName("player_1_team")] public required string Bottom { get; init; }
    [JsonPropertyName("player_2_team")] public required string Top { get; init; }
    [JsonPropertyName("config")] public required string Config { get; init; }
    [JsonPropertyName("user_id")] public required string UserId { get; init; }
    [JsonPropertyName("kickoff_preference")] public required string KickoffPlayer { get; init; }
    [JsonPropertyName("formation_id")] public required int FormationId { get; init; }

    /// <summary>One footballer on the pitch.</summary>
    public sealed record Field(int NodeIndex, int FootballerId, int FootballerStars, int FootballerLevel);

    /// <summary>What the designers changed; the names are those of their sheets.</summary>
    public sealed class Numbers
    {
        public Dictionary<string, LevelEditorFootballerConfig> footballers = [];
        public Dictionary<string, LevelEditorMergeConfig> footballers_merge = [];
        public Dictionary<string, LevelEditorDebuffConfig> footballers_debuff = [];

        /// <summary>
        /// Gets each entry of the config that matches none of the three maps, under its own name.
        /// </summary>
        [JsonExtensionData] public Dictionary<string, JsonElement> Settings { get; init; } = [];
    }

    private sealed record Envelope([property: JsonPropertyName("args")] RoundRequest Arguments);

    private sealed record NumbersEnvelope([property: JsonPropertyName("config")] Numbers? Numbers);

    /// <summary>
    /// A body of "null" is caught here; a missing required property makes the serializer throw by
    /// itself.
    /// </summary>
    public static async Task<RoundRequest> ReadAsync(Stream body) =>
        (await JsonSerializer.DeserializeAsync<Envelope>(body, Options))?.Arguments ?? throw new JsonException("The request has no \"args\".");

    /// <summary>
    /// The keys of the JSON object are dropped: where a footballer stands is told by his NodeIndex.
    /// </summary>
    public static IReadOnlyCollection<Field> ReadTeam(string team) => Read<Dictionary<string, Field>>(team).Values;

    /// <summary>
    /// No "config" inside the text means no changes: empty maps, so the tables stay as they are.
    /// </summary>
    public Numbers ReadNumbers() => Read<NumbersEnvelope>(Config).Numbers ?? new Numbers();

    /// <summary>
    /// The text "null" is valid JSON and yields null, hence the check.
    /// </summary>
    private static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException("A part of the request is empty.");
}
