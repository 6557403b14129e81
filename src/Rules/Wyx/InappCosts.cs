/*
 * Connects a cost to the store purchase that pays it. With the cost name as the only key, a cost
 * has at most one purchase, while one purchase may pay several costs.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.inapp_costs", typeof(InappCost), "table_wyx.inapp_costs", "0.6.0", DataSourceType.Legacy)]
public sealed class InappCosts : ReferencingTable<string, InappCost>
{
    public override string GetPrimaryKey(InappCost row) => row.CostName;
}

/// <summary>The store purchase that pays a cost.</summary>
public sealed class InappCost : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Cost, Costs, string>? costnameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Inapp, Inapps, string>? inappnameref_foreignKey;

    private string cost_name = null!;
    private string inapp_name = null!;

    public string CostName => cost_name;
    public string InappName => inapp_name;

    /// <summary>
    /// Both references are null until PostProcessData has run, so reading either property earlier
    /// throws.
    /// </summary>
    public Cost CostNameRef => costnameref_foreignKey!.Val;
    public Inapp InappNameRef => inappnameref_foreignKey!.Val;

    public void PostProcessData(ITableProvider tables)
    {
        costnameref_foreignKey = new(tables, cost_name);
        inappnameref_foreignKey = new(tables, inapp_name);
    }
}
