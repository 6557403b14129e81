/*
 * Stores at most one value for each pair of product and property, in ordered dictionaries nested
 * by product and then by property. Reads with null or unknown keys give null or an empty
 * collection instead of throwing, and writes with missing keys are ignored.
 */
namespace Foundation.Economy;

public sealed class DefaultProductPropertyContainer<T> : IProductPropertyMutableContainer<T> where T : class, IProductPropertyValue
{
    private readonly OrderedDictionary<IProduct, OrderedDictionary<IProperty, T>> values = [];

    public IReadOnlyCollection<IProduct> Products => values.Keys;

    public T? GetValue(IProduct? product, IProperty? property) =>
        product is not null && property is not null && values.TryGetValue(product, out var held) ? held.GetValueOrDefault(property) : null;

    public bool HasValue(IProduct? product, IProperty? property) => GetValue(product, property) is not null;

    public IReadOnlyCollection<T> GetValues(IProduct? productFilter = null, IProperty? propertyFilter = null)
    {
        if (productFilter is not null && propertyFilter is not null)
            return GetValue(productFilter, propertyFilter) is { } value ? [value] : [];
        // An unknown product gives a fixed empty collection, which does not fill when the product
        // is stored later.
        if (productFilter is not null)
            return values.TryGetValue(productFilter, out var held) ? held.Values : [];
        // These two results are copies, so the container may be changed while a caller walks
        // through them.
        return propertyFilter is not null
            ? [.. values.Values.Where(v => v.ContainsKey(propertyFilter)).Select(v => v[propertyFilter])]
            : [.. values.Values.SelectMany(v => v.Values)];
    }

    public void SetValue(T? value)
    {
        if (value?.Product is not { } product || value.Property is not { } property) return;
        if (!values.TryGetValue(product, out var held)) values[product] = held = [];
        // Replacing a value keeps its place: storing coin, gem and coin again still lists coin
        // first.
        held[property] = value;
    }

    public void SetValues(IEnumerable<T>? values)
    {
        foreach (var value in values ?? []) SetValue(value);
    }

    public void Clear() => values.Clear();

    /// <summary>The product stays listed, even without values.</summary>
    public void Clear(IProduct? product, IProperty? property)
    {
        if (product is not null && property is not null && values.TryGetValue(product, out var held)) held.Remove(property);
    }

    public void Clear(T? value) => Clear(value?.Product, value?.Property);
}
