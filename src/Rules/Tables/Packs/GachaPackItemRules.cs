/*
 * Sets, per pack and item category, a range of amounts and the guaranteed counts by rarity. The
 * integer id is the key and pack_id is an ordinary column, so one pack can have several rules;
 * PostProcessData links each rule to its GachaPack row.
 */
using Rules.Configuration;

namespace Rules.Tables;

[TableSchema("GachaPackItemRules", typeof(GachaPackItemRule), "table_GachaPackItemRules", "1.0.2", DataSourceType.Legacy)]
public sealed class GachaPackItemRules : ReferencingTable<int, GachaPackItemRule>
{
    /// <summary>
    /// Two rules for one pack, say coins and footballers, need different ids, since the pack and
    /// category take no part in the key.
    /// </summary>
    public override int GetPrimaryKey(GachaPackItemRule row) => row.Id;
}

/// <summary>How much of one kind of item a pack holds.</summary>
public sealed class GachaPackItemRule : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<GachaPackEntity, GachaPack, string>? pack_foreignKey;

    private int amount_max;
    private int amount_min;
    private int guaranteed_epic_amount;
    private int guaranteed_legendary_amount;
    private int guaranteed_rare_amount;
    private int id;
    private string item_category = null!;
    private string pack_id = null!;

    public int AmountMax => amount_max;
    public int AmountMin => amount_min;
    public int GuaranteedEpicAmount => guaranteed_epic_amount;
    public int GuaranteedLegendaryAmount => guaranteed_legendary_amount;
    public int GuaranteedRareAmount => guaranteed_rare_amount;
    public int Id => id;

    /// <summary>Contains "coin", "cash" or "footballer".</summary>
    public string ItemCategory => item_category;

    public string PackId => pack_id;

    public void PostProcessData(ITableProvider tables) => pack_foreignKey = new(tables, pack_id);
}
