/*
 * Keeps one row of star factors for each position number, read through getters and replaced as a
 * whole by a level editor config.
 */
using Rules.Configuration;
using Rules.LevelEditor;

namespace Rules.Tables;

[TableSchema("FootballerMerge", typeof(FootballerMergeEntity), "table_FootballerMerge", "1.0.2", DataSourceType.Legacy)]
public sealed class FootballerMerge : Table<int, FootballerMergeEntity>
{
    public override int GetPrimaryKey(FootballerMergeEntity row) => row.Id;
}

/// <summary>The factors by which each star multiplies the powers of a position.</summary>
public sealed class FootballerMergeEntity
{
    private float attack;
    private float block;
    private float defense;
    private int id;
    private float shoot;

    public float Attack => attack;
    public float Block => block;
    public float Defense => defense;

    /// <summary>0 goalkeeper, 1 defender, 2 forward, 3 midfielder.</summary>
    public int Id => id;

    public float Shoot => shoot;

    /// <summary>
    /// Writes to this same object and leaves the id alone, so the row stays under its key. Both
    /// tuples must list the powers in the same order, as the compiler can't notice two swapped
    /// floats.
    /// </summary>
    public void OverrideConfig(LevelEditorMergeConfig config) =>
        (attack, defense, shoot, block) = (config.attack, config.defense, config.shoot, config.block);
}
