/*
 * Keeps rows under an integer id, which is the only value the row type exposes; with no references
 * to build, it needs no PostProcessData.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("GachaRarityProbability", typeof(GachaRarityProbabilityEntity), "table_GachaRarityProbability", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaRarityProbability : Table<int, GachaRarityProbabilityEntity>
{
    public override int GetPrimaryKey(GachaRarityProbabilityEntity row) => row.Id;
}

/// <summary>The odds of a rarity.</summary>
public sealed class GachaRarityProbabilityEntity
{
    private int id;

    public int Id => id;
}
