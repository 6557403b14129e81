using System.Text.Json.Serialization;

namespace Rules.LevelEditor;

// What the designers' level editor writes over rows of the tables. The fields are named as in its sheets.

public sealed class LevelEditorFootballerConfig
{
    public string type = "";
    public int cost;
    public int max_stars;

    /// <summary>By the level as text.</summary>
    public Dictionary<string, LevelEditorFootballerStatsConfig> stats_per_level = [];
}

public sealed class LevelEditorFootballerStatsConfig
{
    public int attack;
    public int defense;
    public int shoot;
    public int block;
}

/// <summary>Factors for the powers of a position.</summary>
public abstract class LevelEditorFactorsConfig
{
    [JsonIgnore] public int Id;
    [JsonIgnore] public string Type = "";
    public float attack;
    public float defense;
    public float shoot;
    public float block;
}

public sealed class LevelEditorMergeConfig : LevelEditorFactorsConfig;

public sealed class LevelEditorDebuffConfig : LevelEditorFactorsConfig;

public sealed class LevelEditorRoundConfig
{
    public int Id;
    public int delta_energy;
}

public sealed class LevelEditorTierInfoConfig
{
    public int number_of_rounds;
    public int preparation_phase_duration;
    public int match_phase_duration;
}
