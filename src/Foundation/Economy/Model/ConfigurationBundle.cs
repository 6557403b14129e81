/*
 * Presents a bundle row, together with the BundleProducts rows that carry its name, as a container
 * of product values. ConfiguredValues.Collect builds that container for bundles and product costs
 * alike: the caller filters the rows and says how to read one.
 */
using Foundation.Config;
using Rules.Wyx;

namespace Foundation.Economy;

public sealed class ConfigurationBundle(Bundle row) : ConfigurationBaseEntity, IBundle
{
    private IProductPropertyContainer<IProductPropertyValue>? values;

    public override string Name => row.Name;

    /// <summary>
    /// Scans the table once and keeps the result for the life of this instance. Changed rows show
    /// only in a new instance, which the entity provider makes after clearing its cache.
    /// </summary>
    public IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues => values ??= ConfiguredValues.Collect(
        ConfigurationService.Get<BundleProducts>().Values.Where(p => p.BundleName == Name),
        p => (p.ProductNameRef, p.PropertyNameRef, p.Value));
}

/// <summary>Stands in when a transaction grants nothing.</summary>
public sealed class ConfigurationEmptyBundle : ConfigurationBaseEntity, IBundle
{
    public override string Name => "";
    public IProductPropertyContainer<IProductPropertyValue> ProductPropertyValues { get; } = new DefaultProductPropertyContainer<IProductPropertyValue>();
}

internal static class ConfiguredValues
{
    public static IProductPropertyContainer<IProductPropertyValue> Collect<TRow>(
        IEnumerable<TRow> rows, Func<TRow, (Product Product, Propertie Property, int Value)> read)
    {
        var values = new DefaultProductPropertyContainer<IProductPropertyValue>();
        foreach (var (product, property, value) in rows.Select(read))
            values.SetValue(new DefaultProductPropertyValue(new ConfigurationProduct(product), new ConfigurationProperty(property), value));
        return values;
    }
}
