/*
 * Carries a set of game settings and lists them under the names in its constants, which partly
 * differ from the field names: max_conflict_count goes out as max_round_events.
 */
namespace Rules.LevelEditor;

public sealed class LevelEditorGameSettingsConfig
{
    public const string MaxConflictCountName = "max_round_events";
    public const string MinAttackPowerName = "min_attack_power";
    public const string MinDefensePowerName = "min_defense_power";
    public const string ReRollEnergyCostName = "reroll_energy_cost";
    public const string MaxReRollCountName = "max_rerolls_per_round";

    public int max_conflict_count;
    public int min_attack_power_to_exhaust;
    public int min_defense_power_to_exhaust;
    public int reroll_energy_cost;
    public int max_reroll;

    /// <summary>
    /// Builds a new dictionary on each call, so a later change to a field does not show in one
    /// handed out before.
    /// </summary>
    public Dictionary<string, int> GetConfigAsDictionary() => new()
    {
        [MaxConflictCountName] = max_conflict_count,
        [MinAttackPowerName] = min_attack_power_to_exhaust,
        [MinDefensePowerName] = min_defense_power_to_exhaust,
        [ReRollEnergyCostName] = reroll_energy_cost,
        [MaxReRollCountName] = max_reroll,
    };
}
