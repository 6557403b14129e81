namespace Foundation.Economy;

/// <summary>One number that a product holds for a property: the coins of a player are product "coin", property "amount".</summary>
public interface IProductPropertyValue
{
    IProduct Product { get; }
    IProperty Property { get; }
    long Value { get; }
}

/// <summary>What a wallet update did to one number; <see cref="IProductPropertyValue.Value"/> is the number after it.</summary>
public interface IProductPropertyValueChange : IProductPropertyValue
{
    long FromValue { get; }
    long DeltaValue { get; }
}

public readonly record struct DefaultProductPropertyValue(IProduct Product, IProperty Property, long Value) : IProductPropertyValue;

public readonly record struct DefaultProductPropertyValueChange(IProduct Product, IProperty Property, long FromValue, long Value)
    : IProductPropertyValueChange
{
    public long DeltaValue => unchecked(Value - FromValue);
}

/// <summary>Travels with a transaction from the caller to the wallet update that answers it.</summary>
public sealed record AssociatedData(string? Context, string? Placement);
