using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("LevelProgression", typeof(LevelProgressionEntity), "table_LevelProgression", "1.0.2", DataSourceType.Legacy)]
public sealed class LevelProgression : ReferencingTable<int, LevelProgressionEntity>
{
    public override int GetPrimaryKey(LevelProgressionEntity row) => row.Level;
}

/// <summary>What a player level asks for and pays.</summary>
public sealed class LevelProgressionEntity : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Transaction, Transactions, string>? rewardref_foreignKey;

    private int level;
    private int required_xp;
    private string reward = null!;

    public int Level => level;

    /// <summary>Experience from this level to the next; 0 at the last one.</summary>
    public int RequiredXp => required_xp;

    public string Reward => reward;

    public void PostProcessData(ITableProvider tables) => rewardref_foreignKey = new(tables, reward);
}
