/*
 * Spells out a cost paid in products, one integer per cost, product and property. A cost with
 * several parts has several rows under the same cost name. PostProcessData builds the references
 * to Costs, Products and Properties that the Ref properties read.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.products_costs", typeof(ProductsCost), "table_wyx.products_costs", "0.6.0", DataSourceType.Legacy)]
public sealed class ProductsCosts : ReferencingTable<ProductsCosts.Key, ProductsCost>
{
    public override Key GetPrimaryKey(ProductsCost row) => new(row.CostName, row.ProductName, row.PropertyName);

    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["cost_name"]!, (string)keys["product_name"]!, (string)keys["property_name"]!);

    /// <summary>
    /// Three parts of one type: swapping two of them compiles but gives a key that finds another
    /// row or none, so this order has to match GetPrimaryKey and ParsePrimaryKey.
    /// </summary>
    public sealed class Key(string costName, string productName, string propertyName)
        : ComposedPrimaryKey<string, string, string>(costName, productName, propertyName)
    {
        public string CostName => Key1;
        public string ProductName => Key2;
        public string PropertyName => Key3;
    }
}

/// <summary>One value that a cost takes.</summary>
public sealed class ProductsCost : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Cost, Costs, string>? costnameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productnameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Propertie, Properties, string>? propertynameref_foreignKey;

    private string cost_name = null!;
    private string product_name = null!;
    private string property_name = null!;
    private int value;

    public string CostName => cost_name;
    public string ProductName => product_name;
    public string PropertyName => property_name;
    public int Value => value;

    public Cost CostNameRef => costnameref_foreignKey!.Val;
    public Product ProductNameRef => productnameref_foreignKey!.Val;
    public Propertie PropertyNameRef => propertynameref_foreignKey!.Val;

    /// <summary>
    /// Must run once the name fields are filled and before a Ref property is read, since those
    /// properties dereference fields that only this method sets.
    /// </summary>
    public void PostProcessData(ITableProvider tables)
    {
        costnameref_foreignKey = new(tables, cost_name);
        productnameref_foreignKey = new(tables, product_name);
        propertynameref_foreignKey = new(tables, property_name);
    }
}
