/*
 * Gives each round its energy; rows are keyed by id and not by round number, so a lookup by key
 * needs the id.
 */
using Rules.Configuration;
using Rules.LevelEditor;

namespace Rules.Tables;

[TableSchema("RoundSettings", typeof(RoundSetting), "table_RoundSettings", "1.0.2", DataSourceType.Legacy)]
public sealed class RoundSettings : Table<int, RoundSetting>
{
    public override int GetPrimaryKey(RoundSetting row) => row.Id;
}

/// <summary>The energy that a round brings.</summary>
public sealed class RoundSetting
{
    private int delta_energy;
    private int id;
    private int round;

    public int DeltaEnergy => delta_energy;
    public int Id => id;
    public int Round => round;

    /// <summary>
    /// Only the energy changes; id and round keep the row's place.
    /// </summary>
    public void OverrideConfig(LevelEditorRoundConfig config) => delta_energy = config.delta_energy;
}
