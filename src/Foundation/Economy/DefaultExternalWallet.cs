/*
 * Keeps balances in memory for each pair of product and property, and tells listeners what
 * changed. Update and Set write through Apply, which notes old and new amounts in a change
 * container, and both Clear overloads go through one of these two. Publish then raises OnChanged
 * once for the whole batch, after the balances are written. A batch that changes nothing raises no
 * event and hands out null changes, though the call still returns true.
 */
using Engine;

namespace Foundation.Economy;

public sealed class DefaultExternalWallet(IWyxDataModelEntityProvider? entityProvider) : IExternalWallet
{
    private readonly DefaultProductPropertyContainer<IProductPropertyValue> productPropertyValues = new();

    public event OnWalletChangedEventHandler? OnChanged;

    public IProductPropertyValue? GetValue(IProduct? product, IProperty? property) => productPropertyValues.GetValue(product, property);

    public IReadOnlyCollection<IProductPropertyValue> GetValues(IProduct? productFilter = null, IProperty? propertyFilter = null) =>
        productPropertyValues.GetValues(productFilter, propertyFilter);

    public IProductPropertyValue? GetAmountValue(IProduct? product) => GetValue(product, entityProvider?.GetAmountProperty());

    public IReadOnlyCollection<IProductPropertyValue> GetAmountValues() =>
        entityProvider?.GetAmountProperty() is { } amount ? GetValues(null, amount) : [];

    /// <summary>
    /// An empty list can be afforded, a null one cannot.
    /// </summary>
    public bool CanAfford(IEnumerable<IProductPropertyValue>? costValues)
    {
        if (costValues is null) return false;
        var balances = new Dictionary<(IProduct, IProperty), long>();
        foreach (var cost in costValues)
        {
            // A negative cost would raise the balance and could pay for another cost of the same
            // pair.
            if (cost.Value < 0) return false;
            var pair = (cost.Product, cost.Property);
            // Costs of the same pair add up, and the held amount counts only at the first: with
            // 100 held, two costs of 60 leave 40, then -20, and the whole is refused.
            balances[pair] = balances.GetValueOrDefault(pair, GetValue(cost.Product, cost.Property)?.Value ?? 0) - cost.Value;
        }
        return balances.Values.All(balance => balance >= 0);
    }

    /// <summary>
    /// The values are new totals, not differences. Pairs that are not named keep what they have.
    /// </summary>
    public bool Update(IEnumerable<IProductPropertyValue>? values, out IProductPropertyContainer<IProductPropertyValueChange>? changes)
    {
        changes = null;
        if (values is null) return false;
        var made = new DefaultProductPropertyContainer<IProductPropertyValueChange>();
        foreach (var value in values) Apply(value, made);
        changes = Publish(made);
        return true;
    }

    /// <summary>
    /// Makes the given values the whole content of the wallet.
    /// </summary>
    public bool Set(IEnumerable<IProductPropertyValue>? values, out IProductPropertyContainer<IProductPropertyValueChange>? changes)
    {
        changes = null;
        if (values is null) return false;
        // Gathered first, because HasValue must tell below which held pairs the new content leaves
        // out.
        var given = new DefaultProductPropertyContainer<IProductPropertyValue>();
        given.SetValues(values);

        var made = new DefaultProductPropertyContainer<IProductPropertyValueChange>();
        foreach (var value in given.GetValues()) Apply(value, made);
        foreach (var held in productPropertyValues.GetValues())
        {
            if (given.HasValue(held.Product, held.Property)) continue;
            // Listeners see a removed pair as a change to 0.
            made.SetValue(new DefaultProductPropertyValueChange(held.Product, held.Property, held.Value, 0));
            productPropertyValues.Clear(held);
        }
        changes = Publish(made);
        return true;
    }

    public void Clear() => Set([], out _);

    /// <summary>
    /// Goes through Update with a 0, so that listeners hear of it. A pair that is not held raises
    /// nothing.
    /// </summary>
    public void Clear(IProduct? product, IProperty? property)
    {
        if (productPropertyValues.HasValue(product, property)) Update([new DefaultProductPropertyValue(product!, property!, 0)], out _);
    }

    private void Apply(IProductPropertyValue value, DefaultProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        var held = GetValue(value.Product, value.Property);
        // A pair not held yet compares as null, so even a first 0 is stored and noted as a change
        // from 0 to 0.
        if (held?.Value == value.Value) return;
        changes.SetValue(new DefaultProductPropertyValueChange(value.Product, value.Property, held?.Value ?? 0, value.Value));
        productPropertyValues.SetValue(value);
    }

    private IProductPropertyContainer<IProductPropertyValueChange>? Publish(DefaultProductPropertyContainer<IProductPropertyValueChange> changes)
    {
        if (changes.Products.Count == 0) return null;
        OnChanged.RaiseGuarded(this, handler => handler(this, changes));
        return changes;
    }
}
