/*
 * Spells out what a bundle grants, one integer per bundle, product and property. The three names
 * are the key, and PostProcessData builds a reference from each, which the Ref properties then
 * follow to the Bundle, Product and Propertie rows.
 */
using Rules.Configuration;

namespace Rules.Wyx;

[TableSchema("wyx.bundle_products", typeof(BundleProduct), "table_wyx.bundle_products", "0.6.0", DataSourceType.Legacy)]
public sealed class BundleProducts : ReferencingTable<BundleProducts.Key, BundleProduct>
{
    /// <summary>
    /// For example, a bundle that grants 100 of a product's first property and 5 of its second
    /// takes two rows that differ in property_name alone.
    /// </summary>
    public override Key GetPrimaryKey(BundleProduct row) => new(row.BundleName, row.ProductName, row.PropertyName);

    public override Key ParsePrimaryKey(IReadOnlyDictionary<string, object?> keys) =>
        new((string)keys["bundle_name"]!, (string)keys["product_name"]!, (string)keys["property_name"]!);

    public sealed class Key(string bundleName, string productName, string propertyName)
        : ComposedPrimaryKey<string, string, string>(bundleName, productName, propertyName)
    {
        public string BundleName => Key1;
        public string ProductName => Key2;
        public string PropertyName => Key3;
    }
}

/// <summary>One value that a bundle grants.</summary>
public sealed class BundleProduct : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Bundle, Bundles, string>? bundlenameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productnameref_foreignKey;
    [ForeignKey] private ForeignKeyValue<Propertie, Properties, string>? propertynameref_foreignKey;

    private string bundle_name = null!;
    private string product_name = null!;
    private string property_name = null!;
    private int value;

    public string BundleName => bundle_name;
    public string ProductName => product_name;
    public string PropertyName => property_name;
    public int Value => value;

    /// <summary>
    /// Usable only after PostProcessData: until then the reference is null, and the ! silences the
    /// compiler without preventing a NullReferenceException. The same holds for the two properties
    /// below.
    /// </summary>
    public Bundle BundleNameRef => bundlenameref_foreignKey!.Val;
    public Product ProductNameRef => productnameref_foreignKey!.Val;
    public Propertie PropertyNameRef => propertynameref_foreignKey!.Val;

    public void PostProcessData(ITableProvider tables)
    {
        bundlenameref_foreignKey = new(tables, bundle_name);
        productnameref_foreignKey = new(tables, product_name);
        propertynameref_foreignKey = new(tables, property_name);
    }
}
