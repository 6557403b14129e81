using Rules.Configuration;
using Rules.LevelEditor;

namespace Rules.Tables;

[TableSchema("TierInfo", typeof(TierInfoEntity), "table_TierInfo", "1.0.2", DataSourceType.Legacy)]
public sealed class TierInfo : Table<string, TierInfoEntity>
{
    public override string GetPrimaryKey(TierInfoEntity row) => row.Id;
}

/// <summary>A stadium and its matches.</summary>
public sealed class TierInfoEntity
{
    private string fallback_tier = null!;
    private int formation_id;
    private string id = null!;
    private bool is_bot_tier;
    private int match_phase_duration;
    private int min_bot_matches_per_tier;
    private int number_of_rounds;
    private int order;
    private int preparation_phase_client_duration;
    private string stadium_scene_name = null!;

    /// <summary>The tier whose bots play until min_bot_matches_per_tier is reached.</summary>
    public string FallbackTier => fallback_tier;

    public int FormationId => formation_id;
    public string Id => id;
    public bool IsBotTier => is_bot_tier;

    /// <summary>Seconds. The first row times every match.</summary>
    public int MatchPhaseDuration => match_phase_duration;

    public int MinBotMatchesPerTier => min_bot_matches_per_tier;
    public int NumberOfRounds => number_of_rounds;

    /// <summary>Its number on the trophy road, from 1.</summary>
    public int Order => order;

    /// <summary>Seconds. The first row times every match.</summary>
    public int PreparationPhaseClientDuration => preparation_phase_client_duration;

    public string StadiumSceneName => stadium_scene_name;

    public void OverrideConfig(LevelEditorTierInfoConfig config)
    {
        number_of_rounds = config.number_of_rounds;
        preparation_phase_client_duration = config.preparation_phase_duration;
        match_phase_duration = config.match_phase_duration;
    }
}
