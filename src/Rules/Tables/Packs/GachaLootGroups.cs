/*
 * Lists the loot group ids that GachaPack, GachaBootPackRewards and GachaItemLootGroups refer to;
 * a row carries nothing else, since those tables add the rest.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("GachaLootGroups", typeof(GachaLootGroup), "table_GachaLootGroups", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaLootGroups : Table<string, GachaLootGroup>
{
    public override string GetPrimaryKey(GachaLootGroup row) => row.Id;
}

/// <summary>A group that packs draw from.</summary>
public sealed class GachaLootGroup
{
    private string id = null!;

    public string Id => id;
}
