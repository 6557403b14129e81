/*
 * Stores the powers of footballers with one row for each pair of footballer and level.
 * GetPrimaryKey builds the key from a row, ParsePrimaryKey from named column values, and both must
 * put the footballer first. PostProcessData links a row to its footballer, and OverrideConfig
 * swaps in the powers of the row's own level.
 */
using System.Globalization;
using Rules.Configuration;
using Rules.LevelEditor;

namespace Rules.Tables;

[TableSchema("FootballerStats", typeof(FootballerStat), "table_FootballerStats", "1.0.2", DataSourceType.Legacy)]
public sealed class FootballerStats : ReferencingTable<FootballerStats.Key, FootballerStat>
{
    public override Key GetPrimaryKey(FootballerStat row) => new(row.FootballerId, row.Level);

    /// <summary>
    /// The casts unbox, so the values must be boxed ints; a long would throw.
    /// </summary>
    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((int)keys["footballer_id"]!, (int)keys["level"]!);

    public sealed class Key(int footballerId, int level)
        : ComposedPrimaryKey<int, int>(footballerId, level)
    {
        public int FootballerId => Key1;
        public int Level => Key2;
    }
}

/// <summary>The powers of a footballer at one level.</summary>
public sealed class FootballerStat : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<FootballerInfoEntity, FootballerInfo, int>? footballer_foreignKey;

    private int attack;
    private int block;
    private int defense;
    private int footballer_id;
    private int level;
    private int shoot;

    public int Attack => attack;
    public int Block => block;
    public int Defense => defense;
    public int FootballerId => footballer_id;
    public int Level => level;
    public int Shoot => shoot;

    public void PostProcessData(ITableProvider tables) => footballer_foreignKey = new(tables, footballer_id);

    public void OverrideConfig(LevelEditorFootballerConfig config)
    {
        // The config keys its levels by text: the row of level 3 takes the entry "3".
        var stats = config.stats_per_level[level.ToString(CultureInfo.InvariantCulture)];
        (attack, defense, block, shoot) = (stats.attack, stats.defense, stats.block, stats.shoot);
    }
}
