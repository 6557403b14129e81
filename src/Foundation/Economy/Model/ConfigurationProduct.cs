/*
 * Wraps product and property rows as entities; the values are read straight from the row, while
 * equality comes from the base class.
 */
using Rules.Wyx;

namespace Foundation.Economy;

public sealed class ConfigurationProduct(Product row) : ConfigurationBaseEntity, IProduct
{
    public override string Name => row.Name;
    public string? Type => row.Type;
    public string? ExternalId => row.ExternalProductIdentifier;
    public string? AnalyticsTag => row.AnalyticsTag;
}

public sealed class ConfigurationProperty(Propertie row) : ConfigurationBaseEntity, IProperty
{
    public override string Name => row.Name;
}
