using Rules.Configuration;
using Rules.LevelEditor;

namespace Rules.Tables;

[TableSchema("GameSettings", typeof(GameSetting), "table_GameSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class GameSettings : Table<int, GameSetting>
{
    public override int GetPrimaryKey(GameSetting row) => row.Id;
}

/// <summary>The rules of a match; the game reads the row with id 0.</summary>
public sealed class GameSetting
{
    private int id;
    private int max_conflict_count;
    private int max_rerolls_per_round;
    private int min_attack_power_to_exhaust;
    private int min_defense_power_to_exhaust;
    private int reroll_energy_cost;
    private int sell_energy_penalty;
    private int sell_min_energy;

    public int Id => id;

    /// <summary>The most events of a round.</summary>
    public int MaxConflictCount => max_conflict_count;

    public int MaxRerollsPerRound => max_rerolls_per_round;

    /// <summary>Attack power at which a footballer is spent.</summary>
    public int MinAttackPowerToExhaust => min_attack_power_to_exhaust;

    /// <summary>Defence power at which a footballer is spent.</summary>
    public int MinDefensePowerToExhaust => min_defense_power_to_exhaust;

    public int RerollEnergyCost => reroll_energy_cost;
    public int SellEnergyPenalty => sell_energy_penalty;
    public int SellMinEnergy => sell_min_energy;

    /// <summary>The energy that a sold footballer gives back.</summary>
    public int RefundOf(int stars, int energyCost) => Math.Max((stars + 1) * energyCost - sell_energy_penalty, sell_min_energy);

    public void OverrideConfig(IReadOnlyDictionary<string, int> settings)
    {
        max_conflict_count = settings[LevelEditorGameSettingsConfig.MaxConflictCountName];
        min_attack_power_to_exhaust = settings[LevelEditorGameSettingsConfig.MinAttackPowerName];
        min_defense_power_to_exhaust = settings[LevelEditorGameSettingsConfig.MinDefensePowerName];
        reroll_energy_cost = settings[LevelEditorGameSettingsConfig.ReRollEnergyCostName];
        max_rerolls_per_round = settings[LevelEditorGameSettingsConfig.MaxReRollCountName];
    }
}
