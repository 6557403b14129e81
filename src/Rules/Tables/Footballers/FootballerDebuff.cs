/*
 * Keeps one row of four factors for each position number, which a level editor config can replace
 * while the key stays the same.
 */
using Rules.Configuration;
using Rules.LevelEditor;

namespace Rules.Tables;

[TableSchema("FootballerDebuff", typeof(FootballerDebuffEntity), "table_FootballerDebuff", "1.0.2", DataSourceType.Legacy)]
public sealed class FootballerDebuff : Table<int, FootballerDebuffEntity>
{
    public override int GetPrimaryKey(FootballerDebuffEntity row) => row.Id;
}

/// <summary>The part of its powers that a position keeps on a foreign line.</summary>
public sealed class FootballerDebuffEntity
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
    /// Changes the row in place, so whoever already holds it sees the new factors. All four are
    /// floats, so a swapped pair would still compile: keep both sides in the same order.
    /// </summary>
    public void OverrideConfig(LevelEditorDebuffConfig config) =>
        (attack, defense, shoot, block) = (config.attack, config.defense, config.shoot, config.block);
}
