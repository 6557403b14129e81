namespace Foundation.Economy;

public delegate void OnWalletChangedEventHandler(IWallet wallet, IProductPropertyContainer<IProductPropertyValueChange> changes);

/// <summary>The client's copy of the player's wallet. Only the server's messages change it.</summary>
public interface IWallet
{
    /// <summary>Once for each write that changed something, on the main thread, with all of its changes.</summary>
    event OnWalletChangedEventHandler? OnChanged;

    /// <summary>Null when the pair is not held, which is not the same as 0.</summary>
    IProductPropertyValue? GetValue(IProduct? product, IProperty? property);

    IReadOnlyCollection<IProductPropertyValue> GetValues(IProduct? productFilter = null, IProperty? propertyFilter = null);

    IProductPropertyValue? GetAmountValue(IProduct? product);

    IReadOnlyCollection<IProductPropertyValue> GetAmountValues();

    bool CanAfford(IEnumerable<IProductPropertyValue>? costValues);
}

public interface IExternalWallet : IWallet
{
    /// <summary>The wallet holds exactly these values afterwards; <paramref name="changes"/> is null when nothing changed.</summary>
    bool Set(IEnumerable<IProductPropertyValue>? values, out IProductPropertyContainer<IProductPropertyValueChange>? changes);

    /// <summary>Sets these values and leaves the others.</summary>
    bool Update(IEnumerable<IProductPropertyValue>? values, out IProductPropertyContainer<IProductPropertyValueChange>? changes);
}

/// <summary>The wallet for code outside the container.</summary>
public static class Wallet
{
    public static IWallet Implementation { get; set; } = null!;
}
