namespace Foundation.Economy;

/// <summary>Values by product and property, both in the order in which they were first stored.</summary>
public interface IProductPropertyContainer<T> where T : class, IProductPropertyValue
{
    IReadOnlyCollection<IProduct> Products { get; }

    T? GetValue(IProduct? product, IProperty? property);

    bool HasValue(IProduct? product, IProperty? property);

    /// <summary>Either filter may be null. With only a product the result is a view that follows later changes.</summary>
    IReadOnlyCollection<T> GetValues(IProduct? productFilter = null, IProperty? propertyFilter = null);
}

public interface IProductPropertyMutableContainer<T> : IProductPropertyContainer<T> where T : class, IProductPropertyValue
{
    void SetValue(T? value);
    void SetValues(IEnumerable<T>? values);
    void Clear();
    void Clear(IProduct? product, IProperty? property);
    void Clear(T? value);
}
