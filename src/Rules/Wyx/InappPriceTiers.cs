/*
 * Defines the price tiers that Inapps refer to by name. The tier has one integer value; the
 * amounts by currency are separate rows in InappPriceTierLocales.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.inapp_price_tiers", typeof(InappPriceTier), "table_wyx.inapp_price_tiers", "0.6.0", DataSourceType.Legacy)]
public sealed class InappPriceTiers : Table<string, InappPriceTier>
{
    public override string GetPrimaryKey(InappPriceTier row) => row.Name;
}

/// <summary>A price in real money.</summary>
public sealed class InappPriceTier
{
    private string name = null!;
    private int value_in_units;

    public string Name => name;
    public int ValueInUnits => value_in_units;
}
