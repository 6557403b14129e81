/*
 * Translates between wallet values and the product-to-property dictionary that expressions compute
 * with. Names become entities through the entity provider; entities go back as their Name. Both
 * directions are all or nothing: the first entry that cannot be translated makes the whole result
 * null, so a caller does not mistake part of a price for all of it. An empty input gives an empty
 * result, not null.
 */
using Rules.Expressions;

namespace Foundation.Economy;

/// <summary>Translates between the wallet's values and the bundles of its expressions.</summary>
public interface IBundleDictionaryHandler
{
    /// <summary>Null when it names what the tables do not know.</summary>
    IReadOnlyCollection<IProductPropertyValue>? ConvertFromBundleDictionary(BundleDictionary? bundleDictionary);

    /// <summary>Null when a value is negative or comes twice.</summary>
    BundleDictionary? ConvertToBundleDictionary(IEnumerable<IProductPropertyValue>? values);
}

public sealed class DefaultBundleDictionaryHandler(IWyxDataModelEntityProvider? entityProvider) : IBundleDictionaryHandler
{
    public IReadOnlyCollection<IProductPropertyValue>? ConvertFromBundleDictionary(BundleDictionary? bundleDictionary)
    {
        if (bundleDictionary is null || entityProvider is null) return null;
        var values = new List<IProductPropertyValue>();
        foreach (var (productName, properties) in bundleDictionary)
        {
            if (entityProvider.GetProduct(productName) is not { } product) return null;
            foreach (var (propertyName, value) in properties)
            {
                if (entityProvider.GetProperty(propertyName) is not { } property) return null;
                // A computed value is taken over as it is, even below zero; only the way into a
                // dictionary refuses negative values.
                values.Add(new DefaultProductPropertyValue(product, property, value));
            }
        }
        return values;
    }

    public BundleDictionary? ConvertToBundleDictionary(IEnumerable<IProductPropertyValue>? values)
    {
        if (values is null) return null;
        var bundle = new BundleDictionary();
        foreach (var value in values)
            if (value.Value < 0 || !bundle.TryAdd(value.Product.Name, value.Property.Name, value.Value)) return null;
        return bundle;
    }
}
