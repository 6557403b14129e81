using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.transactions", typeof(Transaction), "table_wyx.transactions", "0.6.0", DataSourceType.Legacy)]
public sealed class Transactions : ReferencingTable<string, Transaction>
{
    public override string GetPrimaryKey(Transaction row) => row.Name;
}

/// <summary>Something that a player can do: what it costs, what it grants, and when.</summary>
public sealed class Transaction : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Bundle, Bundles, string>? bundlenameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Cost, Costs, string>? costnameref_foreignKey;

    private string analytics_tag = null!;
    [OptionalValue] private string? bundle_name;
    [OptionalValue] private string? bundle_override_expression;
    [OptionalValue] private int? claims_limit;
    [OptionalValue] private string? condition_expression;
    [OptionalValue] private string? cost_name;
    [OptionalValue] private string? cost_override_expression;
    [OptionalValue] private string? cost_type;
    private string name = null!;

    public string AnalyticsTag => analytics_tag;
    public string? BundleName => bundle_name;

    /// <summary>Replaces the bundle; only the server evaluates it.</summary>
    public string? BundleOverrideExpression => bundle_override_expression;

    /// <summary>How often a player may do it; null for no limit.</summary>
    public int? ClaimsLimit => claims_limit;

    /// <summary>Must hold for the transaction to run.</summary>
    public string? ConditionExpression => condition_expression;

    public string? CostName => cost_name;

    /// <summary>Replaces the cost's values.</summary>
    public string? CostOverrideExpression => cost_override_expression;

    public string? CostType => cost_type;
    public string Name => name;

    public Bundle BundleNameRef => bundlenameref_foreignKey!.Val;
    public Cost CostNameRef => costnameref_foreignKey!.Val;

    public void PostProcessData(ITableProvider tables)
    {
        bundlenameref_foreignKey = new(tables, bundle_name);
        costnameref_foreignKey = new(tables, cost_name);
    }
}
