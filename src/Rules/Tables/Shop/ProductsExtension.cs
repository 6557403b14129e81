using Rules.Configuration;
using Rules.Wyx;

namespace Rules.Tables;

[TableSchema("ProductsExtension", typeof(ProductsExtensionEntity), "table_ProductsExtension", "1.0.2", DataSourceType.Legacy)]
public sealed class ProductsExtension : ReferencingTable<string, ProductsExtensionEntity>
{
    public override string GetPrimaryKey(ProductsExtensionEntity row) => row.ProductName;
}

/// <summary>How a wallet product is shown and unlocked.</summary>
public sealed class ProductsExtensionEntity : IReferencingEntity
{
    [ForeignKey] private ForeignKeyValue<Product, Products, string>? productnameref_foreignKey;

    [OptionalValue] private string? asset_key;
    private bool premium;
    private string product_name = null!;
    [OptionalValue] private string? unlocked_property;

    public string? AssetKey => asset_key;

    /// <summary>Premium footballers are not listed among those of a stadium.</summary>
    public bool Premium => premium;

    public string ProductName => product_name;

    /// <summary>The wallet property that is above 0 once the product is unlocked.</summary>
    public string? UnlockedProperty => unlocked_property;

    public void PostProcessData(ITableProvider tables) => productnameref_foreignKey = new(tables, product_name);
}
